/*
 * Lists what players say of the tavern's hero, page by page, and sends the player's own words.
 * Toggle asks the server, and LoadAppraisal opens the panel with the answer and starts the list
 * afresh. When the list raises Wanted, NextPage asks for more and LoadAppraisalList appends it.
 * AppraisalPage counts the loaded pages, and Append weighs it against MaxAppraisalPage to decide
 * whether more is offered. The answer to Write goes through LoadAppraisal as well, so the list
 * then begins again.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>What players say of a hero, the newest first, and a line for one's own words. More comes when the end of the list is reached.</summary>
public sealed class PubAppraisal : Component
{
    const int OnPage = 10, MostPages = 10, MostStars = 5;

    [FromLayout] public Label labelAppraisalTitle, labelEmpty;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public ScrollArea scrollViewAppraisal;
    [FromLayout] public RowList wrapperAppraisal;
    PagedList pages = null!;
    [FromLayout] public Choice popupStarCnt;
    [FromLayout] public TextField inputAppraisal;

    readonly List<PubAppraisalInfo> listAppraisalInfo = [];

    /// <summary>How many pages are there, of how many.</summary>
    public int AppraisalPage { get; private set; } = 1;
    public int MaxAppraisalPage { get; private set; } = 1;

    static TextManager Texts => TextManager.Instance;

    protected override void Created()
    {
        wrapperAppraisal.Fill = (row, index) => row.Get<UIPubAppraisalBox>()!.Load(listAppraisalInfo[index]);
        pages = wrapperAppraisal.Get<PagedList>()!;
        pages.Wanted += NextPage;
        // Entries run from five stars down to one, so entry 0 means 5 and entry 4 means 1; Write
        // turns the index back the same way.
        popupStarCnt.Entries = [.. Enumerable.Range(0, MostStars).Select(less => Texts.GetClientText("CODE_587", $"{MostStars - less}"))];
        popupStarCnt.Index = 0;
    }

    /// <summary>It opens with the server's answer.</summary>
    public void Toggle(PubUISet tavern)
    {
        if (Object.Active)
            Close();
        else if (tavern.charInfo is not null)
            Ask(tavern);
    }

    /// <summary>What is said of the hero whom the tavern shows now.</summary>
    internal void Ask(PubUISet tavern) =>
        new LIST_PUB_APPRAISAL(true, tavern.charInfo!.HeroIndex, AppraisalPage).Then(tavern, answer => LoadAppraisal(answer, tavern.userPubInfo)).Send();

    public void Close() => Object.Active = false;

    /// <summary>Who knows the hero well enough can have a word on it.</summary>
    static bool IsHeard(UserPubInfo? record) => record?.advInfo is { trans: > 0 };

    /// <summary>Begins with the first page.</summary>
    public void LoadAppraisal(Json json, UserPubInfo? record)
    {
        Object.Active = true;
        UtilFunc.SetTitle(labelAppraisalTitle, iconTitleLeft, iconTitleRight, 15, true);
        popupStarCnt.Index = 0;
        inputAppraisal.Value = "";
        // The field is open only to players who own the hero and have had it reborn at least once;
        // the placeholder differs for the others.
        inputAppraisal.TakesTouches = IsHeard(record);
        inputAppraisal.Placeholder = Texts.GetClientText(IsHeard(record) ? "CODE_1283" : "CODE_1284");
        // An answer without a count leaves the last known number of pages standing.
        if (json.Has("maxAppraisalCount"))
            MaxAppraisalPage = PagesOf(json["maxAppraisalCount"].Int);
        // Page and entries are reset before Append, which works out from both whether more can
        // come.
        AppraisalPage = 1;
        listAppraisalInfo.Clear();
        Append(json, isAnother: true);
        labelEmpty.Object.Active = listAppraisalInfo.Count == 0;
    }

    /// <summary>
    /// Rounds up: 10 entries make 1 page and 11 make 2. None at all still gives 1, since -1 / 10 is
    /// 0 in whole numbers.
    /// </summary>
    internal static int PagesOf(int count) => (count - 1) / OnPage + 1;

    public void LoadAppraisalList(Json json)
    {
        // An answer without entries changes nothing, so the page count still matches what is
        // listed.
        if (!json.Has("pubAppraisalInfo"))
            return;
        // Counted up first, because Append compares it with the last page.
        AppraisalPage++;
        Append(json, isAnother: false);
    }

    void Append(Json json, bool isAnother)
    {
        foreach (Json entry in json["pubAppraisalInfo"])
        {
            PubAppraisalInfo info = new();
            info.Parse(entry);
            listAppraisalInfo.Add(info);
        }
        // While pages remain, the second number is the length that another full page would give;
        // otherwise it is 0. With 3 pages of 10, page 1 passes 10 and 20, and page 3 passes 30 and
        // 0. MostPages ends the list at page 10, however many there are.
        pages.Load(listAppraisalInfo.Count, AppraisalPage < Math.Min(MostPages, MaxAppraisalPage) ? listAppraisalInfo.Count + OnPage : 0, isAnother);
    }

    void NextPage()
    {
        if (Object.GetAbove<PubUISet>()!.charInfo is { } hero)
            new LIST_PUB_APPRAISAL(false, hero.HeroIndex, AppraisalPage).Then(this, LoadAppraisalList).Send();
    }

    public void Write(PubUISet tavern)
    {
        // Players who may not write get a notice, and nothing is sent. For the others the stars
        // are 5 less the chosen entry, so entry 2 sends 3; a negative index counts as entry 0 and
        // sends 5.
        if (!IsHeard(tavern.userPubInfo))
            DialogManager.Notice(Texts.GetClientText("CODE_1284"));
        else
            new WRITE_PUB_APPRAISAL(tavern.charInfo!.HeroIndex, inputAppraisal.Value, MostStars - Math.Max(0, popupStarCnt.Index)).Then(this, answer =>
            {
                tavern.LoadAveRate(tavern.pubInfo!.AveRate);
                LoadAppraisal(answer, tavern.userPubInfo);
                // The reward window appears only when the answer carries gold.
                if (answer["updateUserInfo"].Has("addGold"))
                    UIManager.Instance.ShowRewards(answer, "CODE_1286");
            }).Send();
    }
}
