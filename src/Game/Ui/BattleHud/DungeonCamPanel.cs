namespace Cairnwake.Game;

/// <summary>
/// What lies over the map in a battle, and moves and zooms with it: numbers and words, the bars over heads, the marks of
/// those who are weak against an attack.
/// </summary>
public sealed class DungeonCamPanel : Component
{
    // Seconds between two numbers over one object; many hit the boss of a raid.
    const float Pace = 0.25f, FastPace = 0.1f;

    const int IconDepth = 1000, IconSize = 20;

    readonly Dictionary<BattleObject, (Routine Display, Queue<UI_Battle_Damage> Waiting)> m_DamageUIDic = [];
    Panel m_Panel = null!;

    public CGameObjectPool<Picture>? BuffIconSpritePool { get; private set; }
    public CGameObjectPool<UI_Battle_SimpleCharInfo>? SimpleInfoPool { get; private set; }
    public CGameObjectPool<UI_Battle_WeakPoint>? m_WeakPointPool { get; private set; }

    /// <summary>The numbers that began last: those of neighbours make room for each other.</summary>
    internal List<UI_Battle_Damage> Begun { get; } = [];

    /// <summary>The word that told last of a stat that it rises, or falls.</summary>
    internal Dictionary<(eBUFF Stat, bool Rises), UI_Battle_Damage> Tellers { get; } = [];

    protected override void Created()
    {
        m_Panel = Object.Add<Panel>();
        m_Panel.Depth = 2;
        Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
        BuffIconSpritePool = new(20, () =>
        {
            Picture icon = Part<Picture>("SkillIcon", "skill_icon");
            (icon.Depth, icon.Width, icon.Height) = (IconDepth, IconSize, IconSize);
            return icon;
        }, static icon => icon.Object.Active = false, static icon => icon.Object.Active = true);
        SimpleInfoPool = new(40, () => Part<UI_Battle_SimpleCharInfo>("MainMenu", "CharacterSimpleInfo"), static bar =>
        {
            bar.Init(null, true);
            return bar.Object.Active = false;
        }, static bar => bar.Object.Active = true);
        m_WeakPointPool = new(5, () => Part<UI_Battle_WeakPoint>("MainMenu", "Weakpoint"), static mark => mark.Object.Active = false, static mark => mark.Object.Active = true);
    }

    T Part<T>(string bundle, string layout) where T : Component
    {
        T part = UIManager.Make<T>(bundle, layout);
        Take(part);
        return part;
    }

    void Take(Component part)
    {
        part.Object.SetParent(Object, false);
        part.Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
    }

    /// <summary>The battle is over, and the panel goes with it.</summary>
    public void Release()
    {
        ClearDamageUI();
        BuffIconSpritePool?.Clear();
        SimpleInfoPool?.Clear();
        m_WeakPointPool?.Clear();
        (BuffIconSpritePool, SimpleInfoPool, m_WeakPointPool) = (null, null, null);
    }

    // ---- numbers and words

    /// <summary>Those over one object come one after the other; each object has its own queue.</summary>
    public void AddBattleDamageUI(BattleObject target, UI_Battle_Damage battleDmg)
    {
        Take(battleDmg);
        if (m_DamageUIDic.TryGetValue(target, out (Routine Display, Queue<UI_Battle_Damage> Waiting) entry))
        {
            entry.Waiting.Enqueue(battleDmg);
            return;
        }
        Queue<UI_Battle_Damage> waiting = new([battleDmg]);
        m_DamageUIDic.Add(target, (Run(DisplayDamage_C(target, waiting)), waiting));
    }

    static Steps DisplayDamage_C(BattleObject target, Queue<UI_Battle_Damage> battleDmgQ)
    {
        float pace = target != null && target.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS) ? FastPace : Pace;
        double free = 0;
        int place = 0;
        while (true)
        {
            if (battleDmgQ.TryDequeue(out UI_Battle_Damage? next))
            {
                Clock clock = World.Current.Clock;
                place = clock.Game < free ? place + 1 : 0;
                free = clock.Game + UI_Battle_Damage.Life;
                next.StartDamageAni(place);
                yield return Wait.Game(pace);
            }
            else
            {
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>What still waits is never shown; what has begun ends by itself.</summary>
    public void ClearDamageUI()
    {
        foreach ((Routine display, Queue<UI_Battle_Damage> waiting) in m_DamageUIDic.Values)
        {
            display.Stop();
            foreach (UI_Battle_Damage unseen in waiting)
                if (unseen != null)
                    unseen.ReleaseResources();
        }
        m_DamageUIDic.Clear();
    }

    // ---- bars

    public UI_Battle_SimpleCharInfo? CreateCharSimpleInfo(BattleObject owner)
    {
        UI_Battle_SimpleCharInfo? bar = SimpleInfoPool?.pop();
        if (bar != null)
            bar.Init(owner, true);
        return bar;
    }

    public void ReleaseCharSimpleInfo(UI_Battle_SimpleCharInfo? simpleInfo) => SimpleInfoPool?.push(simpleInfo);

    // ---- weak points

    /// <summary>Marks the enemies of somebody whom an attack of that kind hurts more than others, and those whom it won't hurt now.</summary>
    public void OnWeakPoint(BattleAttribute.eTYPE eAttr, BattleObject turnObj)
    {
        if (eAttr is BattleAttribute.eTYPE.eNONE or BattleAttribute.eTYPE.eALL_ROUND or BattleAttribute.eTYPE.eCOUNT)
            return;
        OffWeakPoint();
        List<Area> words = [];
        foreach (BattleObject enemy in TurnManager.Instance.GetEnemyList(turnObj, false, true).OrderBy(enemy => enemy.Position.Y))
        {
            float resistance = enemy.Status.BattleAttributes[(int)eAttr];
            bool isSafe = enemy.BuffMachine.UndoesHits();
            if (resistance >= 0 && !isSafe || (m_WeakPointPool?.pop()).Alive() is not { } mark)
                continue;
            mark.Init(isSafe ? null : BattleMath.Round(-resistance), enemy.Position + new Vector3(0, 50, 0), UI_Battle_SimpleCharInfo.HeightOver(enemy) - 50);
            mark.KeepClearOf(words);
            words.Add(mark.Words);
        }
    }

    public void OffWeakPoint() => m_WeakPointPool?.RestorePool();
}
