namespace Cairnwake.Game;

/// <summary>
/// What a battle tells the screens that show it, and asks them. A battle without screens has this one, in which banners
/// are over at once; the real one is made with the battle's interface.
/// </summary>
public class BattleHud
{
    /// <summary>Notices that the player has read in this battle.</summary>
    readonly HashSet<string> told = [];

    // ---- the way in and out

    /// <summary>The loading screen goes, and leaves the battle covered. Somebody may wait for that.</summary>
    public virtual Routine? EndLoading() => null;

    /// <summary>Lets the battle be seen, or covers it.</summary>
    public virtual Routine? Uncover() => null;
    public virtual Routine? Cover() => null;

    /// <summary>The title of a floor, with which its story begins.</summary>
    public virtual Steps ShowTitle_C(string title, string place) => Nothing();

    /// <summary>Uncovers a story on the battle's map, and is over with its last word.</summary>
    public virtual Steps TellStory_C(ScenarioInfo story) => Nothing();

    /// <summary>The player goes home, and the loading screen comes.</summary>
    public virtual void Leave() { }

    /// <summary>The battle is about to begin, and the leader of the team will help so many times.</summary>
    public virtual void PrepareLeader(int times) { }

    /// <summary>The stage repeats itself, until the player ends that.</summary>
    public virtual void ShowRepeats() { }
    public virtual bool IsRepeating => false;

    // ---- rounds

    /// <summary>The banner learns how many rounds there are, and then opens with the one that begins.</summary>
    public virtual void InitRounds(RoundSign sign) { }
    public virtual void OpenRound(RoundSign sign) { }

    /// <summary>Everybody has appeared, and the banner goes. None if there is none.</summary>
    public virtual Routine? CloseRound() => null;

    /// <summary>The opening of a battle, in the midst of which everybody is placed.</summary>
    public virtual Steps StartFirstDirecting(BattleModeBase mode) => Between(mode, true);

    /// <summary>Before a match the two players face each other.</summary>
    public virtual Steps MeetOpponent_C() => Nothing();

    /// <summary>Dark and light again between two rounds; the next one is placed meanwhile.</summary>
    public virtual Steps StartFadeInOut(BattleModeBase mode) => Between(mode, false);

    static Steps Between(BattleModeBase mode, bool first)
    {
        yield return Wait.Frame; // the turn that ended the last round is still under way
        mode.SettingRound(first);
        mode.InitBattleRoundUI();
        mode.StartBattleRoundUI();
        yield break;
    }

    /// <summary>Everybody has appeared, and the turns are about to begin: what this battle shows meanwhile comes up.</summary>
    public virtual void BeginRound(BattleCharacter? boss, bool isOnlyRound) { }

    /// <summary>What is to be done here, and how much of it is done. It is told again whenever that changes.</summary>
    public virtual void ShowGoal(string text) { }
    public virtual void ShowGoal(string text, int now, int most) { }

    /// <summary>The same for a quest, which tells its progress itself.</summary>
    public virtual void ShowGoal(UserQuestInfo quest) { }

    /// <summary>How much harm the next reward asks for still, and how much one has brought that was reached just now.</summary>
    public virtual void ShowScore(ScarecrowReward? next, int score, int reward) { }

    /// <summary>The name of a boss who makes his entrance. Meanwhile all others all but stand still.</summary>
    public virtual Steps BossName_C(BattleObject boss, float orthoSize) => Nothing();

    /// <summary>Darkens the map behind a boss who makes his entrance.</summary>
    public virtual void EmphasizeBoss(bool on) { }

    /// <summary>The task of a dungeon of the week, until it is put away.</summary>
    public virtual void ShowWeekDungeon(string title, string text) { }
    public virtual Steps HideWeekDungeon_C() => Nothing();

    /// <summary>Shows the battle's screens, or hides them all.</summary>
    public virtual void SetActive(bool active) { }

    /// <summary>The heroes have lost; the player may be able to go on.</summary>
    public virtual void OpenGameOver(bool canContinue) { }

    /// <summary>The battle is over, and the server hears how it ended.</summary>
    public virtual void Tell(PacketBase end) => end.Send();

    /// <summary>Shows what the battle has brought.</summary>
    public virtual void OpenResult(BattleReward reward) { }

    // ---- turns

    /// <summary>Which turn it is; without a limit that is 0.</summary>
    public virtual void SetTurn(int turn, int limit) { }

    /// <summary>The banner of a side whose phase begins.</summary>
    public virtual Steps PhaseAnimation_C(TurnManager.eTURN_GROUP group) => Nothing();

    /// <summary>The banner of a turn between two players.</summary>
    public virtual Steps PhaseAnimation_C(int turn) => Nothing();

    /// <summary>Builds the row of those who act next anew.</summary>
    public virtual void SettingOrder() { }

    /// <summary>Somebody has acted, or died, or has become faster. May be asked any number of times in a frame.</summary>
    public virtual void RefreshOrder() { }

