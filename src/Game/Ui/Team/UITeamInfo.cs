using static Cairnwake.Game.AgitUISet;
using static Cairnwake.Game.FaceAndBorderManager;
using static Cairnwake.Game.UserInfo;

namespace Cairnwake.Game;

/// <summary>
/// The team that is put together: who stands where, and who acts when. It works on copies; <see cref="SaveTeam"/> writes
/// them into the team, and only the heroes' base or the way into battle sends that.
/// </summary>
public sealed partial class UITeamInfo : Component
{
    const int SwapsOfEgg = 10, None = -1;
    const string Effects = "UIEffect";

    // Where the places lie: three behind and two before for a team of five, two and two for one of four.
    static readonly Vector2[] Five = [new(-80, 50), new(80, 50), new(240, 50), new(0, -50), new(160, -50)];
    static readonly Vector2[] Four = [new(80, 50), new(240, 50), new(0, -50), new(160, -50)];

    // The doll stays at the edge, wherever the heroes stand; a defence has those below it who hit less.
    const float DollX = 224, DollY = 22, DollYOfDefense = 50;

    [FromLayout] public BtnAgitFootHold[] imgFoothold;
    [FromLayout] public BtnAgitDollFootHold imgDollFootHold;
    [FromLayout] public BtnTeamInfoChar[] btnTeamInfoChar;

    /// <summary>The members with their skills, in the order in which they act.</summary>
    [FromLayout] public UITeamInfoSkillRow[] uiSkillOrderRow;

    /// <summary>Between those who act one after the other.</summary>
    [FromLayout] public Picture[] iconArrow;

    /// <summary>The two heroes who hit less for a while when an attacker of the player brings them.</summary>
    [FromLayout] public BtnArenaWeakChar[] btnArenaWeakChar;

    [FromLayout] public Label labelPower, labelOrder, labelPosArrow, labelPlaceTip;
    [FromLayout] public TextField inputTeamName;
    [FromLayout] public BtnTeamVisible btnTeamVisible;
    [FromLayout] public BtnTeamIVSettingItem btnTeamIVSettingItem;
    [FromLayout] public TabPlaceAndOrder tabPlace, tabOrder;
    [FromLayout] public SceneObject btnChangeTeamName, layoutPower, layoutTeamPos, layoutSkelPos, layoutSkillOrder, layoutWeakChar, transPosArrow;

    ParticleEffect? effectIcon, effFootHold, effCreatureFootHold;
    Routine? arrow;
    int beforeSelectIndex = None, eggTurnSortCount;
    bool isFaceAsked;

    public TeamInfo? selectTeamInfo { get; set; }

    /// <summary>What is shown of the team. It stays when another one is loaded.</summary>
    public TabPlaceAndOrder.eTYPE eTabType { get; private set; }

    bool IsPlacing => eTabType == TabPlaceAndOrder.eTYPE.ePLACE;

    /// <summary>Those who stand somewhere, in the order of the places.</summary>
    public IEnumerable<AdvInfo> Members => imgFoothold.Select(place => place.memInfo.AdvInfo).OfType<AdvInfo>();

    public int[] WeakChars => [.. btnArenaWeakChar.Select(slot => slot.ArenaWeakCharIndex)];

    static int Most => TeamInfo.GetMaxMemberCnt(Home.type);

    protected override void Created()
    {
        effectIcon = Mark("eff_skillslot_02_ui", layoutTeamPos);
        effFootHold = Mark("eff_foothold", layoutSkelPos);
        effCreatureFootHold = Mark("eff_foothold_doll", layoutSkelPos);
        for (int i = 0; i < btnArenaWeakChar.Length; i++)
            btnArenaWeakChar[i].Index = i;

        static ParticleEffect? Mark(string name, SceneObject on)
        {
            ParticleEffect? effect = ObjectFactory.ActiveLoopParticleEffect(Effects, name, false);
            if (effect != null)
                effect.Object.SetParent(on, false);
            return effect;
        }
    }

    // ---- a team

