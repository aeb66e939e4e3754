/*
 * Posts what the player does with a hero and merges the answer into the account. HeroRequest fixes
 * the path: Send puts advInvenId in the form, lets Ask add more fields and posts it; Recv merges
 * the heroes, then calls Note and shows the notices last. Its subclasses fill in Ask, Note or
 * both. ADV_INIT, SELECT_SKIN and BUY_ADV_SKIN stand outside it, with forms and answers of their
 * own.
 */
using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>Lets one of the player's heroes grow. Without a hero nothing is asked.</summary>
public abstract class HeroRequest(string script, AdvInfo? advInfo) : PacketBase
{
    public override void Send()
    {
        if (advInfo is null)
            return;
        Form form = new() { { "advInvenId", advInfo.id } };
        Ask(form);
        Post(script, form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeHeroes(json);
        // Send posts nothing for a null hero, so an answer implies that there is one, hence the
        // "!". The merge comes first so that Note reads training or trans after it.
        Note(advInfo!, json);
        ShowNotices();
    }

    protected virtual void Ask(Form form) { }

    /// <summary>For the guide.</summary>
    protected virtual void Note(AdvInfo advInfo, Json json) { }
}

/// <summary>Tells a hero so many of each of the four tales.</summary>
public sealed class ADV_LEVEL_UP(AdvInfo? advInfo, int useMatCnt1, int useMatCnt2, int useMatCnt3, int useMatCnt4)
    : HeroRequest("/adv_info/level_up.php", advInfo)
{
    protected override void Ask(Form form)
    {
        // Index counts from 0 but the fields from 1: counts of 3, 0, 0 and 2 go out as
        // useMatCnt1=3, useMatCnt2=0, useMatCnt3=0 and useMatCnt4=2, zeros included.
        foreach ((int index, int count) in ((int[])[useMatCnt1, useMatCnt2, useMatCnt3, useMatCnt4]).Index())
            form.Add($"useMatCnt{index + 1}", count);
    }

    protected override void Note(AdvInfo advInfo, Json json) => Guide(eTYPE.eADV_UPGRADE);
}

public sealed class ADV_TRAINING(AdvInfo? advInfo) : HeroRequest("/adv_info/training.php", advInfo)
{
    protected override void Note(AdvInfo advInfo, Json json) => Guide(eTYPE.eADV_TRAINING, advInfo.training);
}

/// <summary>Lets a hero be reborn.</summary>
public sealed class ADV_TRANS(AdvInfo? advInfo) : HeroRequest("/adv_info/trans.php", advInfo)
{
    protected override void Note(AdvInfo advInfo, Json json)
    {
        Guide(eTYPE.eADV_TRANS, advInfo.trans);
        // An offer noted earlier stays when this answer brings none; the key's presence counts,
        // not its value.
        User.HasNewOffer |= json.Has("isOpenAdvPackage");
    }
}

public sealed class ADV_SKILL_UNSEAL(AdvInfo? advInfo, int skillId) : HeroRequest("/adv_info/adv_skill_unseal.php", advInfo)
{
    protected override void Ask(Form form) => form.Add("skillId", skillId);
}

public sealed class ADV_SKILL_UPGRADE(AdvInfo? advInfo, int skillId) : HeroRequest("/adv_info/adv_skill_upgrade.php", advInfo)
{
    protected override void Ask(Form form) => form.Add("skillId", skillId);

    protected override void Note(AdvInfo advInfo, Json json) => Guide(eTYPE.eADV_SKILL_UPGRADE);
}

/// <summary>Lets a hero begin anew, by what came with a letter or is bought for it.</summary>
public sealed class ADV_INIT(bool isPost, int id, int advInvenId) : PacketBase
{
    /// <summary>
    /// The same id goes out as postId when isPost is true and as goodsId otherwise.
    /// </summary>
    public override void Send() => Post("/post/adv_init.php", new Form { { "isPost", isPost }, { isPost ? "postId" : "goodsId", id }, { "advInvenId", advInvenId } });

    public override void Recv(WebCall resp, Json json)
    {
        foreach (ItemSlot rune in User.ListInventory.Where(item => item.SealAIId == advInvenId))
            rune.EquipOffEverywhere(); // they are for the reborn alone
        MergeHeroes(json);
        // With goods, id is a goodsId, and deleting by it could hit a letter that happens to have
        // the same number.
        if (isPost)
            User.DeletePostInfo(id);
        ShowNotices();
    }
}

/// <summary>Puts on a look that the player has.</summary>
public sealed class SELECT_SKIN(AdvInfo advInfo, int skinId) : PacketBase
{
    public override void Send() => Post("/pub/select_skin.php", new Form { { "advInvenId", advInfo.id }, { "advSkinId", skinId } });

    public override void Recv(WebCall resp, Json json) => MergeHeroes(json);
}

public sealed class BUY_ADV_SKIN(int skinId) : PacketBase
{
    public override void Send() => Post("/pub/buy_adv_skin.php", new Form { { "advSkinId", skinId } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}
