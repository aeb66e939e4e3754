namespace Cairnwake.Game;

/// <summary>A tab of the guild.</summary>
public sealed class TabGuild : Component
{
    public enum eTYPE { eGUILD_LIST, eGUILD_CREATE, eGUILD_INFO, eGUILD_SETTING, eGUILD_MEMBER_LIST, eGUILD_REQUEST_LIST, eNONE }
}
