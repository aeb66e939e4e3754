/*
 * Keeps the character, rebirth, skin and skill tables in memory and answers lookups in them. The
 * Parse methods fill the dictionaries and the Get methods only read them, so a table has to be
 * read before anything is found in it. Characters and rebirths are looked up by character number,
 * skills by hero index, and skins by their own number or by their place in a hero's list. A miss
 * comes back as null, or as an empty text for names.
 */
namespace Cairnwake.Game;

/// <summary>All characters, and what heroes can become, wear and learn. A hero's index is its character's number modulo 100.</summary>
public sealed class CharacterInfoManager : Singleton<CharacterInfoManager>
{
    /// <summary>How many skills a hero's screens have room for.</summary>
    public const int MAX_SKILL_SIZE = 5;

    readonly Dictionary<int, AdvTransInfo> m_DicTransInfo = [];
    /// <summary>
    /// Keeps insertion order, which passes into the lists per hero and so decides which skin
    /// GetSkinInfoByIndex counts as number 1.
    /// </summary>
    readonly OrderedDictionary<int, CharSkinInfo> m_DicCharSkinInfo2 = [];
    Dictionary<int, List<CharSkinInfo>> m_DicCharSkinInfo = [];
    Dictionary<int, List<CharSkillLearnInfo>> m_DicSkillLearnInfo = [];

    public OrderedDictionary<int, CharInfo> m_DicCharacterInfo { get; } = [];

    public bool Parse(string fileName)
    {
        // Without this a second reading would keep the old rows, because TryAdd leaves a number
        // that is already there alone and reports the new row as a duplicate.
        m_DicCharacterInfo.Clear();
        return XmlUtil.ReadRows(fileName, "CharacterData/CharacterInfo", node =>
        {
            CharInfo info = new();
            if (info.Parse(node) && !m_DicCharacterInfo.TryAdd(info.ID, info))
                TQLogManager.LogError(" data already exsist");
        });
    }

    public bool ParseTransInfo(string fileName) => m_DicTransInfo.Fill(fileName, "Trans/TransInfo", info => info.charId);

    public bool ParseSkinInfo(string fileName)
    {
        m_DicCharSkinInfo2.Fill(fileName, "AdvSkin/SkinInfo", info => info.Id);
        // Must follow Fill, whose rows it groups. An exception in Fill leaves the former lists in
        // place.
        m_DicCharSkinInfo = m_DicCharSkinInfo2.Values.GroupBy(info => info.CharIndex).ToDictionary(skins => skins.Key, skins => skins.ToList());
        return true;
    }

    public bool ParseSkillLearnInfo(string fileName)
    {
        List<CharSkillLearnInfo> rows = [];
        rows.Fill(fileName, "AdvSkill/SkillInfo");
        m_DicSkillLearnInfo = rows.GroupBy(info => info.CharIndex).ToDictionary(skills => skills.Key, skills => skills.ToList());
        return true;
    }

    public CharInfo? GetCharacterInfo(int id) => m_DicCharacterInfo.GetValueOrDefault(id);

    public string GetCharacterName(int id) => GetCharacterInfo(id)?.Name ?? "";

    public string GetResourceName(int id) => GetCharacterInfo(id)?.ResourceName ?? "";

    /// <summary>The next rebirth of a hero that is this character now.</summary>
    public AdvTransInfo? GetTransInfo(int id) => m_DicTransInfo.GetValueOrDefault(id);

    public AdvTransInfo? GetTransInfo(int charIndex, int transCnt) => GetTransInfo(HeroId.Of(charIndex, transCnt));

    public CharSkinInfo? GetSkinInfo(AdvInfo advInfo) => GetSkinInfoById(advInfo.SkinId);

    public CharSkinInfo? GetSkinInfoById(int advSkinId) => m_DicCharSkinInfo2.GetValueOrDefault(advSkinId);

    /// <summary>A hero's first skin is number 1.</summary>
    public CharSkinInfo? GetSkinInfoByIndex(int charId, int index) => m_DicCharSkinInfo.GetValueOrDefault(HeroId.IndexOf(charId))?.ElementAtOrDefault(index - 1);

    public List<CharSkillLearnInfo>? GetCharSkillLearnInfo(int charIndex) => m_DicSkillLearnInfo.GetValueOrDefault(charIndex);

    /// <summary>
    /// Null both when the hero has no skills in the table and when none of them has this number.
    /// </summary>
    public CharSkillLearnInfo? GetCharSkillLearnInfo(int charIndex, int skillId) => GetCharSkillLearnInfo(charIndex)?.Find(info => info.SkillId == skillId);
}
