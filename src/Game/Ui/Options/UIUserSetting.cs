using System.Text.RegularExpressions;

namespace Cairnwake.Game;

/// <summary>
/// The player's own profile: the name, what others read about the player, and the portrait. A new name is taken at once;
/// the rest is kept when the screen closes. Faces and borders that the player has not won can be tried on.
/// </summary>
[Screen("ui_user_setting", ScreenPlace.Front, IsWindow = true)]
public sealed partial class UIUserSetting : Component
{
    // So many boxes are made ahead; they stand so far apart.
    const int Boxes = 14, BoxWidth = 93;

    [FromLayout] public Widget dialog;
    [FromLayout] public Label labelTitle, labelTip, labelBorderDesc;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight, iconTip, bgSelect;
    [FromLayout] public TextField inputUserName, inputComment;
    [FromLayout] public UIUserBorderBox currentBorder;
    [FromLayout] public ScrollArea scrollView;
    [FromLayout] public BtnUserNameOverLap btnOverLap;
    [FromLayout] public BtnUserNameOk btnChangeNameOk;
    [FromLayout] public TabFaceAndBorder tabFace, tabBorder;
    [FromLayout] BtnUserFaceSelect[] btnJobs;

    CGameObjectPool<UIUserBorderBox> PoolUIBorderBox = null!;

    /// <summary>The boxes of the shown row by the id of their face or border.</summary>
    readonly Dictionary<int, UIUserBorderBox> dicBorder = [];

    public int SelectFaceId { get; private set; }
    public int SelectBorderId { get; private set; }
    public TabFaceAndBorder.eTYPE tabType { get; private set; }

    // A run of such signs at the end of a name.
    [GeneratedRegex(@"[^0-9a-zA-Z\uAC00-\uD7A3\u4E00-\u9FFF\u3040-\u30FC]{2,8}$", RegexOptions.Singleline)]
    private static partial Regex Strange();

    protected override void Created()
    {
        PoolUIBorderBox = new(Boxes, MakeBox, static box => box.Object.Active = false, static box => box.Object.Active = true);
        TextManager texts = TextManager.Instance;
        inputUserName.Placeholder = texts.GetClientText("CODE_965");
        inputComment.Placeholder = texts.GetClientText("CODE_1216");
    }

    protected override void Started()
    {
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        UtilFunc.CenterText(3, iconTip, labelTip);
    }

    UIUserBorderBox MakeBox()
    {
        UIUserBorderBox box = UIManager.Make<UIUserBorderBox>("MainMenu", "ui_user_border_box");
        box.Object.Parent = scrollView.Object;
        box.Pose.Scale = new Vector3(0.85f, 0.85f, 1);
        return box;
    }

    public void Load()
    {
        UserInfo user = UserInfo.Instance;
        inputUserName.Value = "";
        inputComment.Value = user.Comment;
        btnChangeNameOk.Load();
        (SelectFaceId, SelectBorderId) = (user.FaceId, user.BorderId);
        btnOverLap.SetLock(true);
        btnChangeNameOk.SetLock(true);
        LoadTab(TabFaceAndBorder.eTYPE.eFACE);
    }

    public void LoadTab(TabFaceAndBorder.eTYPE tabType)
    {
        this.tabType = tabType;
        LoadInven(true);
        tabFace.Load(tabType);
        tabBorder.Load(tabType);
        if (tabType == TabFaceAndBorder.eTYPE.eBORDER)
            SelectBorder(SelectBorderId);
        else
            SelectFace(SelectFaceId);
    }

