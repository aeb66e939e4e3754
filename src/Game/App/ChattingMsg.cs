using static Cairnwake.Game.ChattingMsg.eCHAT_TYPE;

namespace Cairnwake.Game;

/// <summary>Something that the chat server tells: what a player has said, or a notice of what somebody has done.</summary>
public sealed class ChattingMsg
{
    /// <summary>A player's line is <see cref="eBASIC"/>; all others are notices.</summary>
    public enum eCHAT_TYPE
    {
        eBASIC, eLOGIN, eCHANNEL, eSHOP, eCOMBINE, eSPECIAL_SHOP, ePOST, eADV_TRANS, eHS_REWARD, eHS_END_FLOOR, eWD_REWARD, eDD_REWARD, eSTAGE_REWARD,
        eSTAGE_ACHIEVE_REWARD, eGUIDE_REWARD, eARENA_RANK, eSTAGE_SHOP, eNOTI, eFD_HELP, eFD_SHOP, eFD_RANK, eSHOP_MILEAGE, eFD_CLEAR, eRUNE_MAKE, eGUILD_JOIN,
        eGUILD_LEAVE, eGUILD_DEPORT, eGUILD_LEVEL_UP, eGUILD_SHOP_BUY, eWD_CLEAR, eRUNE_UPGRADE, eEQUIP_TRANS, eFLOOR_CLEAR, eDD_CLEAR, eSEASON_REWARD,
        eCHANGE_USER_NAME, eADD_FRIEND, eRECEIVE_POINT, eSCARECROW_EVENT, eDOLL_UPGRADE, eGUILD_MASTER, eDEFENCE_LOST, eDEFENCE_HELD,
        eGUILD_ASK, eFRIEND_MADE,
    }

    /// <summary>So many emoticons there are. A line that is this mark and a number shows one.</summary>
    public const int Emoticons = 10;
    public const string EmoticonMark = "{emoticon}";

    /// <summary>After so many letters a line breaks, once. The bubble breaks what is longer still.</summary>
    const int LettersInLine = 30;

    static readonly ItemInfo.eGRADE_TYPE[] GradesOfPlaces = [ItemInfo.eGRADE_TYPE.eLEGENDARY, ItemInfo.eGRADE_TYPE.eEPIC, ItemInfo.eGRADE_TYPE.eRARE];
    const int LastPlace = 999;

    public eCHAT_TYPE type;

    /// <summary>Whom it is about, or who says it. The second name leads to the player when it is touched.</summary>
    public int userId;
    public string userName = "", userNameURL = "";

    /// <summary>The place in the arena that stands before a speaker's name.</summary>
    public string userRank = "";
    public int BorderId = 1, FaceId = 1;

    public Json jsonData { get; private set; }

    /// <summary>As somebody wrote it, and so never to be shown without <see cref="Markup.Literal"/> unless it is a notice.</summary>
    public string msg = "";

    public ItemInfo? itemInfo;
    public string itemString = "";
    public int goodsId, gachaBoxId, charId, beforeRank, currentRank, dungeonId, lvl;

    /// <summary>The time, in the server's words.</summary>
    public string regDate = "";

    public bool isGuildChat, isEmoticon;
    public int EmoticonNum;

    static TextManager Texts => TextManager.Instance;

    public bool IsNoti => type != eBASIC;

    /// <summary>It is about just this player, and isn't to be missed among the news of all others.</summary>
    public bool IsPersonal => type is eADD_FRIEND or eFRIEND_MADE or eGUILD_ASK or eDEFENCE_LOST or eDEFENCE_HELD;

