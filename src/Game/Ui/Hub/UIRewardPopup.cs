namespace Cairnwake.Game;

/// <summary>
/// What the player got: the things appear one after another, also while the game stands still. Up to eight stand in a row
/// with their names; more take two rows, with numbers on them.
/// </summary>
[Screen("ui_reward_popup", ScreenPlace.Dialog)]
public sealed class UIRewardPopup : Component
{
    const int NamedRewards = 8, IconDepth = 50;
    const float Opening = 0.25f, BetweenIcons = 0.07f, Round = 15;

    // Two rows that are as wide as the narrowest window.
    const int WidestRow = 11;

    /// <summary>The body, which opens like a book and holds the things.</summary>
    [FromLayout] Pose bgPopup;

    // The usual look, and the one for the end of an arena season; one of them fades in, with a light that turns.
    [FromLayout] Widget normalWidgetPopup, arenaWidgetPopup;
    [FromLayout] Pose bgEffect, bgArenaEffect;

    [FromLayout] public Label labelTitle, labelArenaTitle;
    [FromLayout] Label labelText, labelTouch;
    [FromLayout] Label[] labelRewardName;
    [FromLayout] public Picture iconArenaRank, iconArenaRankIndex;

    readonly List<UIItemIcon> listRewardItem = [];
    CGameObjectPool<UIItemIcon> uiItemIconPool = null!;
    Routine? effectHandle;
    Tween? fade;

    public RewardList listReward { get; } = [];
    public eSEASON_REWARD_TYPE eSeasonRewardType { get; set; }

    /// <summary>So many things have a place by now.</summary>
    int RewardCnt => listRewardItem.Count;

    protected override void Created()
    {
        uiItemIconPool = new(NamedRewards, CreateIcon, Hide, Hide);
        labelTouch.Text = TextManager.Instance.GetClientText("CODE_986");
        labelArenaTitle.Text = TextManager.Instance.GetClientText("SEASON_REWARD_TYPE_1");

        static bool Hide(UIItemIcon icon) => icon.Object.Active = false;
    }

    UIItemIcon? CreateIcon()
    {
        UIItemIcon? icon = ResourceManager.CreateInstance<UIItemIcon>("MainMenu", "UIItemIcon");
        if (icon == null)
            return null;
        icon.Object.Parent = bgPopup.Object;
        icon.SetDepth(IconDepth);
        icon.Get<TouchBox>()!.On = false;
        UtilFunc.ChangeLayer(icon.Object, eOBJECT_LAYER.eUI_CAM);
        return icon;
    }

    // ---- what it shows

    public void Init()
    {
        listReward.Clear();
        listRewardItem.Clear();
        uiItemIconPool.RestorePool();
        foreach (Label name in labelRewardName)
        {
            name.Text = "";
            name.Object.Active = false;
        }
        labelText.Object.Active = false;
    }

    public void SetTitle(string title, eSEASON_REWARD_TYPE season)
    {
        eSeasonRewardType = season;
        (season == eSEASON_REWARD_TYPE.eARENA ? labelArenaTitle : labelTitle).Text = title;
    }

    /// <summary>The rank that the player reached in the arena.</summary>
    public void SetRank(int rankId)
    {
        if (ArenaManager.Instance.GetRankInfoForId(rankId) is not { } rank)
            return;
        iconArenaRank.Image = rank.GetTierIcon();
        iconArenaRankIndex.Image = $"fontatlas_{rank.tierIndex}";
        iconArenaRankIndex.FitSize();
        iconArenaRankIndex.Pose.Scale = new Vector3(1.5f, 1.5f, 1);
    }

    /// <summary>Something that is no thing, such as a hero's new coat.</summary>
    public void SetText(string text)
    {
        Init();
        labelText.Object.Active = true;
        labelText.Text = text;
        Vector3 at = labelText.Pose.WorldPosition;
        Flash(Object, at with { Z = 0 }, 2);
    }

    public void SetReward(int itemId, int cnt) => SetReward([new RewardBox(itemId, cnt)]);

    public void SetReward(List<RewardBox> listMail)
    {
        Init();
        listReward.AddRange(listMail);
        SetPositionRewardItem();
    }

