/*
 * Drives what is drawn over a battle: numbers and words through Hud.Show and Hud.Say, marks for
 * weak points, bars over units, hit counters, and the bar and name of a boss. The constructor
 * loads the characters and makes the pool and the screens before it takes the panel from Hub. Time
 * moves only when a test calls World.Frame, directly or through helpers such as Watch and Pass.
 * Results are mostly read from the RestoreList of a pool, which holds what is in use and empties
 * as things are given back.
 */
using static Cairnwake.Game.DamageInfo.eTYPE;

namespace Cairnwake.Tests;

/// <summary>What lies over the field: when numbers come, how they look, and which bar lies over which.</summary>
public sealed class OverlayTests : BoardTest
{
    readonly DungeonCamPanel panel;

    public OverlayTests()
    {
        CharacterInfoManager.Instance.Parse("CharacterData");
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleScreens.Create();
        panel = Hub.DungeonCamPanel!;
    }

    static BattleHud Hud => PlayManager.Instance.Hud;

    Unit Foe(string tile, int row = 0)
    {
        // Row 0 leaves the plain unit of Stand. Any other row sets the same unit up again as that
        // character, with the status and tile it already has.
        Unit foe = Stand(tile, BattleObject.DEFAULT_MONSTER_GROUP);
        if (row != 0)
            foe.SettingObject(eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, row, foe.Status, Tile(tile), BattleObject.DEFAULT_MONSTER_GROUP, false, false, null);
        // A known animation to start from, so that a flinch shows as a change of name.
        foe.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        return foe;
    }

    static DamageInfo Hit(BattleObject target, int value, DamageInfo.eTYPE type = eSETTING_DAMAGE) => new(null, target, type, BattleAttribute.eTYPE.eHACK, value);

    /// <summary>
    /// Builds a new list at each call, so an index into it counts only for that moment. Numbers
    /// that are not active are left out.
    /// </summary>
    static List<UI_Battle_Damage> Seen => [.. ResourceManager.Instance.m_UIBattleDamagePool!.RestoreList.Where(number => number.Object.Active)];

    /// <summary>When each of the numbers is first seen, in hundredths of a second.</summary>
    Dictionary<string, int> Watch(int hundredths)
    {
        Dictionary<string, int> first = [];
        for (int at = 0; at <= hundredths; at++)
        {
            // Looks before the frame is run, so what is visible at once gets 0. The text is the
            // key and only its first sighting is kept, so numbers watched together need different
            // texts. One frame more is run than hundredths asked for.
            foreach (UI_Battle_Damage number in Seen)
                first.TryAdd(number.DamageLabel.Text, at);
            World.Frame(0.01f);
        }
        return first;
    }

    [Theory]
    [InlineData(200004, 25)]
    [InlineData(600001, 10)] // the boss of a raid, whom many hit
    public void Numbers_over_one_come_one_after_the_other(int row, int apart)
    {
        // Numbers wait only for others over the same unit: 1 and 4 are both seen at 0, though
        // three are queued over the first foe.
        Unit foe = Foe("2,2", row), other = Foe("5,5");
        foreach (int value in (int[])[1, 2, 3])
            Hud.Show(Hit(foe, value));
        Hud.Show(Hit(other, 4));
        Dictionary<string, int> first = Watch(60);
        Assert.Equal((0, 0), (first["1"], first["4"]));
        // Each wait may end up to one frame late, and the delays add up. At 25 apart, the second
        // may come at 25 or 26 and the third from 50 to 52.
        Assert.InRange(first["2"], apart, apart + 1);
        Assert.InRange(first["3"], 2 * apart, 2 * apart + 2);
        // Long enough for all four to fade, after which the pool must have everything back.
        Watch(140);
        Assert.Empty(ResourceManager.Instance.m_UIBattleDamagePool!.RestoreList);
    }

