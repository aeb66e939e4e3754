/*
 * Plays a short scene through a layout, nested routines and touch input. Walk moves the hero tile
 * by tile and, at x 0, runs Hit and then the popup's Offer, each of which must end before the walk
 * goes on. Offer shows the popup and waits until Take hides it; then Walk adds the amount to Gold.
 * The test moves time on and feeds the one touch that presses the button.
 */
namespace Cairnwake.Tests;

/// <summary>
/// A hero walks over three tiles, hits a crate and finds something; a popup stops the walk until the player has taken it.
/// Written as the game is written: where this gets awkward, the engine is.
/// </summary>
public sealed class SmallSceneTests : WorldTest
{
    const string Room = """
        <Panel name="room">
            <Object name="camera" is="Camera TouchCamera"/>
            <Hero name="hero" at="-200,0"><Label name="labelHit" text="" at="0,80"/></Hero>
            <FindPopup name="popup" hidden="true">
                <Label name="labelText" at="0,40"/>
                <Widget name="btnTake" width="200" height="60" at="0,-40" click="Take"/>
            </FindPopup>
        </Panel>
        """;

    sealed class Hero : Component
    {
        [FromLayout] Label labelHit;
        [FromLayout(Optional = true)] public FindPopup popup;

        public int Gold { get; private set; }

        /// <summary>
        /// The popup is the hero's sibling and starts hidden, so the search begins at the parent
        /// and includes hidden objects.
        /// </summary>
        protected override void Created() => popup = Object.Parent!.GetBelow<FindPopup>(alsoHidden: true)!;

        public Steps Walk(params Vector3[] tiles)
        {
            foreach (Vector3 tile in tiles)
            {
                yield return Pose.MoveTo(tile, 0.3f, Curve.Linear);
                if (tile.X == 0)
                {
                    yield return Run(Hit(12));
                    yield return Run(popup.Offer(5));
                    Gold += popup.Taken;
                }
            }
        }

        Steps Hit(int damage)
        {
            labelHit.Text = damage.ToString();
            labelHit.Alpha = 1;
            yield return Wait.Game(0.2f);
            // The fade is started but not waited for, so the popup opens while the number is still
            // fading.
            labelHit.FadeTo(0, 0.3f);
        }
    }

    sealed class FindPopup : Component
    {
        [FromLayout] Label labelText;

        public int Taken { get; private set; }

        public Steps Offer(int gold)
        {
            labelText.Text = $"[ffe08a]{gold}[-] gold";
            Taken = 0;
            Object.Active = true;
            // Take only hides the object; this loop notices that in a later frame, and only then
            // is the amount handed over.
            while (Object.Active)
                yield return Wait.Frame;
            Taken = gold;
        }

        public void Take() => Object.Active = false;
    }

    [Fact]
    public void AWalkWithAHitAndAFind()
    {
        SceneObject room = new Layout(Room).Make();
        Hero hero = room.GetBelow<Hero>()!;
        Routine walk = hero.Run(hero.Walk(new Vector3(-100, 0, 0), Vector3.Zero, new Vector3(100, 0, 0)));
        Seconds(0.5f);
        // 0.3 s bring the hero to -100, and 0.2 of the next 0.3 s to about -33.
        Assert.InRange(hero.Pose.X, -99, -1);
        Seconds(2);
        Assert.Equal(0, hero.Pose.X);
        Assert.True(hero.popup.Object.Active);
        Assert.Equal("12", hero.Object.GetBelow<Label>()!.Text);
        Assert.Equal(0, hero.Object.GetBelow<Label>()!.Alpha);

        // The button lies at 0,-40 from the middle of a picture of 1280 by 720: 640 + 0 and 360 -
        // 40.
        Vector2 button = new(640, 320);
        World.Touches.Feed(0, TouchPhase.Began, button);
        World.Touches.Feed(0, TouchPhase.Ended, button);
        Seconds(0.8f);
        Assert.Equal(5, hero.Gold);
        Assert.True(walk.IsOver);
        Assert.Equal(100, hero.Pose.X);
    }
}
