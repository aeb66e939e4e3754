/*
 * Builds and plays the row of spoils from the server's answer, and handles the single things in
 * it. UI_Reward_Items.Init takes pooled icons, fills them with money, things and boxes in that
 * order and squeezes the row to fit; StartAnimation then fades the icons in and opens the boxes
 * one by one. An icon carries a UI_Reward_ItemSlot, which keeps what was told of its thing and
 * swaps a box's picture for its contents. Init must come first, since it fills listItemIcon and
 * listGachaBox, which the animation walks through.
 */
using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>The row of what a battle has given: money and things first, and then boxes that open one after the other.</summary>
public sealed class UI_Reward_Items : Component
{
    const float FDBR_Y = 44, OFFSET_X = 117, IconScale = 1.06f, Slide = 50;
    const int IconDepth = 40;

    /// <summary>How small the icons may become so that all of them are seen at once. More than that are scrolled.</summary>
    const float Smallest = 0.7f;

    /// <summary>In a row that is scrolled, boxes beyond this place are brought here before they open.</summary>
    const float LastSeen = 412;

    [FromLayout] public ScrollArea ItemGrid;
    [FromLayout] public SceneObject layoutFCReward, layoutBonusReward;
    [FromLayout] public Label labelNothing;

    CGameObjectPool<UIItemIcon> ButtonPools = null!;
    readonly List<UIItemIcon> listItemIcon = [];
    readonly List<UI_Reward_ItemSlot> listGachaBox = [];
    float offset;
    bool isScrolled;

    public bool m_bEndAnimation { get; private set; }

    /// <summary>
    /// The pool makes icons, hides those returned and readies those taken: transparent until the
    /// animation fades them in, and listed in the order of the row.
    /// </summary>
    protected override void Created() => ButtonPools = new(10, () =>
    {
        UIItemIcon icon = UIManager.Make<UIItemIcon>("MainMenu", "UIItemIcon");
        icon.Object.SetParent(ItemGrid.Object, false);
        icon.Object.Add<UI_Reward_ItemSlot>();
        icon.SetDepth(IconDepth);
        return icon;
    }, static icon => icon.Object.Active = false, icon =>
    {
        icon.Object.Active = true;
        icon.Get<Widget>()!.Alpha = 0;
        listItemIcon.Add(icon);
        return true;
    });

    public void Init(Json rewardData)
    {
        m_bEndAnimation = false;
        listGachaBox.Clear();
        // The marks hang on icons, so they are brought back to the grid before those icons return
        // to the pool; otherwise a mark would go along with its icon to the next use.
        foreach (SceneObject mark in (SceneObject[])[layoutFCReward, layoutBonusReward])
        {
            mark.SetParent(ItemGrid.Object, false);
            mark.Active = false;
        }
        ButtonPools.RestorePool();
        listItemIcon.Clear();
        offset = 0;

        // The first kind found ends the loop, since layoutFCReward is one object and can hang on
        // one icon.
        foreach ((string name, int item) in ((string, int)[])[("FCRewardGold", 1), ("FCRewardCash", 2), ("FCRewardSeed", 3), ("FCRewardStamina", 5)])
            if (rewardData[name].Int > 0)
            {
                Mark(layoutFCReward, AddMoney(item, rewardData[name].Int));
                break;
            }
        foreach ((string name, int item) in ((string, int)[])
            [("rewardGold", 1), ("rewardBonusGold", 1), ("rewardCash", 2), ("rewardSeed", 3), ("rewardStamina", 5), ("rewardArenaToken", 11), ("rewardDarkPice", 12)])
        {
            if (rewardData[name].Int == 0)
                continue;
            UIItemIcon icon = AddMoney(item, rewardData[name].Int);
            if (name == "rewardBonusGold")
                Mark(layoutBonusReward, icon);
        }
        AddItem(rewardData["updateInvenInfo"]);
        AddGachaBox(rewardData["FCGachaBox"]);
        // Takes the mark away from money that may have got it above. These boxes also enter the
        // list first and so open before the others.
        if (listGachaBox.Count > 0)
            Mark(layoutFCReward, listGachaBox[0].uiItemIcon);
        AddGachaBox(rewardData["gachaBox"]);
        DrawTogether();
        ItemGrid.Reset();
        labelNothing.Text = listItemIcon.Count == 0 && PlayManager.Instance.Goal?.WithoutSpoils is { } reason ? TextManager.Instance.GetClientText(reason) : "";
    }

