/*
 * Keeps the numbers and names of blocked players in memory and in the account's options. Load
 * calls LoadBlockList before it opens the line, so AddMsg can already drop blocked players' lines
 * when the first ones arrive. Notices and guild lines pass regardless. Changes go through the add
 * and remove methods, which save at once; the dialog handlers at the end call these and then
 * update the chat if it is open.
 */
using System.Text.Json;

namespace Cairnwake.Game;

/// <summary>Somebody whose lines the player doesn't want to read.</summary>
public sealed class ChatBlockUserData(int userId, string userName)
{
    /// <summary>
    /// LoadBlockList looks for the keys userId and userName, so the field names are part of the
    /// stored form.
    /// </summary>
    public int userId = userId;
    public string userName = userName;
}

/// <summary>Whom the player doesn't want to hear; it is kept for the account on this device.</summary>
public sealed partial class ChattingManager
{
    const string BlockListOption = "chatBlockUsers";
    internal const int MostBlocked = 50;

    /// <summary>By the player's number, in the order in which they were blocked.</summary>
    public OrderedDictionary<int, ChatBlockUserData> dicBlockUser { get; } = [];

    /// <summary>One that can't be read is empty.</summary>
    public void LoadBlockList()
    {
        // Load can run again after Release, and old entries would otherwise mix with the stored
        // ones.
        dicBlockUser.Clear();
        try
        {
            if (OptionManager.Instance.GetStringPrefs(BlockListOption, "", true) is { Length: > 0 } stored)
                foreach (Json entry in Json.Parse(stored))
                    dicBlockUser.TryAdd(entry["userId"].Int, new ChatBlockUserData(entry["userId"].Int, entry["userName"].Text ?? ""));
        }
        catch (JsonException e)
        {
            World.Log.Warning($"{BlockListOption}: {e.Message}");
        }
    }

    public void SaveBlockList() =>
        OptionManager.Instance.Save(BlockListOption, dicBlockUser.Count == 0 ? "" : Json.Write(dicBlockUser.Values), true);

    public bool IsBlockUser(int userId) => dicBlockUser.ContainsKey(userId);

    /// <summary>There is room for 50.</summary>
    public void AddBlockUser(int userId, string userName)
    {
        // A 51st player, or one already listed, changes nothing and causes no write; a known
        // number keeps its first name.
        if (dicBlockUser.Count < MostBlocked && dicBlockUser.TryAdd(userId, new ChatBlockUserData(userId, userName)))
            SaveBlockList();
    }

    public void RemoveBlockUser(int userId)
    {
        if (dicBlockUser.Remove(userId))
            SaveBlockList();
    }

    public void RemoveBlockUserAll()
    {
        dicBlockUser.Clear();
        SaveBlockList();
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK)]
    static bool Block(UIDialogBtn asked)
    {
        if (asked.chatMsg is not { } said)
            return false;
        Instance.AddBlockUser(said.userId, said.userName);
        Chat.Alive()?.SetChatBtnActive(false);
        return true;
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK_REMOVE)]
    static void Unblock(UIDialogBtn asked)
    {
        Instance.RemoveBlockUser(asked.userId);
        // Comes after the removal, so that the open chat reloads the shortened list.
        Chat.Alive()?.LoadBlockList();
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK_REMOVE_ALL)]
    static void UnblockAll(UIDialogBtn asked)
    {
        Instance.RemoveBlockUserAll();
        Chat.Alive()?.LoadBlockList();
    }
}