    public void Load(TeamInfo teamInfo, bool IsFirst)
    {
        InitCheck(IsFirst);
        selectTeamInfo = UserInfo.Instance.CurrentEditTeamInfo = teamInfo;
        eggTurnSortCount = 0;
        bool isDefense = teamInfo.type == TeamInfo.eTYPE.eARENA_DEFENSE;
        LoadTeamCountSetting(isDefense);
        ShowTab(); // what shines round a hero is only lit where it is seen
        teamInfo.ClearDiffMember();
        LoadTeamInfo(teamInfo);
        layoutPower.Pose.X = isDefense ? 160 : 150;
        btnChangeTeamName.Active = !isDefense;
        inputTeamName.Value = teamInfo.name;
    }

    public void LoadTab(TabPlaceAndOrder.eTYPE type)
    {
        eTabType = type;
        eggTurnSortCount = 0;
        ShowTab();
        ActiveSetEffects();
        InitCheck(false);
    }

    /// <summary>The next team is shown with its places.</summary>
    public void InitTab() => eTabType = TabPlaceAndOrder.eTYPE.ePLACE;

    void ShowTab()
    {
        tabPlace.Select(IsPlacing);
        tabOrder.Select(!IsPlacing);
        layoutTeamPos.Active = layoutSkelPos.Active = IsPlacing;
        layoutSkillOrder.Active = !IsPlacing;
        layoutWeakChar.Active = IsPlacing && selectTeamInfo?.type == TeamInfo.eTYPE.eARENA_DEFENSE;
    }

    void LoadTeamCountSetting(bool isDefense)
    {
        Vector2[] places = Most == Five.Length ? Five : Four;
        layoutSkelPos.Pose.X = places == Five && !isDefense ? -120 : -160;
        imgDollFootHold.Pose.Position = new Vector3(DollX - layoutSkelPos.Pose.X, isDefense ? DollYOfDefense : DollY, 0);
        imgFoothold.Fill(places, (place, at) => place.Pose.Position = new Vector3(at, 0));
    }

    void LoadTeamInfo(TeamInfo teamInfo)
    {
        foreach (BtnAgitFootHold place in imgFoothold)
            place.Init();
        foreach (TeamMemeberInfo member in teamInfo.ListMemberInfo.Take(Most))
            if (member.AdvInfo is not null && member.Pos >= 1 && member.Pos <= Most)
                imgFoothold[member.Pos - 1].Load(member);
        imgDollFootHold.Init();
        if (teamInfo.DollInvenId != 0)
            imgDollFootHold.Load(teamInfo.DollInvenId, true);
        btnTeamIVSettingItem.Load(teamInfo.IsIVSettingItem);
        btnTeamVisible.Object.Active = teamInfo.type == TeamInfo.eTYPE.eARENA_DEFENSE;
        btnTeamVisible.Load(teamInfo.IsVisible);
        for (int i = 0; i < btnArenaWeakChar.Length; i++)
            btnArenaWeakChar[i].Load(UserInfo.Instance.ArenaWeakCharIndex[i]);
        LoadAdvSpeed();
        LoadAdvPower();
    }

    /// <summary>Goes on with another team. The one before is kept first if it was changed, and the answer then brings the next.</summary>
    public void SelectTeam(TeamInfo teamInfo)
    {
        if (teamInfo.id == selectTeamInfo?.id)
            return;
        if (Home.IsSaveTeam())
        {
            Home.SaveTeam(teamInfo.id);
            return;
        }
        Load(teamInfo, false);
        Home.UIAdvList.LoadAdvList(true);
        Home.SelectTeamTab();
    }

    /// <summary>Writes what is seen into the team, and sends nothing. Whoever has left the player since isn't in it.</summary>
    public void SaveTeam()
    {
        if (selectTeamInfo is not { } team)
            return;
        (team.name, team.DollInvenId) = (inputTeamName.Value, imgDollFootHold.DollInvenId);
        if (team.type == TeamInfo.eTYPE.eARENA_DEFENSE)
            team.IsVisible = !btnTeamVisible.IsHidden;
        team.ClearMemberInfo();
        foreach (BtnAgitFootHold place in imgFoothold)
            if (place.memInfo.AdvInfo is { } hero && UserInfo.Instance.IsMember(hero))
                team.AddMember(place.memInfo);
        team.ListSettingAdvId.Clear();
        if (team.IsIVSettingItem)
            team.ListSettingAdvId.AddRange(team.GetChangeItemSetting());
    }

    /// <summary>The name is being written.</summary>
    public void OnChangeInput()
    {
        if (selectTeamInfo is { } team)
            Home.ShowTeamName(team, inputTeamName.Value);
    }

