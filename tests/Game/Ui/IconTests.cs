/*
 * Checks what the icons and cards of things, heroes and characters show, by making one from its
 * layout, giving it data and reading its pictures and labels. The constructor parses the tables
 * first, since the ids used here are looked up in them. Owned and Hero make the player's things
 * and heroes from a few JSON fields, and Hero also enters the hero in the shared UserInfo. Many
 * tests load the same icon several times, so that whatever an earlier load leaves behind makes
 * them fail.
 */
namespace Cairnwake.Tests;

/// <summary>Which icon shows what.</summary>
public sealed class IconTests : ScreenTest
{
    /// <summary>
    /// These ids have to exist in the parsed tables. The sword's is also written out in the JSON
    /// texts below, so both must change together.
    /// </summary>
    const int Sword = 151001, Ticket = 500006, GachaBox = 1002, Box = 2002;

    public IconTests() => CustomAssetBundleManager.Instance.AllScriptParse();

    /// <summary>
    /// The layout is the bare name of a tag, and the object made from it must carry a component of
    /// type T. The mark at the end only quiets the compiler, so a wrong pair gives null.
    /// </summary>
    T Make<T>(string layout) where T : Component => new Layout($"<{layout}/>").Make(Stage).Get<T>()!;

    UIItemIcon NewIcon => Make<UIItemIcon>("UIItemIcon");

    /// <summary>
    /// The braces are added here: "id":1 is parsed as {"id":1}. Parsing must succeed, or the test
    /// stops at once.
    /// </summary>
    static ItemSlot Owned(string fields)
    {
        ItemSlot item = new();
        Assert.True(item.Parse(Json.Parse($"{{{fields}}}")));
        return item;
    }

    /// <summary>One of the player's.</summary>
    static AdvInfo Hero(string fields)
    {
        // Every hero gets level 1 from here, so the fields given must not name a level of their
        // own. He goes into the list and the dictionary alike, as code may look in either.
        AdvInfo hero = new();
        Assert.True(hero.Parse(Json.Parse($"{{{fields},\"lvl\":1}}")));
        UserInfo.Instance.m_listAdvInfo.Add(hero);
        UserInfo.Instance.m_DicAdvInfo.Add(hero.id, hero);
        return hero;
    }

    /// <summary>The number beside a thing may be a level or how many there are, and some have none.</summary>
    [Theory]
    [InlineData(Sword, "", "Lv.5")]
    [InlineData(411001, "", "Lv.5")]
    [InlineData(Ticket, "5", "5")]
    [InlineData(GachaBox, "", "")]
    [InlineData(Box, "5", "5")]
    public void A_number_means_a_level_or_a_count(int item, string asReward, string asThing)
    {
        UIItemIcon icon = NewIcon;
        // An id with a number is a reward, and equipment then shows no level. The same number with
        // an ItemInfo is the thing itself, and the sword shows "Lv.5".
        icon.SetIcon(item, 5);
        Assert.Equal(asReward, Plain(icon.labelLvl));
        icon.SetIcon(ItemManager.Instance.GetItemInfo(item), 5);
        Assert.Equal(asThing, Plain(icon.labelLvl));
        icon.SetIcon(ItemManager.Instance.GetItemInfo(item), 0);
        // The raw text is compared here, without Plain, so that colour marks around nothing would
        // be noticed too.
        Assert.Equal("", icon.labelLvl.Text);
    }

    /// <summary>
    /// Takes the colour marks off, so that only the words between them are compared.
    /// </summary>
    static string Plain(Label label) => label.Text.Replace($"[{ColorPalette.LEVEL_COLOR_16}]", "").Replace("[-]", "");

    /// <summary>Of the pictures for the kinds of things exactly one is seen, also on an icon that showed another kind before.</summary>
    [Fact]
    public void An_icon_shows_one_thing_and_nothing_of_the_one_before()
    {
        UIItemIcon icon = NewIcon;
        foreach ((int id, string set) in new[] { (Sword, "EquipmentBGSet"), (411001, "RuneBGSet"), (Ticket, "EtcBGSet"), (ItemManager.Instance.GetItemInfoList().Find(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)!.m_nID, "DollBGSet") })
        {
            icon.SetIcon(id, 0);
            // Hidden sets are not among those found, so Single proves that the set of the previous
            // kind was switched off.
            UIItemIconBGSet shown = Assert.Single(icon.Object.AllBelow<UIItemIconBGSet>());
            Assert.Equal((set, ItemManager.Instance.GetItemInfo(id)!.ResName), (shown.Object.Name, shown.Icon.Image));
        }
        // Seven transcendences show as two stars, since the first five are counted by the kind of
        // star. The lock and the selection are switched on here only so that Init has something to
        // clear.
        icon.SetIcon(Owned("\"id\":1,\"itemId\":151001,\"lvl\":9,\"transCnt\":7,\"isLock\":1"), true, true);
        Assert.Equal((2, true, true), (Stars(icon).Length, icon.iconLock.Object.Active, icon.bgSelect.Object.Active));
        // Init makes an empty place for armour: everything of the sword goes, and the picture of
        // the hole is all that remains.
        icon.Init((int)ItemInfo.eEQUIP_TYPE.eARMOR);
        Assert.Equal((0, false, false, "", true), (Stars(icon).Length, icon.iconLock.Object.Active, icon.bgSelect.Object.Active, icon.labelLvl.Text, icon.itemSlot is null));
        Assert.Equal("HoleArmor_01", Assert.Single(icon.Object.AllBelow<UIItemIconBGSet>()).Icon.Image);
    }

