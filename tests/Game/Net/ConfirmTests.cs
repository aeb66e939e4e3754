using static Cairnwake.Game.UIDialog.eDIALOG_TYPE;
using static Cairnwake.Game.UIDialogBtn.eBTN_TYPE;

namespace Cairnwake.Tests;

/// <summary>What a question is about goes to the server when the player agrees, and without it nothing does.</summary>
public sealed class ConfirmTests() : RequestTest(isVeteran: true)
{
    [Theory]
    [InlineData(eITEM_EQUIP, "/adv_info/adv_equip_item.php advInvenId=HERO itemInvenIds=RUNE isTeamSetting=0")]
    [InlineData(eRUNE_SEAL, "/adv_info/adv_equip_item.php advInvenId=HERO itemInvenIds=RUNE isTeamSetting=0")]
    [InlineData(eRUNE_SEAL_REMOVE, "/adv_info/rune_seal_remove.php itemInvenId=RUNE")]
    [InlineData(eADV_TRAINING, "/adv_info/training.php advInvenId=HERO")]
    [InlineData(eADV_TRANS, "/adv_info/trans.php advInvenId=HERO")]
    [InlineData(eSKILL_UPGRADE, "/adv_info/adv_skill_upgrade.php advInvenId=HERO skillId=7")]
    [InlineData(eSKILL_UNSEAL, "/adv_info/adv_skill_unseal.php advInvenId=HERO skillId=7")]
    [InlineData(eSUPPORT_START, "/agit/enter_support.php userSupportId=4 supportId=401 advInvenId1=1 advInvenId2=2 advInvenId3=3")]
    [InlineData(eSUPPORT_CANCEL, "/agit/cancel_support.php userSupportId=4")]
    [InlineData(eLEADER_UPGRADE_AT_ONCE, "/agit/leader_upgrade_complete.php leaderJobId=5 isCompleteAtOnce=1")]
    [InlineData(eBUY_ADV_SKIN, "/pub/buy_adv_skin.php advSkinId=401")]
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
