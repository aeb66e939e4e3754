namespace Cairnwake.Game;

/// <summary>What can be drawn, on a picture of its own, and with which chances.</summary>
public sealed class BGStorePick : Component
{
    const string Showing = "idle_store";

    /// <summary>What stands there, by the kind of draw; dolls come and go.</summary>
    static readonly string[] Cubes = ["store_equipcube", "store_soulcube", ""];

    public TabStorePickType.eTYPE eType;

    [FromLayout] public Picture BG;
    [FromLayout] public SkeletonObject skelObj;
    [FromLayout] public Label labelChance;

    /// <summary>Of the job whose legends are in it.</summary>
    [FromLayout(Optional = true)] public Picture? IconClass;

    int beforeCreatureId = 730001;

    public void Load()
    {
        labelChance.Text = string.Join("\r\n", Chances());
        if (eType == TabStorePickType.eTYPE.eCREATURE)
        {
            ShowCreature(AnyCreature());
            return;
        }
        if (eType == TabStorePickType.eTYPE.eEQUIP)
            ShowJob(Object.GetAbove<StoreUISet>()!.ePickupType);
        if (!skelObj.Figure.HasClip(Showing))
            skelObj.Init(ResourceManager.Load<FigureData>("Shop", Cubes[(int)eType]), true, true);
        if (skelObj.Figure.Current()?.Name != Showing)
            skelObj.SetAnimation(Showing, true, true);
    }

    void ShowJob(eCHAR_JOB job)
    {
        if (IconClass != null)
            IconClass.Image = $"Pick_Equip_Class_0{job:D}";
        BG.Colour = job switch
        {
            eCHAR_JOB.eFIGHTER => ColorPalette.BG_ADV_FACE_COLOR_1,
            eCHAR_JOB.eRANGER => ColorPalette.BG_ADV_FACE_COLOR_2,
            eCHAR_JOB.eGUARDIAN => ColorPalette.BG_ADV_FACE_COLOR_3,
            eCHAR_JOB.eMAGICIAN => ColorPalette.BG_ADV_FACE_COLOR_4,
            _ => ColorPalette.BG_ADV_FACE_COLOR_5,
        };
    }

    /// <summary>By grade, the best first, as they are drawn.</summary>
    IEnumerable<string> Chances()
    {
        int box = eType switch
        {
            TabStorePickType.eTYPE.eEQUIP => Draws.ChosenGear,
            TabStorePickType.eTYPE.ePIECE => Draws.Keepsake,
            _ => Draws.Doll,
        };
        return Draws.Of(box).Where(part => part.Things.Length > 0).Reverse()
            .Select(part => $"[{ColorPalette.ItemColorString(part.Things[0].m_nGrade)}]{part.Things[0].GetItemGradeText()}[-] {part.Chance:0.##}%");
    }

    // ---- dolls, one after the other

    static int AnyCreature() => 700000 + 10000 * World.Current.Whim.Int(2, 4) + World.Current.Whim.Int(1, 4);

    void ShowCreature(int id)
    {
        beforeCreatureId = id;
        if (DollManager.Instance.GetDollInfo(id) is not { } doll)
            return;
        UIAdvView.Dress(skelObj, doll);
        skelObj.SetAnimation(GlobalVariable.STR_ANI_DOLL_APPEAR, false, true);
        skelObj.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, false);
        skelObj.AddAnimation(GlobalVariable.STR_ANI_DOLL_SKILL, false);
        skelObj.Figure.Cued += (_, _) => Run(ShowNext());
    }

    /// <summary>Never the same twice in a row.</summary>
    Steps ShowNext()
    {
        yield return Wait.Frame; // the figure still plays the clip that called
        int next;
        do
            next = AnyCreature();
        while (next == beforeCreatureId);
        ShowCreature(next);
    }
}

/// <summary>Chooses the job whose legends can be drawn. While the guide draws, there is no choice.</summary>
public sealed class BtnEquipPickupSelect : Component
{
    [FromLayout] public Picture icon;
    public eCHAR_JOB eJob;

    bool isChosen;

    public void Select(bool select)
    {
        isChosen = select;
        this.SetLock(UIManager.Instance.IsMainTutorialActive());
        icon.Grey = !select || this.IsLock;
        Get<Picture>()!.Image = select ? "Btn_Tab_Orange" : "Btn_Tab_Grey";
    }

    protected override void EachFrame()
    {
        if (this.IsLock != UIManager.Instance.IsMainTutorialActive())
            Select(isChosen);
    }

    protected override void Clicked()
    {
        StoreUISet store = Object.GetAbove<StoreUISet>()!;
        if (store.ePickupType == eJob)
            return;
        SoundManager.PlayUi("se_leader_wear");
        store.ChoosePickup(eJob);
    }
}
