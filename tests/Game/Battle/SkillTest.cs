namespace Cairnwake.Tests;

/// <summary>
/// Skills on a board drawn as text, as in <see cref="Skirmish"/>. Everybody has 1000 health and a damage of 100, always
/// hits, and neither blocks nor strikes critically. Nobody acts but those whom the test tells to.
/// </summary>
public abstract class SkillTest : WorldTest
{
    static readonly (eSTATUS Stat, int Value)[] Usual =
        [(eSTATUS.eHP, 1000), (eSTATUS.eDAMAGE, 100), (eSTATUS.eACCURACY, 200), (eSTATUS.eDODGE, 0), (eSTATUS.eBLOCK, 0), (eSTATUS.eAP, 9)];

    protected SkillTest()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        Skirmish.Prepare();
        AreaManager.Instance.Parse("");
        SkillManager.Instance.Parse("SkillData");
        World.Chance.Seed(1);
    }

    protected Skirmish Fight { get; private set; } = null!;

    protected BattleObject this[char letter] => Fight[letter];

    /// <summary>Capitals are heroes, of whom the first one acts; stats that are named replace the usual ones.</summary>
    protected void Board(string board, params (char Who, eSTATUS Stat, int Value)[] stats) => Board(board, players: false, stats);

    /// <summary>Small letters may be another player's heroes too.</summary>
    protected void Board(string board, bool players, params (char Who, eSTATUS Stat, int Value)[] stats)
    {
        Fight = Skirmish.Begin(board, auto: false, players, [.. board.Where(char.IsLetterOrDigit).Select(letter => new Skirmish.Soldier(
            letter, [.. Usual, .. stats.Where(own => own.Who == letter).Select(own => (own.Stat, own.Value))]))]);
        Pass(4);
    }

    /// <summary>Puts somebody who has a row onto the board, awake; one of several tiles stands with its first one there.</summary>
    protected static BattleCharacter Put(int id, int x, int y, int level = 1, int group = BattleObject.DEFAULT_MONSTER_GROUP)
    {
        BattleCharacter one = (group == BattleObject.DEFAULT_MONSTER_GROUP ? ObjectFactory.ActiveFoe(id, level, x, y) : ObjectFactory.ActiveTestMonster(id, level, x, y, group, false))!;
        one.AIMachine.StopSearching();
        return one;
    }

    /// <summary>The same for one whose turn it is.</summary>
    protected static BattleCharacter Enter(int id, int x, int y)
    {
        BattleCharacter one = Put(id, x, y);
        TurnManager.Instance.CurrentTurnObject = one;
        return one;
    }

    protected void Pass(float seconds, float frame = 0.05f)
    {
        for (float left = seconds; left > 0; left -= frame)
            World.Frame(frame);
    }

    protected static BattleTile Tile(int x, int y) => BattleMapManager.Instance.GetBattleTile(x, y)!;

    /// <summary>Teaches somebody the skill with that number, with the numbers of its row or with others.</summary>
    protected BattleSkillBase Learn(char who, int id, string? row = null, int level = 1)
    {
        Skill? info = row is null ? SkillManager.Instance.GetSkillInfoById(id) : Row(id, row);
        BattleSkillBase skill = this[who].AddBattleSkill(info, level, 0, true) ?? throw new InvalidOperationException($"No class for skill {id}");
        PlayManager.Instance.AddBattleEffect(this[who], skill);
        return skill;
    }

    /// <summary>"TYPE=2 SKILL_USAGE=1 | VAL1=100": what a row says, and its only level.</summary>
    internal static Skill Row(int id, string row)
    {
        string[] parts = row.Split('|');
        System.Xml.XmlDocument document = new();
        document.LoadXml($"<SkillInfo ID='{id}' MAX_LVL='1' {Columns(parts[0])}><LevelInfo LVL='1' {Columns(parts.ElementAtOrDefault(1) ?? "")} /></SkillInfo>");
        Skill skill = new();
        skill.Parse(document.DocumentElement!);
        return skill;

        static string Columns(string text) =>
            string.Join(' ', text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(column => $"{column.Split('=')[0]}='{column.Split('=')[1]}'"));
    }

    /// <summary>Uses a skill at a tile, and waits until all of it is over.</summary>
    protected void Use(BattleSkillBase skill, BattleTile? aim = null, int place = 0)
    {
        Begin(skill, aim, place);
        for (int frame = 0; TurnManager.Instance.IsPlayingSkillDirecting(); frame++)
        {
            Assert.True(frame < 1000, $"Skill {skill.ID} doesn't end");
            World.Frame(0.05f);
        }
    }

    protected static void Begin(BattleSkillBase skill, BattleTile? aim = null, int place = 0)
    {
        (skill.TouchedTile, skill.SelectedAreaIndex) = (aim, place);
        TurnManager.Instance.UseSkillDirecting(skill.Owner, skill.UseSkill_C(skill.GetSkillArea(aim == null ? skill.Owner.CurrentTile : aim, place)));
    }

    /// <summary>Walks over the tiles to the right, through whoever stands there.</summary>
    protected void Walk(char who, int tiles, float frame = 0.05f)
    {
        BattleObject walker = this[who];
        Point2 from = walker.CurrentTile!.m_Index;
        TurnManager.Instance.CurrentTurnObject = walker;
        for (int step = 1; step <= tiles; step++)
            Assert.True(walker.AddPath(Tile(from.x + step, from.y)));
        walker.ChangeState(StateBase.eSTATE.eMOVE);
        Pass(6, frame);
    }

    /// <summary>Strikes somebody as a skill would do it, and as somebody in passing does.</summary>
    protected void Hit(char attacker, char target, float percent = 100) => new SkillDamageInfo(this[attacker], this[target], BattleAttribute.eTYPE.eSTAB, percent).Apply();
    protected void Blow(char attacker, char target, float percent = 100) => new MoveDamageInfo(this[attacker], this[target], percent, false, false).Apply();

    /// <summary>What somebody has lost of his 1000.</summary>
    protected int Lost(char who) => this[who].Status.MaxHP - this[who].Status.CurrentHP;

    protected string Lost(string who) => string.Join(' ', who.Select(Lost));

    /// <summary>By how many points the buffs and debuffs on somebody change a stat.</summary>
    protected float Changed(char who, eBUFF stat) =>
        this[who].BuffMachine.Buffs.GetBuffValues(0)[(int)stat].PlusFactor + this[who].BuffMachine.Debuffs.GetBuffValues(0)[(int)stat].PlusFactor;
}
