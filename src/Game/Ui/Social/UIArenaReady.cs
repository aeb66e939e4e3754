/*
 * Offers the arena's opponents and leads from one of them to the choice of a team.
 * UIArenaReady.Load turns the server's answer into a sorted list, hands it to the boxes and shows
 * the time until others come. Each UIArenaMatchUserBox keeps its opponent, so that Fight can put
 * his id into an ArenaGoal.
 */
using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>The opponents to choose from, the weakest first, and how long they stay.</summary>
[Screen("ui_arena_ready", ScreenPlace.Front, IsWindow = true)]
public sealed class UIArenaReady : Component
{
    [FromLayout] public UIArenaMatchUserBox[] uiArenaMatchUserBox;
    [FromLayout] public Label labelLimitTime, labelEmptyList;

    public List<PVPUserInfo> listMatchUserInfo { get; } = [];

    /// <summary>When there will be others.</summary>
    public DateTime initDuelistDate { get; private set; }

    public void Load(Json json)
    {
        listMatchUserInfo.Clear();
        // Read gives null for an entry that Parse refuses, and OfType drops it, so the list can be
        // shorter than the answer. Equal scores keep the server's order.
        listMatchUserInfo.AddRange(json["matchUserData"].Select(Read).OfType<PVPUserInfo>().OrderBy(duelist => duelist.m_ArenaScore));
        uiArenaMatchUserBox.Fill(listMatchUserInfo, (box, duelist) => box.Load(duelist));
        labelEmptyList.Object.Active = listMatchUserInfo.Count == 0;
        initDuelistDate = UtilFunc.MomentIn(json["initDuelistDate"]);
        labelLimitTime.Text = UtilFunc.TimeLeft(initDuelistDate);
    }

    static PVPUserInfo? Read(Json told)
    {
        PVPUserInfo duelist = new();
        return duelist.Parse(told) ? duelist : null;
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        // SampleOf wraps the user in a whole answer, so the inner part is taken out and wrapped
        // anew, three times.
        Json user = UIViewUserInfo.SampleOf(UserInfo.Instance)["userInfo"];
        Load(Json.Parse($$"""{"matchUserData":[{{string.Join(',', Enumerable.Repeat($$"""{"userInfo":{{user}} }""", 3))}}],"initDuelistDate":"{{TimeManager.Instance.GetServerTime().AddMinutes(50):yyyy-MM-dd HH:mm:ss}}"}"""));
    }
}

/// <summary>Somebody who could be fought: who it is, whom he brings, and how strong they are together.</summary>
public sealed class UIArenaMatchUserBox : Component
{
    [FromLayout] public ArenaPlayer player;
    [FromLayout] public GuildLine guild;
    [FromLayout] public UIItemIcon uiCreatureFace;
    [FromLayout] public UICharFace[] uiCharFace;
    [FromLayout] public Label labelPower;
    [FromLayout] Cost layoutPay;

    PVPUserInfo duelist = new();

    public void Load(PVPUserInfo duelist)
    {
        this.duelist = duelist;
        player.Load(duelist.m_Name, duelist.m_Level, duelist.FaceId, duelist.BorderId, duelist.m_ArenaScore);
        guild.Load(duelist.GuildId, duelist.GuildName, duelist.GuildBGColor, duelist.GuildMark);
        // A DollId of 0 means that he brings none, and the icon shows the empty place for one.
        if (duelist.DollId != 0)
            uiCreatureFace.SetIcon(duelist.DollId, 0);
        else
            uiCreatureFace.Init((int)eEQUIP_TYPE.eDOLL);
        // The list itself is reordered, so this has to come before the faces are filled from it.
        UtilFunc.Shuffle(duelist.ArenaCharacterList); // nobody is to see how they will stand
        for (int i = 0; i < uiCharFace.Length; i++)
        {
            // Each face is reset first, so those beyond the team's size keep nothing: with three
            // heroes, faces 3 and up are only reset.
            uiCharFace[i].Init();
            if (i < duelist.ArenaCharacterList.Count)
                uiCharFace[i].Load(duelist.ArenaCharacterList[i].AdvInfo, 0);
        }
        (ePAY_TYPE key, int price) = new ArenaGoal().Price;
        // The price comes from a goal without an opponent, so it does not depend on who is chosen.
        layoutPay.Load(key, price);
        // Has to run before the sum below, which reads GetPower from these stats.
        foreach (PvPCharacterInfo hero in duelist.ArenaCharacterList)
            hero.AdvInfo.statInfo.UpdateStat(hero.AdvInfo, false); // as the player's own are counted
        labelPower.Text = UtilFunc.CommaNumberString(duelist.ArenaCharacterList.Sum(hero => hero.AdvInfo.statInfo.GetPower()));
    }

    /// <summary>Chooses the team that will fight this one.</summary>
    public void Fight()
    {
        SoundManager.PlayUi("se_button");
        // The window is hidden only if the choice of a team really began; otherwise it stays for
        // another try.
        if (BtnArena.ChooseTeam(new ArenaGoal(duelist.m_ID)))
            UIManager.Instance.UIArenaReady.Object.Active = false;
    }
}
