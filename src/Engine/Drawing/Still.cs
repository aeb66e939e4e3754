namespace Cairnwake.Engine;

/// <summary>
/// Many things that stand still, drawn once and kept as one picture, such as the ground of a battlefield: call
/// <see cref="Take"/> when they stand, and again when one of them has changed. What moves must not hang below the source.
/// </summary>
public sealed class Still : Placed
{
    Sheet? sheet;
    Area area;

    /// <summary>
    /// Takes the picture of all that is shown below the source, which is hidden from then on. The part is counted from
    /// this object's place, with so many pixels for each unit.
    /// </summary>
    public void Take(SceneObject source, Area part, float pixels)
    {
        source.Active = true;
        SceneObject place = new("Still") { Active = false };
        Camera camera = place.Add<Camera>();
        camera.Only = source;
        place.Pose.Position = Pose.WorldPosition;
        sheet?.Dispose();
        sheet = new Sheet(camera.Shoot(part, pixels));
        area = part;
        place.Destroy();
        source.Active = false;
    }

    protected override bool IsVisible => sheet is not null && base.IsVisible;

    protected override void Paint(Painter painter) =>
        painter.Quad(sheet!, Pose.ToWorld, area, new Area(0, 0, sheet!.Width, sheet.Height), Tint, Look);

    protected override void Destroyed()
    {
        sheet?.Dispose();
        sheet = null;
    }
}
