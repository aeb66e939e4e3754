using static Cairnwake.Game.ArrowMove.eANGLE;

namespace Cairnwake.Game;

/// <summary>
/// A piece of the arrow that shows a hero's way, as large as a tile. Its look depends on how far it is from the head,
/// which is the arrow that was taken from the pool last.
/// </summary>
public sealed class ArrowMove : SimpleMesh
{
    public enum eANGLE { eANGLE_0, eANGLE_90, eANGLE_180, eANGLE_270 }

    public enum eTYPE { eHEAD, eBODY, eCURVE }

    /// <summary>By the steps into a tile and out of it: how far a curve is turned, and whether it is seen from behind.</summary>
    static readonly Dictionary<(eANGLE In, eANGLE Out), (eANGLE Angle, bool IsMirrored)> Curves = new()
    {
        [(eANGLE_0, eANGLE_90)] = (eANGLE_0, false), [(eANGLE_0, eANGLE_270)] = (eANGLE_270, true),
        [(eANGLE_180, eANGLE_90)] = (eANGLE_90, true), [(eANGLE_180, eANGLE_270)] = (eANGLE_180, false),
        [(eANGLE_90, eANGLE_0)] = (eANGLE_180, true), [(eANGLE_270, eANGLE_0)] = (eANGLE_270, false),
        [(eANGLE_90, eANGLE_180)] = (eANGLE_90, false), [(eANGLE_270, eANGLE_180)] = (eANGLE_0, true),
    };

    /// <summary>The texture's corners as they go round the tile, from the left one on.</summary>
    static readonly Vector2[] Round = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    static readonly PerWorld<int> lastOrder = new();
    static readonly PerWorld<bool> movable = new(() => true);

    Atlas m_AtlasData = null!;
    eANGLE m_eAngle;
    eTYPE m_eType;
    bool m_bPlayer;

    /// <summary>How many arrows are out.</summary>
    public static int LastArrowOrder { get => lastOrder.Value; set => lastOrder.Value = value; }

    /// <summary>The one whose way it is can still move; without colour otherwise.</summary>
    public static bool Movable { get => movable.Value; private set => movable.Value = value; }

    /// <summary>Its place among the arrows that are out; -1 for one in the pool.</summary>
    public int ArrowOrder { get; private set; } = -1;

    /// <summary>The smaller, the nearer.</summary>
    public float Layer { get => Pose.Z; set => Pose.Z = value; }

    public void Init(Atlas atlas)
    {
        m_AtlasData = atlas;
        CreateMesh(new Material("Custom/SimpleTransparent2", atlas.Sheet), BattleTile.TILE_VERTICES, bRenderer: true, bColider: false);
        Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
        Object.Parent = HierarchyManager.Instance.GetHierarchy("Arrow moves");
        Pose.Position = default;
        Pose.Scale = new Vector3(BattleMap.TileSize + Vector2.One, 1);
        Refresh();
    }

    /// <summary>Comes out of the pool.</summary>
    public bool Take()
    {
        ArrowOrder = LastArrowOrder++;
        return Get<Mesh>()!.On = true;
    }

    /// <summary>Goes into the pool, also for the first time.</summary>
    public bool GiveBack()
    {
        if (ArrowOrder >= 0)
            LastArrowOrder = Math.Max(0, LastArrowOrder - 1);
        ArrowOrder = -1;
        return Get<Mesh>()!.On = false;
    }

    /// <summary>The head on the tile that was just entered, from the one before.</summary>
    public bool SettingArrow(BattleTile tile1, BattleTile tile2, bool bPlayer) => Setting(eTYPE.eHEAD, Step(tile2, tile1), bPlayer, false);

    /// <summary>A straight piece or a curve on the second tile, where the way goes from the third to the first.</summary>
    public bool SettingArrow(BattleTile tile1, BattleTile tile2, BattleTile tile3, bool bPlayer)
    {
        (eANGLE enters, eANGLE leaves) = (Step(tile3, tile2), Step(tile2, tile1));
        return Curves.TryGetValue((enters, leaves), out var curve)
            ? Setting(eTYPE.eCURVE, curve.Angle, bPlayer, curve.IsMirrored)
            : Setting(eTYPE.eBODY, leaves, bPlayer, false);
    }