    [Fact]
    public void What_waits_is_forgotten_when_a_round_ends()
    {
        Unit foe = Foe("2,2");
        Hud.Show(Hit(foe, 1));
        Hud.Show(Hit(foe, 2));
        // Drops the 2, which is still waiting, but leaves the 1 on screen. The 3 is then seen
        // without a frame being run, so the wait itself is forgotten too.
        panel.ClearDamageUI();
        Hud.Show(Hit(foe, 3));
        Assert.Equal(["1", "3"], Seen.Select(number => number.DamageLabel.Text));
    }

    [Fact]
    public void The_flinch_comes_with_the_number()
    {
        Unit foe = Foe("2,2");
        // Damage of this type shows its number at once but causes no flinch, so the idle animation
        // goes on.
        Hud.Show(Hit(foe, 1, eDOT_DAMAGE));
        Assert.Equal(GlobalVariable.STR_ANI_IDLE1, foe.m_Skel.CurrentAniName);
        // This one would cause a flinch, but its number waits behind the first. The animation must
        // change only once that wait is over, which the 27 frames of Watch(26) cover.
        Hud.Show(Hit(foe, 2));
        Assert.Equal(GlobalVariable.STR_ANI_IDLE1, foe.m_Skel.CurrentAniName);
        Watch(26);
        Assert.Equal(GlobalVariable.STR_ANI_DAMAGE2, foe.m_Skel.CurrentAniName);
    }

    [Fact]
    public void Who_is_on_his_way_does_not_stop_to_flinch()
    {
        Unit foe = Foe("2,2");
        Act(foe, 5);
        // The path is given before the state starts, so that he is already under way when the hit
        // is shown.
        foe.AddPath(Tile("3,2"));
        foe.StartState(StateBase.eSTATE.eMOVE);
        Hud.Show(Hit(foe, 1));
        Assert.Equal((StateBase.eSTATE.eMOVE, "1"), (foe.CurrentStateType, Seen.Single().DamageLabel.Text));
        Assert.NotEqual(GlobalVariable.STR_ANI_DAMAGE2, foe.m_Skel.CurrentAniName);
    }

    /// <summary>
    /// Type, critical flag, expected text and expected look. The look decides the colour and
    /// whether the critical sign is visible; any name but critical and heal means white.
    /// </summary>
    public static readonly TheoryData<DamageInfo.eTYPE, bool, string, string> Looks = new()
    {
        { eSETTING_DAMAGE, false, "12", "white" },
        { eSETTING_DAMAGE, true, "12", "critical" },
        { eADDED_DAMAGE, false, "+12", "white" },
        { eSETTING_RESTORE, true, "12", "heal" }, // a heal is never shown as critical
    };

    [Theory, MemberData(nameof(Looks))]
    public void A_number_tells_by_its_colour_what_it_is(DamageInfo.eTYPE type, bool critical, string text, string look)
    {
        DamageInfo record = Hit(Foe("2,2"), 12, type);
        record.m_bCritical = critical;
        Hud.Show(record);
        UI_Battle_Damage number = Seen.Single();
        Colour colour = look switch { "critical" => ColorPalette.CriticalDamageColor, "heal" => ColorPalette.RestoreDamageColor, _ => Colour.White };
        // Alpha is set to 1 before comparing, because only the colour itself is tested here and
        // not how far the number has faded in or out.
        Assert.Equal((text, colour, look == "critical"), (number.DamageLabel.Text, number.DamageLabel.Colour with { A = 1 }, number.DamageCri.Object.Active));
    }

    /// <summary>Of a blow that was blocked and would have missed, the block is told.</summary>
    [Theory]
    [InlineData(true, true, "Blocked")]
    [InlineData(true, false, "Missed")]
    public void What_does_not_land_leaves_a_word(bool missed, bool blocked, string word)
    {
        Unit foe = Foe("2,2");
        // Both flags are set by hand below, so the outcome doesn't hang on chance.
        MoveDamageInfo record = new(Stand("1,1"), foe, 1);
        (record.m_bMiss, record.m_bBlock) = (missed, blocked);
        Hud.Show(record);
        // The word takes the place of the number, whose label stays hidden, and nobody flinches.
        Assert.Equal((word, false, GlobalVariable.STR_ANI_IDLE1), (Seen.Single().DamageStatus.Text, Seen.Single().DamageLabel.Object.Active, foe.m_Skel.CurrentAniName));
    }

