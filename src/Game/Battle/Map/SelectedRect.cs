namespace Cairnwake.Game;

/// <summary>A red diamond to lay over a tile, unseen at first.</summary>
public sealed class SelectedRect : SimpleMesh
{
    public bool Emphasize { get => Get<Mesh>()!.On; set => Get<Mesh>()!.On = value; }

    protected override void Created()
    {
        CreateMesh(ResourceManager.LoadInternalObject<Material>("SelectedTile")!, BattleTile.TILE_VERTICES, bRenderer: true, bColider: false);
        SetColor(1, 0, 0, 0.7f);
        Emphasize = false;
    }
}
