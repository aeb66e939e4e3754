/*
 * Presses the yes buttons of question dialogs and counts the forms sent: a question sends the
 * packet its callback yields, and nothing where the packet or the money is missing.
 */
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>A question takes its deed.</summary>
public sealed class ConfirmTests : RequestTest
{
    [Fact]
    public void A_yes_does_it_once_and_never_without_what_it_is_about()
    {
        // The lambda below captures this variable, so the same dialog meets null at the first
        // press and the packet at the second.
        PacketBase? deed = null;
        int asked = Forms.Count;
        DialogManager.Ask("Really?", UIDialogBtn.eBTN_TYPE.eSELL, () => deed);
        Assert.False(Dialog!.btnYes.Action());
        Seconds(0.3f);
        Assert.Equal((asked, "Really?"), (Forms.Count, Dialog.labelMemo.Text));

        deed = new SESSION_CHECK();
        UIDialogBtn yes = Dialog.btnYes;
        Assert.True(yes.Action());
        Seconds(0.3f);
        Assert.Equal((asked + 1, deed), (Forms.Count, yes.packet));
    }

    [Fact]
    public void Whoever_has_too_little_keeps_what_there_is()
    {
        // The price is one more than the player's cash, so it is out of reach whatever the account
        // holds.
        int asked = Forms.Count;
        DialogManager.AskToPay("Really?", ePAY_TYPE.eCASH_STONE, UserInfo.Instance.cash + 1, UIDialogBtn.eBTN_TYPE.eSELL, () => new SESSION_CHECK(), "Yes");
        Assert.False(Dialog!.btnBuyYes.Action());
        Seconds(0.3f);
        Assert.Equal(asked, Forms.Count);
    }
}
