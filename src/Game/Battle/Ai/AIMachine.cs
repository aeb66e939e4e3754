namespace Cairnwake.Game;

/// <summary>Decides for a character whom nobody plays at the moment. One whose script is mistaken rests.</summary>
public sealed class AIMachine
{
    public AIMachine() => AI.Init(0, null, true);

    public AIBase AI { get; private set; } = new();

    /// <summary>A boss may have a script of its own, "AI_" with its number.</summary>
    public void Init(int typeNum, BattleObject owner)
    {
        AI = owner.IsBoss() && UtilFunc.CreateInstanceFromClassName($"AI_{owner.CharacterID}") is AIBase script ? script : new AIBase();
        owner.World.Compile(AI.GetType()); // a boss's entrance is in it
        AI.Init(typeNum, owner, true);
    }

    /// <summary>It has seen nobody yet, and doesn't act.</summary>
    public bool IsSearching => AI.SearchingMode;

    public void StopSearching() => AI.SearchingMode = false;

    public void SettingTurn() => Mishap.Let(AI, AI.SettingTurn);

    public eCHAR_BEHAVIOR NextBehavior() => Mishap.Ask(AI, AI.NextBehavior, eCHAR_BEHAVIOR.eREST);
}
