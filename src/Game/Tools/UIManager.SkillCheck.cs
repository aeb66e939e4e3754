/*
 * Gathers skill ids into one set from three sources, the characters' own skills, their learn info
 * and the champion sets, and then logs those whose skill info has an empty name.
 */
namespace Cairnwake.Game;

/// <summary>A check for those who write tables.</summary>
public sealed partial class UIManager
{
    /// <summary>Tells in the log which skills somebody has that bear no name.</summary>
    public void SkillDelete()
    {
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        HashSet<int> used = [];
        foreach (CharInfo character in characters.m_DicCharacterInfo.Values)
        {
            used.UnionWith(character.SkillIDs);
            if (character.advType != 0)
                used.UnionWith(characters.GetCharSkillLearnInfo(character.HeroIndex)?.Select(learned => learned.SkillId) ?? []);
        }
        foreach (ChampionSet set in ChampionManager.Instance.m_ChampionSkillDic.Values)
            used.UnionWith(set.m_SkillDic.Where(skill => skill is { Key: > 0, Value: > 0 }).Select(skill => skill.Key));
        // The set holds an id once, however many sources name it. An id for which no skill info
        // comes back fails the pattern and is not logged.
        foreach (int id in used)
            if (SkillManager.Instance.GetSkillInfoById(id) is { Name: "" } skill)
                World.Log.Info($"있는데 이름없는 스킬 ID: {id}, RES ID: {skill.resName}, Name: {skill.Name}");
    }
}
