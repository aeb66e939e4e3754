namespace Cairnwake.Tests;

/// <summary>A test with units that stand nowhere and have no figures, but take hits, buffs and all that follows.</summary>
public abstract class FightTest : ScreenTest
{
    protected const int Heroes = BattleObject.PLAYER_GROUP, Foes = BattleObject.DEFAULT_MONSTER_GROUP;

    protected FightTest() => StatusEffectManager.Instance.Parse("StatusEffect");

    protected sealed class Fighter : FakeUnit
    {
        public override bool IsBoss() => Boss;

        public bool Boss { get; set; }
        public int Health => Status.CurrentHP;
    }

    /// <summary>Hits always and is always hit, has 1000 health and 10 points of action; other stats as wanted.</summary>
    protected Fighter Unit(int group = Heroes, params (eSTATUS Stat, int Value)[] stats)
    {
        int[] values = new int[(int)eSTATUS.eCOUNT];
        (values[(int)eSTATUS.eHP], values[(int)eSTATUS.eAP], values[(int)eSTATUS.eACCURACY], values[(int)eSTATUS.eCRITICAL_DAMAGE]) = (1000, 10, 100, 150);
        foreach ((eSTATUS stat, int value) in stats)
            values[(int)stat] = value;
        CharacterStatInfo row = new();
        row.Parse(7, values);
        BattleStatus status = new(row);
        status.UpdateStatus(true);
        Fighter unit = new SceneObject("fighter").Add<Fighter>();
        unit.ObjectCreateNum = ++BattleObject.LastObjectNumber;
        unit.SettingObject(eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, 0, status, null, group, false, false, null);
        unit.UpdateStatus();
        return unit;
    }

    /// <summary>Hears everything, and answers as it is told to.</summary>
    protected sealed class Listener(Action<eSITUATION, BattleObject?, SituationArgs?> answer) : BattleEffectInterface
    {
        public int GetPriority() => 0;

        public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            answer(situation, target, hash);
            return false;
        }
    }

    protected static void Listen(BattleObject owner, eSITUATION to, Action<SituationArgs> answer) =>
        PlayManager.Instance.AddBattleEffect(owner, new Listener((situation, _, args) =>
        {
            if (situation == to)
                answer(args!);
        }));
}