    public void ActiveSetEffects()
    {
        foreach (BtnAgitFootHold place in imgFoothold)
            if (place.memInfo.AdvInfo is not null)
                place.uiAdvView.ActiveSetEffect();
    }

    // ---- who is in it

    public bool IsMember(AdvInfo advInfo) => Members.Any(hero => hero.id == advInfo.id);

    /// <summary>By the number that all forms of a hero share.</summary>
    public bool IsMember(int charIndex) => Members.Any(hero => hero.charInfo.HeroIndex == charIndex);

    public int GetTeamMemberCount() => Members.Count();

    /// <summary>The empty place that waits for somebody, or -1.</summary>
    public int GetCheckIndex() => Array.FindIndex(imgFoothold, place => place.IsMarked && place.memInfo.AdvInfo is null);

    // ---- choosing places

    /// <summary>Nothing is chosen any more.</summary>
    public void InitCheck(bool bInit)
    {
        beforeSelectIndex = None;
        foreach (ParticleEffect? effect in (ParticleEffect?[])[effectIcon, effFootHold, effCreatureFootHold])
            if (effect != null)
                effect.Stop(false, true);
        arrow?.Stop();
        transPosArrow.Active = imgDollFootHold.IsMarked = false;
        Home.CloseDollList();
        InitRises();
        foreach (BtnAgitFootHold place in imgFoothold)
            place.IsMarked = false;
        LoadAdvSpeed();
        LoadAdvPower();
        if (!bInit)
            Home.UIAdvList.LoadAdvList(false);
    }

    /// <summary>
    /// A touch on a place. Touched again, a hero leaves it; a hero and another place change or move; an empty one waits
    /// for whoever is touched in the list.
    /// </summary>
    public void AllocateAdv(int index)
    {
        if (imgDollFootHold.IsMarked)
            InitCheck(false);
        BtnAgitFootHold place = imgFoothold[index];
        BtnAgitFootHold? before = beforeSelectIndex == None ? null : imgFoothold[beforeSelectIndex];
        bool isTaken = place.memInfo.AdvInfo is not null, wasTaken = before != null && before.memInfo.AdvInfo is not null;
        if (place == before)
        {
            if (isTaken)
                Remove(index);
            else
                InitCheck(false);
        }
        else if (wasTaken)
        {
            Swap(before!, place);
        }
        else if (!isTaken)
        {
            InitCheck(false);
            Choose(index);
            PointAt(place, index);
            if (WhatStarsAsk is { Length: > 0 } wish)
                labelPlaceTip.Text = wish; // it matters now
        }
        else if (before == null)
        {
            Choose(index);
            labelPlaceTip.Text = TextManager.Instance.GetClientText("TEAM_LEAVE_TIP");
        }
        else
        {
            InitCheck(false);
        }
    }

    void Choose(int index)
    {
        beforeSelectIndex = index;
        imgFoothold[index].IsMarked = true;
        if (effFootHold == null)
            return;
        effFootHold.Pose.Position = imgFoothold[index].Pose.Position + new Vector3(0, 10, 0);
        effFootHold.SetSortOrder(index + 3);
        effFootHold.Play();
    }

    /// <summary>Either place may be empty. When each acts stays with the hero.</summary>
    void Swap(BtnAgitFootHold one, BtnAgitFootHold other)
    {
        TeamMemeberInfo first = Copy(one.memInfo), second = Copy(other.memInfo);
        Put(one, second);
        Put(other, first);
        InitCheck(false);

        static TeamMemeberInfo Copy(TeamMemeberInfo member)
        {
            TeamMemeberInfo copy = new();
            copy.Parse(member);
            return copy;
        }

        static void Put(BtnAgitFootHold place, TeamMemeberInfo member)
        {
            if (member.AdvInfo is null)
                place.Init();
            else
                place.Load(member);
        }
    }

    /// <summary>An arrow over an empty place tells who would stand well there.</summary>
    void PointAt(BtnAgitFootHold place, int index) => PointAt(place, IsBehind(index) ? "CODE_883" : "CODE_884");

    bool IsBehind(int index) => index < (Most == Five.Length ? 3 : 2);