    /// <summary>Everything that there is to choose from; what the player does not own is grey.</summary>
    public void LoadInven(bool IsResetPosition)
    {
        PoolUIBorderBox.RestorePool();
        dicBorder.Clear();
        UserInfo user = UserInfo.Instance;
        FaceAndBorderManager tables = FaceAndBorderManager.Instance;
        if (tabType == TabFaceAndBorder.eTYPE.eBORDER)
            foreach (BorderInfo border in tables.GetBorderList())
            {
                UIUserBorderBox box = Next(border.Id);
                box.Load(SelectFaceId, border.Id, false, 0);
                box.SetLock(!user.IsBorderAble(border.Id));
                box.iconLeader.Object.Active = false;
                box.bg.Image = "FrameItemBack_01";
            }
        else
            foreach (FaceInfo face in tables.GetFaceList())
            {
                UIUserBorderBox box = Next(face.Id);
                box.Load(face.Id, 0, false, 0);
                box.SetLock(!user.IsFaceAble(face.Id));
                box.iconLeader.Object.Active = true;
            }
        if (IsResetPosition)
            scrollView.Reset();
    }

    UIUserBorderBox Next(int id)
    {
        UIUserBorderBox box = PoolUIBorderBox.pop()!;
        box.Pose.Position = new Vector3(BoxWidth * (PoolUIBorderBox.RestoreList.Count - 1), 0, 0);
        dicBorder.TryAdd(id, box); // a table may name one twice
        return box;
    }

    public void SelectFace(int faceId)
    {
        SelectFaceId = faceId;
        ShowSelected(faceId, "USER_FACE_");
    }

    public void SelectBorder(int borderId)
    {
        SelectBorderId = borderId;
        ShowSelected(borderId, "USER_BORDER_");
    }

    void ShowSelected(int id, string texts)
    {
        currentBorder.Load(SelectFaceId, SelectBorderId, false, 0);
        labelBorderDesc.Text = TextManager.Instance.GetClientText($"{texts}{id}");
        foreach (BtnUserFaceSelect job in btnJobs)
            job.Select((int)job.Job == SelectFaceId); // the first faces are those of the wardens
        if (dicBorder.GetValueOrDefault(id).Alive() is { } box)
            bgSelect.Pose.Position = box.Pose.Position;
    }

    /// <summary>Whether a name is free has to be asked again after every change.</summary>
    void OnChangeInput()
    {
        btnOverLap.SetLock(false);
        btnChangeNameOk.SetLock(true);
    }

    /// <summary>Signs at the end of a name, which nobody would find it by, fall off. The server decides about the rest.</summary>
    void OnSubmitInput()
    {
        inputUserName.Value = Strange().Replace(inputUserName.Value, "");
        TQLogManager.Log("OnSubmitInput");
    }

    /// <summary>Closes the profile, or sends it to the server if it has changed; then the answer closes it.</summary>
    public void KeepAndClose()
    {
        UserInfo user = UserInfo.Instance;
        // What the player does not own can be looked at, but not kept.
        int border = user.IsBorderAble(SelectBorderId) ? SelectBorderId : user.BorderId;
        int face = user.IsFaceAble(SelectFaceId) ? SelectFaceId : user.FaceId;
        string typed = inputComment.Value;
        bool isSaid = user.Comment == UtilFunc.StripSlashes(typed);
        if (isSaid && border == user.BorderId && face == user.FaceId)
            Object.Active = false;
        else
            new WebMassage.UPDATE_USER_SETTING(face, border, isSaid ? user.Comment : typed).Then(this, _ => Object.Active = false).Send();
    }

    /// <summary>Whether nobody has the name yet.</summary>
    internal void CheckName() => new WebMassage.USER_NAME_OVERLAP(inputUserName.Value).Then(this, answer =>
    {
        string result = answer["result"].Text ?? "";
        btnOverLap.SetLock(true);
        btnChangeNameOk.SetLock(result != "MSG_USER_NAME_OVERLAP_OK");
        DialogManager.Notice(TextManager.Instance.GetClientText(result));
    }).Send();

    internal void ChangeName() => new WebMassage.CHANGE_USER_NAME(inputUserName.Value).Then(this, _ =>
    {
        KeepAndClose();
        UIManager.Instance.ShowDone(TextManager.Instance.GetClientText("CODE_681", $"[ {Markup.Literal(UserInfo.Instance.name)} ]"));
    }).Send();

