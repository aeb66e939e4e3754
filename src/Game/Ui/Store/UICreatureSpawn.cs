/*
 * Plays the opening of a box of dolls, step by step. Load turns the server's answer into a list of
 * dolls and starts the arrival of the box; a touch then opens it, and the first doll follows by
 * itself. Each further touch brings the next one, until the last reveals the ways to buy again or
 * leave. BtnCreatureSpawn only passes touches on: the three flags decide whether a step may start,
 * and the routines set them as their animations end.
 */
namespace Cairnwake.Game;

/// <summary>Lets dolls that were bought out of their box, one at each touch. Those that the player has already grow.</summary>
[Screen("ui_creature_spawn", ScreenPlace.Front)]
public sealed class UICreatureSpawn : BoxShow
{
    /// <summary>
    /// The lasting glow is sorted at 14, the flashes at 16.
    /// </summary>
    const int BoxOrder = 15;
    /// <summary>
    /// Awaited is the pause before a doll of the grade eEPIC is seen. Naming is both the delay
    /// before the name and the time it takes to fade in.
    /// </summary>
    const float Awaited = 0.7f, Naming = 0.5f;

    [FromLayout] SkeletonObject SkeletonObj, skelCreature;
    [FromLayout] Component btnOpen, btnCreatureAppear, btnClose;
    [FromLayout] BtnRepurchase btnRepurchase;

    /// <summary>Who came out, and how far it has grown.</summary>
    [FromLayout] public Widget layoutName;
    [FromLayout] public Label labelGrade, labelName, labelCnt;
    [FromLayout] public Bar sliderCnt;

    /// <summary>One for each copy, so the same doll may be there more than once; and how many copies of each are still in the box.</summary>
    readonly List<ItemSlot> listAddCreature = [];
    /// <summary>
    /// The key is the id of the inventory slot, not of the item.
    /// </summary>
    readonly Dictionary<int, int> listCnt = [];

    /// <summary>
    /// The step started last, kept so that Init can stop it.
    /// </summary>
    Routine? show;

    /// <summary>The next one to come out.</summary>
    public int CurrentIndex { get; private set; }

    /// <summary>The box is there; it has opened; and the next doll can come.</summary>
    public bool IsEndAppearAni { get; private set; }
    public bool IsEndOpenAni { get; private set; }
    public bool IsSkipAbleAppearCreatureAni { get; private set; }

    /// <summary>
    /// One doll of the grade eEPIC anywhere in the box is enough to change how the box opens.
    /// </summary>
    bool IsLegendaryPick => listAddCreature.Exists(IsHeroic);

    static bool IsHeroic(ItemSlot doll) => doll.itemInfo.m_nGrade == ItemInfo.eGRADE_TYPE.eEPIC;

    /// <summary>
    /// The dolls are looked up in the player's inventory, so the answer must have been merged into
    /// it before this call.
    /// </summary>
    public void Load(int goodsId, Json json)
    {
        Init();
        foreach (Json entry in json["updateInvenInfo"])
        {
            Json isNew = entry["insertItemInfo"], more = entry["updateItemInfo"];
            // An update that adds neither a count nor experience brings no doll out.
            if (isNew.IsMissing && !more.Has("addCnt") && !more.Has("addExp"))
                continue;
            if (UserInfo.Instance.GetItemSlot((isNew.IsMissing ? more : isNew)["id"].Int) is not { } doll)
                continue;
            listAddCreature.Add(doll);
            // Each entry is one copy: two entries for the same slot put the doll in the list twice
            // and give a count of 2.
            listCnt[doll.id] = listCnt.GetValueOrDefault(doll.id) + 1;
        }
        if (listAddCreature.Count == 0)
        {
            UIManager.Instance.CloseBuyEquipEvent(); // nobody would come out
            return;
        }
        btnRepurchase.Load(ShopManager.Instance.GetShopInfo(goodsId));
        Loop(Object, "eff_store_pet_loop", BoxOrder - 1, new Vector3(0, -120, 0));
        ShowBox(SkeletonObj, "store_pet");
        show = Run(C_StartAppearAni());
    }

