using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>Something that is done with the hero whom the tavern shows. Without one nothing is asked.</summary>
public abstract class TavernRequest(string script, string field) : PacketBase
{
    protected static PubUISet Tavern => Screens.PubUI;

    public override void Send()
    {
        if (Tavern.charInfo is not { } hero)
            return;
        Form form = new() { { field, hero.ID } };
        Ask(form);
        Post(script, form);
    }

    protected virtual void Ask(Form form) { }
}

/// <summary>Hires the hero.</summary>
public sealed class EMPL_ADV() : TavernRequest("/pub/empl_adv.php", "emplAdvId")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEMPLOY)]
    static PacketBase? Chosen(UIDialogBtn asked) => new EMPL_ADV();

    // So many heroes make an achievement of the platform.
    const int ManyHeroes = 20;
    const string ManyHeroesAchievement = "heroes_20";

    public override void Recv(WebCall resp, Json json)
    {
        AdvInfo? hero = json.Has("insertAdvInfo") ? User.AddAdv(json["insertAdvInfo"]) : null;
        Guide(eTYPE.eEMPL, User.m_listAdvInfo.Count);
        MergeUserAndShow(json);
        if (json.Has("updateTeamInfo"))
            User.GetTeamInfo(json["updateTeamInfo"]["id"].Int)?.Update(json["updateTeamInfo"]);
        MergeFloor(json);
        MergeItems(json);
        if (hero is not null)
            Screens.ShowEMPLPopup(hero.charInfo);
        if (User.m_listAdvInfo.Count >= ManyHeroes)
            LoginManager.Instance.SetAchieveVal(ManyHeroesAchievement, 100);
        Screens.IsOpenAdvPackage |= json.Has("isOpenAdvPackage");
    }
}

/// <summary>Invites the hero to a meal.</summary>
public sealed class ENTERTAIN_MEAL() : TavernRequest("/pub/entertain_meal.php", "entertainMealCharId")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eENTERTAIN_MEAL)]
    static PacketBase? Chosen(UIDialogBtn asked) => new ENTERTAIN_MEAL();

    public override void Recv(WebCall resp, Json json)
    {
        Guide(eTYPE.eADV_MEAL);
        MergeUserAndShow(json);
    }
}

/// <summary>Takes the reward of one of the four ways to a hero's heart. On the first one, so many of the hero's pieces are given for it.</summary>
public sealed class PUB_ACHIEVEMENT(int index, int useCnt) : TavernRequest("/pub/pub_achievement.php", "intimacyCharId")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eINTIMACY_USE_PIECE)]
    static PacketBase? Chosen(UIDialogBtn asked) => new PUB_ACHIEVEMENT(asked.slotNum, 0);

    const int Pieces = 1;

    protected override void Ask(Form form)
    {
        form.Add("index", index);
        if (index == Pieces)
            form.Add("useCnt", useCnt);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        if (Screens.IsItemPieceDialogActive())
            Screens.CloseDialog();
        ShowNotices();
    }
}

/// <summary>Asks what players say of a hero: the first page, or the next one.</summary>
public sealed class LIST_PUB_APPRAISAL(bool bInit, int charIndex) : PacketBase
{
    public override void Send() => Post("/pub/list_appraisal.php", new Form { { "charIndex", charIndex }, { "init", bInit }, { "page", Screens.PubUI.AppraisalPage } });

    public override void Recv(WebCall resp, Json json)
    {
        if (bInit)
            Screens.PubUI.LoadAppraisal(json);
        else if (json.Has("pubAppraisalInfo"))
            Screens.PubUI.LoadAppraisalList(json);
    }
}

/// <summary>Agrees with what somebody says of a hero (1), or doesn't (-1).</summary>
public sealed class LIKE_PUB_APPRAISAL(UIPubAppraisalBox box, int like) : PacketBase
{
    readonly PubAppraisalInfo? info = box.AppraisalInfo;

    public override void Send()
    {
        if (info is not null)
            Post("/pub/like_appraisal.php", new Form { { "userAppraisalId", info.Id }, { "like", like } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (!json.Has("updateAppraisalInfo"))
            return;
        info!.Parse(json["updateAppraisalInfo"][0]);
        if (box != null && box.AppraisalInfo == info) // or the list has gone on, and the row is another's
            box.Load(info);
    }
}

/// <summary>Says something of a hero, with one to five stars.</summary>
public sealed class WRITE_PUB_APPRAISAL(int charIndex, string comment, int starCnt) : PacketBase
{
    public override void Send() => Post("/pub/write_appraisal.php", new Form { { "charIndex", charIndex }, { "comment", comment }, { "starCnt", starCnt } });

    public override void Recv(WebCall resp, Json json)
    {
        foreach (Json entry in json["pubInfo"])
        {
            if (PubManager.Instance.GetPubInfo(HeroId.Of(entry["charIndex"].Int)) is not { } row)
                continue;
            row.AveRate = entry["aveRate"].Text ?? "";
            if (Screens.IsPubActive())
                Screens.PubUI.LoadAveRate(row.AveRate);
        }
        if (json["updateUserInfo"].Has("addGold"))
        {
            MergeUser(json);
            PlaySound();
            ShowRewards(json, "CODE_1286");
            ShowNotices();
        }
        Screens.PubUI.LoadAppraisal(json);
    }
}
