namespace Cairnwake.Game;

/// <summary>Tells all about somebody on the map.</summary>
public sealed class UI_Battle_CharacterDetailInfo : UnbuiltPart
{
    /// <summary>All of the panel.</summary>
    [FromLayout] public TouchBox m_BoxColider;
}
