namespace Cairnwake.Game;

/// <summary>A button of the system's dialog. Its type tells what it does.</summary>
public sealed class UIDialogBtn : Component
{
    public enum eBTN_TYPE
    {
        eNONE = 0,
        eEXIT = 18,
        eDOWNLOAD_CLIENT = 57,
        ePATCH_DOWNLOAD = 59,
        eRE_CONNECT = 62,
        eRESTART_GAME = 63,
        eRE_DOWNLOAD = 70,
        eCANCEL_SIGNOUT = 124,
    }

    public eBTN_TYPE btnType;
    public UIDialog dialog = null!;

    /// <summary>A web address to open.</summary>
    public string text = "";

    /// <summary>A request to send again.</summary>
    public PacketBase? packet;

    protected override void Clicked() => Action();

    public void Action()
    {
        switch (btnType)
        {
            case eBTN_TYPE.eNONE: dialog.Object.Destroy(); break;
            case eBTN_TYPE.eEXIT: TQSceneManager.Instance.Quit(); break;
            case eBTN_TYPE.eDOWNLOAD_CLIENT:
                World.Device.OpenPage(text);
                TQSceneManager.Instance.Quit();
                break;
            case eBTN_TYPE.ePATCH_DOWNLOAD: CustomAssetBundleManager.Instance.IsPatchWait = true; break;
            case eBTN_TYPE.eRE_CONNECT: packet?.Send(); break;
            case eBTN_TYPE.eRESTART_GAME: TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE); break;
            case eBTN_TYPE.eRE_DOWNLOAD: CustomAssetBundleManager.Instance.ReDownloadFlag = true; break;
            case eBTN_TYPE.eCANCEL_SIGNOUT: new WebMassage.LOGIN(true).Send(); break;
        }
    }
}