    /// <summary>
    /// Makes the screen ready for a new box. The running step is stopped first, or it could go on
    /// and set flags again after they were reset.
    /// </summary>
    public void Init()
    {
        show?.Stop();
        DropLoops();
        IsEndAppearAni = IsEndOpenAni = IsSkipAbleAppearCreatureAni = false;
        CurrentIndex = 0;
        listAddCreature.Clear();
        listCnt.Clear();
        btnOpen.Object.Active = true;
        Hide(btnCreatureAppear, btnRepurchase, btnClose, skelCreature);
        layoutName.Alpha = 0;
    }

    Steps C_StartAppearAni()
    {
        SkeletonObj.SetAnimation("appear", false, true);
        SoundManager.PlayUi("se_creature_spawn_1");
        while (!SkeletonObj.CompleteAnimation)
            yield return Wait.Frame;
        SkeletonObj.AddAnimation("idle", true);
        yield return Wait.Frame;
        // Only from here on does StartOpenAni answer a touch.
        IsEndAppearAni = true;
    }

    public void StartOpenAni()
    {
        // IsEndOpenAni stays false while the box is opening, so the hidden button is what keeps a
        // second touch from starting that again.
        if (!IsEndAppearAni || IsEndOpenAni || !btnOpen.Object.Active)
            return;
        btnOpen.Object.Active = false;
        show = Run(C_StartOpenAni());
    }

    Steps C_StartOpenAni()
    {
        string kind = IsLegendaryPick ? "02" : "01";
        yield return Wait.Frame;
        SkeletonObj.SetAnimation($"open_{kind}", false, false);
        Flash(Object, $"eff_store_pet_open_{kind}", BoxOrder + 1, SkeletonObj.Pose.Position);
        while (!SkeletonObj.CompleteAnimation)
            yield return Wait.Frame;
        // Both flags must be set before the call below, which checks them and would otherwise do
        // nothing; the first doll would then wait for a touch.
        IsEndOpenAni = IsSkipAbleAppearCreatureAni = true;
        btnCreatureAppear.Object.Active = true;
        StartCreatureAppearAni();
    }

    public void StartCreatureAppearAni()
    {
        // Touches are ignored while a doll is still appearing and once the list is used up.
        if (!IsEndOpenAni || !IsSkipAbleAppearCreatureAni || CurrentIndex >= listAddCreature.Count)
            return;
        // Closes the way for further touches until this doll's animation is complete, and hides
        // the doll before it with its name.
        IsSkipAbleAppearCreatureAni = skelCreature.Object.Active = false;
        layoutName.Alpha = 0;
        show = Run(C_StartCreatureAppearAni());
    }