    public void Load(Json json)
    {
        jsonData = json;
        type = (eCHAT_TYPE)json["type"].Int;
        if (json.Has("msg"))
            LoadWords(json["msg"].EscapedText);
        if (json.Has("userId"))
        {
            (userId, userName) = (json["userId"].Int, json["userName"].EscapedText);
            userNameURL = userId == UserInfo.Instance.id ? Markup.Literal(userName) : Link("userInfo", userId, Markup.Literal(userName));
        }
        if (json.Has("userRank"))
            userRank = RankTag(json["userRank"].Text);
        BorderId = Number("borderId", BorderId);
        FaceId = Number("faceId", FaceId);
        (charId, goodsId, gachaBoxId, dungeonId, lvl) = (Number("charId"), Number("goodsId"), Number("gachaBoxId"), Number("dungeonId"), Number("lvl"));
        (beforeRank, currentRank) = (Number("beforeArenaRank"), Number("currentArenaRank"));
        if (json.Has("itemId"))
            LoadItem(json);
        if (json.Has("regDate"))
            regDate = Markup.Literal(json["regDate"].EscapedText);
        if (type == eADD_FRIEND)
            UserInfo.Instance.IsFriendRequest = UserInfo.Instance.IsFriendUpdateAble = true;

        int Number(string member, int otherwise = 0) => json.Has(member) ? json[member].Int : otherwise;
    }

    void LoadWords(string words)
    {
        msg = words;
        if (type == eBASIC && msg.StartsWith(EmoticonMark, StringComparison.Ordinal) && int.TryParse(msg[EmoticonMark.Length..], out EmoticonNum))
            isEmoticon = EmoticonNum is >= 1 and <= Emoticons;
    }

    static string RankTag(string? rank)
    {
        if (!int.TryParse(rank, out int place) || place > LastPlace)
            return $"[{Texts.GetClientText("CODE_1373")}]";
        ItemInfo.eGRADE_TYPE grade = place >= 1 && place <= GradesOfPlaces.Length ? GradesOfPlaces[place - 1] : ItemInfo.eGRADE_TYPE.eUNCOMMON;
        return $"[{ColorPalette.ItemColorString(grade)}][{Texts.GetClientText("CODE_653", $"{place}")}][-]";
    }

    /// <summary>Gear can be looked at: the very piece if it was told, and otherwise what the book knows of it.</summary>
    void LoadItem(Json json)
    {
        itemInfo = ItemManager.Instance.GetItemInfo(json["itemId"].Int);
        if (itemInfo is null)
            return;
        if (itemInfo.m_eEquipType is not (ItemInfo.eEQUIP_TYPE.eWEAPON or ItemInfo.eEQUIP_TYPE.eARMOR or ItemInfo.eEQUIP_TYPE.eACC))
        {
            itemString = itemInfo.NameColor;
            return;
        }
        Json told = json["itemData"]["insertItemInfo"];
        Dictionary<int, ItemSlot> known = ChattingManager.Instance.dicItemInfo;
        if (told.IsMissing || known.ContainsKey(told["id"].Int))
        {
            itemString = Link("dicItemInfo", itemInfo.ID, itemInfo.NameColor);
            return;
        }
        ItemSlot item = new();
        if (!item.ParseOthers(told))
            return;
        known.Add(item.id, item);
        itemString = Link("userItemInfo", item.id, itemInfo.NameColor);
    }

    static string Link(string kind, int id, string text) => $"[url={kind};{id}]{text}[/url]";

    /// <summary>The speaker's place and name, which lead to what can be done with the line.</summary>
    public string GetUserNameNormal() => Link("userInfo", userId, $"{userRank} {Markup.Literal(userName)}".TrimStart());

    /// <summary>What is shown, in the chat or in the short form that passes over the screen.</summary>
    public string GetMessage(bool bAlarm) => type switch
    {
        eBASIC => bAlarm ? GetAlarm() : $"[{ColorPalette.UIBaseColor_16}]{GetLine()}",
        eNOTI => $"[{ColorPalette.NOTI_YELLOW_TEXT_COLOR_16}]{msg}[-]",
        _ when GetDetails() is { } details => Texts.GetClientText($"CHAT_CODE_{(type == ePOST ? eSHOP : type):D}", details),
        _ => "",
    };

