/*
 * Shows the package offered to one hero: the number picture, the hero with stars and animation,
 * the items inside and the buy button. The offer on show is kept in UserInfo, not in the dialog,
 * and is cleared there when the dialog is disabled. An arrow calls the Load that takes a
 * direction, which picks a neighbour among the offers that can be bought and passes it to the Load
 * that fills the screen.
 */
namespace Cairnwake.Game;

/// <summary>A package for a hero who has just come or was reborn. With more than one on offer, arrows lead from hero to hero.</summary>
[Screen("ui_adv_package_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UIAdvPackageDialog : Component
{
    [FromLayout] Picture IconNum;
    [FromLayout] UIAdvView uiAdvView;
    [FromLayout] Picture[] iconStar;
    [FromLayout] Label labelHero;
    [FromLayout] UIItemIcon[] iconEtc;
    [FromLayout] Label[] labelItemName;
    [FromLayout] BtnPackageBuy btnBuy;
    [FromLayout] SceneObject btnLeft, btnRight;

    /// <summary>The offer that it shows, which can be bought only here.</summary>
    public UserAdvPackageInfo? packageInfo { get => UserInfo.Instance.OfferedPackage; set => UserInfo.Instance.OfferedPackage = value; }

    public int AdvPackageIndex { get; private set; }

    protected override void Created()
    {
        uiAdvView.PubBG.Object.Active = uiAdvView.layoutUI.Active = false;
        // The hero is sorted one above the dialog's own panel, so that the panel does not cover
        // it.
        uiAdvView.SetSortOrder(Get<Panel>()!.Order + 1);
    }

    /// <summary>
    /// The offer lives in UserInfo and would outlast the dialog if it were not cleared here.
    /// </summary>
    protected override void Disabled() => packageInfo = null;

    /// <summary>Without a package, the first one on offer.</summary>
    public void Load(UserAdvPackageInfo? packageInfo)
    {
        UserInfo user = UserInfo.Instance;
        if (packageInfo is null)
        {
            AdvPackageIndex = 0;
            packageInfo = user.GetAdvPackageInfo();
        }
        btnLeft.Active = btnRight.Active = user.GetAdvPackageCount() > 1;
        // Stored before the check below, so a missing offer also replaces the one from before.
        this.packageInfo = packageInfo;
        if (packageInfo is null || user.GetAdvInfoForCharIndex(packageInfo.AdvCharIndex) is not { } hero)
            return;
        labelHero.Text = hero.charInfo.Name;
        // The picture counts from 1 and TransCnt from 0: a TransCnt of 0 gives
        // Icon_Adv_Package_num_01.
        IconNum.Image = $"Icon_Adv_Package_num_0{packageInfo.TransCnt + 1}";
        uiAdvView.Load(hero);
        uiAdvView.SkeletonObj.SetAnimation("ready1", false, false);
        uiAdvView.SkeletonObj.AddAnimation("idle1", true);
        iconStar.Show(hero.trans);

        btnBuy.packageId = ShopManager.GetHeroPackage(packageInfo.TransCnt);
        // Goods that are not found give an empty list, and the loop below then hides all the icons
        // and names.
        List<PackageLine> content = ShopManager.Instance.GetShopInfo(btnBuy.packageId) is { } goods ? PackageLine.Of(goods) : [];
        for (int i = 0; i < iconEtc.Length; i++)
        {
            iconEtc[i].Object.Active = labelItemName[i].Object.Active = i < content.Count;
            if (i >= content.Count)
                continue;
            iconEtc[i].SetIcon(content[i].Item, content[i].Count);
            // The name is read from the icon, so SetIcon has to come first.
            labelItemName[i].Text = iconEtc[i].itemInfo?.Name ?? "";
        }
        btnBuy.Load();
    }

    /// <summary>The next hero, or the one before, round and round.</summary>
    public void Load(BtnAdvPackageArrow.eTYPE eType)
    {
        List<UserAdvPackageInfo> offers = UserInfo.Instance.ListAdvPackageInfo.FindAll(offer => offer.IsBuyAble);
        if (offers.Count <= 1)
            return;
        // A step left adds Count - 1 instead of taking 1 away, so the sum is not negative before
        // the remainder: with 3 offers, left from 0 gives (0 + 2) % 3 = 2, and right from 2 gives
        // 3 % 3 = 0.
        AdvPackageIndex = (AdvPackageIndex + (eType == BtnAdvPackageArrow.eTYPE.eRIGHT ? 1 : offers.Count - 1)) % offers.Count;
        Load(offers[AdvPackageIndex]);
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load((UserAdvPackageInfo?)null);
}

/// <summary>Leads to the offer for another hero.</summary>
public sealed class BtnAdvPackageArrow : Component
{
    public enum eTYPE { eLEFT, eRIGHT }

    public eTYPE eType;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIAdvPackageDialog>()!.Load(eType);
    }
}
