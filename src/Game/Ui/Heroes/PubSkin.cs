/*
 * Lists the looks of a hero and settles what can be done with each. Load takes the look numbers
 * from LooksOf, and each box turns its number into a figure, a name and one of three states:
 * owned, on sale or limited. The same number goes to the buttons, AskToBuy and FigureOf; 0 and
 * LookOfReborn are looks that aren't skins. Owning a skin and having hired the hero are looked up
 * separately, so a skin can be owned while its hero isn't hired.
 */
namespace Cairnwake.Game;

/// <summary>The tavern's page with all looks of a hero: to see, to buy and to wear.</summary>
public sealed class PubSkin : Component
{
    /// <summary>The hero's own look; <see cref="AdvInfo.LookOfReborn"/> is the next one, and higher numbers are those of skins.</summary>
    const int OwnLook = 0;

    [FromLayout] public UIPubSkinBox[] uiPubSkinBox;

    /// <summary>What all skins of the player, whosever they are, add to the strength of all heroes.</summary>
    internal static string Bonus
    {
        get
        {
            // A skin that isn't in the table, or has another kind of option, counts as 0: values
            // of 5 and 3 beside such a skin make 8.
            int sum = UserInfo.Instance.m_listAdvSkinId.Select(CharacterInfoManager.Instance.GetSkinInfoById)
                .Sum(skin => skin is { OptionType: CharSkinInfo.eOPTION_TYPE.eDAMAGE_AND_HP } ? skin.OptionVal : 0);
            return sum < 1 ? TextManager.Instance.GetClientText("CODE_1329") : TextManager.Instance.GetClientText("SKIN_OPTION_1", $"{sum}");
        }
    }

    /// <summary>
    /// An unknown skin, or a hero without a reborn form, gives an empty name instead of failing.
    /// </summary>
    internal static string FigureOf(CharInfo hero, int look) => look switch
    {
        OwnLook => hero.ResourceName,
        AdvInfo.LookOfReborn => Reborn(hero)?.ResourceName ?? "",
        _ => CharacterInfoManager.Instance.GetSkinInfoById(look)?.ResName ?? "",
    };

    internal static CharInfo? Reborn(CharInfo hero)
    {
        CharacterInfoManager heroes = CharacterInfoManager.Instance;
        // The form after two rebirths is a character of its own, found through its row; without
        // that row there is none.
        return heroes.GetTransInfo(hero.HeroIndex, 2) is { } row ? heroes.GetCharacterInfo(row.charId) : null;
    }

    /// <summary>Of its skins only those that are for all to see, or the player's.</summary>
    internal static IEnumerable<int> LooksOf(int charIndex) =>
    [
        OwnLook, AdvInfo.LookOfReborn,
        .. from skin in new[] { 1, 2 }.Select(number => CharacterInfoManager.Instance.GetSkinInfoByIndex(charIndex, number))
           where skin is not null && (skin.IsVisible || UserInfo.Instance.IsHaveAdvSkin(skin.Id))
           select skin.Id,
    ];

    public void Load(PubInfo pubInfo)
    {
        // Two looks are there for every hero, and up to two skins follow. If the first skin is
        // hidden and not owned but the second is visible, three boxes are filled.
        int[] looks = [.. LooksOf(pubInfo.HeroIndex)];
        uiPubSkinBox.Fill(looks, (box, look) => box.Load(pubInfo, look));
    }

    /// <summary>Only what is on sale, and not the player's yet.</summary>
    internal static void AskToBuy(PubUISet tavern, int skinId)
    {
        // The pattern also fails for null, so a number that isn't a skin ends here too.
        if (CharacterInfoManager.Instance.GetSkinInfoById(skinId) is not { IsLimited: false, IsVisible: true } skin || UserInfo.Instance.IsHaveAdvSkin(skinId))
            return;
        TextManager texts = TextManager.Instance;
        string brings = skin.OptionType == CharSkinInfo.eOPTION_TYPE.eDAMAGE_AND_HP ? texts.GetClientText("SKIN_OPTION_1", $"{skin.OptionVal}") : "";
        DialogManager.AskToPay(texts.GetClientText("CODE_1164", texts.GetClientText($"ADV_SKIN_NAME_{skinId}"), brings),
            skin.PayType, skin.PayVal, UIDialogBtn.eBTN_TYPE.eBUY_ADV_SKIN,
            () => new WebMassage.BUY_ADV_SKIN(skinId).Then(tavern, _ => UIManager.Instance.ShowBuyAdvSkinPopup(texts.GetClientText("CODE_1165"), skinId)),
            texts.GetClientText("CODE_112"));
    }
}

/// <summary>One look of a hero.</summary>
public sealed class UIPubSkinBox : Component
{
    [FromLayout] public Picture iconCharFace, bgFace;
    [FromLayout] public Label labelSkinName, labelSkinText, labelLimited;
    [FromLayout] public BtnPub btnSkin, btnBuySkin, btnUse;

    public int skinId { get; private set; }

    static TextManager Texts => TextManager.Instance;

    public void Load(PubInfo pubInfo, int skinId)
    {
        this.skinId = btnSkin.skinId = btnBuySkin.skinId = btnUse.skinId = skinId;
        CharInfo hero = CharacterInfoManager.Instance.GetCharacterInfo(pubInfo.advCharId)!;
        // Null means that the look isn't a skin, and the name, the text and the ownership below
        // all rest on that.
        CharSkinInfo? skin = CharacterInfoManager.Instance.GetSkinInfoById(skinId);
        AdvInfo? own = UserInfo.Instance.DicPubInfo.GetValueOrDefault(pubInfo.HeroIndex)?.advInfo;
        iconCharFace.Image = PubSkin.FigureOf(hero, skinId);
        bgFace.Image = $"face_bg_{hero.JobID}";
        labelSkinName.Text = skin is not null ? Texts.GetClientText($"ADV_SKIN_NAME_{skinId}")
            : Texts.GetClientText(skinId == AdvInfo.LookOfReborn ? "PUB_LOOK_REBORN" : "CODE_74");
        labelSkinText.Text = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]{skin?.GetOptionDesc() ?? Texts.GetClientText("CODE_1329")}";

        // Looks that aren't skins count as owned. Just one of the three states holds, so either a
        // button or the limited label is shown.
        bool isOwned = skin is null || UserInfo.Instance.IsHaveAdvSkin(skinId), isSold = !isOwned && !skin!.IsLimited;
        btnUse.Object.Active = isOwned;
        btnBuySkin.Object.Active = isSold;
        labelLimited.Object.Active = !isOwned && !isSold;
        if (isOwned)
            LoadUse(own, skin);
        if (!isSold)
            return;
        btnBuySkin.layoutPay!.Load(skin!.PayType, skin.PayVal);
        // A skin can be bought only for a hero who is hired.
        btnBuySkin.SetLock(own is null);
    }

    void LoadUse(AdvInfo? own, CharSkinInfo? skin)
    {
        bool isWorn = own is not null && own.SkinId == skinId;
        btnUse.labelText!.Text = Texts.GetClientText(isWorn ? "CODE_1209" : own is null && skin is not null ? "CODE_1251" : "CODE_738");
        // The null test comes first, so own.trans is read only for a hired hero. The reborn look
        // stays locked at one rebirth and opens at two; what is worn already is locked as well.
        btnUse.SetLock(own is null || isWorn || skinId == AdvInfo.LookOfReborn && own.trans < 2);
    }
}
