using System.Xml;

namespace Cairnwake.Game;

/// <summary>The numbers of one status effect.</summary>
public sealed class StatusEffectInfo : ITableRow
{
    public eSTATUS_EFFECT m_eStatusEffectType { get; private set; }

    /// <summary>1 for the body, 2 for the mind.</summary>
    public int m_Type { get; private set; }

    /// <summary>In turns.</summary>
    public int m_Duration { get; private set; } = 3;
    public int m_Probability { get; private set; }

    /// <summary>What each number means depends on the effect.</summary>
    public List<int> m_ValueList { get; } = [];

    /// <summary>0 past the end.</summary>
    public int GetValue(int index) => index < m_ValueList.Count ? m_ValueList[index] : 0;

    public bool IsPhysical() => m_Type == 1;

    public bool IsMagical() => m_Type == 2;

    public bool Parse(XmlNode node)
    {
        if (node.TryInt("ID", out int id))
            m_eStatusEffectType = (eSTATUS_EFFECT)id;
        else
            TQLogManager.LogError("StatusEffectInfo - check ID");
        m_Type = node.Int("TYPE");
        m_Duration = node.Int("TIME");
        m_Probability = node.Int("PROB");
        foreach (string piece in node.Pieces("VALUE"))
            if (XmlRow.IsInt(piece, out int value))
                m_ValueList.Add(value);
        return true;
    }
}
