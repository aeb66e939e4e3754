namespace BattleSkill;

/// <summary>Circles for each row and each column in which a foe stands.</summary>
public class Skill_44012 : BlackCircleSkill
{
    protected override void SettingDictionary(SortedDictionary<int, BattleObject?> xDic, SortedDictionary<int, BattleObject?> yDic)
    {
        foreach (BattleObject foe in GetEnemyList(false, false))
            if (foe.CurrentTile.Alive() is { } tile)
            {
                xDic.TryAdd(tile.m_Index.x, foe);
                yDic.TryAdd(tile.m_Index.y, foe);
            }
    }
}