    // ---- who acts

    public virtual bool IsBottomBarActive => false;
    public virtual void SetActiveBottomBar(bool active) { }

    /// <summary>Shows what the acting unit can do; the first time in its turn the bar slides in.</summary>
    public virtual void SettingBehaviorBar(BattleCharacter character, bool first) { }

    /// <summary>Points of action have changed, or what may be done with them.</summary>
    public virtual void RefreshBehaviorBar() { }

    /// <summary>No skill is chosen any more.</summary>
    public virtual void OffEmphasizeEffect() { }

    /// <summary>The button that drops the path which is being drawn.</summary>
    public virtual void SetActiveMoveModeButton(bool active) { }

    /// <summary>All that there is to know about somebody. None puts it away, and whatever was told of a skill with it.</summary>
    public virtual void ShowDetail(BattleObject? whom) { }

    public virtual void GrayScaleRestButton(bool gray) { }
    public virtual void RefreshLeaderSkill() { }

    /// <summary>What buttons, titles and the like cover of the map, in units of the interface from its middle. Whom the player leads has buttons of his own.</summary>
    public virtual IEnumerable<Area> Covers(BattleObject? led) => [];

    /// <summary>A touch there is meant for a button, and not for the map.</summary>
    public virtual bool ContainsBattleButton(Vector2 screenPoint) => false;

    /// <summary>There lies a list or a window of the battle.</summary>
    public virtual bool ContainsPanel(Vector2 screenPoint) => false;

    /// <summary>The player reads a lesson, and nothing has to happen.</summary>
    public virtual bool IsTeaching => false;

    // ---- the map

    /// <summary>Darkens the map, so that whoever stands out from it is seen the better.</summary>
    public void Darken() => Darken(BattleSkillBase.DEFALUT_SKILL_BG_COLOR);
    public virtual void Darken(Colour shade) { }
    public virtual void Lighten() { }

    /// <summary>The camera shows half of this height now.</summary>
    public virtual void Zoomed(float orthoSize) { }

    // ---- what happens

    public virtual void StartSkillTitleAni(string name) { }

    /// <summary>The number, or the word, that a hit or a heal shows.</summary>
    public virtual void Show(DamageInfo record) { }

    public virtual void Show(BattleObject over, DamageInfo.eTYPE kind) { }

    /// <summary>A word over somebody, by its key.</summary>
    public virtual void Say(BattleObject over, string textKey, float delay) { }

    /// <summary>A word over a tile, by its key.</summary>
    public virtual void Say(BattleTile over, string textKey) { }

    /// <summary>How much gold was picked up.</summary>
    public virtual void ShowGain(BattleObject over, int gold) { }

    /// <summary>A short notice for the player.</summary>
    public virtual void SetNotiText(string text) { }

    /// <summary>The same, of what has to be told only the first time in a battle.</summary>
    public void TellOnce(string textKey)
    {
        if (told.Add(textKey))
            SetNotiText(TextManager.Instance.GetClientText(textKey));
    }

    /// <summary>The same, of what a player has to be told only in his first battle.</summary>
    public void TellNewcomer(string textKey)
    {
        if (OptionManager.Instance.GetBoolPrefs(textKey, false, true))
            return;
        OptionManager.Instance.Save(textKey, true, true);
        TellOnce(textKey);
    }

    /// <summary>A word for a stat that rises or falls; not every one has a word.</summary>
    public virtual void Say(BattleObject over, eBUFF stat, bool rises) { }

    public virtual void StartCombo(BattleObject who) { }
    public virtual void AddHit(DamageInfo record) { }

    /// <summary>What the allies through whom somebody walked add to his blows, in percent.</summary>
    public virtual void SetChain(int percent) { }
    public virtual void EndCombo() { }

    /// <summary>Marks those who are weak against an attribute.</summary>
    public virtual void ShowWeakPoints(BattleAttribute.eTYPE attribute) { }
    public virtual void HideWeakPoints() { }

    /// <summary>The bar over a unit's head; none without screens.</summary>
    public virtual IOverheadBar? CreateCharSimpleInfo(BattleObject over) => null;

    protected static Steps Nothing()
    {
        yield break;
    }
}

/// <summary>The small bar over a unit: its health, its buffs, and whether it is its turn.</summary>
public interface IOverheadBar
{
    void Init(BattleObject over, bool groupChanged);
    void Refresh();

    /// <summary>For a moment it tells as much as the player may see at this level.</summary>
    void Refresh(PlayManager.eSIMPLE_INFO eSimpleLevel);
    bool Active { get; }
    void SetActive(bool active);

    /// <summary>Its unit leaves the map, and another one may have it.</summary>
    void Release();
    void RefreshMyTurnFX(bool on);

    /// <summary>The hint that an ally can be walked through.</summary>
    void SetAcitveChainComboEffect(bool on);

    /// <summary>The sign that neighbours protect each other.</summary>
    bool ShieldLink { get; set; }
}