    void Close()
    {
        SoundManager.PlayUi("se_button_cancel");
        UIManager.Instance.CloseUserSetting();
    }

    [Sample]
    void Sample()
    {
        UserInfo user = UserInfo.Instance;
        (user.FaceId, user.BorderId, user.Comment) = (1, 3, "Soup first, then dragons.");
        user.listFace.AddRange([1, 2, 3, 7]);
        user.listBorder.AddRange([1, 2, 3]);
        Load();
    }
}

/// <summary>The player's portrait opens the profile.</summary>
public sealed class BtnUserSetting : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadUserSetting();
    }
}

/// <summary>Asks whether the name is free.</summary>
public sealed class BtnUserNameOverLap : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIUserSetting>()!.CheckName();
    }
}

/// <summary>Takes the new name, which costs something unless the old one is still that of a newcomer.</summary>
public sealed class BtnUserNameOk : Component
{
    // Where the caption stands above a price, and without one.
    const float AbovePrice = 16, Alone = 3;

    [FromLayout] public Label labelText;
    [FromLayout] public Cost layoutPay;

    static int Price => UserInfo.PriceOfNewName(UserInfo.Instance.name);

    public void Load()
    {
        bool costs = Price > 0;
        layoutPay.Object.Active = costs;
        layoutPay.Load(ePAY_TYPE.eCASH_STONE, Price);
        labelText.Text = TextManager.Instance.GetClientText(costs ? "CODE_493" : "CODE_494");
        labelText.Pose.Y = costs ? AbovePrice : Alone;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (layoutPay.Check())
            Object.GetAbove<UIUserSetting>()!.ChangeName();
    }
}

/// <summary>Chooses whether faces or borders are shown.</summary>
public sealed class TabFaceAndBorder : Component
{
    public enum eTYPE { eFACE, eBORDER }

    [FromLayout] public Picture bg, icon;
    [FromLayout] public Label labelText;

    public eTYPE type;
    public string IconSpriteName = "";

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientText(type == eTYPE.eFACE ? "CODE_1242" : "CODE_1241");

    public void Load(eTYPE eCurrentType)
    {
        bool isCurrent = type == eCurrentType;
        icon.Image = isCurrent ? IconSpriteName : IconSpriteName + "_d";
        bg.Object.Active = isCurrent;
        labelText.Colour = isCurrent ? ColorPalette.UIBaseColor : ColorPalette.UITabTextOffColor;
        labelText.Outline = isCurrent ? ColorPalette.UIBaseColor2 : ColorPalette.UITabTextOffEffectColor;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        UIUserSetting profile = Object.GetAbove<UIUserSetting>()!;
        if (profile.tabType != type)
            profile.LoadTab(type);
    }
}

/// <summary>The sign of a job. It is lit while the face of that job's warden is chosen.</summary>
public sealed class BtnUserFaceSelect : Component
{
    [FromLayout] public Picture icon, iconEffect;

    public eCHAR_JOB Job;

    protected override void Created() => icon.Image = Job switch
    {
        eCHAR_JOB.eFIGHTER => "IconWarrior_01",
        eCHAR_JOB.eRANGER => "IconRanger_01",
        eCHAR_JOB.eGUARDIAN => "IconGuardian_01",
        eCHAR_JOB.eMAGICIAN => "IconWizard_01",
        eCHAR_JOB.eSUPPORTER => "IconSupporter_01",
        _ => icon.Image,
    };

    public void Select(bool select)
    {
        icon.Grey = !select;
        icon.Colour = select ? Colour.White : new Colour(0.8f, 0.8f, 0.8f, 1);
        icon.Pose.Scale = new Vector3(select ? 1 : 0.9f);
        iconEffect.Object.Active = select;
    }

    protected override void Clicked() => SoundManager.PlayUi("se_leader_wear");
}
