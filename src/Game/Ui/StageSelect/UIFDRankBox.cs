namespace Cairnwake.Game;

/// <summary>A place in a ranking of the fissures: a player, and the heroes who have come so far.</summary>
public sealed class UIFDRankBox : Component
{
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Label labelUserName;
    [FromLayout] public GuildLine guild;
    [FromLayout] public Picture[] iconClearMem;

    /// <summary>As the server tells of it. Without a guild its members are missing.</summary>
    public void Load(Json json)
    {
        Get<RankRow>()!.Load(json["rank"].Int);
        // The first of all faces are those of the leaders, in the order of their jobs.
        uiUserBorderBox.Load(json["leaderJobId"].Int, json["borderId"].Int, false, 0);
        labelUserName.Text = $"{UtilFunc.LevelText(json["lvl"].Int)} {Markup.Literal(json["name"].Text ?? "")}";
        guild.Load(json["guildId"].Int, $"Lv.{json["guildLvl"].Int} {json["guildName"].Text}", json["guildBgColor"].Int, json["guildMark"].Int);
        iconClearMem.Fill(XmlRow.Ints(json["clearMemIds"].Text ?? ""), (face, hero) => face.Image = $"adv_face_{hero}");
    }

    [Sample]
    void Sample() => Load(Json.Parse("""
        {"rank":4,"borderId":3,"leaderJobId":2,"lvl":53,"name":"Tobias","guildId":1,"guildLvl":7,"guildName":"Lanterns","guildBgColor":3,"guildMark":2,"clearMemIds":"6;1;4;12"}
        """));
}
