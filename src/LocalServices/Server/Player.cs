using System.Reflection;

namespace Cairnwake.LocalServices;

/// <summary>
/// A player. The fields have the names under which the game knows them, and the login sends them all. What a script
/// changes in them goes into its answer by itself: numbers, texts and dates, new numbers in a list, items, and the
/// lists that name their <see cref="UpdateAttribute"/>. Each feature adds its own fields beside its scripts.
/// </summary>
public sealed partial class Player : Record
{
    [Unsent]
    public string account = "";

    [Indexed]
    public string name = "";
    public string comment = "";
    [Indexed]
    public int lvl = 1;
    public int exp;
    public int leaderLvl1 = 1, leaderLvl2 = 1, leaderLvl3 = 1, leaderLvl4 = 1, leaderLvl5 = 1;
    public int faceId = 1, borderId = 1;
    public List<int> addFace = [1, 2, 3, 4, 5], addBorder = [1], addAdvSkin = [];

    public int gold, cash, chargeCash, seed, friendToken, arenaToken, darkPice, heart, mileage, HTKey, arenaKey;
    public int stamina;
    public DateTime staminaTime, arenaKeyTime;

    /// <summary>The game doesn't count the tower's keys itself.</summary>
    [Unsent]
    public DateTime HTKeyTime;

    public int tutorialFlag, helpFlag, easterEggFlag;
    public int invenLvl = 1;
    public DateTime lastLoginDate, staminaPushDate, FDOpenDate;

    public List<HeroRecord> advInfo = [];
    public List<ItemRecord> invenInfo = [];
    public List<TeamRecord> teamInfo = [];

    [Unsent]
    public int lastHeroId, lastItemId, lastSkillId;

    static readonly Dictionary<ePAY_TYPE, FieldInfo> Balances = new Dictionary<ePAY_TYPE, string>
    {
        [ePAY_TYPE.eGOLD] = nameof(gold),
        [ePAY_TYPE.eCASH_STONE] = nameof(cash),
        [ePAY_TYPE.eSEED] = nameof(seed),
        [ePAY_TYPE.eSTAMINA] = nameof(stamina),
        [ePAY_TYPE.eFRIEND_TOKEN] = nameof(friendToken),
        [ePAY_TYPE.eHT_KEY] = nameof(HTKey),
        [ePAY_TYPE.eARENA_TOKEN] = nameof(arenaToken),
        [ePAY_TYPE.eDARK_TOKEN] = nameof(darkPice),
        [ePAY_TYPE.eARENA_KEY] = nameof(arenaKey),
        [ePAY_TYPE.eHEART] = nameof(heart),
        [ePAY_TYPE.eMILEAGE] = nameof(mileage),
    }.ToDictionary(balance => balance.Key, balance => typeof(Player).GetField(balance.Value)!);

    protected internal override string? Key => account;

    internal int[] LeaderLevels => [leaderLvl1, leaderLvl2, leaderLvl3, leaderLvl4, leaderLvl5];

    public int MaxStamina => UserLevelUpManager.Instance.GetLevelInfoLvl(lvl)?.maxStamina ?? 0;

    /// <summary>The field that holds so much of these goods, or none for goods that lie in the inventory.</summary>
    internal static FieldInfo? Balance(ePAY_TYPE goods) => Balances.GetValueOrDefault(goods);

    /// <summary>A hero moves in after so many rebirths, with the skills that it has by then. The tavern knows of it.</summary>
    public HeroRecord AddHero(int charIndex, int rebirths = 0)
    {
        HeroRecord hero = new() { id = ++lastHeroId, charId = HeroId.Of(charIndex, rebirths), trans = rebirths };
        Learn(hero);
        advInfo.Add(hero);
        Guest(charIndex).emplState = (int)UserPubInfo.eEMPL_STATE.eEMPL;
        return hero;
    }

    /// <summary>
    /// Puts something into the inventory: what heroes wear piece by piece, all else on its pile. Of a doll there is only one,
    /// which learns from each that comes after it. The last piece is returned.
    /// </summary>
    public ItemRecord AddThing(int item, int count = 1)
    {
        ItemInfo? info = ItemManager.Instance.GetItemInfo(item);
        if (info is { CollectId: not 0 } && info.IsEquipmentItem())
            Collect(info.CollectId, info.CollectIndex);
        if (info is { m_eEquipType: ItemInfo.eEQUIP_TYPE.eDOLL })
            return AddDoll(item, count);
        bool isWorn = info is { m_eEquipType: not ItemInfo.eEQUIP_TYPE.eNONE };
        if (!isWorn && invenInfo.Find(record => record.itemId == item) is { } pile)
        {
            pile.cnt += count;
            return pile;
        }
        for (int i = 0; i < (isWorn ? count : 1); i++)
            invenInfo.Add(new ItemRecord { id = ++lastItemId, itemId = item, cnt = isWorn ? 1 : count });
        return invenInfo[^1];
    }

