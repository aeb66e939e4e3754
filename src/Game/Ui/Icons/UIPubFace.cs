namespace Cairnwake.Game;

/// <summary>The card of a hero in the tavern: grey until it is hired, with what is still missing for that.</summary>
public sealed class UIPubFace : Component
{
    [FromLayout] public Picture bg, iconCharFace, borderEff, bgName, iconClass;

    /// <summary>Round the hero who is shown, and for one who waits for the player.</summary>
    [FromLayout] public Picture iconSelect, iconUpdate;
    [FromLayout] public Label labelName, labelPieceCnt;

    public PubInfo? pubInfo { get; private set; }
    public UserPubInfo? userPubInfo { get; private set; }
    public CharInfo? charInfo { get; private set; }

    /// <summary>A <see cref="UserPubInfo.eEMPL_STATE"/>.</summary>
    public int EMPLStatus { get; private set; }
    public bool IsEMPL { get; private set; }

    protected override void Created() => iconSelect.Object.Active = false;

    /// <summary>A hero as the player knows it, or as everybody does.</summary>
    public void Load(PubInfo pubInfo, bool bLoadStatus)
    {
        this.pubInfo = pubInfo;
        userPubInfo = UserInfo.Instance.DicPubInfo.GetValueOrDefault(pubInfo.HeroIndex);
        charInfo = CharacterInfoManager.Instance.GetCharacterInfo(pubInfo.advCharId);
        if (charInfo is null)
            return;
        iconCharFace.Image = bLoadStatus && userPubInfo?.advInfo is { } hired ? hired.GetSkeletonResName() : charInfo.ResourceName;
        JobLook.Show(charInfo.JobID, iconClass, bgName, borderEff);
        labelName.Text = charInfo.Name;
        bg.Image = $"face_bg_{charInfo.JobID}";
        if (bLoadStatus)
            Load();
        else
            iconUpdate.Object.Active = false;
    }

    /// <summary>Looks again whether it is hired or can be.</summary>
    public void Load()
    {
        if (pubInfo is null)
            return;
        EMPLStatus = UserInfo.Instance.AdvEMPLStatus(pubInfo.HeroIndex);
        IsEMPL = EMPLStatus == (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE;
        bool isHired = EMPLStatus == (int)UserPubInfo.eEMPL_STATE.eEMPL;
        iconCharFace.Grey = !isHired;
        iconCharFace.Colour = isHired ? Colour.White : ColorPalette.UITabOffColor;
        iconUpdate.Object.Active = IsEMPL || userPubInfo is { IsUpdateAble: true };
        labelPieceCnt.Text = "";
        if (isHired)
            return;
        int have = UserInfo.Instance.GetItemCountByItemId((int)pubInfo.EMPLMatType), need = pubInfo.EMPLMatVal;
        labelPieceCnt.Text = $"{UtilFunc.CommaNumberString(have)}/{UtilFunc.CommaNumberString(need)}";
        labelPieceCnt.Colour = ColorPalette.GetAmountColor(have, need);
    }

    /// <summary>In the tavern it shows the hero; where weak heroes are chosen, it chooses this one.</summary>
    protected override void Clicked()
    {
        UIManager hub = UIManager.Instance;
        SoundManager.PlayUi("se_button");
        if (hub.IsPubActive())
        {
            if (charInfo is not null && charInfo != hub.PubUI.charInfo)
                hub.PubUI.LoadAdvInfo(charInfo, true, true);
        }
        else if (hub.IsAgitActive() && hub.AgitUI.IsTeamInfoActive() && hub.IsItemSelectActive())
        {
            if (pubInfo is not null)
            {
                SoundManager.PlayUi("se_equip_wear");
                hub.AgitUI.UITeamInfo.btnArenaWeakChar[hub.UIItemSelectDialog.PostOrGoodsId].Load(pubInfo.HeroIndex);
            }
            hub.UIItemSelectDialog.Object.Active = false;
        }
    }

    public void SetScale(float scale) => Pose.Scale = new Vector3(scale, scale, 1);
}
