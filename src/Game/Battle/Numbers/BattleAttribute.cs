/*
 * Holds one whole number for each kind of attack, and works out what resistances leave of a hit.
 * Parse fills the values from XML and the indexer reads them by the number of the kind. CalDamage
 * is static and uses the array it is given, not the values held here.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A value for each kind of attack, such as the resistances against them.</summary>
public sealed class BattleAttribute
{
    /// <summary>
    /// The order matters: the numbers serve as indices, and Parse writes its six names to 1 through
    /// 6. eNONE and eALL_ROUND are not read from XML.
    /// </summary>
    public enum eTYPE { eNONE, eSTAB, eHACK, eBLOW, eFIRE, eWATER, eWIND, eALL_ROUND, eCOUNT }

    readonly int[] m_Attributes = new int[(int)eTYPE.eCOUNT];

    public int this[int index] { get => m_Attributes[index]; set => m_Attributes[index] = value; }

    /// <summary>Physical.</summary>
    public static bool IsAD(eTYPE type) => type is eTYPE.eSTAB or eTYPE.eHACK or eTYPE.eBLOW;

    /// <summary>Magical.</summary>
    public static bool IsMD(eTYPE type) => type is eTYPE.eFIRE or eTYPE.eWATER or eTYPE.eWIND;

    public static eTYPE GetRandomAD() => World.Current.Chance.Int(0, 2) switch { 0 => eTYPE.eHACK, 1 => eTYPE.eSTAB, _ => eTYPE.eBLOW };

    public static eTYPE GetRandomMD() => World.Current.Chance.Int(0, 2) switch { 0 => eTYPE.eFIRE, 1 => eTYPE.eWATER, _ => eTYPE.eWIND };

    /// <summary>What a resistance in percent leaves of a hit. A weakness, which is a negative one, can be made worse.</summary>
    public static float CalDamage(float[]? attrResist, eTYPE eAtkAttr, float dmg, int AddWeakDamage)
    {
        // Without an entry for this kind the hit stays whole.
        if (attrResist is null || (int)eAtkAttr >= attrResist.Length)
            return dmg;
        float resistance = attrResist[(int)eAtkAttr];
        if (resistance < 0)
            resistance -= AddWeakDamage;
        // A resistance of 30 leaves 70 percent. One of -20 with 15 added becomes -35 and gives 135
        // percent. The clamp keeps the result between nothing and double.
        return (1 - Math.Clamp(resistance, -100, 100) * 0.01f) * dmg;
    }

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
        // The copy gets its own array, so later changes to one do not reach the other.
        m_Attributes.CopyTo(copy.m_Attributes, 0);
        return copy;
    }
}