    /// <summary>Many stand closer to each other.</summary>
    void DrawTogether()
    {
        // The row needs 117 for each icon. In a view 585 wide, six need 702 and shrink to 0.83;
        // ten need 1170, stop at 0.7, still take 819 and are scrolled. An empty row has offset 0,
        // so the divisor is kept at 1 or more.
        float part = Math.Clamp(ItemGrid.View.Width / Math.Max(offset, 1), Smallest, 1);
        isScrolled = offset * part > ItemGrid.View.Width;
        foreach (UIItemIcon icon in listItemIcon)
        {
            icon.Pose.X *= part;
            icon.SetScale(IconScale * part);
        }
    }

    /// <summary>The mark goes along with its icon.</summary>
    static void Mark(SceneObject mark, UIItemIcon icon)
    {
        mark.SetParent(icon.Object, false);
        mark.Pose.Position = new Vector3(0, FDBR_Y, 0);
        mark.Active = true;
    }

    UIItemIcon AddMoney(int item, int count)
    {
        UIItemIcon icon = Add(default).uiItemIcon;
        icon.SetIcon(item, count);
        return icon;
    }

    UI_Reward_ItemSlot Add(Json told)
    {
        UIItemIcon icon = ButtonPools.pop()!;
        icon.Pose.Position = new Vector3(offset, 0, 0);
        offset += OFFSET_X;
        UI_Reward_ItemSlot slot = icon.Get<UI_Reward_ItemSlot>()!;
        slot.Init(told);
        return slot;
    }

    public void AddItem(Json json)
    {
        // Entries that tell neither a new thing nor an added count or experience are passed over,
        // and so take no place in the row.
        foreach (Json told in json)
            if (told.Has("insertItemInfo") || told["updateItemInfo"].Has("addCnt") || told["updateItemInfo"].Has("addExp"))
                Add(told).SkipAnimation();
    }

    public void AddGachaBox(Json json)
    {
        foreach (Json told in json)
            listGachaBox.Add(Add(told));
    }

    public void StartAnimation()
    {
        m_bEndAnimation = false;
        ItemGrid.SpringsBack = false; // or the row would come before its icons
        // Puts the icons to the right of their places by just what Animation_C takes back.
        foreach (UIItemIcon icon in listItemIcon)
            icon.Pose.X += Slide;
        Run(Animation_C());
    }

    Steps Animation_C()
    {
        foreach (UIItemIcon icon in listItemIcon)
        {
            icon.Pose.MoveXTo(icon.Pose.X - Slide, 0.3f);
            icon.Get<Widget>()!.FadeTo(1, 0.3f);
            yield return Wait.Game(0.1f);
        }
        // The last icon has started but not arrived, as its slide takes 0.3 seconds. The places of
        // the boxes are read below, so the row must stand still by then.
        yield return Wait.Game(0.3f);
        ItemGrid.SpringsBack = true;
        foreach (UI_Reward_ItemSlot box in listGachaBox)
        {
            if (isScrolled && box.Pose.X > LastSeen)
            {
                // Back to the start first, because the box's place is counted from there: a box at
                // 573 then needs a shift of 412 - 573 = -161.
                ItemGrid.Reset();
                ItemGrid.Move(new Vector2(LastSeen - box.Pose.X, 0));
                yield return Wait.Game(0.05f);
            }
            box.StartAnimation();
            // Twice Turning, so a box has turned round when the next one starts.
            yield return Wait.Game(0.3f);
        }
        m_bEndAnimation = true;
    }
}

/// <summary>One thing of a result. A box turns round and shows what was in it; what the player owns opens its page when it is held or clicked.</summary>
public sealed class UI_Reward_ItemSlot : Component
{
    const float Turning = 0.15f;
    const int UsualBox = 1002, BoxOfFloors = 1000, EffectOrder = 6000;

