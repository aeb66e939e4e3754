namespace Cairnwake.Engine;

/// <summary>
/// Which of its states an effect is in, by name or by a value: setting "Turn" to 2 leads to the state "Turn=2", if there
/// is one. Parts that belong to another state stand still.
/// </summary>
public sealed class EffectStates : Component
{
    EffectData? data;
    string[] names = [];
    double passed;

    public string State { get; private set; } = "";

    /// <summary>How fast its time runs: 1 is normal, 0 stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How long the state takes; a round of what has no end.</summary>
    public float Length { get; private set; }

    /// <summary>The state's length has passed since it began.</summary>
    public bool IsOver => passed >= Length;

    /// <summary>Takes over the states of an effect and is in the first one.</summary>
    public void Use(EffectData? effect) =>
        Use(effect, effect is null ? [] : [.. effect.Parts.Select(part => part.State).Distinct()]);

    internal void Use(EffectData? effect, string[] states)
    {
        data = effect;
        names = states;
        State = states.FirstOrDefault("");
        Measure();
    }

    /// <summary>Begins the current state anew.</summary>
    public void Play() => Play(State);

    /// <summary>Goes into a state, from its start; a name that is none changes nothing.</summary>
    public void Play(string state)
    {
        if (!names.Contains(state))
            return;
        State = state;
        Measure();
        foreach (Effect effect in Object.AllBelow<Effect>())
        {
            if (effect.Part.State.Length == 0)
                continue;
            effect.Stop();
            if (effect.Part.State == state)
                effect.Play();
        }
    }

    public void Set(string name, int value) => Choose(FormattableString.Invariant($"{name}={value}"));

    public void Set(string name, float value) => Choose(FormattableString.Invariant($"{name}={value}"));

    public void Set(string name, bool value) => Choose($"{name}={(value ? "true" : "false")}");

    protected override void EachFrame() => passed += World.Clock.Delta * Speed;

    void Choose(string state)
    {
        if (state != State)
            Play(state);
    }

    void Measure()
    {
        passed = 0;
        Length = data is null ? 0 : data.In(State).Select(part => part.Delay + part.Duration).DefaultIfEmpty().Max();
    }
}
