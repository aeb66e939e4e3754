namespace Cairnwake.Game;

/// <summary>A thing that came out of a box, as a card that lies face down until it is touched. Then a touch tells all about the thing.</summary>
public sealed class BtnBuyBox : Component
{
    const int EffectOrder = 29;
    const float Icon = 1.2f;

    [FromLayout] public UIItemIcon uiItemIcon;

    /// <summary>The card's face, and the lights behind and on it.</summary>
    [FromLayout] public Picture bgPanel, bgBackLight, bgFrontLight;

    /// <summary>What it is, and who can wear it.</summary>
    [FromLayout] SceneObject layoutName;
    [FromLayout] Label labelName, labelWearers;

    /// <summary>Its back.</summary>
    [FromLayout] public SceneObject effectObj;

    ParticleEffect? particleBackLight;
    Routine? c;

    public ItemInfo? itemInfo { get; private set; }

    /// <summary>It was asked to turn; and it has.</summary>
    public bool IsOpen { get; private set; }
    public bool isAniEnd { get; private set; }

    bool IsGear => itemInfo is { m_eEquipType: not ItemInfo.eEQUIP_TYPE.eNONE };

    bool IsLegendary => IsGear && itemInfo!.m_nGrade == ItemInfo.eGRADE_TYPE.eLEGENDARY;

    /// <summary>Other things shine like rare gear.</summary>
    int Shine => IsGear ? (int)itemInfo!.m_nGrade : 3;

    public void Load(ItemInfo itemInfo, int cnt)
    {
        c?.Stop();
        (c, this.itemInfo) = (null, itemInfo);
        IsOpen = isAniEnd = false;
        DropLight();
        int grade = (int)itemInfo.m_nGrade;
        int? job = IsGear ? null : Enumerable.Range(1, 6).Cast<int?>().FirstOrDefault(job => itemInfo.IsEquipAbleJob(job!.Value));
        bgPanel.Image = IsGear ? $"EquipBack_{(grade < 3 ? 1 : grade - 1)}" : "SoulBack_3";
        (bgBackLight.Image, bgFrontLight.Image) = job is { } able
            ? ($"ItemBack_{(able == 1 ? 6 : able)}", $"SoulFront_{able}")
            : ($"ItemBack_{grade}", $"EquipFront_{grade}");
        uiItemIcon.SetIcon(itemInfo, cnt);
        labelName.Text = itemInfo.Name;
        int[] wearers = IsGear ? [.. Enumerable.Range(1, 5).Where(itemInfo.IsEquipAbleJob)] : [];
        labelWearers.Text = wearers.Length == 5 ? "" : string.Join(", ", wearers.Select(job => TextManager.Instance.GetClientText($"JOB_NAME_{job}")));
        uiItemIcon.Object.Active = layoutName.Active = false;
        effectObj.Active = true;
        Pose.Scale = new Vector3(0, 0, 1);
        Get<TouchBox>()!.On = false; // or what can't be seen would lie over the box
    }

    /// <summary>Comes out of the box; a legend is awaited.</summary>
    public Steps Appearance_C()
    {
        ObjectFactory.PlayOn(Object, $"eff_store_item_apear_0{Shine}", EffectOrder, ends: true);
        SoundManager.PlayUi(IsLegendary ? "se_tier_change_01" : "se_skill_wear");
        yield return Wait.Game(IsLegendary ? 2.5f : 0.1f);
        Pose.Scale = Vector3.One;
        Get<TouchBox>()!.On = true;
        yield return Wait.Game(0.1f);
        yield return Wait.Frame;
    }

    protected override void Clicked()
    {
        if (c is null)
        {
            if (Object.GetAbove<UIBuyBoxEvent>()!.IsEndBoxAni)
                BoxAni();
        }
        else if (isAniEnd)
        {
            SoundManager.PlayUi("se_button");
            UIManager.Instance.LoadDicItemInfo(itemInfo, 1, false);
        }
    }

    /// <summary>Turns it.</summary>
    public void BoxAni()
    {
        if (c is not null)
            return;
        IsOpen = true;
        Object.GetAbove<UIBuyBoxEvent>()!.ShowExitBtn();
        c = Run(Turn());
    }

    Steps Turn()
    {
        if (IsGear && Shine > 3)
            particleBackLight = ObjectFactory.PlayOn(Object, $"eff_store_back_light_{Shine}", EffectOrder - 10);
        ObjectFactory.PlayOn(Object, $"eff_store_click_{Shine}", EffectOrder + 1, ends: true);
        ObjectFactory.PlayOn(Object, "eff_store_changecard1", EffectOrder, ends: true);
        effectObj.Active = false;
        SoundManager.PlayUi(IsLegendary ? "se_item_show_2" : "se_item_light");
        yield return Wait.Game(IsLegendary ? 0.5f : 0.15f);
        uiItemIcon.Object.Active = layoutName.Active = true;
        uiItemIcon.SetScale(Icon);
        isAniEnd = true;
    }

    protected override void Disabled() => DropLight();

    void DropLight()
    {
        if (particleBackLight != null)
            ObjectFactory.DeactiveParticleEffect(particleBackLight, true);
        particleBackLight = null;
    }
}