    /// <summary>Where a hero of this job stands best. If nothing is free there, any other place.</summary>
    public int FreePlaceFor(AdvInfo hero)
    {
        bool isRanged = (eCHAR_JOB)hero.charInfo.JobID is not (eCHAR_JOB.eFIGHTER or eCHAR_JOB.eGUARDIAN);
        return Enumerable.Range(0, Most).Where(index => imgFoothold[index].memInfo.AdvInfo is null).OrderByDescending(index => IsBehind(index) == isRanged).First();
    }

    void PointAt(Component place, string text)
    {
        labelPosArrow.Text = TextManager.Instance.GetClientText(text);
        transPosArrow.Active = true;
        arrow?.Stop();
        arrow = Run(Arrow_C(place.Pose.Position + new Vector3(0, 30, 0)));
    }

    /// <summary>A touch on the doll's place: an empty one waits for a doll of the list; touched again, a doll leaves it.</summary>
    public void AllocateDoll()
    {
        bool isAgain = imgDollFootHold.IsMarked;
        InitCheck(false);
        if (isAgain)
        {
            if (imgDollFootHold.DollInvenId == 0)
                return;
            DollStatAni(false);
            imgDollFootHold.Init();
            return;
        }
        imgDollFootHold.IsMarked = true;
        if (effCreatureFootHold != null)
        {
            effCreatureFootHold.Pose.Position = imgDollFootHold.Pose.Position + new Vector3(0, 10, 0);
            effCreatureFootHold.SetSortOrder(1);
            effCreatureFootHold.Play();
        }
        if (imgDollFootHold.DollInvenId != 0)
            return;
        PointAt(imgDollFootHold, "CODE_1299");
        Home.OpenDollList();
    }

    /// <summary>A doll of the list goes along.</summary>
    public void TakeDoll(ItemSlot doll)
    {
        InitCheck(false);
        imgDollFootHold.Load(doll.id, false);
        DollStatAni(true);
    }

    Steps Arrow_C(Vector3 start)
    {
        const float Rise = 20, Time = 0.5f;
        Pose place = transPosArrow.Pose;
        place.StopMoves();
        place.Position = start;
        while (true)
        {
            place.MoveYTo(start.Y + Rise, Time, Curve.SineOut);
            yield return Wait.Game(Time);
            place.MoveYTo(start.Y, Time, Curve.SineIn);
            yield return Wait.Game(Time);
        }
    }

    /// <summary>A hero was touched in the list: goes to the place that waits.</summary>
    public void VisibleCheck(AdvInfo advInfo)
    {
        if (!Home.IsAllowed(advInfo, true))
            return;
        if (IsMember(advInfo) || GetTeamMemberCount() >= Most)
            InitCheck(false);
        else if (GetCheckIndex() is var index and not None)
            Place(index, advInfo);
    }

    /// <summary>Whoever is new acts last, so all others move up.</summary>
    void Place(int index, AdvInfo advInfo)
    {
        foreach (BtnAgitFootHold place in imgFoothold)
            if (place.memInfo.AdvInfo is not null && place.memInfo.Speed < Most)
                place.memInfo.Speed++;
        imgFoothold[index].Load(advInfo);
        InitCheck(false);
        PowerAni(imgFoothold[index], true);
        ReportSameJob();
    }

    void Remove(int index)
    {
        int speed = imgFoothold[index].memInfo.Speed;
        foreach (BtnAgitFootHold place in imgFoothold)
            if (place.memInfo.Speed > speed)
                place.memInfo.Speed--;
        InitCheck(false);
        PowerAni(imgFoothold[index], false);
        imgFoothold[index].Init();
        LoadAdvSpeed();
        LoadAdvPower();
        Home.UIAdvList.LoadAdvList(false);
    }

    // ---- who acts when

    /// <summary>But to win.</summary>
    static string WhatStarsAsk => string.Join(" / ", Home.Goal?.Stars.Skip(1).Select(goal => goal.TrimEnd('.')) ?? []);