    [Fact]
    public void A_stat_without_a_word_says_nothing()
    {
        Unit foe = Foe("2,2");
        // For a stat without a word nothing may be taken from the pool, not even something hidden.
        Hud.Say(foe, eBUFF.eHP_REGEN, true);
        Assert.Empty(ResourceManager.Instance.m_UIBattleDamagePool!.RestoreList);
        Hud.Say(foe, eBUFF.eARMOR, false);
        Assert.Equal("Armour down", Seen.Single().DamageStatus.Text);
    }

    /// <summary>Words of neighbours would lie on each other.</summary>
    [Fact]
    public void A_stat_that_changes_for_several_is_shown_by_signs()
    {
        Unit[] foes = [Foe("2,2"), Foe("3,2"), Foe("8,8")];
        // The first word is shown before anyone knows that others will follow, so Say has to turn
        // it into a sign afterwards. The one on 8,8 becomes a sign too, though it has no
        // neighbour.
        Array.ForEach(foes, foe => Hud.Say(foe, eBUFF.eARMOR, false));
        Assert.All(Seen, sign => Assert.Equal(("", "armor", true), (sign.DamageStatus.Text, sign.StatIcon.Image, sign.StatIcon.Object.ActiveInScene)));
        Assert.Equal(3, Seen.Count);
        // Two different stats over a single unit are words again. The wait lets the three signs
        // from before run out, since their empty text would fail the last check.
        Hud.Say(foes[0], eBUFF.eDAMAGE, false);
        Hud.Say(foes[0], eBUFF.eSPEED, true);
        Watch(160);
        Assert.All(Seen, word => Assert.NotEqual("", word.DamageStatus.Text));
    }

    [Fact]
    public void Words_over_one_stand_a_full_line_apart()
    {
        Unit foe = Foe("2,2");
        Hud.Say(foe, eBUFF.eARMOR, false);
        Hud.Say(foe, eBUFF.eDAMAGE, false);
        Watch(130);
        float[] heights = [.. Seen.Select(word => word.DamageStatus.Pose.Y)];
        // At least the height of the label, so that the lines don't touch, and no more than 60, so
        // that they still belong together.
        Assert.InRange(Math.Abs(heights[0] - heights[1]), Seen[0].DamageStatus.Height, 60);
    }

    /// <summary>One alone bursts; those of neighbours would hide each other.</summary>
    [Fact]
    public void Critical_numbers_of_neighbours_can_all_be_read()
    {
        Unit[] foes = [Foe("2,2"), Foe("3,2"), Foe("8,8")];
        foreach (Unit foe in foes)
        {
            // A critical blow for the whole health of the foe, so all three numbers have the same
            // reason to be written large.
            DamageInfo hit = Hit(foe, foe.Status.MaxHP);
            hit.m_bCritical = true;
            Hud.Show(hit);
        }
        // The burst is short, so the largest scale over 30 frames is kept for each number instead
        // of the one at the end.
        float[] largest = new float[3];
        for (int i = 0; i < 30; i++)
        {
            World.Frame(0.01f);
            foreach ((int at, UI_Battle_Damage number) in Seen.Index())
                largest[at] = Math.Max(largest[at], number.DamageLabel.Pose.Scale.X);
        }
        // The two side by side stay below 1.2, while the lone one on 8,8 must grow beyond 2.
        Assert.True(largest[0] < 1.2f && largest[1] < 1.2f && largest[2] > 2, string.Join(' ', largest));
        Assert.Equal(62, Math.Abs(Seen[0].DamageLabel.Pose.X - Seen[1].DamageLabel.Pose.X));
    }

