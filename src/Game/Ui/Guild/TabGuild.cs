/*
 * Opens the page of the guilds' hall that belongs to this tab: the three lists are requested with
 * a message, while the other types have the hall load their page directly.
 */
namespace Cairnwake.Game;

/// <summary>A tab of the guilds' hall.</summary>
public sealed class TabGuild : UITabBase
{
    public enum eTYPE { eGUILD_LIST, eGUILD_CREATE, eGUILD_INFO, eGUILD_SETTING, eGUILD_MEMBER_LIST, eGUILD_REQUEST_LIST, eNONE }

    public eTYPE type;

    protected override void Open()
    {
        GuildUISet hall = Object.GetAbove<GuildUISet>()!;
        // The tab that is already open sends no second request.
        if (type == hall.tabType)
            return;
        switch (type)
        {
            case eTYPE.eGUILD_LIST: hall.List().Send(); break;
            case eTYPE.eGUILD_MEMBER_LIST or eTYPE.eGUILD_REQUEST_LIST: hall.AskFor(type).Send(); break;
            default: hall.Load(type, null, false); break;
        }
    }
}
