namespace Cairnwake.Game;

/// <summary>A message to everybody, across the screen.</summary>
[Screen("ui_noti_adminchat", ScreenPlace.Front)]
public sealed class UINotiAdminChat : UnbuiltPart
{
    public void Load(string text) { }
}
