/*
 * Builds the pools for a battle, tops up those of effects, takes characters back and destroys
 * everything on release. CreateBattleObjectPool makes a new pool for each kind of object and then
 * calls AddEffectPool for the lists of names, which leaves the making to CreateEffectPool. Each
 * pool made here gets three functions: one that makes an object, one that runs when it is given
 * back, and one that runs when it is taken. ReleaseResources empties the object pools but forgets
 * those of effects.
 */
namespace Cairnwake.Game;

/// <summary>
/// The pools of what a battle uses again and again, and one for each effect, by its name alone. Every scene change empties
/// them; one that has run dry makes another object.
/// </summary>
public sealed partial class ResourceManager
{
    /// <summary>Effects of every battle that stay until they are given back, and how many are made ahead.</summary>
    static readonly Pair<string, short>[] EFFECT_ATTRS =
    [
        new("eff_weak_activate", 10), new("eff_skillslot_01", 1), new("eff_skillslot_02", 1), new("eff_direction_arrow1", 1),
        new("eff_direction_arrow2", 1), new("eff_tile_line_atk", 5), new("eff_tile_line_buff", 5), new("eff_tile_line_heal", 5),
        new("eff_select_deactivate", 1), new("eff_select_activate_ally", 1), new("eff_select_activate_enemy", 1), new("eff_select_activate_npc", 1),
        new("eff_move_dust", 2), new("eff_casting_charge", 1), new("eff_PC_basel_skin_02_move", 1), new("eff_confuse", 1), new("eff_darkness", 1),
        new("eff_paralysis", 1), new("eff_silence", 1), new("eff_sleep", 1), new("eff_poison", 1), new("eff_infection", 1), new("eff_stun", 1),
        new("eff_burn", 1), new("eff_frost", 1), new("eff_undead", 1), new("eff_curse", 1), new("eff_provocation", 1),
        new("eff_bloodsucking_trail", 1), new("eff_skillselect_atk", 5), new("eff_skillselect_heal", 5), new("eff_skillselect_buff", 5),
        new("eff_skillselect_deactivate", 5), new("eff_champ_enemy", 2),
    ];

    /// <summary>Those that go back by themselves when they are over.</summary>
    static readonly Pair<string, short>[] EFFECT_ATTRS_FOR_AUTO_DEACTIVATION =
    [
        new("eff_chaincombo", 3), new("eff_chaincombo_02", 3), new("eff_select_off", 1), new("eff_contact_enemy_01", 5), new("eff_dead", 3),
        new("eff_hit_pierce", 5), new("eff_hit_slash", 5), new("eff_hit_fist", 5), new("eff_hit_fire", 5), new("eff_hit_ice", 5),
        new("eff_hit_wind", 5), new("eff_hit_vision", 5), new("eff_casting_fire", 1), new("eff_casting_ice", 1), new("eff_casting_wind", 1),
        new("eff_casting_vision", 1), new("eff_casting_hit", 1), new("eff_casting_debuff", 1), new("eff_casting_buff", 1),
        new("eff_casting_heal", 1), new("eff_casting_fire_monster", 1), new("eff_casting_ice_monster", 1), new("eff_casting_wind_monster", 1),
        new("eff_casting_vision_monster", 1), new("eff_casting_hit_monster", 1), new("eff_casting_debuff_monster", 1),
        new("eff_casting_buff_monster", 1), new("eff_casting_heal_monster", 1), new("eff_buffdown", 3), new("eff_buffup", 3),
        new("eff_confuse_activate", 1), new("eff_darkness_activate", 1), new("eff_paralysis_activate", 1), new("eff_silence_activate", 1),
        new("eff_sleep_activate", 1), new("eff_poison_activate", 1), new("eff_infection_activate", 1), new("eff_burn_activate", 1),
        new("eff_frost_activate", 1), new("eff_undead_activate", 1), new("eff_curse_activate", 1), new("eff_provocation_activate", 1),
        new("eff_block", 1), new("eff_heal_01", 5), new("eff_heal_02", 5), new("eff_heal_03", 5), new("eff_reflection", 1),
        new("eff_bloodsucking_activate", 1), new("eff_bloodsucking_explosive", 1), new("eff_summons", 5), new("eff_summons_enemy", 10),
        new("eff_skillslot_03", 3), new("eff_detection", 5), new("eff_PC_time_02", 5),
    ];

    static readonly string[] LeaderEffects =
    [
        "eff_leaderskill_appear", "eff_leaderskill_navi_c1", "eff_leaderskill_kaus_c1", "eff_leaderskill_arc_c1", "eff_leaderskill_shaula_c1",
        "eff_leaderskill_lude_c1",
    ];

    /// <summary>
    /// The key is compared with its case, and the bundle is no part of it: two effects of one name
    /// in different bundles share the pool that came first.
    /// </summary>
    public Dictionary<string, CGameObjectPool<ParticleEffect>> m_ParticleDic { get; } = [];

