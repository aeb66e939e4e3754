namespace Cairnwake.Game;

/// <summary>What battles want of their camera, in a word each. Where there is none, nothing happens.</summary>
public static class BattleCamera
{
    static DungeonCamera? Camera => CameraManager.Instance.DungeonCamera.Alive();

    public static float OrthoSize => Camera == null ? DungeonCamera.DEFAULT_ORTHO_SIZE : Camera.OrthoSize;

    public static Vector2 Place => Camera == null ? default : new(Camera.Pose.WorldPosition.X, Camera.Pose.WorldPosition.Y);

    /// <summary>At once, wherever it was going. It stays on the map unless it may go anywhere.</summary>
    public static void JumpTo(Vector2 place, bool anywhere = false)
    {
        if (Camera == null)
            return;
        Camera.StopMoveEnumerator();
        Camera.SetCameraPos(place, anywhere, false);
    }

    public static void GlideTo(Vector2 place, float seconds) =>
        Camera.Alive()?.OnMoveToTarget(place, seconds, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);

    /// <summary>To somebody, as high as he is.</summary>
    public static void GlideTo(BattleObject who, float seconds) => GlideTo(who.CameraFocus, seconds);

    /// <summary>Shows whose turn it is, with all that matters in it.</summary>
    public static void ShowTurn(BattleObject acting, float seconds)
    {
        if (Camera == null)
            return;
        Show(PlayManager.Instance.IsFirstBattle
            ? new BattleView(acting.CameraFocus, DungeonCamera.DEFAULT_ORTHO_SIZE) : BattlePicture.OfTurn(acting, Camera), seconds);
    }

    /// <summary>Shows who uses a skill and whom it meets, from no nearer than this, and where it takes him if it does.</summary>
    public static void ShowSkill(BattleObject user, List<BattleTile> area, float nearest, BattleTile? landing = null)
    {
        if (Camera != null)
            Show(BattlePicture.OfSkill(user, area, Camera, nearest, landing), 0.2f);
    }

    /// <summary>Shows who is about to use a skill: with those whom it meets if they stand near, or else he alone for a moment.</summary>
    public static void ShowCasting(BattleObject user, List<BattleTile> area, bool alone)
    {
        const float Seconds = 0.6f;
        if (Camera == null)
            return;
        if (!alone && BattlePicture.OfSkill(user, area, Camera, DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE) is var view && view.Size <= DungeonCamera.DEFAULT_ORTHO_SIZE)
        {
            Show(view, Seconds);
            return;
        }
        JumpTo(user.CameraFocus);
        Zoom(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE, Seconds, eEASE_SETUP.eEASE_SETUP_OUT);
    }

    public static void ShowAll(float seconds)
    {
        if (Camera != null)
            Show(BattlePicture.OfAll(Camera), seconds);
    }

    static void Show(BattleView view, float seconds)
    {
        Zoom(view.Size, seconds);
        GlideTo(view.Place, seconds);
    }

    /// <summary>Shows so much: one of the sizes of <see cref="DungeonCamera"/>.</summary>
    public static void Zoom(float size, float seconds, eEASE_SETUP setup = eEASE_SETUP.eEASE_SETUP_IN_OUT) =>
        Camera.Alive()?.EaseOrthoSize(size, seconds, eEASE.eEASE_SINE, setup, false);

    /// <summary>Shows as much again as the player sees his turns with.</summary>
    public static void ZoomBack(float seconds) => Zoom(Camera == null ? DungeonCamera.DEFAULT_ORTHO_SIZE : Camera.SizesOfTurn[0], seconds);

    /// <summary>The same at once, whatever it was about to show.</summary>
    public static void Zoom(float size)
    {
        if (Camera == null)
            return;
        Camera.StopEaseOrtho();
        Camera.OrthoSize = size;
    }

    /// <summary>A short blow.</summary>
    public static void Shake(float factor = 5, int count = 1) => Camera.Alive()?.OnShakeCamera(factor, count);

    /// <summary>For some seconds.</summary>
    public static void Shake(float amount, float seconds) => Camera.Alive()?.OnShakeCamera(amount, seconds, true);

    /// <summary>Shows a whole walk.</summary>
    public static void Follow(BattleTile from, List<BattleTile> path) => Camera.Alive()?.SuitableCamera(from, path);

    /// <summary>Goes down until a place is seen above the buttons of whoever acts. What it looked at before stays in view.</summary>
    public static void Uncover(Vector2 place)
    {
        const float AboveButtons = 0.5f;
        float hidden = Place.Y - AboveButtons * OrthoSize - place.Y;
        if (hidden > 0)
            GlideTo(Place - new Vector2(0, Math.Min(hidden, AboveButtons * OrthoSize)), 0.2f);
    }

    /// <summary>The same only if it is behind the interface now, with the buttons of a hero.</summary>
    public static void UncoverIfHidden(Vector2 place, BattleObject led)
    {
        if (PlayManager.Instance.Hud.Covers(led).Any(part => part.Holds(OnScreen(place))))
            Uncover(place);
    }

    /// <summary>Where a place of the map is seen, in units of the interface from its middle.</summary>
    public static Vector2 OnScreen(Vector2 place) => (place - Place) * ScreenManager.Instance.UIHeight / (2 * OrthoSize);

    /// <summary>Whether a place of the map is in the picture, be it behind the interface.</summary>
    public static bool Shows(Vector2 place)
    {
        Vector2 seen = Vector2.Abs(OnScreen(place));
        return seen.X < ScreenManager.Instance.UIWidth / 2f && seen.Y < ScreenManager.Instance.UIHeight / 2f;
    }

    /// <summary>The tile under a finger.</summary>
    public static BattleTile? TileAt(Vector3 finger) => Camera == null ? null : BattleMapManager.Instance.GetBattleTile(Camera.View.RayThrough(new Vector2(finger.X, finger.Y)));

    /// <summary>Whose body is under a finger; of several, the nearest one.</summary>
    public static BattleCharacter? UnitAt(Vector3 finger)
    {
        if (Camera == null)
            return null;
        Vector3 at = Camera.View.ToWorld(new Vector2(finger.X, finger.Y));
        return TurnManager.Instance.TurnObjectList.OfType<BattleCharacter>().Where(unit => unit.IsAlive() && unit.CurrentTile != null && unit.Covers(at)).MinBy(unit => unit.Pose.WorldPosition.Z);
    }

    /// <summary>How far a finger has come on a map that stands still.</summary>
    public static float Distance(Vector3 from, Vector3 to) =>
        Camera == null ? 0 : Vector3.Distance(Camera.View.ToWorld(new Vector2(from.X, from.Y)), Camera.View.ToWorld(new Vector2(to.X, to.Y)));

    /// <summary>Whether the player may drag it.</summary>
    public static void MayDrag(bool drag)
    {
        if (Camera != null)
            Camera.m_bMovable = drag;
    }

    public static void MayZoom(bool zoom)
    {
        if (Camera != null)
            Camera.m_bZoomable = zoom;
    }

    /// <summary>Darkens the ground under everybody.</summary>
    public static void Mask(bool on) => Camera.Alive()?.SetActiveMask(on);

    /// <summary>Whether the player may drag it, and bring it nearer.</summary>
    public static void Free(bool drag, bool zoom)
    {
        if (Camera != null)
            (Camera.m_bMovable, Camera.m_bZoomable) = (drag, zoom);
    }

    public static void HoldStill() => Free(false, false);
}
