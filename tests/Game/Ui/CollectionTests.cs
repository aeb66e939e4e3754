/*
 * Plays through the collection book, the page of a thing and the dialog for choosing one of many,
 * using touches and a local host that answers the requests. A test often changes the player's data
 * on the host, opens a screen, touches it, and then compares the screen, the player's data and the
 * last entry in Forms. Counting Forms before and after shows whether something was sent at all.
 * Choices begin with LoadItemSelect, and for a letter OpenLetter must first have brought it to the
 * player.
 */
using Cairnwake.LocalServices;
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>The collection book, its pages, and the choice of one of many, by touches.</summary>
public sealed class CollectionTests : RequestTest
{
    static DictionaryUISet Book => Hub.DictionaryUI;

    static UIDicItemInfo Page => Hub.UIDicItemInfo;

    public CollectionTests() : base(isVeteran: true) => new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title

    /// <summary>
    /// The wait lets a page or dialog that the touch opens, or an answer it asks for, arrive before
    /// the test looks.
    /// </summary>
    void Touch(Component what)
    {
        Vector3 at = what.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.7f);
    }

    [Fact]
    public void What_was_found_is_rewarded_once_and_then_opens_its_page()
    {
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eDICTIONARY);
        Seconds(2);
        BtnDicInvenIcon found = Book.shelves.Things.First(thing => thing.iconReward.Object.Active);
        // The first touch on a found thing collects its reward and does not open the page; the
        // second one, with the mark gone, does.
        Touch(found);
        Assert.StartsWith($"/user/collect_reward.php isAll=0 collectId={found.itemInfo!.CollectId}", Forms[^1]);
        Assert.Equal((false, false), (found.iconReward.Object.Active, Hub.IsDicItemActive()));
        // The reward's dialog has to go before the icon can be touched again.
        Hub.CloseDialog();
        Seconds(0.5f);
        Touch(found);
        // Opened from the book, the page has no button for choosing, which belongs to letters.
        Assert.Equal((true, found.itemInfo, false), (Hub.IsDicItemActive(), Page.itemInfo, Page.btnPostItemSelect.Object.Active));
        Page.Close();

        Touch(Book.btnCollectAll);
        Assert.Equal((true, false), (Book.btnCollectAll.IsLock, Book.shelves.Things.Any(thing => thing.iconReward.Object.Active)));
        Assert.False(Book.tabs.Object.AllBelow<BtnDicType>().Single(tab => tab.type == DictionaryUISet.eTYPE.eWEAPON).iconNew.Object.Active);
    }

    [Fact]
    public void Whoever_comes_back_from_the_store_finds_what_was_drawn_there()
    {
        // With an empty collection nothing waits for a reward, so the button for all of them is
        // locked.
        Begin(player => player.collectInfo.Clear());
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eDICTIONARY);
        Seconds(2);
        // Things with CollectId 0 are passed over, since the test needs one that can be collected.
        BtnDicInvenIcon sword = Book.shelves.Things.First(thing => thing.itemInfo!.CollectId != 0);
        Assert.Equal((false, true), (sword.IsCollected, Book.btnCollectAll.IsLock));
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eSTORE);
        Seconds(1);
        // The thing arrives while the store is open, so the book has to read the collection again
        // on return; the icon checked is the one found before.
        Begin(player => player.AddThing(sword.itemInfo!.ID));
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal((true, true, false), (sword.IsCollected, sword.iconReward.Object.Active, Book.btnCollectAll.IsLock));
    }

    /// <summary>Each rebirth allows rare gear four levels more.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(4, 1)]
    [InlineData(5, 2)]
    [InlineData(20, 5)]
    [InlineData(99, 5)]
    public void Levels_beyond_the_first_end_need_rebirths(int over, int rebirths)
    {
        ItemInfo rare = ItemManager.Instance.GetItemInfoList().First(item => item.IsGear() && item.m_nGrade == ItemInfo.eGRADE_TYPE.eRARE);
        // Opened with level 0, the page starts at the highest level without a rebirth. From there
        // 4 steps up need one rebirth, the 5th a second, and 20 need all five; at 99 both level
        // and rebirths stop at that end.
        Hub.LoadDicItemInfo(rare, 0, false);
        for (int i = 0; i < over; i++)
            Page.LevelUpDown(BtnLevelUpDown.eTYPE.UP);
        Assert.Equal((Math.Min(rare.MaxLvl(0) + over, rare.MaxLvl(5)), rebirths), (Page.currentLvl, Page.currentTrans));
        // Going down takes the rebirths away too, however high the page stood.
        Page.LevelUpDown(BtnLevelUpDown.eTYPE.DOWN2);
        Page.LevelUpDown(BtnLevelUpDown.eTYPE.DOWN);
        Assert.Equal((1, 0), (Page.currentLvl, Page.currentTrans));
    }

    /// <summary>The player has a letter with a choice, and makes it.</summary>
    PostInfo OpenLetter(int choice)
    {
        // The letter is put into the host's data first and then fetched by a request; without that
        // request Find would return null and the next line would fail.
        Change(player => Host.Data.Add(new Letter { playerId = player.id, attach = $"{choice};1" }));
        Send(new WebMassage.POST());
        PostInfo letter = UserInfo.Instance.m_listPostInfo.Find(post => post.attach.StartsWith($"{choice}"))!;
        Hub.LoadItemSelect(true, choice, letter.id);
        Seconds(0.5f);
        return letter;
    }

    [Fact]
    public void A_letter_lets_the_player_choose_legendary_gear()
    {
        PostInfo letter = OpenLetter(ItemInfo.ChoiceOfLegend);
        // The second sort button leaves the armour, as the check on all icons shows.
        Touch(Hub.UIItemSelectDialog.btnSort[1]);
        BtnDicInvenIcon wanted = Hub.UIItemSelectDialog.shelves.Things.First();
        Assert.All(Hub.UIItemSelectDialog.shelves.Things, thing =>
            Assert.Equal((ItemInfo.eEQUIP_TYPE.eARMOR, ItemInfo.eGRADE_TYPE.eLEGENDARY), (thing.itemInfo!.m_eEquipType, thing.itemInfo.m_nGrade)));
        ItemInfo armour = wanted.itemInfo!;
        // The player may own such a piece already, so the count is compared and not mere presence.
        int before = UserInfo.Instance.ListInventory.Count(item => item.itemInfo == armour);
        // Choosing takes three touches: the icon opens the page, its button asks, and yes sends
        // the choice and uses up the letter.
        Touch(wanted);
        Touch(Page.btnPostItemSelect);
        Touch(Dialog!.btnYes);
        Assert.Equal((before + 1, false, false), (UserInfo.Instance.ListInventory.Count(item => item.itemInfo == armour), Hub.IsItemSelectActive(), Hub.IsDicItemActive()));
        Assert.DoesNotContain(UserInfo.Instance.m_listPostInfo, post => post.id == letter.id);
    }

    /// <summary>There has to be something to begin anew from.</summary>
    [Fact]
    public void Only_a_reborn_hero_can_begin_anew()
    {
        PostInfo letter = OpenLetter(ItemInfo.BeginningAnew);
        UIAdvFace[] cards = [.. Hub.UIItemSelectDialog.shelves.Object.AllBelow<UIAdvFace>()];
        Assert.Equal(UserInfo.Instance.m_listAdvInfo, cards.Select(card => card.advInfo));
        int asked = Forms.Count;
        // A hero without a rebirth brings up a message, and the number of requests stays the same.
        Touch(Array.Find(cards, card => card.advInfo!.trans == 0)!);
        Assert.Equal((TextManager.Instance.GetClientText("CODE_1297"), asked), (Dialog!.labelMemo.Text, Forms.Count));
        // Clears the message away so that the next touch reaches the cards.
        Dialog.Object.Destroy();

        UIAdvFace reborn = Array.Find(cards, card => card.advInfo!.trans > 0)!;
        // Kept apart from the card, because the hero is looked up again once the choice has been
        // made.
        int hero = reborn.advInfo!.id;
        Touch(reborn);
        Touch(Dialog!.btnYes);
        Assert.StartsWith($"/post/adv_init.php isPost=1 postId={letter.id} advInvenId={hero}", Forms[^1]);
        Assert.Equal((0, false), (UserInfo.Instance.GetAdvInfo(hero)!.trans, Hub.IsItemSelectActive()));
    }

    /// <summary>For the arena's defence: the two who are named already are not offered, and nothing is sent before the team is saved.</summary>
    [Fact]
    public void A_weak_hero_is_chosen_beside_the_team()
    {
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eARENA_DEFENSE_SETTING);
        Seconds(2);
        BtnArenaWeakChar[] weak = Hub.AgitUI.UITeamInfo.btnArenaWeakChar;
        // Heroes 1 and 2 fill the two slots, so both must be missing from the offer and it is
        // shorter by two.
        weak[0].Load(1);
        weak[1].Load(2);
        Hub.LoadItemSelect(false, UIItemSelectDialog.WeakHero, 1);
        Seconds(0.5f);
        UIPubFace[] offered = [.. Hub.UIItemSelectDialog.shelves.Object.AllBelow<UIPubFace>()];
        Assert.Equal(PubManager.Instance.GetPubInfoList(true).Count - 2, offered.Length);
        Assert.DoesNotContain(offered, face => face.pubInfo!.HeroIndex is 1 or 2);
        int asked = Forms.Count, chosen = offered[0].pubInfo!.HeroIndex;
        Touch(offered[0]);
        // Slot 1, named when the dialog was opened, takes the chosen hero; slot 0 keeps hero 1,
        // and no request has gone out.
        Assert.Equal((1, chosen, false, asked), (weak[0].ArenaWeakCharIndex, weak[1].ArenaWeakCharIndex, Hub.IsItemSelectActive(), Forms.Count));
    }

    /// <summary>How many tiles can be aimed at, and how many more are hit than the one in the middle; the grid ends after five.</summary>
    [Theory]
    [InlineData(20502, 40, 4)]
    [InlineData(20405, 4, 0)]
    [InlineData(20509, 4, 32)]
    public void A_skill_shows_where_it_reaches(int skill, int aimed, int hit)
    {
        Hub.LoadDicSkillInfo(SkillManager.Instance.GetSkillInfoById(skill)!, 1);
        Seconds(0.5f);
        SkillReach reach = Page.Object.AllBelow<SkillReach>()[0];
        // The middle tile has a colour of its own in both grids and is left out of the counts, so
        // 0 means that a skill hits that tile alone.
        Assert.Equal((aimed, hit), (reach.tile1.Cast<Picture>().Count(tile => tile.Colour == ColorPalette.TILE_YELLOW), reach.tile2.Cast<Picture>().Count(tile => tile.Colour == ColorPalette.TILE_RED)));
        Assert.Equal((ColorPalette.TILE_BLUE, ColorPalette.TILE_PURPLE), (reach.tile1[5, 5].Colour, reach.tile2[5, 5].Colour));
    }

    /// <summary>What a doll gives grows with the level that is looked at; rebirths are not for dolls.</summary>
    [Fact]
    public void A_doll_tells_what_it_gives_at_each_level()
    {
        ItemInfo doll = ItemManager.Instance.GetItemInfoList().First(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL);
        Hub.LoadDicItemInfo(doll, 1, false);
        string first = Page.labelEquipDesc.Text;
        // UP2 goes straight to the highest level, which for a doll is the one without rebirths,
        // and the rebirth label stays empty.
        Page.LevelUpDown(BtnLevelUpDown.eTYPE.UP2);
        Assert.Equal((doll.MaxLvl(0), 0, ""), (Page.currentLvl, Page.currentTrans, Page.labelTrans.Text));
        Assert.NotEqual(first, Page.labelEquipDesc.Text);
    }

    /// <summary>A skill without a row for its level leaves nothing of the one before.</summary>
    [Fact]
    public void Every_foe_has_a_page()
    {
        // One page is used for foe after foe, so a skill name left over from the last one would
        // show up at the first foe without a known skill.
        foreach (CharInfo foe in CharacterInfoManager.Instance.m_DicCharacterInfo.Values.Where(one => one.ID is >= 200000 and < 300000))
        {
            Hub.LoadDicMonstet(foe);
            Assert.Equal(foe.SkillIDs.Any(id => id != 0 && SkillManager.Instance.GetSkillInfoById(id) is not null), Hub.UIDicMonsterInfo.labelSkillName.Text.Length > 0);
        }
        // The animation of the last foe runs for half a second; the test asks no more than that
        // nothing throws.
        Hub.UIDicMonsterInfo.StartSkelAni();
        Seconds(0.5f);
    }
}
