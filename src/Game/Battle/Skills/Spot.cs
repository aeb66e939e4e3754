namespace Cairnwake.Game;

/// <summary>
/// A place where a skill shows something: somebody's feet, a tile, the middle of several, or any point of the map. A tile
/// that nobody touched is no place, and nothing is shown there.
/// </summary>
public readonly struct Spot
{
    Spot(Vector3 place) => (Place, Exists) = (place, true);

    public Vector3 Place { get; }
    public bool Exists { get; }

    public static implicit operator Spot(Vector3 place) => new(place);

    public static implicit operator Spot(BattleObject? who) => who == null ? default : new(who.Pose.WorldPosition);

    public static implicit operator Spot(BattleTile? tile) => tile == null ? default : new(tile.GetEffectPos());

    public static implicit operator Spot(List<BattleTile> area) => area.Count == 0 ? default : new(SkillLooks.GetCenterVector3(area));

    /// <summary>So much higher.</summary>
    public Spot Up(float height) => Exists ? new(Place + new Vector3(0, height, 0)) : this;

    /// <summary>Before everything that stands on the map.</summary>
    public Spot InFront() => Exists ? new(Place with { Z = 0 }) : this;
}
