using System.Xml;

namespace Cairnwake.Game;

/// <summary>Where a member of the team stands when a battle begins.</summary>
public sealed class PlayerSpawnInfo : ITableRow
{
    /// <summary>The member's place in the team, from 0.</summary>
    public int Pos => m_Pos; int m_Pos;
    public int TileX => m_TileX; int m_TileX;
    public int TileY => m_TileY; int m_TileY;
    public eOBJECT_DIR Direction => m_eDirection; eOBJECT_DIR m_eDirection;

    public bool Parse(XmlNode node)
    {
        m_Pos = node.Int("POS");
        m_TileX = node.Int("X");
        m_TileY = node.Int("Y");
        m_eDirection = node.Kind<eOBJECT_DIR>("DIR");
        return true;
    }
}

/// <summary>The sets of places in which a team may begin a battle. Stages and dungeons name them by number.</summary>
public sealed class PlayerSpawnManager : Singleton<PlayerSpawnManager>
{
    readonly Dictionary<int, Dictionary<int, PlayerSpawnInfo>> m_SpawnDic = [];

    public bool Parse(string fileName)
    {
        m_SpawnDic.Clear();
        return XmlUtil.ReadRows(fileName, "CharacterSpawn/CharacterSpawnInfo", node =>
        {
            Dictionary<int, PlayerSpawnInfo> places = [];
            if (m_SpawnDic.TryAdd(node.Int("ID"), places))
                places.Fill(node, "SpawnInfo", place => place.Pos);
        });
    }

    public PlayerSpawnInfo? GetPlayerSpawnInfo(int id, int pos) => m_SpawnDic.GetValueOrDefault(id)?.GetValueOrDefault(pos);

    /// <summary>All places of a set, for the caller to take away from.</summary>
    public Dictionary<int, PlayerSpawnInfo>? GetPlayerSpawnInfoDic(int id) => m_SpawnDic.TryGetValue(id, out var places) ? new(places) : null;
}