    public bool Setting(eTYPE type, eANGLE angle, bool bPlayer, bool bInverse)
    {
        (m_eType, m_eAngle, m_bPlayer) = (type, angle, bPlayer);
        Pose.WorldAngles = new Vector3(0, bInverse ? 180 : 0, 0);
        RefreshAll(Movable);
        return true;
    }

    // ---- the arrows of a way that is being set

    /// <summary>Leads the way on to a tile. Where it crosses itself, the newer piece lies on top.</summary>
    public static void PutOn(BattleTile tile, BattleTile from, BattleTile? before, bool bPlayer)
    {
        ArrowMove arrow = ResourceManager.Instance.m_ArrowMovePool!.pop()!;
        arrow.SetColor(Colour.White);
        arrow.Pose.Position = new Vector3(tile.GetMidPos(), tile.ArrowMoveStack.TryPeek(out ArrowMove? crossed) ? crossed.Layer - 0.0001f : 0);
        tile.ArrowMoveStack.Push(arrow);
        arrow.SettingArrow(tile, from, bPlayer);
        if (before != null && from.ArrowMoveStack.TryPeek(out ArrowMove? last))
            last.SettingArrow(tile, from, before, bPlayer);
    }

    /// <summary>The way ends here again.</summary>
    public static void Head(BattleTile tile, BattleTile from, bool bPlayer)
    {
        if (tile.ArrowMoveStack.TryPeek(out ArrowMove? arrow))
            arrow.SettingArrow(tile, from, bPlayer);
    }

    public static void TakeOff(BattleTile tile)
    {
        if (tile.ArrowMoveStack.TryPop(out ArrowMove? arrow))
            ResourceManager.Instance.m_ArrowMovePool!.push(arrow);
    }

    /// <summary>Draws all arrows anew, for each look depends on how many there are.</summary>
    public static void RefreshAll(bool bMovable)
    {
        Movable = bMovable;
        foreach (ArrowMove arrow in ResourceManager.Instance.m_ArrowMovePool?.RestoreList ?? [])
            if (arrow != null)
                arrow.Refresh();
    }

    public void Refresh()
    {
        Mesh? mesh = Get<Mesh>();
        if (mesh == null || mesh.Shape is not { } shape || GetSpriteData() is not { } sprite)
            return;
        Area part = sprite.Source;
        Sheet sheet = m_AtlasData.Sheet!;
        for (int corner = 0; corner < 4; corner++)
        {
            // The shape's corners are left, top, bottom and right; the texture is turned against the arrow.
            Vector2 texel = Round[((corner ^ corner >> 1) - (int)m_eAngle + 4) % 4];
            shape.Texels[corner] = new Vector2((part.X + texel.X * part.Width) / sheet.Width, 1 - (part.Y + (1 - texel.Y) * part.Height) / sheet.Height);
        }
    }

    public Sprite? GetSpriteData() => m_AtlasData.Find(GetSpriteName());

    public string GetSpriteName()
    {
        string kind = m_eType switch { eTYPE.eHEAD => "arrow_head", eTYPE.eBODY => "arrow_strike", _ => "arrow_curve" };
        string number = (m_eType, LastArrowOrder - ArrowOrder) switch { (eTYPE.eHEAD, _) or (_, 2) => "01", (_, 3) => "02", _ => "03" };
        return kind + (!Movable ? "" : m_bPlayer ? "_blue" : "_red") + number;
    }

    static eANGLE Step(BattleTile from, BattleTile to)
    {
        Point2 step = to.m_Index - from.m_Index;
        return step.x == 0 ? step.y > 0 ? eANGLE_0 : eANGLE_180 : step.x > 0 ? eANGLE_90 : eANGLE_270;
    }
}