    static Picture[] Stars(UIItemIcon icon) => [.. icon.imgStar.Where(star => star.Object.Active)];

    [Theory]
    [InlineData(0, "", "")]
    [InlineData(1, "icon_star_02", "0")]
    [InlineData(4, "icon_star_02", "-22.5 -7.5 7.5 22.5")]
    [InlineData(5, "icon_star_02", "-30 -15 0 15 30")]
    [InlineData(6, "icon_star_03", "0")]
    [InlineData(10, "icon_star_03", "-30 -15 0 15 30")]
    public void Stars_count_in_fives(int transcended, string star, string places)
    {
        UIItemIcon icon = NewIcon;
        // Ten lights all five stars first, so the second call has to hide those that are too many
        // and move the rest.
        icon.LoadEquipStar(10);
        icon.LoadEquipStar(transcended);
        // Up to 5 the number of stars is the count itself, from 6 on it is the count less 5 with
        // the other picture. They stand 15 apart around the middle: four begin at -15 * 3 / 2 =
        // -22.5.
        Assert.Equal(places, string.Join(' ', Stars(icon).Select(one => FormattableString.Invariant($"{one.Pose.X}"))));
        Assert.All(Stars(icon), one => Assert.Equal((star, icon.imgStar[0].Pose.Y), (one.Image, one.Pose.Y)));
    }

    /// <summary>A rune shows the hero to whom it is bound, unless somebody wears it and that is asked for.</summary>
    [Fact]
    public void The_face_on_a_thing_is_its_wearers()
    {
        AdvInfo wearer = Hero("\"id\":1,\"charId\":100001");
        Hero("\"id\":2,\"charId\":120006");
        UIItemIcon icon = NewIcon;
        // The rune is bound to hero 2, whose face is adv_face_6. The wearer added later is hero 1
        // with adv_face_1, so the picture tells which of the two was chosen.
        ItemSlot rune = Owned("\"id\":5,\"itemId\":411001,\"sealAIId\":2,\"runeStatType\":3,\"runeStatVal\":1");
        icon.SetIcon(rune, true, true);
        Assert.Equal((true, "adv_face_6", false, "rune_mark_3"), (icon.iconRevert.Object.Active, icon.iconRevert.Image, icon.bgSelect.Object.Active, icon.RuneBGSet.IconRune.Image));
        rune.AddUseAdvInfo(wearer);
        icon.SetIcon(rune, false, true);
        Assert.Equal(("adv_face_6", false), (icon.iconRevert.Image, icon.bgSelect.Object.Active));
        icon.SetIcon(rune, true, false);
        Assert.Equal(("adv_face_1", true), (icon.iconRevert.Image, icon.bgSelect.Object.Active));
        rune.SealAIId = 9; // a hero who is gone
        // Hero 9 is in no list, so no face can be found for the binding. The wearer doesn't step
        // in, as the first flag is false.
        icon.SetIcon(rune, false, false);
        Assert.False(icon.iconRevert.Object.Active);
    }

    /// <summary>Who it is decides about the frame, unless it has no job.</summary>
    [Theory]
    [InlineData(100001, "FrameChar_02", true, false)]
    [InlineData(200001, "FrameChar_01", true, false)]
    [InlineData(210002, "FrameChar_01", false, true)] // a boss without a job
    [InlineData(310001, "FrameChar_01", false, false)]
    public void A_frame_tells_friend_from_foe(int character, string frame, bool hasJob, bool isBoss)
    {
        UICharFace face = Make<UICharFace>("ui_char_face");
        // A boss without a job is loaded first, so its label and missing job would be seen if the
        // next load didn't reset them.
        face.Load(CharacterInfoManager.Instance.GetCharacterInfo(210002)!, 3);
        CharInfo row = CharacterInfoManager.Instance.GetCharacterInfo(character)!;
        face.Load(row, 30);
        Assert.Equal((frame, hasJob, isBoss, "Lv.30", row.ResourceName),
            (face.border.Image, face.bgClass.Object.Active, face.labelBoss.Object.Active, Plain(face.labelLvl), face.iconCharFace.Image));
        // Here the values are given singly instead of as a row. The same character who had
        // FrameChar_01 as a row now gets FrameChar_05, and no level is written.
        face.Load(210002, 0, 3, "golem", true);
        Assert.Equal(("FrameChar_05", true, ""), (face.border.Image, face.labelBoss.Object.Active, face.labelLvl.Text));
    }

