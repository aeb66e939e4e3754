/*
 * Tests the animation that follows a work in the forge. Open fills the bag and opens a panel,
 * Order sends the work at once, and when the answer is in, a ForgeAnimation takes the place of the
 * panel until Ok brings the panel back. It first shows what was there before, then runs to
 * IsEndAni by itself or is cut short by PassOver, and has to end in the same state either way,
 * which AssertIsWhole checks. The bag is written as things parted by semicolons, each with its id
 * and then its level, as in 121001 5.
 */
using System.Text.RegularExpressions;
using static Cairnwake.Game.ForgeUISet.eTYPE;

namespace Cairnwake.Tests;

/// <summary>What is played when a work in the forge is done.</summary>
public sealed class ForgeResultTests : ForgeTest
{
    /// <summary>Lays as many of the things into the open panel as it takes, and orders the work without a question.</summary>
    static void Order(params List<ItemSlot> things)
    {
        // What is left over in the list stays in the bag: for eRUNE_UPGRADE only the first thing,
        // the rune, is laid in, and the eight others are merely owned.
        foreach (ItemSlot thing in things.Take(Forge.forgeType is eEQUIP_UPGRADE or eEQUIP_TRANS or eEQUIP_COMBINE ? 2 : Forge.forgeType == eRUNE_MAKE ? 0 : 1))
            Forge.Panel!.LoadMaterialItem(thing);
        Forge.Panel!.Order()!.Send();
    }

    /// <summary>
    /// Drops markup in square brackets, so that [DECFA8]10 becomes 10.
    /// </summary>
    static string Plain(Label label) => Regex.Replace(label.Text, @"\[[^]]*\]", "");

