namespace Cairnwake.Game;

/// <summary>
/// Deaths of bosses, which are seen once whatever killed them is over: each by a copy of the boss's figure, one after the
/// other, with the battle darkened around them. Until then nobody goes on.
/// </summary>
public sealed class BossDeaths(PlayManager battle)
{
    /// <summary>The largest ones don't fall: an effect takes them away.</summary>
    readonly record struct DeadSkel(SkeletonObject Skel, string DeadEffect, bool IsDefaultDirecting);

    /// <summary>Begins the names of the effects that stay where a boss fell.</summary>
    const string Remains = "eff_left_";

    readonly List<DeadSkel> reserved = [];
    bool playing;

    /// <summary>The battle is over, and nothing of them stays for the next one.</summary>
    public void Clear()
    {
        foreach ((string name, CGameObjectPool<ParticleEffect> pool) in ResourceManager.Instance.m_ParticleDic)
            if (name.StartsWith(Remains, StringComparison.Ordinal))
                pool.RestorePool();
        reserved.ForEach(GiveBack);
        reserved.Clear();
        playing = false;
    }

    static void GiveBack(DeadSkel one)
    {
        one.Skel.SetSortingLayer(GlobalVariable.Layer0);
        ResourceManager.Instance.m_SpareSkelPool?.push(one.Skel);
    }

    /// <summary>Whether some are still to be shown.</summary>
    public bool HasReserveBossDeadInfo() => reserved.Count > 0;

    /// <summary>Leaves a copy where the boss stands, in his pose.</summary>
    public void AddReserveBossDeadInfo(BattleCharacter boss)
    {
        if (boss.Marks.Likeness().Alive() is { } copy)
            reserved.Add(new(copy, boss.AIMachine.AI.DeadEffect, boss.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS)));
    }

    /// <summary>Whoever asks while they are already being shown waits for the end.</summary>
    public Steps ApplyReserveBossDeadAnimation_C()
    {
        if (playing)
        {
            while (playing)
                yield return Wait.Frame;
            yield break;
        }
        playing = true;
        battle.GoOnAt(PlayManager.DEFAULT_SPEED);
        battle.Hud.Darken();
        float size = BattleCamera.OrthoSize;
        BattleCamera.Zoom(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE, 0.5f);
        for (int i = 0; i < reserved.Count;)
        {
            DeadSkel one = reserved[i++];
            one.Skel.SetSortingLayer(GlobalVariable.Layer5); // out of the dark
            one.Skel.SetAnimation(GlobalVariable.STR_ANI_DEAD2, false, false);
            if (one.IsDefaultDirecting)
            {
                BattleCamera.JumpTo(Flat(one.Skel.Position) + new Vector2(0, BattleObject.CHEST_OF_LARGEST));
                ParticleEffect? effect = SkillLooks.ActivateEffect(one.DeadEffect, one.Skel.Position);
                yield return Wait.Game(effect == null ? 0 : effect.GetDuration());
            }
            else
            {
                while (one.Skel != null && !one.Skel.IsCompleteAnimation())
                {
                    BattleCamera.JumpTo(Flat(one.Skel.GetBonePosition("camera")));
                    yield return Wait.Frame;
                }
            }
            GiveBack(one);
            if (i == reserved.Count)
                yield return Wait.Game(1.5f); // and another one may die meanwhile
        }
        BattleCamera.Zoom(size, 0.2f);
        battle.Hud.Lighten();
        reserved.Clear();
        playing = false;
        battle.GoOnAtPace();
    }

    static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
