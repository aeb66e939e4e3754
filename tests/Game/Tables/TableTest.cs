using System.Text;
using System.Xml;

namespace Cairnwake.Tests;

/// <summary>A test of tables, which lie in a data bundle of their own.</summary>
public abstract class TableTest : WorldTest
{
    protected static IEnumerable<string> Remarks => TQLogManager.Instance.Lines;

    /// <summary>Puts these tables into the data bundle, each with the name that the game asks for.</summary>
    protected void Tables(params (string Name, string Text)[] tables)
    {
        Directory.CreateDirectory(World.Device.DataFolder);
        BundleFile.Write(Path.Combine(World.Device.DataFolder, CustomAssetBundleManager.XML_BUNDLE_NAME),
            tables.Select(table => ("text", table.Name, Encoding.UTF8.GetBytes(table.Text))));
        OpenTables();
    }

    protected static void OpenTables() =>
        CustomAssetBundleManager.Instance.Run(CustomAssetBundleManager.Instance.AddAssetBundle(CustomAssetBundleManager.XML_BUNDLE_NAME));

    protected static T Row<T>(string xml) where T : ITableRow, new()
    {
        XmlDocument document = new();
        document.LoadXml(xml);
        T row = new();
        Assert.True(row.Parse(document.DocumentElement!));
        return row;
    }
}
