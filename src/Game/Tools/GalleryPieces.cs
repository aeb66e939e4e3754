/*
 * Puts tabs, prices, counters, material rows and a result sequence into sample states. Created
 * loads the fixed values; Started chooses a side tab, plays the sequence that Forge describes and
 * fills the skill list. GalleryTab takes its caption from its text, which the calls here also use
 * to find the tab to choose.
 */
namespace Cairnwake.Game;

/// <summary>The pieces that screens are put together from, and that do something: tabs, prices, counters and how a success ends.</summary>
public sealed class GalleryPieces : Component
{
    [FromLayout] TabGroup sideTabs, smallTabs;
    [FromLayout] Cost payable, dear;
    [FromLayout] Component btnPay, btnDear, btnLocked;
    [FromLayout] Counter counter;
    [FromLayout] SuperScrollTableWrapper skills;
    [FromLayout] MaterialRow[] materials;
    [FromLayout] ResultSequence sequence;
    [FromLayout] Label[] lines;

    protected override void Created()
    {
        // Lies between the two prices below, so one can be paid and the other can't. It changes
        // the shared player data.
        UserInfo.Instance.gold = 5000;
        payable.Load(ePAY_TYPE.eGOLD, 2400);
        dear.Load(ePAY_TYPE.eGOLD, 24000);
        btnLocked.SetLock(true);
        counter.Load(1, 20, 7);
        materials[0].Load(500002, 3);
        materials[1].Load(503001, 40000);
        smallTabs.Choose<GalleryTab>(tab => tab.text == "GALLERY_BY_LEVEL");
    }

    protected override void Started()
    {
        sideTabs.Choose<GalleryTab>(tab => tab.text == "GALLERY_SPEED");
        sideTabs.StartAni();
        sequence.Play(Forge());
        ShowSkills();
    }

    /// <summary>What they do takes one line or many.</summary>
    void ShowSkills()
    {
        List<CharInfo> heroes = UserInfo.Instance.m_listAdvInfo.ConvertAll(hero => hero.charInfo);
        // Set before the list is spawned. Rows match heroes by index, and each hero needs at least
        // one skill.
        skills.SetRefreshCallback((row, index) => row.Get<Label>()!.Text = SkillManager.Instance.GetSkillDesc(heroes[index].SkillIDs[0], 1, ColorPalette.TEXT_BROWN_COLOR_16));
        skills.SpawnNewList(skills.Object.Find("row"), heroes.Count, 0);
    }

    Steps Forge()
    {
        yield return sequence.Pause(0.3f);
        yield return sequence.ShowLines(lines);
    }
}

/// <summary>A tab with a text, which chooses itself.</summary>
public sealed class GalleryTab : UITabBase
{
    public string text = "";

    protected override void Created()
    {
        base.Created();
        labelText.Text = TextManager.Instance.GetClientText(text);
    }

    /// <summary>
    /// Goes through the group above, comparing by identity, so two tabs with the same text stay
    /// apart.
    /// </summary>
    protected override void Open() => Object.GetAbove<TabGroup>()!.Choose<GalleryTab>(tab => tab == this);
}
