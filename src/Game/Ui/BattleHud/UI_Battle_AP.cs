namespace Cairnwake.Game;

/// <summary>The bar below: what the acting hero can do.</summary>
public sealed class UI_Battle_AP : UnbuiltPart
{
    [FromLayout] public UI_Battle_BehaviorBar BattleBehavior;

    public void SettingBehaviorBar(BattleObject? battleChar) { }

    public void StartAni(bool bStartTurn) { }
}

/// <summary>The hero's skills and the rest, as buttons.</summary>
public sealed class UI_Battle_BehaviorBar : UnbuiltPart
{
    public UI_Behavior_Button? GetCurrentButton(string btnName) => null;

    public bool ContainsButtons(Ray ray) => false;
}

/// <summary>One thing that the acting hero can do.</summary>
public sealed class UI_Behavior_Button : UnbuiltPart;
