namespace Cairnwake.Game;

/// <summary>
/// Plays a figure's clips in the order of a battle, with effects, for whoever draws them: <c>./play --scene test_character</c>.
/// Its layout says who it is, and which effects come when.
/// </summary>
public sealed class TestCharacterController : Component
{
    public enum eANI { eSKILL_ATTACK, eSKILL_MAGIC, eMOVE, eBUFF, eDAMAGED }

    /// <summary>Seconds for which the looping part of a walk and of a blow lasts.</summary>
    public float WaitMotion = 2;

    [FromLayout(Optional = true)] SceneObject? SkelObject;
    [FromLayout(Optional = true)] EffectInfo[] EffectInfos = [];
    Routine? Iter1, Iter2;

    void AttackAnimation() => Play(eANI.eSKILL_ATTACK);

    void MagicAnimation() => Play(eANI.eSKILL_MAGIC);

    void MoveAnimation() => Play(eANI.eMOVE);

    void BuffAnimation() => Play(eANI.eBUFF);

    void DamagedAnimation() => Play(eANI.eDAMAGED);

    /// <summary>Does nothing while a clip or an effect is still to come.</summary>
    void Play(eANI kind)
    {
        if (GetSkeletonObject().Alive() is not { } figure || Iter1 is { IsOver: false } || Iter2 is { IsOver: false })
            return;
        Iter1 = Run(Animate(figure, kind));
        Iter2 = Run(PlayEffects(figure.Object));
    }

    public Figure? GetSkeletonObject() => SkelObject == null ? null : SkelObject.Get<Figure>();

    public static void SetAnimation(Figure? skeleton, string name, bool loop) => skeleton.Alive()?.Play(name, loop);

    public static void AddAnimation(Figure? skeleton, string name, bool loop) => skeleton.Alive()?.PlayNext(name, loop);

    Steps Animate(Figure figure, eANI kind)
    {
        switch (kind)
        {
            case eANI.eSKILL_ATTACK:
                Chain("skill_attack2_1", "skill_attack2_2", "skill_attack3_1");
                break;
            case eANI.eSKILL_MAGIC:
                Chain("skill_magic2_1", "skill_magic2_2", "skill_magic3_1");
                break;
            case eANI.eMOVE:
                SetAnimation(figure, "move2", true);
                yield return Wait.Game(WaitMotion);
                Chain("move3_1", "move3_1", "move3_1", "move3_1", "move4");
                break;
            case eANI.eBUFF:
                Chain("skill_buff2_1");
                break;
            case eANI.eDAMAGED:
                SetAnimation(figure, GlobalVariable.STR_ANI_DAMAGE2, true);
                yield return Wait.Game(WaitMotion);
                SetAnimation(figure, GlobalVariable.STR_ANI_IDLE1, true);
                break;
        }

        void Chain(string first, params ReadOnlySpan<string> others)
        {
            SetAnimation(figure, first, false);
            foreach (string next in others)
                AddAnimation(figure, next, false);
            AddAnimation(figure, GlobalVariable.STR_ANI_IDLE1, true);
        }
    }

    Steps PlayEffects(SceneObject figure)
    {
        float elapsed = 0;
        foreach (EffectInfo info in EffectInfos.OrderBy(info => info.Time))
        {
            if (World.Assets.Find<EffectData>(info.Particle_Original) is not { } original)
                continue;
            if (info.Time > 0)
            {
                yield return Wait.Game(info.Time - elapsed);
                elapsed = info.Time;
            }
            SceneObject made = original.Make();
            made.Pose.Position = figure.Pose.Position + info.StartPositionOffset;
            ParticleEffect effect = made.Add<ParticleEffect>();
            effect.EffectName = original.Name;
            effect.AutoDeactive = false;
            effect.Play();
        }
    }
}

/// <summary>An effect that comes with every clip under test.</summary>
public sealed class EffectInfo : Component
{
    /// <summary>Its name.</summary>
    public string Particle_Original = "";

    /// <summary>From the figure.</summary>
    public Vector3 StartPositionOffset;

    /// <summary>Seconds after the clip began.</summary>
    public float Time;
}

/// <summary>Dissolves one figure while another one comes together: <c>./play --scene test_dissolve</c>.</summary>
public sealed class TestDissolve : Component
{
    /// <summary>How much of the first one is gone, from 0 to 1.</summary>
    public float Amount;

    [FromLayout(Optional = true)] SceneObject? arc, stoneGolem;
    [FromLayout(Optional = true)] Bar? slider;
    readonly LookBlock m_MPB = new();

    protected override void Created()
    {
        if (slider != null)
            slider.Value = Amount;
    }

    void Slide() => Amount = slider!.Value;

    protected override void EachFrame()
    {
        Dissolve(arc, Amount);
        Dissolve(stoneGolem, 1 - Amount);
    }

    void Dissolve(SceneObject? model, float amount)
    {
        if (model == null || model.Get<Placed>().Alive() is not { } drawn)
            return;
        m_MPB.Set(ShaderID.DissolveAmount, amount);
        drawn.Wear(m_MPB);
    }
}
