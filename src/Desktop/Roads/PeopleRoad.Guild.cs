/*
 * Walks the guild part of the road as one long chain of awaited steps: out of the present guild,
 * through the list of all guilds, into a newly founded one, and on to its settings, members and
 * skills. Touches that open another page or popup are mostly followed by a wait for the state that
 * should come of them, and a wait that runs out ends the road. The order can't be changed freely:
 * the requests, the members and the handing over all belong to the guild founded before them.
 */
using Cairnwake.Game;
using static Cairnwake.Game.TabGuild.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

public sealed partial class PeopleRoad
{
    /// <summary>Leaves a guild, looks at the others, founds one, lets a neighbour in, learns something, hands the guild over and goes.</summary>
    async Task Guild()
    {
        GuildUISet hall = Hub.GuildUISet;
        await Enter("btnGuild", eGUILD);
        await PictureInAllSizes("the own guild");
        await Touch("btnAttend");
        await Until(() => Hub.IsRewardPopupActive(), "thanks for coming");
        await Frames(60);
        await Picture("thanks for coming");
        await StepBack();
        await Touch("btnShop");
        await Until(() => Hub.IsGuildShopActive() && IsQuiet, "the guild's shop");
        await Frames(60);
        await Picture("the guild's shop");
        await StepBack();
        await Touch("btnRaid");
        await Until(() => Hub.IsGuildRaidActive() && IsQuiet, "the raid");
        await Frames(60);
        await Picture("the raid");
        await StepBack();
        await Touch("btnHistory");
        await Until(() => Hub.IsGuildHistoryActive() && IsQuiet, "the history");
        await PictureInAllSizes("the guild's history");
        await Touch("btnGuildSignOut");
        await Answer("whether to leave");
        // IsQuiet asks only for answers that are still out, not for dialogs, so this wait passes
        // even if the next dialog lies on top already. Answer then agrees to that one.
        await Until(() => hall.tabType == eGUILD_LIST && IsQuiet, "all guilds");
        await Answer("left");
        await PictureInAllSizes("all guilds");

        await Touch("tabCreate");
        await Touch("inputGuildName");
        await Type("Cairns");
        await Touch("btnOverLap");
        // Answer doesn't read the dialog. What it said about the name is seen only in the picture.
        await Answer("the name is free");
        await Touch("inputIntroduce");
        await Type("We put a stone on every cairn that we pass.");
        await Touch("inputNotice");
        await Type("Come by, and bring bread!");
        // Chosen by position, the fifth of guildBG and the second of guildMark. This Touch goes by
        // the part's own TouchBox, so equal names among them don't matter.
        await Touch(hall.guildBG[4]);
        await Touch(hall.guildMark[1]);
        await PictureInAllSizes("a new guild");
        await Touch("btnCreateOK");
        // The price is agreed to with btnBuyYes, while Answer waits for btnYes and so can't be
        // used here.
        await Until(() => CanTouch("btnBuyYes"), "the price");
        await Touch("btnBuyYes");
        await Until(() => hall.layoutCreateGuild.Object.Active, "the guild to be founded");
        await Frames(100);
        await PictureInAllSizes("founded");
        // The pictures have left the window at 1280 x 720, so this touches pixel 640, 684,
        // whatever lies there.
        await TouchAt(0.5f, 0.95f);

        await Touch("btnMasterChange");
        await Until(() => hall.tabType == eGUILD_SETTING && IsQuiet, "the settings");
        await Frames(60);
        await Picture("the guild's settings");
        await Touch("tabRequestList");
        // The tab may be open before its list is filled, so both are asked for. Somebody has to
        // ask to join within the 30 seconds, or the road ends here.
        await Until(() => hall.tabType == eGUILD_REQUEST_LIST && hall.listUser.Count > 0, "somebody who asks");
        await PictureInAllSizes("who wants to join");
        await Touch("btnRequestOk");
        await Answer("whether to let in");
        await Answer("let in");
        await Touch("tabMemberList");
        // listUser serves both tabs. Its count alone could still be that of the requests.
        await Until(() => hall.tabType == eGUILD_MEMBER_LIST && hall.listUser.Count > 0, "the new member");
        await PictureInAllSizes("the members");
        await Touch("btnEmpower");
        await Answer("whether to hand over");
        await Answer("handed over");
        await Touch("btnSkill");
        await Until(() => Hub.IsGuildSkillActive(), "the skills");
        await PictureInAllSizes("the guild's skills");
        await StepBack();
        await BackToTown();
    }

    /// <summary>Looks at what the system's dialog says, and agrees.</summary>
    async Task Answer(string what)
    {
        await Until(() => DialogManager.Instance.dialObj != null && CanTouch("btnYes"), what);
        await Frames(30);
        await Picture(what);
        await Touch("btnYes");
        // The yes may have sent something, and the caller's next step must not begin before that
        // is answered.
        await Until(() => IsQuiet, "an answer", 30);
    }
}
