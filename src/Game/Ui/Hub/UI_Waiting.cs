namespace Cairnwake.Game;

/// <summary>The button that ends some kinds of waiting.</summary>
public sealed class BtnWaitCancel : Component
{
    public enum eTYPE
    {
        eNONE,
        eFRIEND_MATCH_CREATE_ROOM,
        eFRIEND_MATCH_REQUEST,
        eFRIEND_MATCH_JOIN,
    }
}
