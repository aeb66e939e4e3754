/*
 * Shows how far a hero and the player have come in friendship, celebrates a gain, and offers meals
 * and other ways to raise it. PubUISet drives it: whenever a hero is selected, it loads the level
 * bar, the boxes and the meal buttons from the player's record. The bar keeps the values it loaded
 * last, and a gain is whatever a later record has beyond them. Clicks don't alter the record; they
 * send packets or open dialogs, and the page changes when PubUISet hears news and loads again.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>How close hero and player are, below the hero who is shown, and the feast when they come closer.</summary>
public sealed class PubIntimacyLvl : Component
{
    // Of the text that tells how much closer they came.
    const float Rise = 80, PopIn = 0.3f, Stays = 0.5f;

    // What is new about them is seen before a new level is told.
    const float BeforePopup = 0.8f;

    [FromLayout] public Label labelIntimacyLvl, labelIntimacyExp, labelAddIntimacy;
    [FromLayout] public Bar sliderIntimacy;
    [FromLayout] ResultSequence intimacyUp;

    /// <summary>How close they were when the hero was last shown.</summary>
    int beforeIntimacy, beforeIntimacyLvl;

    /// <summary>
    /// Loading a record also marks its gain as seen, since the values kept here are what IsCloser
    /// and StartAni compare with. Without a record the old values stay, but IsCloser is false for
    /// null.
    /// </summary>
    public void Load(UserPubInfo? record)
    {
        Object.Active = record?.advInfo is not null;
        if (record is null)
            return;
        (beforeIntimacy, beforeIntimacyLvl) = (record.Intimacy, record.IntimacyLvl);
        IntimacyLevelUpManager levels = IntimacyLevelUpManager.Instance;
        bool isAtEnd = record.IntimacyLvl >= levels.MaxLvl;
        labelIntimacyLvl.Text = $"{UtilFunc.LevelText(record.IntimacyLvl)}/{PubManager.INTIMACY_MAX_LVL}";
        // At the highest level the bar is simply full; a level without a row in the table gives an
        // empty one.
        sliderIntimacy.Value = isAtEnd ? 1 : levels.GetLevelInfoLvl(record.IntimacyLvl)?.GetExpPercent(record.Intimacy, 1) ?? 0;
        labelIntimacyExp.Text = isAtEnd ? "Max" : $"{(int)(sliderIntimacy.Value * 100)}%";
    }

    internal bool IsCloser(UserPubInfo? record) => record?.Intimacy > beforeIntimacy;

    public void StartAni(PubUISet tavern)
    {
        if (tavern.userPubInfo is not { } record)
            return;
        // Worked out now and passed on, because Celebrate loads the hero again midway and that
        // overwrites the old values: from 120 to 150 gives 30, but afterwards the difference would
        // be 0.
        int gained = record.Intimacy - beforeIntimacy;
        bool isNewLevel = record.IntimacyLvl != beforeIntimacyLvl;
        if (isNewLevel)
            GuideAchieveManager.Instance.UpdateGuideStates(GuideAchieveInfo.eTYPE.eADV_INTIMACY_LVL, record.IntimacyLvl, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
        intimacyUp.Play(Celebrate(tavern, gained, isNewLevel ? record.IntimacyLvl : 0));
    }

    Steps Celebrate(PubUISet tavern, int gained, int newLevel)
    {
        TextManager texts = TextManager.Instance;
        UIAdvView view = tavern.UIAdvView;
        Burst("eff_intimacy_complete", new Vector3(view.Pose.WorldPosition.X, 25, 1100), 5);
        Burst("eff_intimacy_status", sliderIntimacy.Pose.WorldPosition with { Z = 1100 }, 10);
        SoundManager.PlayUi("se_intensify");

        labelAddIntimacy.Text = $"[{ColorPalette.STAT_GREEN_COLOR_16}]{texts.GetClientText("CODE_1154", $"{gained}")}";
        Pose text = labelAddIntimacy.Pose;
        // Moves left over from an earlier celebration would go on pulling at the text while it
        // starts anew.
        text.StopMoves();
        text.Y = 0;
        text.Scale = Vector3.UnitZ;
        text.ScaleTo(1, PopIn, Curve.BackOut);
        text.MoveYTo(Rise, 1);
        labelAddIntimacy.Alpha = 1;
        // Fading waits 0.5 and takes 0.3, so the text is gone at 0.8, before its rise of 1 is
        // over.
        labelAddIntimacy.FadeTo(0, PopIn, delay: Stays);
        yield return Wait.Frame;
        // Brings the new record onto the page without resetting the scroll, and renews the values
        // kept by Load, so that the same gain isn't celebrated twice.
        tavern.LoadAdvInfo(tavern.charInfo, false, true);
        // Has to follow the reload, which may itself set an animation. Idle is queued only if this
        // clip was accepted.
        if (view.SkeletonObj.SetAnimation("skill_buff2_1", false, false))
            view.SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        if (newLevel == 0)
            yield break;
        yield return intimacyUp.Pause(BeforePopup);
        UIManager.Instance.ShowLevelUpPopup(texts.GetClientText("CODE_554"),
            texts.GetClientText("CODE_555", tavern.charInfo!.Name, texts.GetClientText("CODE_1148"), $"{newLevel}"), PubIntimacy.Bonus);
    }

    void Burst(string name, Vector3 at, int order)
    {
        ParticleEffect? effect = ObjectFactory.ActiveAutoParticleEffect("UIEffect", name, false);
        if (effect == null)
            return;
        effect.Object.Parent = Object;
        effect.Pose.WorldPosition = at;
        effect.SetSortOrder(order);
        effect.Play();
    }
}

/// <summary>The tavern's page with the four ways to a hero's heart, and meals.</summary>
public sealed class PubIntimacy : Component
{
    [FromLayout] public UIPubIntimacyBox[] uiPubBox;

    static TextManager Texts => TextManager.Instance;

    /// <summary>What all friendships together add to the strength of the heroes.</summary>
    internal static string Bonus => Texts.GetClientText("INTIMACY_STAT_TEXT",
        Number(CharacterStatInfo.INTIMACY_STAT_VAL * UserInfo.Instance.IntimacyTotalLvl), Number(CharacterStatInfo.INTIMACY_STAT_VAL), $"{UserInfo.Instance.IntimacyTotalLvl}");

    static string Number(float value) => FormattableString.Invariant($"{value:0.##}");

    /// <summary>The price of a meal, or how long the hero isn't hungry yet.</summary>
    internal static void LoadMeal(BtnPub btnMeal, UserPubInfo record)
    {
        TimeSpan wait = record.MealDate - TimeManager.Instance.GetServerTime();
        // Zero counts as hungry, just as in the list for all: a meal due at 12:00 shows 20 minutes
        // at 11:40, and its price from 12:00 itself.
        bool isHungry = wait <= TimeSpan.Zero;
        btnMeal.labelText!.Text = Texts.GetClientText(isHungry ? "CODE_1149" : "CODE_72");
        if (isHungry)
            btnMeal.layoutPay!.Load(ePAY_TYPE.eGOLD, PubManager.Instance.GetMealCost(record.IntimacyLvl));
        else
            btnMeal.layoutPay!.Load(UtilFunc.TimeText(wait, true));
        btnMeal.SetLock(!isHungry);
    }

    internal static void AskToMeal(PubUISet tavern)
    {
        // The record gives the level that sets the price, the table's row the reward; if either is
        // missing, nothing is asked.
        if (tavern.userPubInfo is { } record && tavern.pubInfo is { } row)
            DialogManager.AskToPay(Texts.GetClientText("CODE_1152", tavern.charInfo!.Name, $"{row.MealRewardVal}"),
                ePAY_TYPE.eGOLD, PubManager.Instance.GetMealCost(record.IntimacyLvl), UIDialogBtn.eBTN_TYPE.eENTERTAIN_MEAL,
                () => new ENTERTAIN_MEAL(row.advCharId), Texts.GetClientText("CODE_1153"));
    }

    /// <summary>Those to whom a meal would bring friendship now.</summary>
    static List<UserPubInfo> Hungry => [.. UserInfo.Instance.DicPubInfo.Values.Where(hero =>
        hero.advInfo is not null && hero.MealDate <= TimeManager.Instance.GetServerTime() && hero.Intimacy < IntimacyLevelUpManager.Instance.MaxExp)];

    /// <summary>
    /// Each guest is priced by its own level, and an empty list costs 0. Sum throws on overflow
    /// instead of wrapping round.
    /// </summary>
    static int CostOf(List<UserPubInfo> guests) => guests.Sum(hero => PubManager.Instance.GetMealCost(hero.IntimacyLvl));

    /// <summary>A few are invited one by one: newcomers shouldn't spend all their gold on this.</summary>
    internal static void LoadMealForAll(BtnPub btnMealForAll)
    {
        // The button needs more than this many: it is hidden for four and shown for five.
        const int Few = 4;
        List<UserPubInfo> hungry = Hungry;
        btnMealForAll.Object.Active = hungry.Count > Few;
        btnMealForAll.layoutPay!.Load(ePAY_TYPE.eGOLD, CostOf(hungry));
    }

    /// <summary>The same as to invite them one by one.</summary>
    internal static void AskAllToMeal()
    {
        // The list is worked out anew at each use and depends on the time, so one copy serves the
        // count, the price and the packets. Otherwise the guests could differ from those who were
        // paid for.
        List<UserPubInfo> hungry = Hungry;
        DialogManager.AskToPay(Texts.GetClientText("MEAL_FOR_ALL_ASK", $"{hungry.Count}"), ePAY_TYPE.eGOLD, CostOf(hungry), UIDialogBtn.eBTN_TYPE.eENTERTAIN_MEAL, () =>
        {
            PacketBase[] meals = [.. hungry.Select(hero => new ENTERTAIN_MEAL(HeroId.Of(hero.AdvCharIndex)))];
            // The dialog is given one packet, as for a single meal, so the rest are sent here: of
            // five meals, four go out in this loop and the fifth is returned. There must be at
            // least one guest, as an empty array has no last element.
            foreach (PacketBase meal in meals[..^1])
                meal.Send();
            return meals[^1];
        }, Texts.GetClientText("CODE_1153"));
    }

    public void Load(PubInfo pubInfo)
    {
        foreach ((UIPubIntimacyBox box, int way) in uiPubBox.Zip(Order(UserInfo.Instance.DicPubInfo.GetValueOrDefault(pubInfo.HeroIndex))))
            box.Load(pubInfo, way);
    }

    /// <summary>The ways, counted from 1, in the order in which they are shown: those with a reward stand before that of the pieces.</summary>
    internal static IReadOnlyList<int> Order(UserPubInfo? record)
    {
        List<int> ways = [BtnPubIntimacy.Pieces];
        // A way with a reward goes to the very front, any other to the end, so rewarded ways stand
        // in falling order. With rewards on 2 and 4 the list grows from [1] to [2, 1], [2, 1, 3]
        // and [4, 2, 1, 3].
        for (int way = 2; way <= 4; way++)
            ways.Insert(record?.IsIntimacyClearAble(way - 1) == true ? 0 : ways.Count, way);
        return ways;
    }
}

/// <summary>One of the ways to a hero's heart: how far the player is on it, and the reward.</summary>
public sealed class UIPubIntimacyBox : Component
{
    [FromLayout] public Label labelTitle, labelText, labelExp, labelRewardHeart;
    [FromLayout] public Bar sliderExp;
    [FromLayout] public Picture sliderFill, bgClear;
    [FromLayout] public BtnPubIntimacy btnComplete, btnUsePiece;

    /// <summary>Counted from 1.</summary>
    public int Index { get; private set; }

    public void Load(PubInfo pubInfo, int index)
    {
        Index = index;
        int way = index - 1, hero = pubInfo.HeroIndex, most = pubInfo.IntimacyMaxCompleteCnt[way];
        // A hero without a record gets a blank one, so the lines below need no null checks; it
        // isn't added to the dictionary here.
        UserPubInfo record = UserInfo.Instance.DicPubInfo.GetValueOrDefault(hero) ?? new UserPubInfo(hero);
        bool isPieces = index == BtnPubIntimacy.Pieces;
        int done = record.IntimacyCompleteCnt[way], goal = pubInfo.GetCurrentCompleteVal(way, done);
        int come = isPieces ? UserInfo.Instance.GetItemCountByItemId(HeroId.KeepsakeOf(hero)) : record.CurrentIntimacyVal[way];
        TextManager texts = TextManager.Instance;
        string brown = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]";
        string wanted = isPieces ? ItemManager.Instance.GetItemInfo(HeroId.KeepsakeOf(hero))?.Name ?? "" : UtilFunc.CommaNumberString(goal);
        labelTitle.Text = $"[{ColorPalette.YELLOW_TEXT_COLOR_16}]{texts.GetClientText($"PUB_ACHIEVE_{index}_NAME")}[-] ({done}/{most})";
        labelText.Text = brown + texts.GetClientText($"PUB_ACHIEVE_{index}_DESC", $"[-]{wanted}{brown}");
        // Rewards that wait are shown as one sum: three of 20 show 60. With none waiting, a single
        // reward is shown.
        labelRewardHeart.Text = $"{(isPieces ? 1 : Math.Max(1, record.GetCompleteAbleCnt(way))) * pubInfo.IntimacyRewardVal[way]}";
        // The cast keeps this from being a division of whole numbers: 3 of 4 gives 0.75, and 5 of
        // 4 stops at 1. A goal of 0 leaves the bar empty.
        sliderExp.Value = goal == 0 ? 0 : Math.Min(1, come / (float)goal);
        sliderFill.Image = come < goal ? "Base_Slider_m_Green" : "Base_Slider_m_Yellow";
        labelExp.Text = $"{UtilFunc.CommaNumberString(come)}/{UtilFunc.CommaNumberString(goal)}";

        btnUsePiece.Object.Active = isPieces;
        btnComplete.Object.Active = !isPieces;
        (isPieces ? btnUsePiece : btnComplete).Load(record, index, done < most);
        bgClear.Object.Active = done >= most;
    }
}

/// <summary>Takes the reward of a way, or gives pieces of the hero for it.</summary>
public sealed class BtnPubIntimacy : Component
{
    internal const int Pieces = 1;

    UserPubInfo? userPubInfo;
    int index;

    public void Load(UserPubInfo record, int index, bool isOpen)
    {
        (userPubInfo, this.index) = (record, index);
        // For pieces the way must still be open, the hero hired and a piece in the bag. For the
        // other ways isOpen isn't looked at, and the record alone decides.
        bool isAble = index == Pieces
            ? isOpen && record.advInfo is not null && UserInfo.Instance.GetItemCountByItemId(HeroId.KeepsakeOf(record.AdvCharIndex)) > 0
            : record.IsIntimacyClearAble(index - 1);
        this.SetLock(!isAble);
    }

    protected override void Clicked()
    {
        if (userPubInfo is null)
            return;
        SoundManager.PlayUi("se_button");
        if (index != Pieces)
            new PUB_ACHIEVEMENT(HeroId.Of(userPubInfo.AdvCharIndex), index, 0).Send();
        else if (UserInfo.Instance.GetItemSlotByItemId(HeroId.KeepsakeOf(userPubInfo.AdvCharIndex)) is { } pieces)
            UIManager.Instance.LoadItemPieceDialog(pieces);
    }
}
