/*
 * Fills a row with one opinion of a hero and sends the player's vote on it. Load binds the row to
 * the opinion, and Judge loads the same object again after the answer, provided the row still
 * holds it.
 */
namespace Cairnwake.Game;

/// <summary>What somebody says of a hero, and how many agree.</summary>
public sealed class UIPubAppraisalBox : Component
{
    [FromLayout] public Label labelName, labelText, labelRegDate;
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public BtnPub btnUp, btnDown;
    [FromLayout] public Picture[] iconStar;

    public PubAppraisalInfo? AppraisalInfo { get; private set; }

    public void Load(PubAppraisalInfo info)
    {
        AppraisalInfo = info;
        uiUserBorderBox.Load(info.UserFaceId, info.UserBorderId, false, 0);
        // Only the name goes through Markup.Literal; the colour tag before it has to stay outside
        // to work as a tag.
        labelName.Text = $"{UtilFunc.LevelText(info.AdvLvl)} [{ColorPalette.TEXT_BROWN_COLOR_16}]{Markup.Literal(info.UserName)}";
        labelText.Text = Markup.Literal(info.Comment);
        labelRegDate.Text = UtilFunc.GetLastDate(info.RegDate, "");
        btnUp.labelText!.Text = $"{info.Good}";
        btnDown.labelText!.Text = $"{info.Bad}";
        // Without a vote both buttons are brown. A vote of 1 makes this one green and the other
        // grey; -1 makes this one grey and the other red.
        btnUp.Get<Picture>()!.Image = info.Like switch { 0 => "Btn_Tab_Brown", 1 => "Btn_Tab_Green", _ => "Btn_Tab_Grey" };
        btnDown.Get<Picture>()!.Image = info.Like switch { 0 => "Btn_Tab_Brown", -1 => "Btn_Tab_Red", _ => "Btn_Tab_Grey" };
        iconStar.Show(info.StarCnt);
    }

    /// <summary>The player agrees (1) or doesn't (-1). The list may have gone on before the answer, and the row is another's.</summary>
    internal void Judge(int like)
    {
        if (AppraisalInfo is not { } info)
            return;
        new WebMassage.LIKE_PUB_APPRAISAL(info, like).Then(this, _ =>
        {
            if (AppraisalInfo == info)
                Load(info);
        }).Send();
    }
}
