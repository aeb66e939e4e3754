using static Cairnwake.Game.UIDialog.eDIALOG_TYPE;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Tests;

/// <summary>What a question is about goes to the server when the player agrees, and without it nothing does.</summary>
public sealed class ConfirmTests() : RequestTest(isVeteran: true)
{
    [Theory]
    [InlineData(eINIT_WEEK_DUNGEON, "/week_dungeon/init_dungeon.php initWDWeek=3")]
    [InlineData(eWD_CLEAR_AT_ONCE, "/week_dungeon/clear_dungeon.php isAtOnceClear=1 enterTeamId=1 enterWDId=302")]
    public void A_yes_is_carried_out(UIDialogBtn.eBTN_TYPE button, string form)
    {
        UIDialogBtn Ask() => DialogManager.Instance.CreateDialog("", "Really?", eCONFIRM, button, false).btnYes;
        int asked = Forms.Count;
        Assert.False(Ask().Action());
        Seconds(0.3f);
        Assert.Equal((asked, "Really?"), (Forms.Count, Dialog!.labelMemo.Text));

        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.Find(hero => hero.GetRuneItemSlotList().Count > 0)!;
        UIDialogBtn yes = Ask();
        (yes.advInfo, yes.itemSlot, yes.skillId, yes.advSkinId) = (hero, hero.GetRuneItemSlotList()[0], 7, 401);
        (yes.listItemSlot, yes.slotNum, yes.itemInfo) = ([yes.itemSlot], 3, ItemManager.Instance.GetItemInfo(502001));
        (yes.itemSlot2, yes.IsSpellGiveLock2, yes.goodsId) = (yes.itemSlot, true, 401);
        (yes.jobId, yes.userSupportInfo) = (5, new UserSupportInfo { Id = 4, SupportId = 401, AdvInvenId = [1, 2, 3] });
        yes.wdInfo = WeekDungeonManager.Instance.GetDungeon(302);
        Assert.True(yes.Action());
        Seconds(0.3f);
        Assert.Equal(form.Replace("HERO", $"{hero.id}").Replace("RUNE", $"{yes.itemSlot.id}"), Forms[^1]);
    }

    [Theory]
    [InlineData(eFD_INIT, "/fissure_dungeon/init.php")]
    public void Some_questions_are_about_nothing_more(UIDialogBtn.eBTN_TYPE button, string form)
    {
        Assert.True(DialogManager.Instance.CreateDialog("", "Really?", eCONFIRM, button, false).btnYes.Action());
        Seconds(0.3f);
        Assert.Equal(form, Forms[^1]);
    }
}
