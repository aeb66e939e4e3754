namespace Cairnwake.Game;

/// <summary>The badge of a player: the chosen face in the chosen frame. In the profile's settings it is what to choose from.</summary>
public sealed class UIUserBorderBox : Component
{
    [FromLayout] public Picture bg, iconLeader;

    /// <summary>The frame has two layers, one behind the face and one before it.</summary>
    [FromLayout] public Picture bgBorder, bgBorder2;
    [FromLayout] public Picture iconCrown;
    [FromLayout] public Label labelLvl;

    public int faceId { get; private set; }
    public int borderId { get; private set; }

    public void Load(int faceId, int borderId, bool IsActiveCrown, int lvl)
    {
        (this.faceId, this.borderId) = (faceId, borderId);
        bg.Image = UtilFunc.GetUserBGResName(faceId);
        bgBorder.Image = bgBorder2.Image = UtilFunc.GetUserBorderResName(borderId);
        iconLeader.Image = UtilFunc.GetUserFaceResName(faceId);
        labelLvl.Text = lvl == 0 ? "" : UtilFunc.LevelText(lvl);
        iconCrown.Object.Active = IsActiveCrown;
    }

    protected override void Clicked()
    {
        UIManager hub = UIManager.Instance;
        if (!hub.IsUserSettingActive())
            return;
        SoundManager.PlayUi("se_button");
        if (hub.UIUserSetting.tabType == TabFaceAndBorder.eTYPE.eFACE)
            hub.UIUserSetting.SelectFace(faceId);
        else
            hub.UIUserSetting.SelectBorder(borderId);
    }

    /// <summary>Grey for what the player has not won yet.</summary>
    public void SetLock(bool isLock) => bg.Grey = bgBorder.Grey = bgBorder2.Grey = iconLeader.Grey = isLock;
}
