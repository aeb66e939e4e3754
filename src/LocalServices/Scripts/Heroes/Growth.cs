/*
 * Raises a hero by tales, training, rebirth and skill levels, sends it back to its first day, and
 * buys and changes looks. The handlers that concern one hero find it through Asked and throw a
 * Refusal when a rule isn't met; Player's Learn, Teach and BeginAnew change the record itself.
 * hero.trans bounds levels, skills and looks alike, so it has to be set before Learn or LearnedBy
 * is asked.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>Each rebirth teaches a hero what it could not learn before.</summary>
    internal void Learn(HeroRecord hero)
    {
        // Known skills are passed over, so a second call adds none twice and leaves their levels
        // alone.
        foreach (CharSkillLearnInfo row in LearnedBy(hero))
            if (hero.addSkillInfo.TrueForAll(skill => skill.skillId != row.SkillId))
                hero.addSkillInfo.Add(new SkillRecord { id = ++lastSkillId, skillId = row.SkillId });
    }

    /// <summary>What a hero can't learn any more at its highest level is lost.</summary>
    internal static void Teach(HeroRecord hero, int experience)
    {
        // Experience stops at the cap for hero.trans: with a cap of 1000, 950 and 100 more make
        // 1000.
        hero.exp = Math.Min(hero.exp + experience, AdvLevelUpManager.Instance.MaxExp(hero.trans));
        // The level follows from the experience just set, and stays if no row is found.
        hero.lvl = AdvLevelUpManager.Instance.GetLevelInfoExp(hero.trans, hero.exp)?.Lvl ?? hero.lvl;
    }

    /// <summary>As on its first day, but for what only the reborn can wear.</summary>
    internal void BeginAnew(HeroRecord hero)
    {
        (hero.charId, hero.lvl, hero.exp, hero.trans, hero.training) = (HeroId.Of(hero.HeroIndex), 1, 0, 0, 0);
        if (hero.skinId == AdvInfo.LookOfReborn)
            hero.skinId = 0;
        // hero.trans is already 0 here, so only skills that need no rebirth are kept. Before the
        // reset, this would go by the old rebirths.
        hero.addSkillInfo.RemoveAll(skill => !LearnedBy(hero).Any(row => row.SkillId == skill.skillId));
        hero.addSkillInfo.ForEach(skill => skill.skillLvl = 1);
        // The runes stay bound to the hero, as sealAIId isn't cleared; they only come off the hero
        // and out of the teams.
        foreach (ItemRecord rune in invenInfo.Where(item => item.sealAIId == hero.id))
        {
            rune.useAdvInvenId = 0;
            TakeOffInTeams(rune);
        }
    }

    static IEnumerable<CharSkillLearnInfo> LearnedBy(HeroRecord hero) =>
        (CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.HeroIndex) ?? []).Where(row => row.TransCnt <= hero.trans);
}

public abstract partial class Scripts
{
    /// <summary>One of the player's heroes. The game asks for no other.</summary>
    protected HeroRecord Hero(int id) => Player.advInfo.Find(hero => hero.id == id) ?? throw new Refusal("ERR_2");

    /// <summary>Something in the player's inventory.</summary>
    protected ItemRecord Thing(int id) => Player.invenInfo.Find(item => item.id == id) ?? throw new Refusal("ERR_2");
}

/// <summary>How heroes grow.</summary>
sealed class GrowthScripts : Scripts
{
    HeroRecord Asked => Hero(Int("advInvenId"));

    [Script("/adv_info/level_up.php")]
    void TellTales()
    {
        HeroRecord hero = Asked;
        AdvLevelUpManager levels = AdvLevelUpManager.Instance;
        if (hero.lvl >= levels.MaxLvl[hero.trans])
            throw new Refusal("ERR_HIGHEST");
        int gain = 0;
        foreach ((int index, ItemInfo tale) in ItemManager.Instance.GetTales().Index())
        {
            // The request counts tales from 1 in the order of GetTales: the first is useMatCnt1.
            // Three tales worth 100 and two worth 500 make a gain of 1300.
            int count = Int($"useMatCnt{index + 1}");
            Take((ePAY_TYPE)tale.ID, count);
            gain += count * tale.Experience;
        }
        if (gain == 0)
            throw new Refusal("ERR_2");
        Player.Teach(hero, gain);
    }

    [Script("/adv_info/training.php")]
    void Train()
    {
        HeroRecord hero = Asked;
        // training holds the steps already done, so a hero at 3 asks for step 4; no row means none
        // is left.
        AdvTrainingInfo step = AdvTrainingManager.Instance.GetTrainingInfo(JobOf(hero), hero.training + 1) ?? throw new Refusal("ERR_HIGHEST");
        if (hero.lvl < step.needLvl)
            throw new Refusal("ERR_TOO_EARLY");
        Take(step.Price);
        hero.training++;
        Player.Did(Deed.Train);
    }

    [Script("/adv_info/trans.php")]
    void LetBeReborn()
    {
        HeroRecord hero = Asked;
        // The row is found by the present charId and names the one that follows; without a row
        // there is no further rebirth.
        AdvTransInfo step = CharacterInfoManager.Instance.GetTransInfo(hero.charId) ?? throw new Refusal("ERR_HIGHEST");
        Take(step.Price);
        (hero.trans, hero.charId) = (step.trans, step.newCharId);
        // At the second rebirth the new look goes on by itself, but only over look 0, so one that
        // was chosen stays.
        if (hero.trans == 2 && hero.skinId == 0)
            hero.skinId = AdvInfo.LookOfReborn;
        Player.Learn(hero);
        OfferPackage(hero);
        Player.Did(Deed.Rebirth);
        Announce(ChattingMsg.eCHAT_TYPE.eADV_TRANS, Player, new { hero.charId });
    }

    /// <summary>A hero learns by itself when it is reborn; this is for a skill that came to the tables later.</summary>
    [Script("/adv_info/adv_skill_unseal.php")]
    void UnsealSkill()
    {
        HeroRecord hero = Asked;
        int skill = Int("skillId");
        if (hero.addSkillInfo.Exists(known => known.skillId == skill))
            throw new Refusal("ERR_TAKEN");
        if ((CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.HeroIndex, skill) ?? throw new Refusal("ERR_2")).TransCnt > hero.trans)
            throw new Refusal("ERR_TOO_EARLY");
        hero.addSkillInfo.Add(new SkillRecord { id = ++Player.lastSkillId, skillId = skill });
    }

    [Script("/adv_info/adv_skill_upgrade.php")]
    void ImproveSkill()
    {
        HeroRecord hero = Asked;
        SkillRecord skill = hero.addSkillInfo.Find(known => known.skillId == Int("skillId")) ?? throw new Refusal("ERR_2");
        // A skill without info has no maximum here, since comparing with null is false; then the
        // level table alone sets the end. The row of the present level holds the price of the
        // next.
        if (skill.skillLvl >= SkillManager.Instance.GetSkillInfoById(skill.skillId)?.SkillMaxLevel || SkillLevelUpManager.Instance.GetLevelInfo(JobOf(hero), skill.skillLvl) is not { } step)
            throw new Refusal("ERR_HIGHEST");
        if (hero.trans < step.transCnt)
            throw new Refusal("ERR_TOO_EARLY");
        Take(step.Price);
        skill.skillLvl++;
    }

    /// <summary>Gives back all that the hero's growth has cost. The game doesn't tell a letter from goods here.</summary>
    [Script("/post/adv_init.php")]
    void BeginAnew()
    {
        HeroRecord hero = Asked;
        if (hero.trans == 0)
            throw new Refusal("ERR_TOO_EARLY");
        if (Flag("isPost"))
            Open(Int("postId"), item => item == ItemInfo.BeginningAnew);
        else
            BuyChoice(Int("goodsId"), item => item == ItemInfo.BeginningAnew);
        // Counted while the hero still has its charId, experience, training and skill levels;
        // Player.BeginAnew resets them, so it has to come after.
        foreach ((ePAY_TYPE goods, int count) in HeroGrowth.Cost(hero.charId, hero.exp, hero.training, hero.addSkillInfo.Select(skill => skill.skillLvl)))
            Give((int)goods, count);
        Player.BeginAnew(hero);
    }

    [Script("/pub/select_skin.php")]
    void PutOnLook()
    {
        HeroRecord hero = Asked;
        int look = Int("advSkinId");
        if (look == AdvInfo.LookOfReborn && hero.trans < 2)
            throw new Refusal("ERR_TOO_EARLY");
        // Looks from 0 to LookOfReborn need no purchase; a higher one must be owned and belong to
        // this very hero.
        if (look < 0 || look > AdvInfo.LookOfReborn && !(Player.addAdvSkin.Contains(look) && CharacterInfoManager.Instance.GetSkinInfoById(look)?.CharIndex == hero.HeroIndex))
            throw new Refusal("ERR_2");
        hero.skinId = look;
    }

    [Script("/pub/buy_adv_skin.php")]
    void BuyLook()
    {
        if (CharacterInfoManager.Instance.GetSkinInfoById(Int("advSkinId")) is not { IsLimited: false, IsVisible: true } skin || !Player.advInfo.Exists(hero => hero.HeroIndex == skin.CharIndex))
            throw new Refusal("ERR_2");
        if (Player.addAdvSkin.Contains(skin.Id))
            throw new Refusal("ERR_TAKEN");
        Take(skin.PayType, skin.PayVal);
        // The look is now owned, but not put on; PutOnLook does that.
        Player.addAdvSkin.Add(skin.Id);
    }

    static int JobOf(HeroRecord hero) => CharacterInfoManager.Instance.GetCharacterInfo(hero.charId)?.JobID ?? 0;
}
