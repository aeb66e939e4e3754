namespace BattleSkill;

// What several skills have in common that send something over the map.

/// <summary>
/// Sweeps over a band three tiles wide through its owner, from one edge of the map to the other: along his rows when it is aimed
/// beside him, else along his columns.
/// </summary>
public abstract class BandSkill : BattleSkillBase
{
    const int AlongRows = 0, AlongColumns = 1;

    /// <summary>The area that was asked for last, for a use that isn't aimed.</summary>
    int m_SelectedIndex;

    public override SortedDictionary<int, List<BattleTile>> GetTouchAreaDic(BattleTile? stdTile)
    {
        BattleTile here = Owner.CurrentTile!;
        return new() { [AlongRows] = There(here.Away(1, 0), here.Away(-1, 0)), [AlongColumns] = There(here.Away(0, 1), here.Away(0, -1)) };

        static List<BattleTile> There(params BattleTile?[] beside) => [.. beside.OfType<BattleTile>()];
    }

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index)
    {
        m_SelectedIndex = index;
        Point2 here = Owner.CurrentTile!.m_Index;
        return BattleMapManager.Instance.GetBattleTileList().FindAll(tile => Math.Abs(index == AlongRows ? tile.m_Index.y - here.y : tile.m_Index.x - here.x) <= 1);
    }

    /// <summary>The band across its way, three tiles at a time, in the order in which it is swept.</summary>
    protected List<BattleTile>[] Way(List<BattleTile> skillArea)
    {
        if (TouchedTile != null)
            m_SelectedIndex = TouchedTile.m_Index.x == Owner.CurrentTile!.m_Index.x ? AlongColumns : AlongRows;
        return [.. m_SelectedIndex == AlongRows ? Columns(skillArea) : Rows(skillArea).Reverse()];
    }

    /// <summary>Lets an effect cross the band within a second, and does something to each line that it passes.</summary>
    protected Steps Sweep(List<BattleTile> skillArea, string effect, string sound, Action<List<BattleTile>> passes)
    {
        List<BattleTile>[] way = Way(skillArea);
        if (way.Length == 0)
            yield break;
        Spot start = way[0], end = way[^1];
        ParticleEffect? sweeping = ActivateLoopEffect(effect, sound, start.InFront().Place);
        Glide(sweeping, end.InFront(), 1);
        foreach (List<BattleTile> line in way)
        {
            passes(line);
            yield return Wait.Game(1f / way.Length);
        }
        End(ref sweeping);
    }
}

/// <summary>Shoots at one of the foes on its area. The bullet flies through as many others as it can, and strikes them with Value1.</summary>
public abstract class PathShotSkill(string fires, string sound, string bullet) : BattleSkillBase
{
    const float FirstStep = 0.093f, Faster = 0.007f, Fastest = 0.065f;

    public override void Preload()
    {
        base.Preload();
        Pool(fires);
        Pool(bullet, comesBack: false);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Shuffled(Foes(skillArea)) is not [var target, ..])
            yield break;
        ShowTurned(fires, sound, Owner);
        if (WayThrough(GetEnemyList(false, true), target.CurrentTile) is not { Count: > 0 } way)
            yield break;
        ParticleEffect? flying = ActivateLoopEffect(bullet, Owner.CurrentTile!.GetEffectPos());
        float seconds = FirstStep;
        foreach (BattleTile tile in way)
        {
            Glide(flying, tile, seconds);
            yield return Wait.Game(seconds);
            seconds = Math.Max(Fastest, seconds - Faster);
            if (FoeOn(tile).Alive() is { } struck)
                Strike(struck, Value1);
        }
        End(ref flying);
    }
}

/// <summary>Shoots Value2 times, each time at any foe who still stands on its area, and strikes him with Value1.</summary>
public abstract class VolleySkill(string begins, string sound) : BattleSkillBase
{
    /// <summary>In seconds, from a shot to its blow.</summary>
    const float Flies = 0.05f;

    /// <summary>Where the shots come from.</summary>
    protected virtual Spot Source => Owner;

    public override void Preload()
    {
        base.Preload();
        Pool(begins);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        LookWide(skillArea);
        int shots = Round(Value2);
        if (shots > 0)
        {
            ParticleEffect? shown = Show(begins, sound, Source);
            yield return During(shown, 0.25f);
            for (int i = 0; i < shots && Shuffled(GetEnemyList(skillArea, false, true)) is [var foe, ..]; i++)
            {
                Meanwhile(Hit(foe));
                if (i < shots - 1)
                    yield return During(shown, 0.75f / shots);
            }
        }
        yield return Wait.Game(0.5f);
    }

    Steps Hit(BattleObject foe)
    {
        Shoot(foe, Flies);
        yield return Wait.Game(Flies);
        Strike(foe, Value1);
    }

    /// <summary>Shows a shot, which takes so many seconds.</summary>
    protected abstract void Shoot(BattleObject foe, float seconds);
}
