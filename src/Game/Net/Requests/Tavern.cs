using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>Something that is done with a hero of the tavern, by its first row in the tables. Without one nothing is asked.</summary>
public abstract class TavernRequest(string script, string field, int heroId) : PacketBase
{
    public override void Send()
    {
        if (heroId == 0)
            return;
        Form form = new() { { field, heroId } };
        Ask(form);
        Post(script, form);
    }

    protected virtual void Ask(Form form) { }
}

public sealed class EMPL_ADV(int heroId) : TavernRequest("/pub/empl_adv.php", "emplAdvId", heroId)
{
    // So many heroes make an achievement of the platform.
    const int ManyHeroes = 20;
    const string ManyHeroesAchievement = "heroes_20";

    public override void Recv(WebCall resp, Json json)
    {
        MergeNewHero(json);
        MergeItems(json);
        MergeFloor(json);
        MergeUserAndShow(json);
        if (json.Has("updateTeamInfo"))
            User.GetTeamInfo(json["updateTeamInfo"]["id"].Int)?.Update(json["updateTeamInfo"]);
        if (User.m_listAdvInfo.Count >= ManyHeroes)
            LoginManager.Instance.SetAchieveVal(ManyHeroesAchievement, 100);
        User.HasNewOffer |= json.Has("isOpenAdvPackage");
    }
}

/// <summary>Invites the hero to a meal.</summary>
public sealed class ENTERTAIN_MEAL(int heroId) : TavernRequest("/pub/entertain_meal.php", "entertainMealCharId", heroId)
{
    public override void Recv(WebCall resp, Json json)
    {
        Guide(eTYPE.eADV_MEAL);
        MergeUserAndShow(json);
    }
}

/// <summary>Takes the reward of one of the four ways to a hero's heart. On the first one, so many of the hero's pieces are given for it.</summary>
public sealed class PUB_ACHIEVEMENT(int heroId, int index, int useCnt) : TavernRequest("/pub/pub_achievement.php", "intimacyCharId", heroId)
{
    const int Pieces = 1;

    protected override void Ask(Form form)
    {
        form.Add("index", index);
        if (index == Pieces)
            form.Add("useCnt", useCnt);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}

/// <summary>Asks what players say of a hero: anew, or the page after those that are there.</summary>
public sealed class LIST_PUB_APPRAISAL(bool bInit, int charIndex, int page) : PacketBase
{
    public override void Send() => Post("/pub/list_appraisal.php", new Form { { "charIndex", charIndex }, { "init", bInit }, { "page", page } });

    public override void Recv(WebCall resp, Json json) { }
}

/// <summary>Agrees with what somebody says of a hero (1), or doesn't (-1).</summary>
public sealed class LIKE_PUB_APPRAISAL(PubAppraisalInfo info, int like) : PacketBase
{
    public override void Send() => Post("/pub/like_appraisal.php", new Form { { "userAppraisalId", info.Id }, { "like", like } });

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("updateAppraisalInfo"))
            info.Parse(json["updateAppraisalInfo"][0]);
    }
}

/// <summary>Says something of a hero, with one to five stars. The first time is rewarded.</summary>
public sealed class WRITE_PUB_APPRAISAL(int charIndex, string comment, int starCnt) : PacketBase
{
    public override void Send() => Post("/pub/write_appraisal.php", new Form { { "charIndex", charIndex }, { "comment", comment }, { "starCnt", starCnt } });

    public override void Recv(WebCall resp, Json json)
    {
        foreach (Json entry in json["pubInfo"])
            if (PubManager.Instance.GetPubInfo(HeroId.Of(entry["charIndex"].Int)) is { } row)
                row.AveRate = entry["aveRate"].Text ?? "";
        MergeUserAndShow(json);
    }
}
