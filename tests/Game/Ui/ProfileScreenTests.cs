/*
 * Works the window of the player's profile by touch and by typed text, with the server's side
 * behind it. The constructor makes the touch camera first, then opens the window and waits for it,
 * because Press aims at the place where a button stands at that moment. The tests compare three
 * things: the fields and locks of the window, the requests in Forms, and the player as stored.
 */
namespace Cairnwake.Tests;

public sealed class ProfileScreenTests : RequestTest
{
    readonly UIUserSetting profile;

    public ProfileScreenTests()
    {
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.LoadUserSetting();
        profile = Hub.UIUserSetting;
        Seconds(0.5f);
    }

    void Press(Component button)
    {
        Vector3 at = button.Pose.WorldPosition;
        // Invariant formatting keeps the point in decimals; a comma there would be read as the
        // border between x and y.
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.3f);
    }

    /// <summary>Pressing the button takes the field's focus first, and that cleans the name.</summary>
    [Fact]
    public void A_name_is_checked_before_it_can_be_taken()
    {
        // As long as nothing has been typed there is nothing to check or to take.
        Assert.True(profile.btnOverLap.IsLock && profile.btnChangeNameOk.IsLock);
        profile.inputUserName.TakeFocus();
        World.Touches.FeedText("ab!!");
        Frames();
        Press(profile.btnOverLap);
        Assert.Equal("/user/user_name_overlap.php userName=ab", Forms[^1]);
        Assert.True(profile.btnOverLap.IsLock && !profile.btnChangeNameOk.IsLock);
        // The dialog would lie in the way of the next touches.
        Dialog!.Object.Destroy();

        profile.inputUserName.TakeFocus();
        World.Touches.FeedText("c");
        Frames();
        // One more letter makes the earlier check worthless, so the locks change places and the
        // new name has to be checked again.
        Assert.True(!profile.btnOverLap.IsLock && profile.btnChangeNameOk.IsLock);

        Press(profile.btnOverLap);
        Dialog!.Object.Destroy();
        profile.inputComment.Value = "Soup first.";
        Press(profile.btnChangeNameOk);
        Seconds(0.3f);
        Assert.Equal(("abc", "Soup first.", false), (Stored.name, Stored.comment, Hub.IsUserSettingActive()));
    }

    [Theory]
    [InlineData("ab!!", "ab")]
    [InlineData("ab  ", "ab")]
    [InlineData("ab!", "ab!")]
    [InlineData("a!!b", "a!!b")]
    [InlineData("등불!!", "등불")]
    public void Signs_at_its_end_fall_off_a_name(string typed, string kept)
    {
        profile.inputUserName.TakeFocus();
        World.Touches.FeedText(typed);
        Frames();
        // Losing the focus is what cleans the name. Two signs or spaces at the end fall off, while
        // a single one, or signs inside the name, stay.
        World.Touches.MoveFocus(null);
        Assert.Equal(kept, profile.inputUserName.Value);
    }

    [Theory]
    [InlineData("Rosalind", 499, false)]
    [InlineData("Rosalind", 500, true)]
    [InlineData("Traveller", 0, true)]
    public void A_short_name_costs_something_to_change(string name, int cash, bool isSent)
    {
        // The stored player and the client get the same name and cash, so that the window and the
        // server judge alike.
        Change(player => (player.name, player.cash) = (name, cash));
        (UserInfo.Instance.name, UserInfo.Instance.cash) = (name, cash);
        profile.Load();
        profile.inputUserName.Value = "Ada";
        // Unlocked by hand, as this test is about the price and not about the check of the name.
        profile.btnChangeNameOk.SetLock(false);
        // Names of fewer than 9 letters pay: Rosalind has 8 and sees the price, Traveller has 9
        // and changes for nothing. With 499 the request fails to change the name, with 500 it
        // succeeds.
        Assert.Equal(name.Length < 9, profile.btnChangeNameOk.layoutPay.Object.Active);
        Press(profile.btnChangeNameOk);
        Assert.Equal(isSent ? "Ada" : name, Stored.name);
    }

    /// <summary>What is not the player's can be tried on, but stays in the shop.</summary>
    [Fact]
    public void Faces_are_chosen_from_a_row()
    {
        profile.LoadTab(TabFaceAndBorder.eTYPE.eFACE);
        // The row has to be built even when the list holds the same face twice.
        FaceAndBorderManager.Instance.GetFaceList().Add(FaceAndBorderManager.Instance.GetFaceList()[0]); // named twice
        profile.LoadTab(TabFaceAndBorder.eTYPE.eFACE);
        int other = FaceAndBorderManager.Instance.GetFaceList().First(face => !UserInfo.Instance.IsFaceAble(face.Id)).Id;
        profile.SelectFace(other);
        Assert.Equal((other, TextManager.Instance.GetClientText($"USER_FACE_{other}")), (profile.currentBorder.faceId, profile.labelBorderDesc.Text));
        // Counted before closing, since closing must send nothing for a face that the player
        // doesn't own.
        int sent = Forms.Count;
        Hub.CloseUserSetting();
        Assert.Equal((sent, false), (Forms.Count, Hub.IsUserSettingActive()));
    }
}