    [Fact]
    public void The_more_of_his_health_a_blow_takes_the_larger_it_is_written()
    {
        int[] sizes = [.. new[] { 1, 10, 25, 50 }.Select(percent =>
        {
            // A new foe for each blow: over one and the same unit the later numbers would have to
            // wait and not be seen yet.
            Unit foe = Foe("2,2");
            Hud.Show(Hit(foe, foe.Status.MaxHP * percent / 100));
            return Seen[^1].DamageLabel.Size;
        })];
        // Holds only if the sizes strictly rise. Two equal ones would be merged by Distinct, and
        // the lists would differ in length.
        Assert.Equal(sizes.Distinct().Order(), sizes);
    }

    /// <summary>
    /// A resistance below zero is a weakness and is shown as a gain. It is rounded to a whole
    /// number with halves going to the even one: 2.5 becomes 2 and 3.5 becomes 4. Even 0.4 gets a
    /// mark with +0%, but 0 gets none.
    /// </summary>
    [Theory]
    [InlineData(-0.4f, "+0%")]
    [InlineData(-2.5f, "+2%")]
    [InlineData(-3.5f, "+4%")]
    [InlineData(0, null)]
    public void Weak_points_are_marked(float resistance, string? shown)
    {
        Unit hero = Stand("0,0"), foe = Foe("2,2");
        Act(hero, 5);
        foe.Status.BattleAttributes[(int)BattleAttribute.eTYPE.eFIRE] = resistance;
        Hud.ShowWeakPoints(BattleAttribute.eTYPE.eFIRE);
        Hud.ShowWeakPoints(BattleAttribute.eTYPE.eALL_ROUND); // nobody is weak against that, and the marks stay
        Assert.Equal(shown, panel.m_WeakPointPool!.RestoreList.SingleOrDefault().Alive()?.Percent.Text);
        Hud.HideWeakPoints();
        Assert.Empty(panel.m_WeakPointPool.RestoreList);
    }

    /// <summary>Whoever prepares a blow shall not count on what it won't do.</summary>
    [Theory]
    [InlineData(-25)]
    [InlineData(25)]
    public void Who_stands_firm_is_marked_as_such(float resistance)
    {
        Unit hero = Stand("0,0"), foe = Foe("2,2");
        Act(hero, 5);
        foe.Status.BattleAttributes[(int)BattleAttribute.eTYPE.eFIRE] = resistance;
        // A buff that undoes hits outweighs the resistance. At -25 no gain is promised, and at 25,
        // where there is no weakness, a mark appears all the same.
        foe.BuffMachine.Buffs.Add(foe, new Buff(BuffBase.eTYPE.eSKILL, 0, eBUFF.eDAMAGE, 2, 0, 0) { UndoesHits = true });
        Hud.ShowWeakPoints(BattleAttribute.eTYPE.eFIRE);
        UI_Battle_WeakPoint mark = panel.m_WeakPointPool!.RestoreList.Single();
        Assert.Equal((TextManager.Instance.GetClientText("DMG_FONT_INVALID"), ""), (mark.Title.Text, mark.Percent.Text));
    }

    [Fact]
    public void Weaknesses_of_neighbours_can_all_be_read()
    {
        Act(Stand("0,0"), 5);
        // A full square of four, so that there are neighbours in both directions and across the
        // corner.
        foreach (string place in (string[])["2,2", "2,3", "3,2", "3,3"])
            Foe(place).Status.BattleAttributes[(int)BattleAttribute.eTYPE.eFIRE] = -25;
        Hud.ShowWeakPoints(BattleAttribute.eTYPE.eFIRE);
        Area[] words = [.. panel.m_WeakPointPool!.RestoreList.Select(mark => mark.Words)];
        Assert.Equal(4, words.Length);
        // Each mark is compared only with those after it, which covers every pair once. Areas that
        // merely touch have a common width or height of 0 and are allowed.
        Assert.All(words, (one, i) => Assert.DoesNotContain(words[(i + 1)..], other => other.And(one) is { Width: > 0, Height: > 0 }));
    }

    // ---- bars

