using System.Xml;

namespace Cairnwake.Game;

/// <summary>A value for each kind of attack, such as the resistances against them.</summary>
public sealed class BattleAttribute
{
    public enum eTYPE { eNONE, eSTAB, eHACK, eBLOW, eFIRE, eWATER, eWIND, eALL_ROUND, eCOUNT }

    readonly int[] m_Attributes = new int[(int)eTYPE.eCOUNT];

    public int this[int index] { get => m_Attributes[index]; set => m_Attributes[index] = value; }

    public bool Init()
    {
        Array.Clear(m_Attributes);
        return true;
    }

    public bool Parse(XmlNode node)
    {
        string[] names = ["STAB", "HACK", "BLOW", "FIRE", "WATER", "WIND"];
        for (int i = 0; i < names.Length; i++)
            m_Attributes[i + 1] = node.Int(names[i]);
        return true;
    }

    public BattleAttribute Clone()
    {
        BattleAttribute copy = new();
        m_Attributes.CopyTo(copy.m_Attributes, 0);
        return copy;
    }
}