    /// <summary>Only in the heroes' base an arrow rises from a hero who can be improved, again and again.</summary>
    [Fact]
    public void Cards_tell_in_the_heroes_base_who_can_be_improved()
    {
        AdvInfo hero = Hero("\"id\":1,\"charId\":100001,\"training\":3");
        UserInfo.Instance.AddItem(Owned("\"id\":5,\"itemId\":151001"));
        // Makes sure that there is something to improve, as the unworn sword should bring about.
        // Otherwise the missing arrow below would prove nothing about the base.
        Assert.True(hero.IsEquipAble());
        UIAdvFace card = Make<UIAdvFace>("ui_adv_face");
        card.Load(hero);
        Assert.Equal((false, "+3"), (card.iconUpgrade.Object.Active, card.labelTraining.Text));
        Hub.AgitUI.Object.Active = true;
        card.Load(hero);
        float rest = card.iconUpgrade.Pose.Y;
        // The arrow climbs and fades: after 1.25 seconds it is 7 higher and almost gone. At 1.7
        // seconds it is opaque again and near its resting place, so a new round has begun.
        Seconds(1.25f);
        Assert.Equal(rest + 7, card.iconUpgrade.Pose.Y, 0.01f);
        Assert.InRange(card.iconUpgrade.Alpha, 0, 0.2f);
        Seconds(0.45f);
        Assert.InRange(card.iconUpgrade.Pose.Y, rest, rest + 2);
        Assert.Equal(1, card.iconUpgrade.Alpha);
        // The base is still open, but on the page for errands the arrow has to stay away.
        Hub.AgitUI.ChangeLayout(false, BtnAgitTab.eTYPE.eSUPPORT);
        card.Load(hero);
        Assert.False(card.iconUpgrade.Object.Active);
    }

    /// <summary>A touch on a doll's or a skill's card does what the screen around it is for.</summary>
    [Fact]
    public void Cards_open_what_their_screen_is_for()
    {
        SceneObject inFront = new Layout("<Panel order='29' depth='99'/>").Make(Stage);
        UISkillIcon skill = new Layout("<UISkillIcon/>").Make(inFront).Get<UISkillIcon>()!;
        skill.SetIcon(CharacterInfoManager.Instance.GetCharSkillLearnInfo(1)![0].GetSkillInfo()!, 2);
        Finger("down 0,0; up; wait 1");
        Assert.False(Hub.IsDicItemActive());
        Hub.PubUI.Object.Active = true;
        Finger("down 0,0; up; wait 1");
        Assert.True(Hub.IsDicItemActive());
        Hub.UIDicItemInfo.Close();
        // The next card is touched at the same spot, so this one must be gone or it could take the
        // touch.
        skill.Object.Destroy();

        ItemInfo doll = ItemManager.Instance.GetItemInfoList().Find(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL)!;
        UIDollIcon card = new Layout("<ui_doll_icon/>").Make(inFront).Get<UIDollIcon>()!;
        card.Load(doll);
        Finger("down 0,0; up; wait 1");
        // The comparison goes through the object's own ==, so a dialog that was made and destroyed
        // would count as none.
        Assert.True(DialogManager.Instance.dialObj == null);
        card.Object.Destroy();
        Hub.LoadItemSelect(true, ItemInfo.ChoiceOfDoll, 1);
        card = Hub.UIItemSelectDialog.Object.AllBelow<UIDollIcon>().Single(one => one.itemInfo == doll);
        // The position is read while the text is put together, before the first wait runs, so the
        // card must already lie where it will be touched.
        Finger(FormattableString.Invariant($"wait 1; down {card.Pose.WorldPosition.X},{card.Pose.WorldPosition.Y}; up; wait 1"));
        Assert.Equal(UIDialogBtn.eBTN_TYPE.eITEM_SELECT_TOKEN, DialogManager.Instance.dialObj!.btnYes.btnType);
        Assert.Contains(doll.NameColor, DialogManager.Instance.dialObj!.labelMemo.Text);
    }
}