    /// <summary>The result shows the thing as it was during the work, and changed after it, when its panel knows the change too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_result_is_played_and_can_be_cut_short(bool isSkipped)
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 121001 5");
        Touch(Row(things[0]));
        Touch(Row(things[1]));
        Touch(Forge.UIForgeEquipUpgrade.btnForgeUpgradeEquip);
        AnimationUpgrade show = Forge.AniEquipUpgrade;
        Assert.True(show.Object.Active && !show.btnOk.Active && !Forge.UIForgeEquipUpgrade.Object.Active);
        Assert.Contains("1", show.uiItemIcon.labelLvl.Text);
        if (isSkipped)
        {
            Seconds(0.2f); // a second touch on the button is not meant for it
            Touch(show.bgClick);
            Assert.True(show.IsSkipAni && show.btnOk.Active && show.skelObj[0].IsPauseAnimation());
        }
        Seconds(isSkipped ? 1 : 3);
        Assert.True(show.IsEndAni);
        // things[0] is still the same object but has its new level by now, so the label is
        // compared with the level after the work.
        Assert.Equal(UtilFunc.LevelText(things[0].lvl), show.uiItemIcon.labelLvl.Text);
        Assert.Equal(1, show.labelResult!.Alpha);
        Touch(show.btnOk.Get<Widget>()!);
        Assert.True(!show.Object.Active && Forge.UIForgeEquipUpgrade.Object.Active);
        Assert.Same(things[0], Forge.UIForgeEquipUpgrade.itemSlot);
    }

    [Fact]
    public void What_is_too_little_for_a_level_is_told_as_progress()
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "151001; 111001");
        Order(things);
        Seconds(4);
        Assert.Equal(1, things[0].lvl);
        // The progress lies between 1 and 99 percent, and the 2 at the end is the level that was
        // not reached.
        Assert.Matches(@"^[1-9]\d?% .* 2$", Plain(Forge.AniEquipUpgrade.labelResult!));
    }

    /// <summary>
    /// Each result shows first what went into the work, and in the end what came out of it; the numbers are levels, or how many
    /// of something there are.
    /// </summary>
    [Theory]
    [InlineData(eEQUIP_UPGRADE, "111001; 121001 5", "Lv.1", "Lv.LEVEL")]
    [InlineData(eEQUIP_TRANS, "111001; 111001", "Lv.1", "Lv.1")]
    [InlineData(eEQUIP_COMBINE, "111001 3; 111001 4", "Lv.3", "Lv.1")]
    [InlineData(eEQUIP_SPELLGIVE, "111001", "Lv.1", "Lv.1")]
    [InlineData(eRUNE_MAKE, "503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001; 503001", "COUNT", "Lv.1")]
    [InlineData(eRUNE_UPGRADE, "411001; 500002; 500002; 500002; 500002; 500002; 500002; 500002; 500002", "Lv.1", "Lv.2")]
    [InlineData(eDOLL_UPGRADE, "720001 1 5", "Lv.1", "Lv.2")]
    [InlineData(eDOLL_COMPOSE, "720001 1 30", "10", "1")]
    public void Every_result_shows_what_was_and_then_what_is(ForgeUISet.eTYPE work, string bag, string before, string after)
    {
        List<ItemSlot> things = Open(work, bag);
        Order(things);
        Seconds(0.3f);
        ForgeAnimation show = Assert.Single(Forge.layoutInfo.AllBelow<ForgeAnimation>());
        Assert.False(Forge.Panel!.Object.Active);
        // After 0.3 seconds the icon still shows what went in. For eRUNE_MAKE that is no level but
        // the amount of material, which is read from the table.
        Assert.Equal(before.Replace("COUNT", $"{RuneManager.Instance.GetMakeInfo(1)!.MatCnt}"), Plain(show));
        Assert.False(show.btnOk.Active);
        Seconds(4);
        Assert.True(show.IsEndAni && show.btnOk.Active && show.layoutLvl.Active);
        Assert.Equal(after.Replace("LEVEL", $"{things[0].lvl}"), Plain(show));
        show.Ok();
        Assert.True(Forge.Panel.Object.Active && !show.Object.Active);

        // Within this method the local name hides the class's Plain, so the call needs
        // ForgeResultTests in front; a bare Plain would mean the function itself, which takes no
        // Label.
        static string Plain(ForgeAnimation show) => ForgeResultTests.Plain(show.uiItemIcon.labelLvl);
    }

    [Fact]
    public void A_result_that_was_closed_too_early_begins_anew_the_next_time()
    {
        ItemSlot sword = Open(eEQUIP_SPELLGIVE, "111001")[0];
        AnimationSpellGive show = Forge.AniEquipSpellGive;
        for (int round = 0; round < 2; round++)
        {
            Order(sword);
            Seconds(0.3f);
            // The second round is the real test: blackness and line must be back at 0, and one
            // ParticleEffect, not two, must lie at the icon.
            Assert.Equal((0, 0), (show.bgBlack.Alpha, show.uiSpellgiveBox[0].Pose.Scale.X));
            Assert.Single(show.panelItemIcon.Object.AllBelow<ParticleEffect>());
            show.bgClick.PassOver();
            // 20 frames are a third of a second, too short for the end to be reached after
            // PassOver, so Ok closes the result halfway.
            Frames(20);
            Assert.False(show.IsEndAni);
            show.Ok();
        }
    }

    [Fact]
    public void The_place_to_fill_shines_again_after_a_result()
    {
        List<ItemSlot> things = Open(eEQUIP_COMBINE, "111001; 111001");
        Order(things);
        Seconds(4);
        Forge.AniEquipCombine.Ok();
        Frames(5);
        Assert.True(Forge.Panel!.Object.GetBelow<ParticleEffect>()!.IsPlaying);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    [InlineData(0.7f)]
    [InlineData(1.4f)]
    [InlineData(3)]
    public void Whenever_a_result_is_cut_short_it_ends_the_same(float moment)
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 121001 5");
        Order(things);
        Seconds(0.3f);
        AnimationUpgrade show = Forge.AniEquipUpgrade;
        Seconds(moment);
        show.bgClick.PassOver();
        Seconds(1.5f);
        Assert.True(show.IsEndAni && show.btnOk.Active);
        // Single also proves that the material is gone at the server; the level shown must be the
        // one stored there.
        Assert.Equal(UtilFunc.LevelText(Assert.Single(Stored.invenInfo).lvl), show.uiItemIcon.labelLvl.Text);
        Assert.Equal([things[0]], Bag);
    }

    /// <summary>Whenever the player passes over the work: it stands still and is silent, and the end is the same, with one chime.</summary>
    [Theory]
    [InlineData(eEQUIP_COMBINE, 0.05f)] // before the first piece was seen
    [InlineData(eEQUIP_COMBINE, 0.7f)] // while the second comes
    [InlineData(eEQUIP_COMBINE, 1.9f)]
    [InlineData(eEQUIP_SPELLGIVE, 0.05f)]
    [InlineData(eEQUIP_SPELLGIVE, 1.2f)] // the chime was heard already
    [InlineData(eDOLL_UPGRADE, 0.5f)]
    public void The_work_can_be_passed_over_at_any_moment(ForgeUISet.eTYPE work, float moment)
    {
        List<ItemSlot> things = Open(work, work == eDOLL_UPGRADE ? "720001 1 5" : "111001 3; 111001 4");
        Order(things);
        // Listening ends when the animation appears, at the latest after 10 seconds, so moment
        // counts from its start however long the answer took.
        List<string> heard = Hear(10, until: () => Forge.layoutInfo.AllBelow<ForgeAnimation>().Count > 0);
        ForgeAnimation show = Forge.layoutInfo.AllBelow<ForgeAnimation>()[0];
        heard.AddRange(Hear(moment));
        Assert.False(show.btnOk.Active);

        show.bgClick.PassOver();
        heard.AddRange(Hear(0.1f));
        Assert.True(show.btnOk.Active && show.skelObj.All(figure => figure.IsPauseAnimation()));
        Assert.DoesNotContain(World.Scene.All<SoundObject>(), sound => sound.IsPlaying && sound.Name == "se_skill_levelup");
        Assert.DoesNotContain(show.panelItemIcon.Object.AllBelow<ParticleEffect>(), effect => effect.IsPlaying);
        heard.AddRange(Hear(1.2f));
        // heard covers the time before and after the pass-over: the chime must still come if it
        // was skipped, and not come again if it had rung.
        Assert.Single(heard, "se_item_light");
        AssertIsWhole(show);
    }

    /// <summary>All that there is to see is there.</summary>
    static void AssertIsWhole(ForgeAnimation show)
    {
        Assert.True(show.IsEndAni && show.btnOk.Active && show.layoutLvl.Active);
        Assert.Equal((1, 1, 1), (show.bgBlack.Alpha, show.panelItemIcon.Alpha, show.panelItemIcon.Pose.Scale.X));
        // A result without labelResult passes, and so does one without a UISpellGiveBox, as
        // Assert.All accepts an empty list.
        Assert.Equal(1, show.labelResult == null ? 1 : show.labelResult.Alpha);
        Assert.All(show.Object.AllBelow<UISpellGiveBox>(), line => Assert.Equal(1, line.Pose.Scale.X));
    }

    /// <summary>The names of the sounds that begin meanwhile.</summary>
    List<string> Hear(float seconds, Func<bool>? until = null)
    {
        List<string> heard = [];
        // Sounds are sampled frame by frame, and one counts only in the frame where its play time
        // is 0, so a long sound is heard once. Without until, the comparison of null with true
        // lets the loop run for the whole time.
        for (float gone = 0; gone < seconds && until?.Invoke() != true; gone += 1 / 60f)
        {
            Frames(1);
            heard.AddRange(World.Scene.All<SoundObject>().Where(sound => sound.IsPlaying && sound.GetPlayTime() == 0).Select(sound => sound.Name));
        }
        return heard;
    }

    /// <summary>What was ordered is done once and lies in the bag; wherever the player is by now, nothing is offered that is gone.</summary>
    [Theory]
    [InlineData("another work")]
    [InlineData("the town")]
    [InlineData("the store")]
    public void A_result_can_come_when_the_player_is_elsewhere(string place)
    {
        List<ItemSlot> things = Open(eEQUIP_UPGRADE, "111001; 121001 5; 111001");
        Order(things);
        if (place == "another work")
        {
            Forge.LoadForgeMenu(eSELL, null);
            // The material is laid into the selling panel before the answer has used it up, so the
            // panel must let go of it later.
            Forge.Panel!.LoadMaterialItem(things[1]);
        }
        else
        {
            Hub.ChangeMainMenuUI(place == "the town" ? UIManager.eMAINMENU_STATE.eLOBBY : UIManager.eMAINMENU_STATE.eSTORE);
        }
        Seconds(1);
        Assert.True(things[0].lvl > 1);
        Assert.DoesNotContain(things[1], Bag);
        if (place != "another work")
            Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE);
        Seconds(1);
        Assert.Empty(Forge.layoutInfo.AllBelow<ForgeAnimation>());
        Assert.DoesNotContain(things[1], Forge.comListItemSlot);
        Assert.False(Forge.Panel != null && (!Forge.Panel.Object.Active || Forge.Panel.IsMaterial(things[1])));
    }

    [Fact]
    public void Whoever_leaves_during_a_result_finds_it_at_its_end()
    {
        ItemSlot sword = Open(eEQUIP_SPELLGIVE, "111001")[0];
        Order(sword);
        Seconds(0.3f);
        Forge.AniEquipSpellGive.bgClick.PassOver();
        Frames(20);
        // The player leaves while the end is still running, and the 2 frames after the return are
        // too few to play the rest, so the result can't simply go on from where it stood.
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE);
        Seconds(0.5f);
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFORGE);
        Frames(2);
        AssertIsWhole(Forge.AniEquipSpellGive);
    }

    /// <summary>The store is only a touch away while a result is shown.</summary>
    [Fact]
    public void The_panel_knows_what_came_while_its_result_was_shown()
    {
        // Seals is the number under which the store sells, Seal the id of the item that arrives in
        // the bag, here 5 of them.
        const int Seals = 809, Seal = 506001;
        Touch(Row(Open(eEQUIP_SPELLGIVE, "111001")[0]));
        Touch(Forge.UIForgeEquipSpellgive.btnForgeSpellGive);
        Seconds(5);
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE, new StoreArgs(StoreTapButton.eTYPE.eETC));
        Seconds(2);
        Send(new WebMassage.BUY_ITEM(Seals, false, false));
        Seconds(2);
        Hub.CloseDialog();
        Hub.BackToMenu();
        Seconds(2);
        Touch(Forge.AniEquipSpellGive.btnOk.Get<Widget>()!);
        Assert.True(Forge.UIForgeEquipSpellgive.Object.ActiveInScene);
        // The label belongs to the panel that was hidden during the purchase; it must show the new
        // count once Ok brings the panel back.
        Assert.Equal((5, "5"), (UserInfo.Instance.GetItemCountByItemId(Seal), Forge.UIForgeEquipSpellgive.labelLockCnt.Text));
    }

    /// <summary>A rebirth gives what the table says, in whole percents; halves go to the even neighbour.</summary>
    [Theory]
    [InlineData(eEQUIP_TRANS, 111001, 0.125f, "Weapon Damage +12%")]
    [InlineData(eEQUIP_TRANS, 211001, 0.15f, "Armour Health +15%")]
    [InlineData(eRUNE_UPGRADE, 411001, 2, "+|")]
    [InlineData(eRUNE_UPGRADE, 411001, 3, "+")]
    [InlineData(eRUNE_UPGRADE, 411001, -5, "")] // in vain
    public void A_result_tells_what_was_gained(ForgeUISet.eTYPE work, int id, float what, string told)
    {
        // The parameter what has two meanings: for eEQUIP_TRANS the factor, and for eRUNE_UPGRADE
        // the level, with a minus for a failure. So -5 makes a rune of level 5 whose next label
        // stays Lv.5, while 3 leads to Lv.4.
        ItemSlot thing = Open(work, $"{id} {(work == eRUNE_UPGRADE ? Math.Abs(what) : 1)} 0 1")[0];
        ForgeAnimation show = work == eEQUIP_TRANS ? Forge.AniEquipTrans : Forge.AniRuneUpgrade;
        show.Object.Active = true;
        if (show is AnimationTrans reborn)
        {
            // Set in the table's entry for this grade and the first rebirth, since Load is given
            // no factor: 0.125 is 12.5 percent and is shown as 12.
            typeof(LevelInfo).GetProperty(nameof(LevelInfo.transFactor))!.SetValue(ItemLevelUpManager.Instance.GetTransInfo(thing.itemInfo.Grade, 1), what);
            reborn.Load(thing, 0);
            Assert.Equal(told, Plain(show.labelResult!));
            return;
        }
        AnimationRuneUpgrade rune = (AnimationRuneUpgrade)show;
        rune.Load(thing, thing.lvl, what > 0);
        // Only the plus signs and line breaks are left: +| is one gain followed by a line break,
        // and a failure leaves nothing.
        Assert.Equal(told, Regex.Replace(Plain(show.labelResult!).Replace("\r\n", "|"), @"[^+|]", ""));
        Assert.Equal((what > 0, $"Lv.{thing.lvl + (what > 0 ? 1 : 0)}"), (rune.labelChangeStatTitle.Object.Active, Plain(rune.labelNext)));
    }
}
