namespace Cairnwake.Game;

/// <summary>The player's own profile, to be changed.</summary>
public sealed partial class UIUserSetting : UnbuiltScreen
{
    public int SelectFaceId, SelectBorderId;

    /// <summary>0 for faces, 1 for borders.</summary>
    public int tabType { get; private set; }

    public void SelectFace(int faceId) => SelectFaceId = faceId;

    public void SelectBorder(int borderId) => SelectBorderId = borderId;

    [FromLayout] public TextField inputComment = null!;
    [FromLayout] public BtnUserNameOverLap btnOverLap = null!;
    [FromLayout] public BtnUserNameOk btnChangeNameOk = null!;

    public void Load() { }
}

/// <summary>The player's portrait opens the profile.</summary>
public sealed class BtnUserSetting : Component
{
    protected override void Clicked()
    {
        SoundManager.Instance.PlayES("Sound", "se_button", false, 0.05f);
        UIManager.Instance.LoadUserSetting();
    }
}

/// <summary>Asks whether the name is free.</summary>
public sealed partial class BtnUserNameOverLap : Component
{
    public void SetLock(bool isLock) { }
}

/// <summary>Takes the new name.</summary>
public sealed partial class BtnUserNameOk : Component
{
    public void SetLock(bool isLock) { }
}