    /// <summary>The row of faces, from the first to act to the last.</summary>
    public void LoadAdvSpeed()
    {
        List<TeamMemeberInfo> order = [.. imgFoothold.Select(place => place.memInfo).Where(member => member.AdvInfo is not null).OrderByDescending(member => member.Speed)];
        for (int i = 0; i < btnTeamInfoChar.Length; i++)
        {
            btnTeamInfoChar[i].Object.Active = i < order.Count;
            btnTeamInfoChar[i].Load(i < order.Count ? order[i] : null);
            if (i > 0)
                iconArrow[i - 1].Object.Active = i < order.Count;
        }
        for (int i = 0; i < uiSkillOrderRow.Length && !IsPlacing; i++)
        {
            uiSkillOrderRow[i].Object.Active = i < order.Count;
            if (i < order.Count)
                uiSkillOrderRow[i].Load(i + 1, order[i]);
        }
        labelOrder.Text = $"{TextManager.Instance.GetClientText("CODE_885")} ({order.Count}/{Most})";
        bool isMissing = order.Count < Math.Min(Most, UserInfo.Instance.m_listAdvInfo.Count);
        labelPlaceTip.Text = isMissing ? TextManager.Instance.GetClientText("TEAM_PLACE_TIP") : WhatStarsAsk;
    }

    /// <summary>A touch on a face picks it, and one on another lets the two change.</summary>
    public void ChangeSpeed(BtnTeamInfoChar changeBtn)
    {
        BtnTeamInfoChar? picked = (IsPlacing ? btnTeamInfoChar : uiSkillOrderRow.Select(row => row.btnTeamInfoChar)).FirstOrDefault(face => face.IsPicked);
        if (picked == null)
        {
            changeBtn.IsPicked = true;
            if (effectIcon == null)
                return;
            effectIcon.Object.SetParent(IsPlacing ? layoutTeamPos : layoutSkillOrder, false);
            effectIcon.Pose.WorldPosition = changeBtn.Pose.WorldPosition;
            effectIcon.SetSortOrder(1);
            effectIcon.Play();
            return;
        }
        if (effectIcon != null)
            effectIcon.Stop(false, true);
        eggTurnSortCount = picked == changeBtn ? 0 : eggTurnSortCount + 1;
        if (picked.memInfo is { } one && changeBtn.memInfo is { } other)
            (one.Speed, other.Speed) = (other.Speed, one.Speed);
        LoadAdvSpeed();
        if (eggTurnSortCount >= SwapsOfEgg && !UserInfo.Instance.IsEasterEggClear(eEASTER_EGG_FLAG.eTURN_SORT_10))
        {
            eggTurnSortCount = 0;
            UIManager.Instance.FindEasterEgg(eEASTER_EGG_FLAG.eTURN_SORT_10);
        }
    }

    /// <summary>A full team in which everybody has an order for two skills at least is worth a deed.</summary>
    internal void AutoSkillAllSetting()
    {
        if (!UserInfo.Instance.IsEasterEggClear(eEASTER_EGG_FLAG.eAUTO_SKILL_ALL_SETTING) && GetTeamMemberCount() == Most
            && uiSkillOrderRow.Take(Most).All(row => row.NextOrder > 2))
            UIManager.Instance.FindEasterEgg(eEASTER_EGG_FLAG.eAUTO_SKILL_ALL_SETTING);
    }

    // ---- how strong it is

    public void LoadAdvPower()
    {
        int power = 0;
        foreach (AdvInfo hero in Members)
        {
            hero.statInfo.UpdateStat(hero, false);
            power += hero.statInfo.GetPower();
        }
        labelPower.Text = UtilFunc.CommaNumberString(power);
        bool isSomebodyLeft = UserInfo.Instance.m_listAdvInfo.Exists(hero => !IsMember(hero));
        foreach (BtnAgitFootHold place in imgFoothold)
            place.iconFree.Active = isSomebodyLeft && place.memInfo.AdvInfo is null;
        if (isFaceAsked || power < PowerOfDefenders || selectTeamInfo?.type != TeamInfo.eTYPE.eARENA_DEFENSE || UserInfo.Instance.IsFaceAble(FaceOfDefenders))
            return;
        isFaceAsked = true; // told once; the answer brings the face
        new WebMassage.ADD_USER_FACE(FaceOfDefenders).Send();
    }

    /// <summary>A full team of one job is worth a deed.</summary>
    void ReportSameJob()
    {
        if (GetTeamMemberCount() == Most && Members.DistinctBy(hero => hero.charInfo.JobID).Count() == 1
            && !UserInfo.Instance.IsEasterEggClear(eEASTER_EGG_FLAG.eALL_MEMBER_SAME_JOB))
            UIManager.Instance.FindEasterEgg(eEASTER_EGG_FLAG.eALL_MEMBER_SAME_JOB);
    }
}