    UI_Battle_SimpleCharInfo BarOver(string tile)
    {
        Unit unit = Stand(tile);
        unit.EnableSimpleInfo = true;
        // The bar is read only after a frame has run with it switched on, so that it has been
        // placed.
        World.Frame(0.01f);
        return (UI_Battle_SimpleCharInfo)unit.UI_SimpleCharInfo!;
    }

    /// <summary>As seen from the far one, the near one stands where the name says.</summary>
    [Theory]
    [InlineData("below left", "4,4", "4,3")]
    [InlineData("below right", "4,4", "5,4")]
    [InlineData("right below", "4,4", "5,3")]
    [InlineData("two below", "4,4", "6,2")]
    [InlineData("across the map", "0,9", "9,0")]
    public void The_nearer_bar_lies_over_the_farther_one(string where, string far, string near)
    {
        UI_Battle_SimpleCharInfo above = BarOver(far), below = BarOver(near);
        // Hidden parts count too, as they may be shown later. The lowest part of the near bar must
        // lie over the highest of the far one, or the two would mix.
        int highest = above.Object.AllBelow<Widget>(alsoHidden: true).Max(part => part.Depth), lowest = below.Object.AllBelow<Widget>(alsoHidden: true).Min(part => part.Depth);
        Assert.True(lowest > highest, $"{where}: {lowest} is not over {highest}");
    }

    [Theory]
    [InlineData("4,3")]
    [InlineData("5,4")]
    [InlineData("5,5")]
    [InlineData("5,3")]
    public void Bars_of_neighbours_leave_each_other_free(string neighbour)
    {
        Area one = Widget.AreaOf(BarOver("4,4").Object, panel.Pose)!.Value, other = Widget.AreaOf(BarOver(neighbour).Object, panel.Pose)!.Value;
        // For areas that are apart the common one has a width or height of zero or less, so one of
        // the two is enough to prove them free.
        Area common = one.And(other);
        Assert.True(common.Width <= 0 || common.Height <= 0, $"{one} and {other}");
    }

    /// <summary>Somebody stands behind on 4,4, and the bar floats so much higher than that of one who is as tall.</summary>
    [Theory]
    [InlineData("5,3", 0, 1)]
    [InlineData("5,3", 50, 0.6f)]
    [InlineData("5,4", 50, 1)]
    public void A_bar_lets_the_face_behind_it_be_seen(string near, int higher, float seen)
    {
        BarOver("4,4");
        UI_Battle_SimpleCharInfo bar = BarOver(near);
        // Only the unit in front is raised. At 50 higher, the bar on 5,3 fades to 0.6, while the
        // one on 5,4 stays full at the same height.
        Tile(near).m_BattleObject!.Position += new Vector3(0, higher, 0);
        // Used only for its 61 frames, which give the fading time to finish; what it returns isn't
        // needed.
        Watch(60);
        Assert.Equal(seen, bar.CurrentHPGauge.ShownColour.A, 0.01f);
    }

    [Fact]
    public void A_loss_runs_out_behind_the_bar()
    {
        UI_Battle_SimpleCharInfo bar = BarOver("4,4");
        Unit unit = (Unit)Tile("4,4").m_BattleObject!;
        World.Frame(1.1f);
        unit.Status.CurrentHP = 25;
        // After one short frame the front gauge is already at 25 of 100, while the one behind it
        // has hardly begun to shrink.
        World.Frame(0.01f);
        Assert.Equal(0.25f, bar.CurrentHPGauge.Pose.Scale.X);
        Assert.InRange(bar.CurrentHPGaugeForDirecting.Pose.Scale.X, 0.9f, 1);
        // More than a second later the gauge behind has caught up, and both show 0.25.
        World.Frame(1.1f);
        World.Frame(0.01f);
        Assert.Equal(0.25f, bar.CurrentHPGaugeForDirecting.Pose.Scale.X);
    }