    /// <summary>It is locked, or a hero wears it, if only in one of the teams that have things of their own.</summary>
    internal bool IsInUse(ItemRecord thing) => thing.isLock != 0 || IsWorn(thing);

    internal bool IsWorn(ItemRecord thing) => thing.useAdvInvenId != 0
        || teamInfo.Exists(team => team.isIVSettingItem != 0 && team.settingItemInfo.Exists(worn => worn.itemInvenId.Contains(thing.id)));

    ItemRecord AddDoll(int item, int count)
    {
        if (invenInfo.Find(record => record.itemId == item) is { } doll)
        {
            doll.exp += count;
            return doll;
        }
        invenInfo.Add(new ItemRecord { id = ++lastItemId, itemId = item, exp = count - 1 });
        return invenInfo[^1];
    }

    /// <summary>Takes something from its pile. False if there isn't so much of it.</summary>
    internal bool RemoveThing(int item, int count)
    {
        if (count == 0)
            return true;
        if (invenInfo.Find(record => record.itemId == item) is not { } pile || pile.cnt < count)
            return false;
        pile.cnt -= count;
        if (pile.cnt == 0)
            invenInfo.Remove(pile);
        return true;
    }

    /// <summary>Lets come back what came back since the last request.</summary>
    internal void CatchUp(DateTime now)
    {
        (stamina, staminaTime) = Regeneration.After(stamina, MaxStamina, staminaTime, UserInfo.KEY_REGEN_MIN, now);
        (arenaKey, arenaKeyTime) = Regeneration.After(arenaKey, UserInfo.ARENA_KEY_MAX_COUNT, arenaKeyTime, UserInfo.ARENA_KEY_REGEN_MIN, now);
        (HTKey, HTKeyTime) = Regeneration.After(HTKey, UserInfo.HT_KEY_MAX_COUNT, HTKeyTime, UserInfo.HT_KEY_REGEN_MIN, now);
    }

    /// <summary>Of what comes back by itself the next one is on its way from now on, if there were enough until now.</summary>
    internal void Spend(ePAY_TYPE goods, int before, DateTime now)
    {
        switch (goods)
        {
            case ePAY_TYPE.eSTAMINA when before >= MaxStamina: staminaTime = now; break;
            case ePAY_TYPE.eARENA_KEY when before >= UserInfo.ARENA_KEY_MAX_COUNT: arenaKeyTime = now; break;
            case ePAY_TYPE.eHT_KEY when before >= UserInfo.HT_KEY_MAX_COUNT: HTKeyTime = now; break;
        }
    }
}

public sealed class HeroRecord
{
    public int id, charId, lvl = 1, exp, trans, training, skinId;
    public List<SkillRecord> addSkillInfo = [];

    public int HeroIndex => HeroId.IndexOf(charId);
}

public sealed class SkillRecord
{
    public int id, skillId, skillLvl = 1;
}

public sealed class ItemRecord
{
    public int id, itemId, cnt = 1, lvl = 1, exp, transCnt, isLock, useAdvInvenId, sealAIId;
    public int SPStatType1, SPStatType2, SPStatType3, SPStatType4;
    public double SPStatVal1, SPStatVal2, SPStatVal3, SPStatVal4;
    public int runeStatType;
    public double runeStatVal;
}

public sealed class TeamRecord
{
    public int id, type, visible, isIVSettingItem, dollInvenId;
    public string name = "";
    public List<MemberRecord> memberInfo = [];
    public List<SettingItemRecord> settingItemInfo = [];
}

public sealed class MemberRecord
{
    public int advInvenId, pos, speed;

    /// <summary>When each of the three skills is used, as "3;1;2".</summary>
    public string skillOrder = "0;0;0";
}

/// <summary>What a hero wears in this team alone, by slot.</summary>
public sealed class SettingItemRecord
{
    public int advInvenId;
    public int[] itemInvenId = new int[6];
}
