/*
 * Checks the colours, the rectangles and the touch shape of SimpleMesh, each on new scene objects.
 * Colours are read back both through GetColor and from the Mesh beneath, and corners are compared
 * as text.
 */
namespace Cairnwake.Tests;

public sealed class SimpleMeshTests : WorldTest
{
    static SimpleMesh New() => new SceneObject("mesh").Add<SimpleMesh>();

    static string Corners(SimpleMesh mesh) => string.Join(" ", mesh.Get<Mesh>()!.Shape!.Corners.Select(corner => $"{corner.X},{corner.Y}"));

    [Fact]
    public void Those_that_share_a_material_have_their_own_colours()
    {
        Colour red = new(1, 0, 0), blue = new(0, 0, 1, 0.5f), yellow = new(1, 1, 0);
        Material shared = new("Custom/SimpleTransparent2") { Colour = yellow };
        // One of them never gets a mesh, and another gets a material of the other shader; for both
        // GetColor stays white after SetColor.
        SimpleMesh one = New(), other = New(), bare = New(), plain = New();
        one.CreateMesh(shared, 0, 0, 2, 1);
        other.CreateMesh(shared, 0, 0, 2, 1);
        plain.CreateMesh(new Material("Custom/SimpleTransparent"), 0, 0, 2, 1);
        Assert.Equal(yellow, one.GetColor());
        foreach (SimpleMesh mesh in (SimpleMesh[])[one, bare, plain])
            mesh.SetColor(red);
        one.SetAddtiveColor(blue);
        Assert.Equal([red, yellow, Colour.White, Colour.White], ((SimpleMesh[])[one, other, bare, plain]).Select(mesh => mesh.GetColor()));
        // The shared material's yellow remains on the other mesh, and the added colour loses its
        // alpha.
        Assert.Equal((red, yellow, blue with { A = 0 }), (one.Get<Mesh>()!.Tint, other.Get<Mesh>()!.Tint, one.Get<Mesh>()!.Look.Added));
    }

    [Fact]
    public void A_rectangle_can_be_given_another_size()
    {
        SimpleMesh mesh = New();
        mesh.SetRect(1, 2, 3, 4);
        mesh.SetSize(5, 6);
        // Without CreateMesh, setting a rectangle or a size makes no mesh.
        Assert.True(mesh.Get<Mesh>() == null);
        mesh.CreateMesh(new Material("Custom/SimpleTransparent"), 0, 0, 2, 1);
        Assert.Equal("0,0 0,1 2,0 2,1", Corners(mesh));
        // The numbers are x, y, width and height: from -1,2 it reaches -1 + 3 = 2 and 2 + 4 = 6.
        // SetSize later keeps the corner -1,2.
        mesh.SetRect(-1, 2, 3, 4);
        Assert.Equal("-1,2 -1,6 2,2 2,6", Corners(mesh));
        mesh.SetSize(10, 1);
        Assert.Equal("-1,2 -1,3 9,2 9,3", Corners(mesh));
    }

    /// <summary>As a tile of the map is touched: in its diamond, not in the corners around it.</summary>
    [Fact]
    public void Touches_hit_the_shape_itself()
    {
        SimpleMesh tile = New();
        tile.CreateMesh(new Material("Custom/SimpleTransparent"), [new(-10, 0, 0), new(0, 5, 0), new(0, -5, 0), new(10, 0, 0)], false, true);
        tile.Pose.X = 100;
        Target? At(float x, float y) => new Ray(new Vector3(x, y, -10), Vector3.UnitZ).Nearest(World);
        // The diamond reaches 10 sideways and 5 up and down around x = 100. For 104,2 that gives
        // 4/10 + 2/5 = 0.8, a hit; for 108,3 it gives 1.4, a miss, though it lies within the
        // enclosing rectangle.
        Assert.Equal([true, true, false, false], new[] { At(104, 2), At(91, 0), At(108, 3), At(0, 0) }.Select(hit => hit != null));
        // The new rectangle lies elsewhere, yet the old place is still hit: touches keep to the
        // first shape.
        tile.CreateMesh(new Material("Custom/SimpleTransparent"), 50, 50, 1, 1);
        Assert.True(At(104, 2) != null);
    }
}
