using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace Cairnwake.Game;

/// <summary>
/// A row of a placement file: an object on a tile of a map, or the row that ends a map and names the places where its
/// teams begin. The game reads the same rows as <see cref="ArenaSpawnInfoSet"/>.
/// </summary>
public sealed class ObjectData
{
    /// <summary>"0" for an object, or else the players' set of places, followed by ";" and the enemies' where there are some.</summary>
    [XmlAttribute("PLAYER")] public string PlayerSpawnID = "0";
    [XmlAttribute("TYPE")] public int TypeID;
    [XmlAttribute("MAP_ID")] public int MapID;
    [XmlAttribute("CHARACTER_ID")] public int ID;
    [XmlAttribute("LVL")] public int Level;
    [XmlAttribute("DIR")] public int Direction;
    [XmlAttribute("X")] public int X;
    [XmlAttribute("Y")] public int Y;
    [XmlAttribute("GROUP_ID")] public int GroupID = 2;

    public ObjectData Clone() => (ObjectData)MemberwiseClone();
}

/// <summary>A whole placement file. It is replaced in one step, so a write that fails leaves the old one as it was.</summary>
[XmlRoot("Spawn")]
public sealed class ObjectDataContainer
{
    static readonly XmlSerializer Serializer = new(typeof(ObjectDataContainer));
    static readonly XmlSerializerNamespaces NoNamespaces = new([XmlQualifiedName.Empty]);

    [XmlArray("SpawnInfos"), XmlArrayItem("SpawnInfo")] public List<ObjectData> ObjectDataList = [];

    /// <summary>Without any rows the file stays as it is.</summary>
    public void Save(string filePath, int mapID, List<ObjectData> objInfoList)
    {
        if (objInfoList.Count == 0)
            return;
        ObjectDataList = objInfoList;
        Write(filePath);
    }

    /// <summary>A file without rows, whatever was there before.</summary>
    public void CreateNew(string filePath)
    {
        ObjectDataList.Clear();
        Write(filePath);
    }

    /// <summary>Throws <see cref="InvalidOperationException"/> for what is no placement file, or a damaged one.</summary>
    public static ObjectDataContainer? Read(string filePath)
    {
        using FileStream file = File.OpenRead(filePath);
        using XmlReader reader = XmlReader.Create(file);
        return Serializer.Deserialize(reader) as ObjectDataContainer;
    }

    void Write(string filePath)
    {
        using MemoryStream bytes = new();
        using (XmlWriter writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(true), Indent = true, IndentChars = "    ", NewLineChars = "\n" }))
            Serializer.Serialize(writer, this, NoNamespaces);
        SafeFile.Replace(filePath, bytes.ToArray());
    }
}
