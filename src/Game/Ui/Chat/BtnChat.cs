/*
 * Serves as each kind of small button in the chat: type decides what a touch does in Clicked and
 * what happens when the button is enabled. Clicked finds its context by walking up to the
 * ChatUISet, UIChatBox or UIChatBlockBox above it, then opens a list, asks in a dialog or hands an
 * emoticon number on. Play draws an emoticon for the select buttons and for chat lines, while Load
 * ties the button to the sending lock in ChattingManager.
 */
namespace Cairnwake.Game;

/// <summary>The small buttons of the chat.</summary>
public sealed class BtnChat : Component
{
    public enum eTYPE { eBLOCK_LIST, eUSER_INFO, eCHAT_BLOCK, eREMOVE, eREMOVE_ALL, eEMOTICON_LIST, eEMOTICON_SELECT, eEMOTICON }

    const string Bundle = "ChatEmoticon", Clip = "animation";

    public eTYPE type;

    /// <summary>The number of the emoticon that it shows, from 1.</summary>
    public int emoticonIndex;

    [FromLayout(Optional = true)] SkeletonObject? emoticonSkel;
    Routine? handleNextSend;

    static ChattingManager Server => ChattingManager.Instance;

    /// <summary>Profiles open in the town, and for those who know their way there.</summary>
    internal static bool CanVisit => TQSceneManager.Instance.CurrentScene is SceneMainMenu && UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL);

    /// <summary>
    /// Does nothing for user 0, which LabelChatLog passes when a link holds no number, nor where
    /// CanVisit is false. The chat is hidden before the request for the profile goes out.
    /// </summary>
    internal static void Visit(int userId)
    {
        if (userId == 0 || !CanVisit)
            return;
        UIManager.Instance.ChatUI.Object.Active = false;
        new WebMassage.VIEW_USER_INFO(userId, true).Send();
    }

    protected override void Enabled()
    {
        if (type == eTYPE.eEMOTICON_SELECT)
            Play(emoticonIndex, isMoving: false);
        else if (type == eTYPE.eEMOTICON_LIST)
            Load();
    }

    /// <summary>The emoticons are locked until the player can say something again.</summary>
    public void Load()
    {
        // ChatUISet calls this after each new line too, so the routine before is stopped first;
        // otherwise several would work on the same lock.
        handleNextSend?.Stop();
        handleNextSend = Run(Server.LockUntilNext(this));
    }

    /// <summary>Shows an emoticon, once in motion or as a still picture.</summary>
    public void Play(int emoticon, bool isMoving)
    {
        // The figure is optional in the layout, so buttons without one leave here with
        // emoticonIndex unchanged.
        if (emoticonSkel.Alive() is not { } figure)
            return;
        emoticonIndex = emoticon;
        figure.Init(ResourceManager.Load<FigureData>(Bundle, $"ani_emoticon_{emoticon}"), false, true);
        figure.SetSortOrder(Get<Widget>()!.Panel!.Order + 1);
        if (isMoving)
            figure.SetAnimation(Clip, false, true);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        ChatUISet chat = Object.GetAbove<ChatUISet>()!;
        ChattingMsg? msg = Object.GetAbove<UIChatBox>().Alive()?.chatMsg;
        TextManager texts = TextManager.Instance;
        switch (type)
        {
            case eTYPE.eBLOCK_LIST:
                chat.SetChatBtnActive(false);
                chat.UIChatBlockList.Object.Active = true;
                chat.UIChatBlockList.Load();
                break;
            case eTYPE.eUSER_INFO: Visit(msg!.userId); break;
            case eTYPE.eCHAT_BLOCK: DialogManager.Ask(texts.GetClientText("CODE_1407", Markup.Literal(msg!.userName)), UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK).btnYes.chatMsg = msg; break;
            case eTYPE.eREMOVE:
                ChatBlockUserData blocked = Object.GetAbove<UIChatBlockBox>()!.data!;
                DialogManager.Ask(texts.GetClientText("CODE_1408", Markup.Literal(blocked.userName)), UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK_REMOVE).btnYes.userId = blocked.userId;
                break;
            case eTYPE.eREMOVE_ALL: DialogManager.Ask(texts.GetClientText("CODE_1409"), UIDialogBtn.eBTN_TYPE.eCHAT_BLOCK_REMOVE_ALL); break;
            case eTYPE.eEMOTICON_LIST: chat.OpenEmoticonList(); break;
            case eTYPE.eEMOTICON_SELECT: chat.SelectEmoticon(emoticonIndex); break;
            // A touch while the animation still runs matches no case and does nothing.
            case eTYPE.eEMOTICON when emoticonSkel!.IsCompleteAnimation(): Play(emoticonIndex, isMoving: true); break;
        }
    }
}
