/*
 * Shows what belongs to the battlefield: the bar for a match or boss, the boss's name, words and
 * numbers over units, weak points and the combo display. Bars and name animations belong to the
 * hub, marks on the map go to the map panel, and combos go to the screen panel. ShowStanding
 * clears the bars and then picks at most one of them, while the other methods pass a single event
 * on to its display.
 */
namespace Cairnwake.Game;

public sealed partial class BattleScreens
{
    // ---- how a match or a boss stands

    static UIManager Hub => UIManager.Instance;

    /// <summary>The hub keeps them, and the next battle may have no boss.</summary>
    static void HideStanding()
    {
        if (Hub.IsOpen<UI_Battle_PVPStatusBar>())
            Hub.PVPStatusBarUI.Object.Active = false;
        if (Hub.IsOpen<UI_Battle_FissureBossStatusBar>())
            Hub.FissureBossStatusBarUI.Object.Active = false;
        if (Hub.IsOpen<UI_Battle_GuildRaidScoreBar>())
            Hub.GuildScoreBarUI.Object.Active = false;
    }

    /// <summary>
    /// Chooses by order: a match comes first, whatever the boss, then a boss whose goal has a
    /// score, then any other boss. With neither match nor boss all bars stay hidden.
    /// CoveredParts.Of tests match and score in the same order to know how large the bar is, so
    /// change both together.
    /// </summary>
    void ShowStanding(BattleCharacter? boss)
    {
        HideStanding();
        PlayManager battle = PlayManager.Instance;
        if (battle.IsPVPMode())
        {
            // Without an opponent there is nothing to compare, and the bars stay hidden.
            if (PVPManager.Instance.CurrentUserInfo is not { } opponent)
                return;
            UserInfo own = UserInfo.Instance;
            Hub.PVPStatusBarUI.Object.Active = true;
            Hub.PVPStatusBarUI.Init(own.name, $"{own.Level}", opponent.m_Name, $"{opponent.m_Level}", own.ArenaScore, opponent.m_ArenaScore);
        }
        else if (boss != null && battle.Goal is { HasScore: true })
        {
            Hub.GuildScoreBarUI.Object.Active = true;
            Hub.GuildScoreBarUI.Init(boss);
        }
        else if (boss != null)
        {
            Hub.FissureBossStatusBarUI.Object.Active = true;
            Hub.FissureBossStatusBarUI.Setting(boss);
        }
    }

    public override Steps BossName_C(BattleObject boss, float orthoSize)
    {
        yield return Hub.BossNameDirectingUI.StartBossNameAnimation(boss, orthoSize);
    }

    public override void EmphasizeBoss(bool on) => Hub.BossNameDirectingUI.EmphaszeBGAnimation(on);

    public override void ShowWeekDungeon(string title, string text) => Hub.BossNameDirectingUI.StartWeekDungeonAnimation(0, title, text);

    public override Steps HideWeekDungeon_C()
    {
        yield return Hub.BossNameDirectingUI.EndWeekDungeonAnimation();
    }

    // ---- over the map

    public override void Show(DamageInfo record) => UI_Battle_Damage.Show(record.Target, number => number.Init(record, record.m_Position.X, record.m_Position.Y));
    /// <summary>
    /// The callback fills in the word it is handed, so these overloads differ only in the Init they
    /// call.
    /// </summary>
    public override void Show(BattleObject over, DamageInfo.eTYPE kind) => UI_Battle_Damage.Show(over, word => word.Init(over, kind));
    public override void Say(BattleObject over, eBUFF stat, bool rises) => UI_Battle_Damage.Show(over, word => word.Init(over, stat, rises));
    /// <summary>
    /// Takes a key and looks the text up here, whereas ShowGain passes its number as finished text.
    /// </summary>
    public override void Say(BattleObject over, string textKey, float delay) => UI_Battle_Damage.TextDirecting(over, TextManager.Instance.GetClientText(textKey), delay);

    public override void ShowGain(BattleObject over, int gold) => UI_Battle_Damage.TextDirecting(over, $"{gold}", 0);

    /// <summary>It waits for its turn with the words over whoever acts.</summary>
    public override void Say(BattleTile over, string textKey)
    {
        // The word is shown through the acting unit, while Init gets the tile it is about. The key
        // is passed on without a lookup here. If nobody is acting, nothing is said.
        if (TurnManager.Instance.CurrentTurnObject.Alive() is { } acting)
            UI_Battle_Damage.Show(acting, word => word.Init(over, textKey));
    }

    public override void ShowWeakPoints(BattleAttribute.eTYPE attribute)
    {
        // The marks depend on who is acting, so without a live unit the request is dropped. Marks
        // already there are not cleared by this.
        if (TurnManager.Instance.CurrentTurnObject.Alive() is { } acting)
            map.OnWeakPoint(attribute, acting);
    }

    public override void HideWeakPoints() => map.OffWeakPoint();
    public override IOverheadBar? CreateCharSimpleInfo(BattleObject over) => map.CreateCharSimpleInfo(over);

    // ---- hits in a row

    public override void StartCombo(BattleObject who) => hud.ComboSet.InitCombo(who);
    public override void AddHit(DamageInfo record) => hud.ComboSet.AddHit(record);
    public override void SetChain(int percent) => hud.ComboSet.SetChain(percent);
    public override void EndCombo() => hud.ComboSet.EndCombo();
}
