namespace Cairnwake.Game;

/// <summary>Plays a talk of the story.</summary>
public sealed partial class UI_ScenarioChatWindow : UnbuiltScreen;
