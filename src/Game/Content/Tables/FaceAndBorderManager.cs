namespace Cairnwake.Game;

/// <summary>A picture for a player's profile.</summary>
public sealed record FaceInfo(int Id, string ResName);

/// <summary>A frame for it, and its place in the list.</summary>
public sealed record BorderInfo(int Id, int OrderIndex);

public sealed class FaceAndBorderManager : Singleton<FaceAndBorderManager>
{
    /// <summary>The guide of the dungeons is won with a defence of so much power.</summary>
    public const int FaceOfDefenders = 6, PowerOfDefenders = 42000;

    readonly List<FaceInfo> m_ListFaceInfo = [];
    readonly List<BorderInfo> m_ListBorderInfo = [];

    public bool ParseFace(string fileName)
    {
        m_ListFaceInfo.Clear();
        return XmlUtil.ReadRows(fileName, "Face/FaceInfo", node =>
        {
            if (node.Flag("VISIBLE"))
                m_ListFaceInfo.Add(new(node.Int("ID"), node.Text("RES_NAME")));
        });
    }

    public bool ParseBorder(string fileName)
    {
        m_ListBorderInfo.Clear();
        XmlUtil.ReadRows(fileName, "Border/BorderInfo", node =>
        {
            if (node.Flag("VISIBLE"))
                m_ListBorderInfo.Add(new(node.Int("ID"), node.Int("ORDER_INDEX")));
        });
        m_ListBorderInfo.Sort((a, b) => a.OrderIndex.CompareTo(b.OrderIndex));
        return true;
    }

    public List<FaceInfo> GetFaceList() => m_ListFaceInfo;

    public List<BorderInfo> GetBorderList() => m_ListBorderInfo;

    public FaceInfo? GetFaceInfo(int faceId) => m_ListFaceInfo.Find(face => face.Id == faceId);
}
