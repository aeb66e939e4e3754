namespace Cairnwake.Game;

/// <summary>The tiles on which a battle is fought, before a view that lies farther away than they do.</summary>
public sealed partial class BattleMap : Component
{
    public const int MAX_TILE_W_COUNT = 10, MAX_TILE_H_COUNT = 10;

    // The far layer comes along with the camera but for this much of its way.
    const float FarLagX = 204.80005f / 765, FarLagY = 115.20001f / 459;

    /// <summary>A tile is a diamond of this width and height.</summary>
    public static readonly Vector2 TileSize = new(170, 102);

    /// <summary>What hangs into the view from above, before the tiles. Its place is just over the usual view, and not every map has it.</summary>
    [FromLayout(Optional = true)] public SceneObject? shortViewTrans;

    /// <summary>What is seen behind them.</summary>
    [FromLayout] public SceneObject distantViewTrans;

    Vector3 DefaultShortViewSetPos;

    protected override void Created()
    {
        if (shortViewTrans != null)
            DefaultShortViewSetPos = shortViewTrans.Pose.Position;
    }

    /// <summary>Gives the view depth, for a camera at this place that shows so many times its usual height.</summary>
    public void MoveView(Vector2 pos, float orthoRate, bool bDontCorrect)
    {
        if (shortViewTrans != null)
        {
            Vector2 near = new Vector2(DefaultShortViewSetPos.X, DefaultShortViewSetPos.Y + (orthoRate - 1) * 450) - orthoRate * 1.03f * pos;
            shortViewTrans.Pose.Position = new Vector3(near, -30);
        }
        distantViewTrans.Pose.WorldPosition = new Vector3(pos.X - pos.X * FarLagX, pos.Y - pos.Y * FarLagY, distantViewTrans.Pose.WorldPosition.Z);
    }

    public void ScaleDistantView(float orthoRate) =>
        distantViewTrans.Pose.Scale = new Vector3(orthoRate * 1.5f * ScreenManager.Instance.ScaleInGameWidth, orthoRate * 1.5f, 1);

    public void ScaleShortView(float scale)
    {
        if (shortViewTrans != null)
            shortViewTrans.Pose.Scale = new Vector3(scale, scale, 1);
    }

    public List<BattleTile> GetEmptyTileList(bool bCheckOtherObj, bool bCheckInvestigationPoint) => [];
}