    int boxItemId, rewardItemId, rewardCnt, itemSlotId;

    public UIItemIcon uiItemIcon { get; private set; } = null!;

    ItemSlot? Owned => itemSlotId == 0 ? null : UserInfo.Instance.GetItemSlot(itemSlotId);

    protected override void Created()
    {
        uiItemIcon = Get<UIItemIcon>()!;
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => Owned is not null;
        hold.Opened += Open;
    }

    protected override void Clicked()
    {
        if (Owned is null)
            return;
        SoundManager.PlayUi("se_button");
        Open();
    }

    /// <summary>
    /// Whoever calls this must have found Owned not null: Clicked checks it, and the hold asks
    /// Allowed.
    /// </summary>
    void Open() => UIManager.Instance.LoadItemInfo(Owned!, false, false);

    /// <summary>Without anything told it is money, which its row shows by itself.</summary>
    public void Init(Json jsonData)
    {
        (boxItemId, rewardItemId, rewardCnt, itemSlotId) = (0, 0, 0, 0);
        // A pooled icon may come back in the middle of a turn, which would go on under its new
        // picture.
        Pose.StopMoves();
        Pose.Angles = default;
        if (jsonData.IsMissing)
            return;
        int level = PlayManager.Instance is { selectStageInfo: { } stage } battle && battle.IsBattleMode(eSTAGE) ? stage.GetFloorInfo()?.lvl ?? 0 : 0;
        // A box told by id wins. Otherwise the floor's level picks it in a stage, so level 3 gives
        // 1003; elsewhere, or without a level, it is 1002.
        boxItemId = jsonData.Has("boxItemId") ? jsonData["boxItemId"].Int : level > 0 ? BoxOfFloors + level : UsualBox;
        Json added = jsonData["insertItemInfo"], more = jsonData["updateItemInfo"];
        // A new thing tells its item id, a raised one just its slot, so that id comes from the
        // player's inventory, which must hold the thing already; otherwise it is 0. A count goes
        // before experience. Failing both forms, the first currency told is taken.
        if (jsonData.Has("insertItemInfo"))
            (rewardItemId, rewardCnt, itemSlotId) = (added["itemId"].Int, added["cnt"].Int, added["id"].Int);
        else if (jsonData.Has("updateItemInfo"))
            (rewardItemId, rewardCnt, itemSlotId) = (UserInfo.Instance.GetItemSlot(more["id"].Int)?.itemInfo.m_nID ?? 0, more[more.Has("addCnt") ? "addCnt" : "addExp"].Int, more["id"].Int);
        else
            foreach ((string name, int item) in ((string, int)[])[("gold", 1), ("cash", 2), ("seed", 3), ("stamina", 5)])
                if (rewardItemId == 0 && jsonData.Has(name))
                    (rewardItemId, rewardCnt) = (item, jsonData[name].Int);
        uiItemIcon.SetIcon(boxItemId, 0);
    }

    public void SkipAnimation()
    {
        if (Owned is { } owned && owned.itemInfo.IsEquipmentItem())
            uiItemIcon.SetIcon(owned, false, false);
        else
            uiItemIcon.SetIcon(rewardItemId, rewardCnt);
    }

    public void StartAnimation() => Run(Animation_C());

    Steps Animation_C()
    {
        SoundManager.PlayUi("se_item_light");
        if (ObjectFactory.ActiveAutoParticleEffect("UIEffect", "hitEffect1Base", false).Alive() is { } light)
        {
            light.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
            light.Pose.WorldPosition = Pose.WorldPosition with { Z = 0 };
            light.SetSortOrder(EffectOrder);
            light.SetSortLayer(GlobalVariable.Layer6);
            light.Play();
        }
        Pose.TurnTo(new Vector3(0, 90, 0), Turning, Curve.Linear);
        yield return Wait.Game(Turning);
        // At 90 degrees the icon stands edge on, so the change of picture is not seen.
        SkipAnimation();
        Pose.TurnTo(default(Vector3), Turning, Curve.Linear);
    }
}