/// <summary>A place in the team, and who stands on it.</summary>
public sealed class BtnAgitFootHold : Component
{
    /// <summary>Counted from 1.</summary>
    public int tileIndex;

    [FromLayout] public Picture bgEffect;
    [FromLayout] public UIAdvView uiAdvView;

    /// <summary>Somebody could stand here.</summary>
    [FromLayout] public SceneObject iconFree;

    /// <summary>Without a hero the place is empty.</summary>
    public TeamMemeberInfo memInfo { get; } = new();

    public bool IsMarked
    {
        get => bgEffect.Object.Active;
        set => bgEffect.Object.Active = value;
    }

    protected override void Created()
    {
        uiAdvView.PubBG.Object.Active = uiAdvView.layoutUI.Active = false;
        uiAdvView.SetSortOrder(tileIndex + 3);
        uiAdvView.SetScale(0.96f);
        Init();
    }

    public void Init()
    {
        memInfo.Init();
        IsMarked = false;
        uiAdvView.InItSetEffect();
        uiAdvView.Object.Active = false;
    }

    /// <summary>Takes somebody over from the team, or from another place. Who can't be used is grey.</summary>
    public void Load(TeamMemeberInfo member)
    {
        memInfo.Parse(member);
        memInfo.Pos = tileIndex;
        Show(member.AdvInfo!);
        bool isUsable = UIManager.Instance.AgitUI.IsAllowed(member.AdvInfo!, false);
        uiAdvView.SkeletonObj.SetGrayScale(!isUsable, isUsable ? 0.5f : 1, isUsable ? 0.6f : 1);
        uiAdvView.SkeletonObj.SetColor(isUsable ? Colour.White : new Colour(0.5f, 0.5f, 0.5f, 1));
    }

    /// <summary>Somebody new, who gets ready.</summary>
    public void Load(AdvInfo advInfo)
    {
        memInfo.Init();
        (memInfo.AdvInfo, memInfo.Pos, memInfo.Speed) = (advInfo, tileIndex, 1);
        Show(advInfo);
        uiAdvView.SkeletonObj.SetAnimation("ready1", false, false);
        uiAdvView.SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    void Show(AdvInfo hero)
    {
        uiAdvView.Object.Active = true;
        uiAdvView.Load(hero);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UITeamInfo>()!.AllocateAdv(tileIndex - 1);
    }
}

/// <summary>A face in the order in which the team acts.</summary>
public sealed class BtnTeamInfoChar : Component
{
    UICharFace uiCharFace => Get<UICharFace>()!;

    public TeamMemeberInfo? memInfo { get; private set; }

    public bool IsPicked
    {
        get => uiCharFace.check;
        set => uiCharFace.SetCheck(value);
    }

    public void Load(TeamMemeberInfo? member)
    {
        memInfo = member;
        uiCharFace.Init();
        if (member?.AdvInfo is { } hero)
            uiCharFace.Load(hero, 0);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UITeamInfo>()!.ChangeSpeed(this);
    }
}

/// <summary>One of the two heroes with whom nobody attacks the player gladly.</summary>
public sealed class BtnArenaWeakChar : Component
{
    UICharFace uiCharFace => Get<UICharFace>()!;

    public int Index;

    /// <summary>0 for none.</summary>
    public int ArenaWeakCharIndex { get; private set; }

    public void Load(int ArenaWeakCharIndex)
    {
        this.ArenaWeakCharIndex = ArenaWeakCharIndex;
        uiCharFace.Init();
        if (ArenaWeakCharIndex != 0 && CharacterInfoManager.Instance.GetCharacterInfo(HeroId.Of(ArenaWeakCharIndex)) is { } hero)
            uiCharFace.Load(hero, 0);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadItemSelect(false, UIItemSelectDialog.WeakHero, Index);
    }
}

/// <summary>Whether others see the defence before they attack.</summary>
public sealed class BtnTeamVisible : Component
{
    [FromLayout] public SceneObject iconCheck;

    public bool IsHidden => iconCheck.Active;

    public void Load(bool isVisible) => iconCheck.Active = !isVisible;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        iconCheck.Active = !iconCheck.Active;
    }
}

/// <summary>Lets the player write the team's name.</summary>
public sealed class BtnChangeTeamName : Component
{
    [FromLayout] public Label labelText;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UITeamInfo>()!.inputTeamName.TakeFocus();
    }
}