    /// <summary>What was bought; some goods bring more at the first time, others always.</summary>
    public void SetReward(ShopInfo shopInfo, bool isFirstBuy) => SetReward(shopInfo.productType, shopInfo.GetCount(isFirstBuy));

    /// <summary>All that an answer gave: money, things, and then what was in boxes.</summary>
    public void SetReward(Json json)
    {
        Init();
        listReward.AddAll(json);
        if (json["updateUserInfo"].Has("addMileage"))
            UserInfo.Instance.AddMileage = 0; // or it would be announced once more
        SetPositionRewardItem();
    }

    // ---- where it stands

    public void SetPositionRewardItem()
    {
        int count = listReward.Count, first = (count + 1) / 2;
        float fit = Math.Min(1, WidestRow / (float)first);
        for (int i = 0; i < count; i++)
        {
            UIItemIcon? icon = AddRewardItem(listReward[i].itemId, listReward[i].cnt);
            if (icon == null)
                continue;
            if (count <= NamedRewards)
            {
                float x = 160 * i - 80 * (count - 1);
                icon.Pose.Position = new Vector3(x, 15, 0);
                labelRewardName[i].Pose.Position = new Vector3(x, -75, 0);
                icon.SetScale(1.1f);
            }
            else
            {
                icon.Pose.Position = new Vector3((110 * (i % first) - 55 * (first - 1)) * fit, i < first ? 40 : -70, 0);
                icon.SetScale(fit);
            }
        }
    }

    UIItemIcon? AddRewardItem(int itemId, int cnt)
    {
        UIItemIcon? icon = uiItemIconPool.pop();
        if (icon == null)
            return null;
        ItemInfo? info = ItemManager.Instance.GetItemInfo(itemId);
        if (info is not null && info.IsBox())
            cnt = 1;
        bool isNamed = listReward.Count <= NamedRewards;
        icon.SetIcon(itemId, isNamed ? 0 : cnt);
        if (isNamed && info is not null)
            labelRewardName[RewardCnt].Text = $"[{ColorPalette.ItemColorString(info.m_nGrade)}]{info.Name}\r\nx{UtilFunc.CommaNumberString(cnt)}";
        listRewardItem.Add(icon);
        return icon;
    }

    // ---- how it comes

    public void StartAni()
    {
        effectHandle?.Stop();
        fade?.Stop();
        foreach (Pose moved in new[] { bgPopup, bgEffect, bgArenaEffect })
        {
            moved.StopMoves();
            moved.Angles = Vector3.Zero;
        }
        bgPopup.Scale = Vector3.UnitX;
        normalWidgetPopup.Alpha = arenaWidgetPopup.Alpha = 0;
        effectHandle = Run(Reveal());
    }

    Steps Reveal()
    {
        yield return Wait.Frame;
        bool isArena = eSeasonRewardType == eSEASON_REWARD_TYPE.eARENA;
        bgPopup.ScaleTo(1, Opening).OnRealTime();
        fade = (isArena ? arenaWidgetPopup : normalWidgetPopup).FadeTo(1, Opening);
        (isArena ? bgArenaEffect : bgEffect).Spin(Round).OnRealTime();
        yield return Wait.Real(Opening);
        for (int i = 0; i < RewardCnt; i++)
        {
            listRewardItem[i].Object.Active = true;
            if (RewardCnt <= NamedRewards)
                labelRewardName[i].Object.Active = true;
            Flash(bgPopup.Object, listRewardItem[i].Pose.Position with { Z = 0 });
            yield return Wait.Real(BetweenIcons);
        }
    }

    /// <summary>A flash over everything, at a place of the object that it belongs to.</summary>
    internal static void Flash(SceneObject on, Vector3 at, float scale = 1)
    {
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("UIEffect", "hitEffect1Base", false);
        if (effect == null)
            return;
        effect.Object.Parent = on;
        effect.Position = at;
        effect.SetSortOrder(6000);
        effect.SetSortLayer(GlobalVariable.Layer6);
        effect.SetScale(scale);
        effect.Play();
    }

    [Sample]
    void Sample()
    {
        labelTitle.Text = TextManager.Instance.GetClientText("CODE_1198");
        SetReward([new(1, 25000), new(2, 50), new(151001, 1), new(441001, 1), new(1002, 1), new(500006, 3)]);
        StartAni();
    }
}
