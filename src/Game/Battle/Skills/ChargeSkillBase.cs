using static Utils.GlobalVariable;
using Rush = System.Collections.Generic.OrderedDictionary<Cairnwake.Game.BattleTile, System.Collections.Generic.List<Cairnwake.Game.BattleTile>>;

namespace BattleSkill;

/// <summary>
/// Its owner rushes along his own row or column, through everybody, to the farthest tile where he can stand. He strikes whom
/// he passes, and those beside his way as far as the area goes.
/// </summary>
public class ChargeSkillBase : BattleSkillBase
{
    const float SecondsPerTile = 0.05f, AFTER_IMAGE_PER_TIME = 0.03f, FadesIn = 0.7f;

    static readonly Colour AFTER_IMAGE_COLOR = new(0, 0, 0.4f, 0.5f);

    protected string m_RushEffName = "eff_rush", m_TrailEffName = "eff_rush_trail", m_RushSoundName = "se_rush";

    /// <summary>Flies behind the owner beside the trail, if there is one.</summary>
    protected string m_SecondTrailEffName = "";

    /// <summary>Clips of the rush: getting ready, starting, being under way, arriving.</summary>
    protected string[] Clips = [STR_ANI_MOVE1, STR_ANI_MOVE2, STR_ANI_MOVE3_1, STR_ANI_MOVE4];

    Routine? m_AfterIter;

    public override void Preload()
    {
        base.Preload();
        Pool(m_RushEffName);
        Pool(m_TrailEffName, comesBack: false);
        Pool(m_SecondTrailEffName, comesBack: false);
    }

    // ---- where to

    /// <summary>The tiles of the way, the nearest first, each with those that are struck from it.</summary>
    public Rush GetMovableSkillAreaDic(List<BattleTile> skillArea)
    {
        BattleTile from = Owner.CurrentTile!;
        Rush way = [];
        foreach (BattleTile tile in NearestFirst(skillArea))
        {
            if (way.ContainsKey(tile))
                continue;
            if (SharesLine(tile, from))
                way.Add(tile, [tile]);
            else
                foreach ((BattleTile passed, List<BattleTile> struck) in way)
                    if (SharesLine(tile, passed))
                        struck.Add(tile);
        }
        int end = 0;
        while (end < way.Count && way.GetAt(end).Key.IsPassable())
            end++;
        while (end > 0 && !way.GetAt(end - 1).Key.IsEmptyTile())
            end--;
        while (way.Count > end)
            way.RemoveAt(way.Count - 1);
        return way;

        static bool SharesLine(BattleTile one, BattleTile other) => one.m_Index.x == other.m_Index.x || one.m_Index.y == other.m_Index.y;
    }

    public int GetMovableSkillAreaCount(List<BattleTile> skillArea) => GetMovableSkillAreaDic(skillArea).Count;

    public override bool CheckArea(List<BattleTile> skillArea) => GetMovableSkillAreaCount(skillArea) > 0;

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => [.. GetMovableSkillAreaDic(base.GetSkillArea(stdTile, index)).Values.SelectMany(struck => struck)];

    // ---- the rush

    protected override BattleTile? Landing(List<BattleTile> skillArea) => GetMovableSkillAreaDic(skillArea).Keys.LastOrDefault();

    public override bool StartLoopingAnimation()
    {
        Owner.SetAnimation(Clips[0], false);
        return true;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        BattleTile from = Owner.CurrentTile!;
        yield return Clip(Clips[1]);
        Rush way = GetMovableSkillAreaDic(skillArea);
        if (way.Count == 0)
        {
            Arrived(0);
            yield break;
        }
        BattleTile landing = way.GetAt(way.Count - 1).Key;
        StartAfterImage();
        Owner.SetAnimation(Clips[2], false);
        EaseManager.Instance.MoveEase(Owner.Object, landing.TransToObjectPos(), SecondsPerTile * BattleTile.CalDist(from, landing), eEASE_SETUP.eEASE_SETUP_IN_OUT, eEASE.eEASE_SINE);
        ShowTurned(m_RushEffName, m_RushSoundName, Owner);
        ParticleEffect? trail = ActivateLoopEffect(m_TrailEffName, Owner, ParticleEffect.eATTACHMENT_PART.eBODY, true, false);
        ParticleEffect? second = ActivateLoopEffect(m_SecondTrailEffName, Owner, ParticleEffect.eATTACHMENT_PART.eBODY, true, false);
        Owner.StatusEffectMachine.BlowWaterBomb();

        foreach ((BattleTile passed, List<BattleTile> struck) in way)
        {
            PassedTiles(struck);
            if (passed != landing || StrikesWhereItLands)
                foreach (BattleObject foe in Foes(struck))
                {
                    if (Owner.IsAlive())
                        Strike(foe, Ratio(from, foe), DamageSetting);
                    if (Owner.IsAlive() && foe.IsAlive())
                        StillStands(foe);
                }
            // Somebody whom he strikes may send it back.
            if (!Owner.IsAlive())
                break;
            yield return Wait.Game(SecondsPerTile);
        }

        if (Owner.IsAlive())
        {
            Owner.SetAnimation(Clips[3], false);
            Owner.AddAnimation(Owner.DefaultIdleAniName, true);
            Owner.SetBattleTile(landing, true);
        }
        else
        {
            EaseManager.Instance.EndEase(Owner.Object, false);
        }
        EndLater(ref trail, FadesIn);
        EndLater(ref second, FadesIn);
        StopAfterImage();
        Arrived(FadesIn);
    }

    /// <summary>In percent of the owner's damage.</summary>
    protected virtual float Ratio(BattleTile from, BattleObject foe) => Value1;

    /// <summary>Whether those are struck who stand beside the last tile.</summary>
    protected virtual bool StrikesWhereItLands => true;

    /// <summary>The owner leaves these behind.</summary>
    protected virtual void PassedTiles(List<BattleTile> tileList) { }

    /// <summary>Changes a hit before it lands.</summary>
    protected virtual void DamageSetting(SkillDamageInfo skillDmgInfo) { }

    /// <summary>The owner has run through somebody who still stands.</summary>
    protected virtual void StillStands(BattleObject foe) { }

    /// <summary>The rush is over, or there was no way for it. What is to be seen of it fades in so many seconds.</summary>
    protected virtual void Arrived(float fadesIn) { }

    // ---- what stays behind in the air for a moment

    protected void StartAfterImage()
    {
        StopAfterImage();
        m_AfterIter = Meanwhile(LeaveImages());
    }

    protected void StopAfterImage()
    {
        m_AfterIter?.Stop();
        m_AfterIter = null;
    }

    Steps LeaveImages()
    {
        for (float since = 0; Owner != null && Owner.IsAlive(); since += Owner.World.Clock.Delta)
        {
            if (since >= AFTER_IMAGE_PER_TIME)
            {
                since -= AFTER_IMAGE_PER_TIME;
                MoveAfterimage(Owner);
            }
            yield return Wait.Frame;
        }
    }

    public static void MoveAfterimage(BattleObject battleObj)
    {
        if (battleObj.Marks.Likeness().Alive() is not { } image)
            return;
        image.PauseAnimation();
        image.SetColor(AFTER_IMAGE_COLOR);
        Meanwhile(Fade(image));
    }

    static Steps Fade(SkeletonObject image)
    {
        yield return Wait.Game(0.07f);
        image.SetColor(Colour.Clear, 0.1f, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        yield return Wait.Game(0.1f);
        ResourceManager.Instance.m_SpareSkelPool?.push(image);
    }
}