    /// <summary>
    /// This and the pools below are null until CreateBattleObjectPool has run, and stay set after
    /// ReleaseResources. So callers use ?. as Walk.ClearMovePathArrow does.
    /// </summary>
    public CGameObjectPool<ArrowMove>? m_ArrowMovePool { get; private set; }
    public CGameObjectPool<SpriteEffect>? m_SpriteEffectPool { get; private set; }
    public CGameObjectPool<BattleObstacle>? m_BattleObstaclePool { get; private set; }
    public CGameObjectPool<BattleCharacter>? m_BattleCharacterPool { get; private set; }
    public CGameObjectPool<BattleFissureCharacter>? m_BattleFissureCharacterPool { get; private set; }
    public CGameObjectPool<BattleNPC>? m_BattleNPCPool { get; private set; }
    public CGameObjectPool<BattleCoffin>? m_BattleCoffinPool { get; private set; }
    public CGameObjectPool<SkeletonObject>? m_SpareSkelPool { get; private set; }

    /// <summary>Fills all pools of a battle.</summary>
    public void CreateBattleObjectPool()
    {
        CreateNumberPool();
        CreateArrowPool();
        // The pose is set back when an effect is taken, not when it is given back, so it keeps its
        // last pose while it lies in the pool.
        m_SpriteEffectPool = new(5, () => CreateGameObject<SpriteEffect>("Sprite effect"), Hide, effect =>
        {
            effect.Pose.Position = Vector3.Zero;
            effect.Pose.Scale = Vector3.One;
            effect.Pose.Angles = Vector3.Zero;
            return effect.Object.Active = true;
        });
        // Number doesn't undo what Flatten did to the scale, so whoever takes one of these has to
        // set the scale before it can be seen.
        m_BattleObstaclePool = new(10, () => CreateGameObject<BattleObstacle>("Battle obstacle"), Flatten, Number);
        m_BattleCharacterPool = new(20, () => CreateGameObject<BattleCharacter>("Battle character"), Flatten, Number);
        m_BattleFissureCharacterPool = new(1, () => CreateGameObject<BattleFissureCharacter>("Battle fissure character"), Flatten, Number);
        m_BattleNPCPool = new(10, () => CreateGameObject<BattleNPC>("Battle NPC"), Flatten, Number);
        m_BattleCoffinPool = new(4, () => CreateGameObject<BattleCoffin>("Battle Coffin"), Hide, Number);
        // Place, scale and colour are set back when a skeleton is given back, so taking it only
        // has to switch it on; the layer is set once, at the making.
        m_SpareSkelPool = new(5, () =>
        {
            SkeletonObject made = CreateGameObject<SkeletonObject>("Spare skeletonobject");
            UtilFunc.ChangeLayer(made.Object, eOBJECT_LAYER.eDUNGEON_CAM);
            return made;
        }, skeleton =>
        {
            skeleton.Pose.Position = Vector3.Zero;
            skeleton.Pose.Scale = Vector3.One;
            skeleton.SetColor(Colour.White);
            return Hide(skeleton);
        }, static skeleton => skeleton.Object.Active = true);

        // Only forgets the effect pools; their effects are destroyed in ReleaseResources, which
        // therefore belongs before this. A pool left from earlier would keep its old bundle and
        // way to end.
        m_ParticleDic.Clear();
        foreach (Pair<string, short> effect in EFFECT_ATTRS)
            AddEffectPool("DungeonEffect", effect.Key, effect.Value, false);
        foreach (Pair<string, short> effect in EFFECT_ATTRS_FOR_AUTO_DEACTIVATION)
            AddEffectPool("DungeonEffect", effect.Key, effect.Value, true);
        foreach (string name in LeaderEffects)
            AddEffectPool("DungeonEffect", name, 1, true);
        AddEffectPool("UIEffect", "eff_reward_idle", 1, false);
        AddEffectPool("UIEffect", "eff_reward", 1, true);
        AddEffectPool("UIEffect", "eff_levelup", 5, true);
        AddEffectPool("UIEffect", "hitEffect1Base", 5, true);
        AddEffectPool("UIEffect", "eff_merchant_idle", 1, false);
        AddEffectPool("UIEffect", "eff_merchant", 1, true);

        static bool Hide(Component one) => one.Object.Active = false;

        // Scales to (0, 0, 1), which leaves no width and no height, and then hides.
        static bool Flatten(BattleObject one)
        {
            one.Pose.Scale = Vector3.UnitZ;
            return Hide(one);
        }

        // A number is given at each taking, not at the making, so an object used again counts as a
        // new one: after 41 comes 42. The pools with Number share one counter, so their objects
        // don't get the same number.
        static bool Number(BattleObject one)
        {
            one.Object.Active = true;
            one.ObjectCreateNum = ++BattleObject.LastObjectNumber;
            return true;
        }
    }

    /// <summary>Takes somebody back who is needed no more.</summary>
    public void GiveBack(BattleCharacter? character)
    {
        // The three special kinds have their own pools, and the default puts all else among the
        // plain characters. A new kind with a pool of its own needs its case here, or it would
        // later be handed out as a plain character.
        switch (character.Alive())
        {
            case BattleNPC npc:
                m_BattleNPCPool?.push(npc);
                break;
            case BattleCoffin coffin:
                m_BattleCoffinPool?.push(coffin);
                break;
            case BattleFissureCharacter boss:
                m_BattleFissureCharacterPool?.push(boss);
                break;
            default:
                m_BattleCharacterPool?.push(character);
                break;
        }
    }