    Steps C_StartCreatureAppearAni()
    {
        yield return Wait.Frame;
        // The index moves on as the doll is taken, so with two dolls it is 2 while the second
        // appears, which the check near the end reads as the last.
        ItemSlot doll = listAddCreature[CurrentIndex++];
        bool isHeroic = IsHeroic(doll);
        Flash(Object, $"eff_store_pet_appear_{(isHeroic ? "02" : "01")}", BoxOrder + 1, skelCreature.Pose.Position);
        SoundManager.PlayUi(isHeroic ? "se_item_show_2" : "se_item_light");
        // Only a doll of the grade eEPIC keeps the player waiting, with the flash already playing.
        if (isHeroic)
            yield return Wait.Game(Awaited);
        skelCreature.Object.Active = true;
        if (DollManager.Instance.GetDollInfo(doll.itemInfo.m_nID) is { } look)
            UIAdvView.Dress(skelCreature, look);
        skelCreature.SetAnimation(GlobalVariable.STR_ANI_DOLL_APPEAR, false, true);
        // Called once for each doll that comes out, because it also lowers the number of copies
        // left.
        Name(doll);
        // The name starts to fade in after 0.5 seconds, and the sound of the gauge follows 0.1
        // later.
        yield return Wait.Game(Naming);
        layoutName.FadeTo(1, Naming);
        yield return Wait.Game(0.1f);
        SoundManager.PlayUi("se_gauge");
        while (!skelCreature.CompleteAnimation)
            yield return Wait.Frame;
        // The next touch counts from here; it need not wait for the animations queued below.
        IsSkipAbleAppearCreatureAni = true;
        // Three idle rounds, the skill once, then idle for as long as the doll stands there.
        for (int i = 0; i < 3; i++)
            skelCreature.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, false);
        skelCreature.AddAnimation(GlobalVariable.STR_ANI_DOLL_SKILL, false);
        skelCreature.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, true);
        // With dolls left, the button stays for the next touch. After the last one it goes, and
        // the ways on appear.
        if (CurrentIndex < listAddCreature.Count)
            yield break;
        btnCreatureAppear.Object.Active = false;
        yield return Run(Appear(btnRepurchase, btnClose));
    }

    /// <summary>The answer was merged before, so the doll has grown already; the copies that are still in the box are not counted yet.</summary>
    void Name(ItemSlot doll)
    {
        string colour = ColorPalette.ItemColorString(doll.itemInfo.m_nGrade);
        labelGrade.Text = $"[{colour}]{doll.itemInfo.GetItemGradeText()}[-]";
        labelName.Text = $"[{colour}]{doll.itemInfo.Name}[-]";
        // Lowers the copies left, then takes them off the final experience. With exp 5 and two
        // copies, the first shows 5 - 1 = 4 and the second 5 - 0 = 5.
        int count = doll.exp - --listCnt[doll.id];
        // Without a level entry the need is 0, which gives a full bar and a count with no target.
        int need = DollManager.Instance.GetLevelInfo(doll.itemInfo.m_nGrade, doll.lvl)?.NeedExp ?? 0;
        sliderCnt.Value = need > 0 ? (float)doll.exp / need : 1;
        labelCnt.Text = need > 0 ? $"{count} / {need}" : $"{count}";
    }

    [Sample]
    void Sample()
    {
        List<ItemSlot> dolls = [.. UserInfo.Instance.GetDollList().Take(2)];
        // Makes up an answer in which up to two dolls that the player owns each gain one.
        Load(108, Json.Parse($$"""{ "updateInvenInfo": [{{string.Join(',', dolls.Select(doll => $$"""{ "updateItemInfo": { "id": {{doll.id}}, "addExp": 1 } }"""))}}] }"""));
        World.Routines.Run(Open(), Object);

        Steps Open()
        {
            // StartOpenAni would ignore a call made before the box has arrived.
            while (!IsEndAppearAni)
                yield return Wait.Frame;
            StartOpenAni();
        }
    }
}

/// <summary>Opens the box, lets the next doll out, or leaves.</summary>
public sealed class BtnCreatureSpawn : Component
{
    public enum eTYPE { eOPEN, eCREATURE_APPEAR, eCLOSE }

    public eTYPE eType;

    /// <summary>
    /// Touches at the wrong moment need no check here, as the two start methods refuse them.
    /// Leaving is possible whenever its button is shown.
    /// </summary>
    protected override void Clicked()
    {
        UICreatureSpawn show = Object.GetAbove<UICreatureSpawn>()!;
        if (eType == eTYPE.eOPEN)
        {
            show.StartOpenAni();
        }
        else if (eType == eTYPE.eCREATURE_APPEAR)
        {
            show.StartCreatureAppearAni();
        }
        else
        {
            SoundManager.PlayUi("se_button_cancel");
            UIManager.Instance.CloseBuyEquipEvent();
        }
    }
}
