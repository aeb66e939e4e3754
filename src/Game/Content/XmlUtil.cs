using System.Xml;

namespace Cairnwake.Game;

/// <summary>Reads the data tables.</summary>
public static class XmlUtil
{
    /// <summary>The table of that name, or none when the data bundle lacks it.</summary>
    public static XmlDocument? LoadXML(string fileName) =>
        LoadXML(CustomAssetBundleManager.Instance.GetData<TextAsset>(CustomAssetBundleManager.XML_BUNDLE_NAME, fileName));

    public static XmlDocument? LoadXML(TextAsset? txtAsset) => txtAsset is null ? null : LoadXMLFromText(txtAsset.Text);

    public static XmlDocument? LoadInternalXML(string fileName) => LoadXML(ResourceManager.LoadInternalObject<TextAsset>(fileName));

    public static XmlDocument? LoadXMLFromText(string text)
    {
        if (text.Length == 0)
            return null;
        XmlDocument document = new();
        document.LoadXml(text);
        return document;
    }

    /// <summary>An attribute's text, or the empty text; one that is missing is noted in the log.</summary>
    public static string GetValue(XmlNode? node, string itemName)
    {
        if (node is null)
            return "";
        if (node.Attributes?[itemName] is { } attribute)
            return attribute.Value;
        TQLogManager.Log(itemName + " attribute is not exist");
        return "";
    }

    public static XmlNode? GetChild(XmlNode node, string childName)
    {
        foreach (XmlNode child in node.ChildNodes)
            if (child.Name == childName)
                return child;
        TQLogManager.Log($"node has not '{childName}' item");
        return null;
    }

    /// <summary>
    /// Reads every row of a table in its order. A table that is missing or damaged is told to the one who starts the game.
    /// </summary>
    public static bool ReadRows(string fileName, string path, Action<XmlNode> read)
    {
        XmlDocument document = LoadXML(fileName) ?? throw new InvalidDataException($"the data table {fileName} is missing");
        foreach (XmlNode node in document.SelectNodes(path)!)
            read(node);
        return true;
    }
}