    void CreateArrowPool()
    {
        HierarchyManager.Instance.GetHierarchy("Arrow moves").Pose.Position = new Vector3(0, 0, 798);
        ArrowMove.LastArrowOrder = 0;
        // One atlas serves all arrows. If it is missing, the exception leaves
        // CreateBattleObjectPool before the other object pools and the effects are made, whereas a
        // missing effect is only logged.
        Atlas atlas = Load<Atlas>("MainMenu", "atlas_battle_arrow") ?? throw new InvalidDataException("the pictures of the move arrows are missing");
        m_ArrowMovePool = new(30, () =>
        {
            ArrowMove arrow = CreateGameObject<ArrowMove>("Arrow move");
            arrow.Init(atlas);
            return arrow;
        }, static arrow => arrow.GiveBack(), static arrow => arrow.Take());
    }

    /// <summary>For the touches that the title answers.</summary>
    public void PreloadTitleEffect() => AddEffectPool(INTERNAL_BUNDLE_NAME, "eff_touch_effect", 10, true);

    public void PreloadMainEffect()
    {
        // Needed here too, as ReleaseResources forgets the title's pool; if that is still there
        // with a Count of 10, the difference is 0.
        PreloadTitleEffect();
        AddEffectPool("UIEffect", "hitEffect1Base", 3, true);
        AddEffectPool("UIEffect", "eff_fissure_enter", 1, false);
        AddEffectPool("UIEffect", "eff_fissure_enter_closed", 1, false);
    }

    /// <summary>Makes sure that so many of an effect are there. A pool that exists keeps its bundle and its way to end.</summary>
    public void AddEffectPool(string bundleName, string effName, int createCount, bool bUseAutoDeactive)
    {
        // Only what is lacking is asked for: 5 wanted and a Count of 3 gives Allocate(2). If more
        // are there already, the number is below 0.
        if (m_ParticleDic.TryGetValue(effName, out CGameObjectPool<ParticleEffect>? pool))
            pool.Allocate(createCount - pool.Count);
        else
            m_ParticleDic.Add(effName, CreateEffectPool(bundleName, effName, createCount, bUseAutoDeactive));
    }

    /// <summary>A pool whose effect is missing says so once and hands out none.</summary>
    public CGameObjectPool<ParticleEffect> CreateEffectPool(string bundleName, string effName, int createCount, bool bUseAutoDeactive)
    {
        bool isBuiltIn = bundleName.Equals(INTERNAL_BUNDLE_NAME, StringComparison.OrdinalIgnoreCase);
        // Loaded once for the whole pool and kept by Create, which makes each effect from it; so a
        // missing one is noticed here and not at each taking.
        EffectData? template = Load<EffectData>(isBuiltIn ? INTERNAL_BUNDLE_NAME : bundleName, effName);
        if (template is null)
            TQLogManager.LogError($"There is no effect {effName} in {bundleName}");
        // Battles are drawn by their own camera; all other effects belong to screens.
        eOBJECT_LAYER layer = bundleName.Equals("DungeonEffect", StringComparison.OrdinalIgnoreCase) ? eOBJECT_LAYER.eDUNGEON_CAM : eOBJECT_LAYER.eUI_CAM;
        // Unhooked from its parent when it is given back, so it no longer moves with it. Angles
        // and scale aren't set back here: who changes them has to do that first, as
        // StandingEffect.Off does.
        return new(createCount, Create, static effect =>
        {
            effect.Active = false;
            effect.Object.Parent = null;
            return true;
        }, static effect => effect.Active = true);

        // Gives null when the effect couldn't be loaded, so those who take from the pool must
        // check, as StandingEffect.Show does.
        ParticleEffect? Create()
        {
            if (template is null)
                return null;
            SceneObject made = template.Make();
            UtilFunc.ChangeLayer(made, layer);
            ParticleEffect effect = made.Add<ParticleEffect>();
            // StandingEffect.Show compares this name with the one asked for, to see whether it can
            // go on with the effect it has.
            effect.EffectName = effName;
            effect.AutoDeactive = bUseAutoDeactive;
            return effect;
        }
    }

    /// <summary>Destroys what is in the pools and what they handed out; a battle's own pools can be used on.</summary>
    public void ReleaseResources()
    {
        m_UIBattleDamagePool?.Clear();
        m_ArrowMovePool?.Clear();
        m_SpriteEffectPool?.Clear();
        m_BattleObstaclePool?.Clear();
        m_BattleCharacterPool?.Clear();
        m_BattleFissureCharacterPool?.Clear();
        m_BattleNPCPool?.Clear();
        m_BattleCoffinPool?.Clear();
        m_SpareSkelPool?.Clear();
        foreach (CGameObjectPool<ParticleEffect> pool in m_ParticleDic.Values)
            pool.Clear();
        // After this the next AddEffectPool for a name makes a fresh pool, and the bundle and way
        // to end that it is given count again.
        m_ParticleDic.Clear();
    }
}
