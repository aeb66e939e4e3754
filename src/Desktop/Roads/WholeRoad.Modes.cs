/*
 * Chooses the next kind of battle beside the journey and finds the way to it from the town.
 * OpenMode takes the first mode with rules that isn't in fought, whose opening stage is cleared
 * and for which there are heroes enough; the cast to a nullable makes "none" null instead of the
 * enum's zero value. Travel hands that mode to GoTo, which ends at the choice of the team or in
 * the battle. Note adds a mode to fought when a battle is won or lost, and LeaveTrial does so for
 * the trial.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;
using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

// The battles beside the journey, and the way to each from the town.
public sealed partial class WholeRoad
{
    /// <summary>All that have rules.</summary>
    static IEnumerable<eMODE> All => Enum.GetValues<eMODE>().Where(HasRules);

    /// <summary>One that can be fought by now and wasn't yet.</summary>
    eMODE? OpenMode => All.Except(fought).Where(mode => Journey.IsClearStage(OpeningOf(mode)) && User.m_listAdvInfo.Count >= FewestHeroes(mode)).Cast<eMODE?>().FirstOrDefault();

    /// <summary>Into the fissures goes nobody without a full team.</summary>
    static int FewestHeroes(eMODE mode) => mode == eMODE.eFISSURE_DUNGEON ? TeamInfo.GetMaxMemberCnt(mode) : 1;

    /// <summary>What no stage opens has to wait until the heroes can fight by themselves. The guilds open their hall later.</summary>
    static int OpeningOf(eMODE mode) => mode == eMODE.eGUILD_RAID ? OpeningStage.Guilds : Math.Max(OpeningStage.AutoPlay, BattleGoal.In(mode)?.OpenedBy ?? 0);

    /// <summary>To the choice of the team, or into battle where there is none.</summary>
    async Task GoTo(eMODE mode)
    {
        // Each mode has its own way. One without a case touches nothing and goes straight to the
        // wait at the end, so a mode that gains rules needs a case here too.
        switch (mode)
        {
            case eMODE.ePREVIEW:
                await Enter("btnPub", ePUB);
                await Until(() => Hub.PubUI.IsAniEnd, "the keeper's greeting");
                // Pages to the left until somebody is shown who can be tried out.
                while (!CanTouch("btnPreview"))
                    await Touch("btnLeft");
                await See("btnPreview", "somebody to try out");
                break;
            case eMODE.eSCARECROW:
                await Touch("btnEvent");
                // The tabs are counted from zero and their types from one, hence the minus one.
                await Touch(Hub.UIEvent.tabType[(int)TabEventType.eTYPE.eSCARECROW - 1]);
                await Frames(60);
                await Touch(((UIScarecrowEvent)Hub.UIEvent.GetUIEvent(TabEventType.eTYPE.eSCARECROW)).btnStart);
                break;
            case eMODE.eFISSURE_DUNGEON:
                await Enter("btnAdventure", eFLOOR);
                await Touch("btnFissure");
                await Choose(eFISSURE_DUNGEON, "btnStart");
                break;
            case eMODE.eHARD_SHIP_TOWER:
                await Pass("btnHT");
                await Choose(eHARDSHIP_TOWER, "btnHSReady");
                break;
            case eMODE.eWEEK_DUNGEON:
                await Pass("btnWD");
                await Choose(eWEEK_DUNGEON, "btnWDReady");
                break;
            case eMODE.eDESCENT_DUNGEON:
                await WalkTo("btnDescentDungeon");
                await Touch("btnDescentDungeon");
                await Choose(eDESCENT_DUNGEON, "btnDDungeonReady");
                break;
            case eMODE.eARENA:
                await Pass("btnArena");
                await Choose(eARENA, "btnArenaReady");
                // The opponents come in a window of their own after the ready button, and the
                // first of them is taken.
                await Until(() => Hub.UIArenaReady.Object.Active && IsQuiet, "the opponents");
                await Touch(Hub.UIArenaReady.uiArenaMatchUserBox[0].Object.Find("btnArenaMatch")!.Get<Picture>()!);
                break;
            case eMODE.eFRIENDSHIP_MATCH:
                await FightFriend();
                break;
            case eMODE.eGUILD_RAID:
                await JoinRaid();
                break;
        }
        // && binds before ||: either the team is being chosen and all is quiet, or the dungeon
        // scene is already there, which is enough by itself.
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING && IsQuiet || TQSceneManager.Instance.CurrentScene is SceneDungeon, $"the way to {mode}", 30);
    }

    /// <summary>
    /// Waits for the lobby before its ready button is used, so that a mode's way here need only set
    /// the change of menu going.
    /// </summary>
    async Task Choose(UIManager.eMAINMENU_STATE lobby, string ready)
    {
        await Until(() => Hub.MainMenuState == lobby && IsQuiet, $"{lobby}");
        await Frames(90);
        await See(ready, $"{lobby}");
    }

    /// <summary>Makes one first.</summary>
    async Task FightFriend()
    {
        await Enter("btnFriend", eFRIEND);
        await Touch("tabs/tabRecommend");
        // Both tabs fill the same rows, so the tab type is checked before the first row is taken;
        // otherwise it could still belong to the tab before.
        await Until(() => Hub.FriendUI.tabType == TabFriend.eTYPE.eRECOMMEND && IsQuiet, "somebody to ask");
        await Touch(Hub.FriendUI.wrapper.Rows[0].Get<UIFriendBox>()!.btnRecommend);
        await See("btnYes", "the answer");
        await Touch("tabs/tabList");
        await Until(() => Hub.FriendUI.tabType == TabFriend.eTYPE.eLIST && IsQuiet, "the friends");
        await Touch(Hub.FriendUI.wrapper.Rows[0].Get<UIFriendBox>()!.btnUserInfo);
        await Choose(eVIEW_USER_INFO, "btnFight");
    }

    async Task JoinRaid()
    {
        await Enter("btnGuild", eGUILD);
        // An id of zero means no guild. A member skips the joining and goes straight to the raid.
        if (User.guildInfo.Id == 0)
        {
            await FollowGuide(() => User.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eENTER_GUILD), "the guilds");
            // Only a guild that takes members at once will do, because the wait below needs the id
            // to change without anybody's consent. First throws if there is none.
            UIGuildBox open = Hub.GuildUISet.wrapperGuild.Rows.Select(row => row.Get<UIGuildBox>()!).First(guild => guild.guildInfo!.IsAtOnceJoin);
            await Touch(open.Object.GetBelow<BtnGuild>()!);
            await Until(() => Hub.GuildUISet.tabType == TabGuild.eTYPE.eGUILD_INFO && IsQuiet, "the guild");
            await See("btnJoin", "a guild");
            await SayYes();
            await Until(() => User.guildInfo.Id != 0 && IsQuiet, "to be let in");
            await Frames(120);
            await See(null, "a member");
        }
        await Touch("btnRaid");
        await Until(() => Hub.IsGuildRaidActive() && IsQuiet, "the raid");
        await Frames(60);
        await See("btnReady", "the raid");
    }

    /// <summary>It has no end of its own.</summary>
    async Task LeaveTrial()
    {
        // Leaving this way passes neither the won nor the lost ending, where Note would record the
        // mode. Without this line OpenMode would offer the trial again.
        fought.Add(eMODE.ePREVIEW);
        await Touch("Option");
        await See("btnGiveUp", "enough of it");
        await Until(() => Hub.MainMenuState == ePUB && IsQuiet, "the tavern", 60);
    }
}
