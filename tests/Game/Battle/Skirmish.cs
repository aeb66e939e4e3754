using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>
/// A whole battle on a board drawn as text, for tests and measurements: a letter is a hero or a monster, a digit somebody
/// who fights along, and everything else is ground. The code is that which runs in the window. What happens is written
/// down, a line for each situation.
/// </summary>
public sealed class Skirmish : BattleModeBase
{
    public const string ThreeAgainstFour = "......../..A..a../.....b../..B...../.....c../..C..d../......../........";

    public const int Row = 200033; // whose looks all of them have; he has no skills

    /// <summary>Capitals are heroes, small letters monsters; stats that are not named are those of everybody.</summary>
    public readonly record struct Soldier(char Letter, params (eSTATUS Stat, int Value)[] Stats);

    readonly Dictionary<BattleObject, char> letters = [];
    IReadOnlyList<Soldier> soldiers = [];
    string[] board = [];
    bool players;

    public List<string> Told { get; } = [];
    public int Walks { get; private set; }
    public int Misses { get; private set; }
    public int Blocks { get; private set; }

    /// <summary>Skills that left something on somebody of which a player reads nothing but its name.</summary>
    public HashSet<int> Unexplained { get; } = [];

    /// <summary>How many blows the walk had that struck most.</summary>
    public int MostStruck { get; private set; }
    int struck;

    public bool IsOver { get; private set; }
    public bool HeroesWon { get; private set; }

    /// <summary>Seconds of the battle's own clock.</summary>
    public double Length { get; private set; }

    public BattleObject this[char letter] => letters.First(one => one.Value == letter).Key;

    /// <summary>The tables that a fight reads, and the pools it takes its units from; once for each world.</summary>
    public static void Prepare()
    {
        CharacterInfoManager.Instance.Parse("CharacterData");
        StatusEffectManager.Instance.Parse("StatusEffect");
        ResourceManager.Instance.CreateBattleObjectPool();
    }

    /// <summary>Rows of the board are divided by "/". Without <paramref name="auto"/> the heroes wait to be told.</summary>
    public static Skirmish Begin(string board, bool auto = true, bool players = false, params IReadOnlyList<Soldier> soldiers)
    {
        PlayManager battle = PlayManager.Instance;
        battle.Release();
        battle.ReleaseBattleMode();
        Skirmish fight = new SceneObject("skirmish").Add<Skirmish>();
        (fight.board, fight.soldiers, fight.players) = (board.Split('/', StringSplitOptions.TrimEntries), soldiers, players);
        battle.CurrentBattleMode = fight;
        fight.CreateBattleMap();
        fight.SettingRound(true);
        battle.AutoMode = auto;
        fight.EnterRound();
        return fight;
    }

    public override bool IsPVPMode() => players;

    public override void CreateBattleMap() => BareMap(board[0].Length, board.Length);

    /// <summary>Tiles with nothing to see around them, in place of the map that is there.</summary>
    public static BattleMap BareMap(int width, int height)
    {
        BattleMapManager.Instance.CleanUp();
        BattleMap map = new Layout("<BattleMap><Object name='distantViewTrans' at='0,0,900'/></BattleMap>").Make().Get<BattleMap>()!;
        (map.m_TileWCount, map.m_TileHCount) = (width, height);
        BattleMapManager.Instance.BattleMap = map;
        map.CreateBattleMap();
        return map;
    }

    public override void SettingRoundObjects()
    {
        for (int y = 0; y < board.Length; y++)
            for (int x = 0; x < board[y].Length; x++)
                if (char.IsLetterOrDigit(board[y][x]))
                    Place(board[y][x], x, y);
    }

    /// <summary>Also while they fight already.</summary>
    public void Place(char letter, int x, int y)
    {
        int[] values = new int[(int)eSTATUS.eCOUNT];
        (values[(int)eSTATUS.eHP], values[(int)eSTATUS.eDAMAGE], values[(int)eSTATUS.eAP], values[(int)eSTATUS.eSPEED]) = (300, 60, 5, 10);
        (values[(int)eSTATUS.eACCURACY], values[(int)eSTATUS.eDODGE], values[(int)eSTATUS.eBLOCK], values[(int)eSTATUS.eCRITICAL_DAMAGE]) = (95, 5, 10, 150);
        foreach ((eSTATUS stat, int value) in soldiers.FirstOrDefault(one => one.Letter == letter).Stats ?? [])
            values[(int)stat] = value;
        CharacterStatInfo stats = new();
        stats.Parse(1, values);
        BattleStatus status = new(stats);
        status.UpdateStatus(true);
        BattleObject? unit = char.IsDigit(letter) ? ObjectFactory.ActiveTestNPC(Row, status, x, y, false, BattleObject.PLAYER_GROUP)
            : char.IsUpper(letter) ? ObjectFactory.ActiveTestPlayer(Row, status, x, y)
            : ObjectFactory.ActiveTestMonster(Row, status, x, y, BattleObject.DEFAULT_MONSTER_GROUP);
        letters[unit!] = letter;
    }

    public override void EnterRound() => TurnManager.Instance.SettingPhase();

    public override bool CheckEndBattle()
    {
        Asked?.Invoke();
        bool heroes = TurnManager.Instance.HasPlayer(), monsters = TurnManager.Instance.HasEnemy();
        (IsOver, HeroesWon) = (!heroes || !monsters, heroes);
        return IsOver;
    }

    /// <summary>Something new that lasts and doesn't say what it does.</summary>
    public static SkillBuff? Silent(SituationArgs? given) => (given?.Buff ?? given?.Debuff) is SkillBuff lasting && lasting.GetBuffText().Length == 0 ? lasting : null;

    /// <summary>What the test does whenever something has happened, or whenever the battle asks whether it is over.</summary>
    public Action<eSITUATION, BattleObject?>? Meanwhile { get; set; }
    public Action? Asked { get; set; }

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        BattleTile? tile = hash?.Tile;
        string what = hash?.DamageInfo is { } hit ? $" {hit.Type} {hit.GetValue()} leaves {ownerObj!.Status.CurrentHP}" : tile != null ? $" {tile.m_Index.x},{tile.m_Index.y}" : "";
        Told.Add($"{eSituation} {(ownerObj == null ? '-' : letters.GetValueOrDefault(ownerObj, '?'))}{what}");
        switch (eSituation)
        {
            case eSITUATION.eSTART_MOVE:
                Walks++;
                struck = 0;
                break;
            case eSITUATION.eDAMAGED_AFTER when hash?.DamageInfo is { } blow:
                Misses += blow.IsMiss() ? 1 : 0;
                Blocks += blow.IsBlock() ? 1 : 0;
                MostStruck = Math.Max(MostStruck, ++struck);
                break;
            case eSITUATION.eADD_BUFF_AFTER or eSITUATION.eADD_DEBUFF_AFTER when Silent(hash) is { } given:
                Unexplained.Add(given.ID);
                break;
        }
        Meanwhile?.Invoke(eSituation, ownerObj);
    }

    /// <summary>
    /// Lets time pass, as much in each frame as in a window's, until one side has fallen; false when that takes longer than the limit.
    /// </summary>
    public bool Fight(float frame = 1 / 60f, float limit = 1800)
    {
        for (; !IsOver && Length < limit; Length += frame)
            World.Pass(frame);
        return IsOver;
    }
}
