namespace Cairnwake.Game;

/// <summary>Any button can be locked: then it is grey with all that is on it, and takes no touch.</summary>
public static class ButtonLock
{
    // Over the ash of a bright button, so that it looks as dead as a dark one.
    static readonly Colour Dull = Colour.Bytes(176, 164, 160);

    extension(Component button)
    {
        /// <summary>Whether the button is locked, or the one on which this lies.</summary>
        public bool IsLock => button.Object.GetAbove<TouchBox>().Alive() is { On: false };

        /// <summary>Its pictures are only shown in grey, so an opened button has its own colours again.</summary>
        public void SetLock(bool isLock)
        {
            button.Object.GetOrAdd<TouchBox>().On = !isLock;
            foreach (Picture picture in button.Object.AllBelow<Picture>(alsoHidden: true))
                picture.Grey = isLock;
            if (button.Get<Picture>().Alive() is { } face)
                face.Colour = (isLock ? Dull : Colour.White) with { A = face.Alpha };
        }
    }
}
