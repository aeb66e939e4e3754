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
        Tell(advInfo!, json);
        ShowNotices();
    }

    protected virtual void Ask(Form form) { }

    /// <summary>What is said beside what the hero's page shows.</summary>
    protected abstract void Tell(AdvInfo advInfo, Json json);
}

/// <summary>Tells a hero so many of each of the four tales.</summary>
public sealed class ADV_LEVEL_UP(AdvInfo? advInfo, int useMatCnt1, int useMatCnt2, int useMatCnt3, int useMatCnt4)
    : HeroRequest("/adv_info/level_up.php", advInfo)
{
    protected override void Ask(Form form)
    {
        foreach ((int index, int count) in ((int[])[useMatCnt1, useMatCnt2, useMatCnt3, useMatCnt4]).Index())
            form.Add($"useMatCnt{index + 1}", count);
    }

    protected override void Tell(AdvInfo advInfo, Json json)
    {
        Guide(eTYPE.eADV_UPGRADE);
        Screens.CloseDialog();
    }
}

public sealed class ADV_TRAINING(AdvInfo? advInfo) : HeroRequest("/adv_info/training.php", advInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eADV_TRAINING)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advInfo is { } hero ? new ADV_TRAINING(hero) : null;

    protected override void Tell(AdvInfo advInfo, Json json)
    {
        Guide(eTYPE.eADV_TRAINING, advInfo.training);
    }
}

/// <summary>Lets a hero be reborn.</summary>
public sealed class ADV_TRANS(AdvInfo? advInfo) : HeroRequest("/adv_info/trans.php", advInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eADV_TRANS)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advInfo is { } hero ? new ADV_TRANS(hero) : null;

    protected override void Tell(AdvInfo advInfo, Json json)
    {
        Guide(eTYPE.eADV_TRANS, advInfo.trans);
        Screens.IsOpenAdvPackage |= json.Has("isOpenAdvPackage");
    }
}

public sealed class ADV_SKILL_UNSEAL(AdvInfo? advInfo, int skillId) : HeroRequest("/adv_info/adv_skill_unseal.php", advInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSKILL_UNSEAL)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advInfo is { } hero ? new ADV_SKILL_UNSEAL(hero, asked.skillId) : null;

    protected override void Ask(Form form) => form.Add("skillId", skillId);

    protected override void Tell(AdvInfo advInfo, Json json)
    {
        if (SkillManager.Instance.GetSkillInfoById(skillId) is not { } skill)
            return;
        ShowDone($"{skill.Name} {Text("CODE_1123")}");
    }
}

public sealed class ADV_SKILL_UPGRADE(AdvInfo? advInfo, int skillId) : HeroRequest("/adv_info/adv_skill_upgrade.php", advInfo)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSKILL_UPGRADE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advInfo is { } hero ? new ADV_SKILL_UPGRADE(hero, asked.skillId) : null;

    protected override void Ask(Form form) => form.Add("skillId", skillId);

    protected override void Tell(AdvInfo advInfo, Json json)
    {
        Guide(eTYPE.eADV_SKILL_UPGRADE);
        Screens.CloseDialog();
        if (SkillManager.Instance.GetSkillInfoById(skillId) is { } skill && advInfo.GetSkillInfoById(skillId) is { SkillLvl: var level })
            Screens.ShowLevelUpPopup(Text("CODE_554"), $"[{skill.Name}] {Text("CODE_1128")}", Text("CODE_1129", $"{level - 1}", $"{level}", $"{skill.SkillMaxLevel}"));
    }
}

/// <summary>Lets a hero begin anew, by what came with a letter or is bought for it.</summary>
public sealed class ADV_INIT(bool isPost, int id, int advInvenId) : PacketBase
{
    public override void Send() => Post("/post/adv_init.php", new Form { { "isPost", isPost }, { isPost ? "postId" : "goodsId", id }, { "advInvenId", advInvenId } });

    public override void Recv(WebCall resp, Json json)
    {
        foreach (ItemSlot rune in User.ListInventory.Where(item => item.SealAIId == advInvenId))
            rune.EquipOffEverywhere(); // they are for the reborn alone
        MergeHeroes(json);
        if (isPost)
            User.DeletePostInfo(id);
        ShowNotices();
    }
}

/// <summary>Puts on a look that the player has.</summary>
public sealed class SELECT_SKIN(AdvInfo advInfo, int skinId) : PacketBase
{
    public override void Send() => Post("/pub/select_skin.php", new Form { { "advInvenId", advInfo.id }, { "advSkinId", skinId } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeHeroes(json);
        PlaySound("se_skill_wear");
    }
}

public sealed class BUY_ADV_SKIN(int skinId) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eBUY_ADV_SKIN)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advSkinId == 0 ? null : new BUY_ADV_SKIN(asked.advSkinId);

    public override void Send() => Post("/pub/buy_adv_skin.php", new Form { { "advSkinId", skinId } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        MergeItems(json);
        Screens.ShowBuyAdvSkinPopup(Text("CODE_1165"), skinId);
    }
}