    [Fact]
    public void Whoever_lives_has_something_left_beside_the_sign_on_his_bar()
    {
        UI_Battle_SimpleCharInfo bar = BarOver("4,4");
        Unit unit = (Unit)Tile("4,4").m_BattleObject!;
        (unit.Status.MaxHP, unit.Status.CurrentHP) = (5000, 1);
        World.Frame(0.01f);
        Picture gauge = bar.CurrentHPGauge;
        // 1 of 5000 would be too thin to see, so the right end of the gauge must reach at least 4
        // beyond the sign. It still has to stay under half the width, so as not to look healthy.
        Assert.InRange(gauge.Pose.X + gauge.Width * gauge.Pose.Scale.X, bar.JobBG.Width / 2f + 4, gauge.Width / 2f);
        // The least width is for the living only: at 0 nothing may be left.
        unit.Status.CurrentHP = 0;
        World.Frame(0.01f);
        Assert.Equal(0, gauge.Pose.Scale.X);
    }

    [Fact]
    public void Buffs_stand_in_one_line_unless_all_are_wanted()
    {
        UI_Battle_SimpleCharInfo bar = BarOver("4,4");
        Unit unit = (Unit)Tile("4,4").m_BattleObject!;
        for (int i = 0; i < 5; i++)
            unit.BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, i, eBUFF.eARMOR, 1, 0, 0));
        // The pool is shared by all bars, so its count speaks for this bar only because no other
        // unit has one here.
        Assert.Equal(3, panel.BuffIconSpritePool!.RestoreList.Count);
        Assert.Equal((3, true), Count(PlayManager.eSIMPLE_INFO.eLEVEL2));
        Assert.Equal((5, false), Count(PlayManager.eSIMPLE_INFO.eLEVEL3));
        // Releasing the unit must give back its icons as well as the bar itself.
        unit.ReleaseObject();
        Assert.Empty(panel.BuffIconSpritePool!.RestoreList);
        Assert.Empty(panel.SimpleInfoPool!.RestoreList);

        (int Icons, bool More) Count(PlayManager.eSIMPLE_INFO level)
        {
            bar.Refresh(level);
            return (panel.BuffIconSpritePool!.RestoreList.Count, bar.PlusMark.Object.Active);
        }
    }

    [Fact]
    public void Nothing_is_made_while_nobody_acts()
    {
        foreach (string tile in (string[])["2,2", "3,2", "4,4"])
            BarOver(tile);
        Hud.Show(Hit(Foe("6,6"), 1));
        // Lets the number appear and leave first, so that the frames measured afterwards are those
        // of a field at rest.
        Watch(300);
        AllocatesNothing(() => Frames(20, 0.01f));
    }

    // ---- hits in a row

    [Fact]
    public void Hits_of_whoever_acts_are_counted()
    {
        Unit hero = Stand("1,1"), foe = Foe("2,2");
        UI_Battle_ComboSet set = Hub.UICamPanel!.ComboSet;
        Hud.StartCombo(hero);
        Hud.SetChain(8); // before the first hit it is only remembered
        // The hero is the one struck here, not the one who strikes, so this hit isn't counted and
        // the counter stays hidden.
        Hud.AddHit(new DamageInfo(foe, hero, eSETTING_DAMAGE, BattleAttribute.eTYPE.eHACK, 1));
        Assert.False(set.PlayerComobo.Hit.Active);
        for (int i = 0; i < 12; i++)
            Hud.AddHit(new DamageInfo(hero, foe, eSETTING_DAMAGE, BattleAttribute.eTYPE.eHACK, 1));
        // Twelve hits are written as two pictures, 01 for the tens and 02 for the units. The chain
        // set before the first hit shows up now.
        Assert.Equal(("Font_Hitblue_01", "Font_Hitblue_02", "CHAIN +8%"), (set.PlayerComobo.TensPlace.Image, set.PlayerComobo.UnitsPlace.Image, set.PlayerComobo.ChainLabel.Text));
        World.Frame(0.1f);
        Hud.EndCombo();
        Hud.StartCombo(foe); // while the first one is still leaving
        Hud.AddHit(new DamageInfo(foe, hero, eSETTING_DAMAGE, BattleAttribute.eTYPE.eHACK, 1));
        World.Frame(0.5f);
        World.Frame(0.5f);
        // The hero's counter finishes leaving although another has started, and the foe's begins
        // at 1 in red instead of going on from 12.
        Assert.Equal((false, true, "Font_Hitred_01"), (set.PlayerComobo.Object.Active, set.EnemyCombo.Object.Active, set.EnemyCombo.UnitsPlace.Image));
    }

    // ---- bars and banners of bosses

    [Theory]
    [InlineData(300, 3, 0.98f)]
    [InlineData(201, 3, 1)]
    [InlineData(200, 3, 0.99f)]
    [InlineData(199, 2, 0.98f)]
    [InlineData(101, 2, 0)]
    [InlineData(100, 2, 1)]
    [InlineData(99, 1, 0.99f)]
    [InlineData(0, 1, 0)]
    public void The_boss_of_a_raid_has_three_layers_of_health(int hp, int left, float fill) =>
        Assert.Equal((left, fill), UI_Battle_GuildRaidScoreBar.Layer(hp, 300));

    [Fact]
    public void A_boss_shows_his_health_in_figures_until_he_falls()
    {
        Fight(BattleModeBase.eMODE.eSTAGE);
        Unit boss = Foe("2,2", 210002);
        (boss.Status.MaxHP, boss.Status.CurrentHP) = (5000, 1234);
        Hud.BeginRound(boss, true);
        World.Frame(0.01f);
        UI_Battle_FissureBossStatusBar bar = Hub.FissureBossStatusBarUI;
        // 1234 of 5000 is 24.68 percent, which is rounded to 25.
        Assert.Equal(("1,234/5,000(25%)", 1), (bar.labelHP.Text, bar.Get<Panel>()!.Alpha));
        boss.Status.CurrentHP = 0;
        // Two seconds for the bar to fade. Its figures must still follow the health down to 0
        // meanwhile.
        for (int i = 0; i < 40; i++)
            World.Frame(0.05f);
        Assert.Equal(("0/5,000(0%)", 0), (bar.labelHP.Text, bar.Get<Panel>()!.Alpha));
        Hud.SetActive(false);
        Assert.False(bar.Object.Active);
    }

    [Fact]
    public void The_battle_all_but_stands_still_behind_the_name_of_a_boss()
    {
        // Not 1, so that the last check can tell the earlier speed being put back from a plain
        // reset.
        World.Clock.Speed = 1.3f;
        Routine name = Name(Foe("2,2", 210002));
        double before = World.Clock.Game;
        Pass(2);
        // At a speed of 1.3 these two seconds would be 2.6 on the game clock; behind the name they
        // are at most 0.13.
        Assert.InRange(World.Clock.Game - before, 0.05, 0.13);
        Assert.True(Hub.BossNameDirectingUI.BossNameLabel.Alpha == 1);
        Pass(1.5f);
        Assert.Equal((true, 1.3f), (name.IsOver, World.Clock.Speed));
    }

    [Fact]
    public void A_pause_takes_nothing_of_the_name_of_a_boss()
    {
        Routine name = Name(Foe("2,2", 210002));
        Pass(1);
        Hub.UICamPanel!.OnPause();
        // Longer than the whole name takes, so it would be over by now if it ran on during the
        // pause.
        Pass(5);
        Hub.UICamPanel.ClosePauseMenu();
        double before = World.Clock.Game;
        Pass(0.5f);
        Assert.False(name.IsOver);
        // Closing the pause must bring back the slowed speed. At normal speed this half second
        // would count as about 0.5.
        Assert.InRange(World.Clock.Game - before, 0.01, 0.09);
        Pass(1.5f);
        Assert.True(name.IsOver);
    }

    static Routine Name(Unit boss) => boss.Run(Hud.BossName_C(boss, 300));

    void Pass(float seconds)
    {
        // Runs in steps of 0.05, as one long frame would skip what happens in between. A time that
        // is no multiple of it is rounded up to the next step.
        for (float time = 0; time < seconds; time += 0.05f)
            World.Frame(0.05f);
    }
}