    string GetAlarm() =>
        $"[{Texts.GetClientText(isGuildChat ? "CHAT_TYPE_1" : "CHAT_TYPE_0")}]{Markup.Literal(userName)}: {(isEmoticon ? Texts.GetClientText($"EMOTICON_{EmoticonNum}") : Markup.Literal(msg))}";

    /// <summary>Between two words if there are some, and never within a letter.</summary>
    string GetLine()
    {
        if (msg.Length <= LettersInLine)
            return Markup.Literal(msg);
        int end = msg.LastIndexOf(' ', LettersInLine);
        if (end < LettersInLine / 2)
            end = char.IsLowSurrogate(msg[LettersInLine]) ? LettersInLine + 1 : LettersInLine;
        return $"{Markup.Literal(msg[..end])}\r\n{Markup.Literal(msg[end..].TrimStart())}";
    }

    /// <summary>What a notice's text asks for, or none for one that says nothing. A name that the tables don't know stays empty.</summary>
    string[]? GetDetails() => type switch
    {
        eLOGIN or eFD_HELP or eGUILD_JOIN or eGUILD_LEAVE or eGUILD_DEPORT or eGUILD_MASTER or eDEFENCE_LOST or eDEFENCE_HELD or eADD_FRIEND
            or eGUILD_ASK or eFRIEND_MADE => [userNameURL],
        eCHANNEL => [ChattingManager.ChannelName],
        eSHOP => [userNameURL, ShopManager.Instance.GetShopInfo(goodsId)?.productName ?? "", itemString],
        eCOMBINE or eSPECIAL_SHOP or eHS_REWARD or eWD_REWARD or eDD_REWARD or eSTAGE_REWARD or eSTAGE_ACHIEVE_REWARD or eGUIDE_REWARD or eSTAGE_SHOP or eFD_SHOP
            or eSHOP_MILEAGE or eRUNE_MAKE or eGUILD_SHOP_BUY or eSEASON_REWARD => [userNameURL, itemString],
        ePOST => [userNameURL, gachaBoxId == 0 ? Texts.GetClientText("CODE_4") : ItemManager.Instance.GetItemInfo(gachaBoxId)?.Name ?? "", itemString],
        eADV_TRANS => [userNameURL, CharacterInfoManager.Instance.GetCharacterName(charId), $"{HeroId.RebirthsOf(charId)}"],
        eHS_END_FLOOR => [userNameURL, $"{(dungeonId - 1) % HardShipTowerManager.LVL_MAX_FLOOR + 1}", LevelText((dungeonId - 1) / HardShipTowerManager.LVL_MAX_FLOOR + 1)],
        eARENA_RANK => [$"{beforeRank}", userNameURL, $"{currentRank}"],
        eFD_CLEAR => [userNameURL, $"{FissureDungeonManager.Instance.GetFDInfo(dungeonId)?.Lvl}"],
        eGUILD_LEVEL_UP => [],
        eWD_CLEAR => [userNameURL, WeekDungeonManager.Instance.GetDungeon(dungeonId)?.GetTitle(true) ?? "", $"{WeekDungeonManager.Instance.GetDungeon(dungeonId)?.lvl}"],
        eRUNE_UPGRADE or eEQUIP_TRANS or eDOLL_UPGRADE => [userNameURL, itemString, $"{lvl}"],
        eFLOOR_CLEAR => WorldMapManager.Instance.GetFloor(dungeonId) is { } floor ? [userNameURL, floor.GetFloorName(), Texts.GetClientText($"LVL_{floor.lvl}")] : [userNameURL, "", ""],
        eDD_CLEAR => [userNameURL, DescentDungeonManager.Instance.GetDungeon(dungeonId)?.GetTitle() ?? "", $"{DescentDungeonManager.Instance.GetDungeon(dungeonId)?.lvl}"],
        eSCARECROW_EVENT => [userNameURL, $"{lvl}"],
        _ => null,
    };

    static string LevelText(int lvl) => Texts.GetClientText("CODE_1158", $"{lvl}");
}
