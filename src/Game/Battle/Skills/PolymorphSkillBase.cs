using static Cairnwake.Game.ParticleEffect;

namespace BattleSkill;

/// <summary>
/// Gives its owner another shape for as long as its buff lasts. Whoever takes the buff along into the next round takes on the
/// shape there again. One who dies keeps it.
/// </summary>
public abstract class PolymorphSkillBase(string leaves, float seconds) : BattleSkillBase
{
    /// <summary>What glows on him in this shape.</summary>
    readonly List<ParticleEffect> PolymorphEffList = [];

    /// <summary>The figure, which may depend on what he wears.</summary>
    protected abstract string Shape { get; }

    /// <summary>Whether he has it now.</summary>
    public bool IsPolymorph() => Owner.BuffMachine.Buffs.GetSkillBuff(ID) is { IsPolymorphSkill: true };

    public override void Preload()
    {
        base.Preload();
        Pool(leaves);
    }

    public override void Polymorph()
    {
        Release();
        TakeShape(Shape);
        Owner.UI_SimpleCharInfo?.Refresh();
    }

    protected void Glow(string effect, eATTACHMENT_PART part, bool follows)
    {
        if (ActivateLoopEffect(effect, Owner, part, follows, follows).Alive() is { } glow)
            PolymorphEffList.Add(glow);
    }

    public override void Release()
    {
        PolymorphEffList.ForEach(glow => ObjectFactory.DeactiveParticleEffect(glow, true));
        PolymorphEffList.Clear();
    }

    /// <summary>The buff to which the shape belongs.</summary>
    protected SkillBuff CreateShape()
    {
        SkillBuff shape = CreateSkillBuff(false);
        shape.IsPolymorphSkill = true;
        shape.SettingEndEvent(bearer =>
        {
            // In a later round the skill is another one.
            if (bearer != null && bearer.IsAlive() && bearer.GetBattleSkill(ID) is PolymorphSkillBase skill)
                Meanwhile(skill.Release_C(bearer.ObjectCreateNum));
        });
        return shape;
    }

    /// <summary>He becomes himself again, unless he has taken on the shape anew or has left the battle meanwhile.</summary>
    Steps Release_C(int life)
    {
        yield return Wait.Frame;
        if (IsPolymorph())
            yield break;
        ParticleEffect? shown = Show(leaves, Owner);
        Owner.UI_SimpleCharInfo?.SetActive(false);
        yield return Wait.Game(seconds - 0.5f);
        PlayBattleES("se_death_4");
        yield return Wait.Game(0.5f);
        if (Owner == null || Owner.ObjectCreateNum != life || IsPolymorph())
            yield break;
        Release();
        if (!Owner.IsAlive())
            yield break;
        TakeShape(Owner.GetSkinName());
        while (shown != null && shown.IsPlaying)
            yield return Wait.Frame;
        if (Owner.IsAlive())
            Owner.UI_SimpleCharInfo?.SetActive(true);
    }
}
