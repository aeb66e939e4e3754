namespace Cairnwake.Engine;

/// <summary>
/// Starts moves, scales, turns and shakes of objects, which run on game time, and fades of what is drawn, which run on
/// real time. All of them go from the present value to the given one.
/// </summary>
public static class Moves
{
    extension(Pose pose)
    {
        public Tween MoveTo(Vector3 place, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Place, Tween.Space, place, seconds, curve, delay);

        public Tween MoveXTo(float x, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Place, Tween.X, new Vector3(x), seconds, curve, delay);

        public Tween MoveYTo(float y, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Place, Tween.Y, new Vector3(y), seconds, curve, delay);

        public Tween WorldMoveTo(Vector3 place, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.WorldPlace, Tween.Space, place, seconds, curve, delay);

        public Tween ScaleTo(float scale, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.ScaleTo(new Vector3(scale), seconds, curve, delay);

        public Tween ScaleTo(Vector3 scale, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Scale, Tween.Space, scale, seconds, curve, delay);

        public Tween ScaleXTo(float scale, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Scale, Tween.X, new Vector3(scale), seconds, curve, delay);

        public Tween ScaleYTo(float scale, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Scale, Tween.Y, new Vector3(scale), seconds, curve, delay);

        /// <summary>To these angles by the way their numbers say: from 0 to 720 it turns twice.</summary>
        public Tween TurnTo(Vector3 degrees, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Angles, Tween.Space, degrees, seconds, curve, delay);

        public Tween TurnTo(float degrees, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
            pose.Go(Tween.Of.Angles, Tween.Z, new Vector3(degrees), seconds, curve, delay);

        /// <summary>Turns on and on from where it is, one round in these seconds; counterclockwise unless they are negative.</summary>
        public Tween Spin(float secondsForARound) =>
            pose.TurnTo(pose.Angles.Z + MathF.CopySign(360, secondsForARound), MathF.Abs(secondsForARound), Curve.Linear).Repeat();

        /// <summary>Throws the object about its place, "vibrato" times a second; each throw goes back across it, this many degrees off at the most.</summary>
        public Tween Shake(float seconds, float strength, int vibrato = 10, float randomness = 90, bool fades = true) =>
            pose.Object.World.Tweens.Add(new Shake(pose.Object.World.Tweens, pose.Object, seconds, strength, vibrato, randomness, fades), 0);

        /// <summary>Ends every move, scale, turn and shake of the object where it stands. Fades go on.</summary>
        public void StopMoves() => pose.Object.World.Tweens.StopMoves(pose.Object);

        Tween Go(Tween.Of value, int axes, Vector3 to, float seconds, Curve curve, float delay)
        {
            Tweens tweens = pose.Object.World.Tweens;
            return tweens.Add(new Tween(tweens, pose.Object, value, axes, new Vector4(to, 0), seconds, curve, delay), delay);
        }
    }

    public static Tween FadeTo(this Widget widget, float alpha, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
        Fade(widget, Tween.Of.Colour, Tween.W, new Vector4(alpha), seconds, curve, delay);

    public static Tween FadeTo(this Panel panel, float alpha, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
        Fade(panel, Tween.Of.PanelAlpha, Tween.X, new Vector4(alpha), seconds, curve, delay);

    /// <summary>Takes over the colour's alpha too.</summary>
    public static Tween ColourTo(this Widget widget, Colour colour, float seconds, Curve curve = Curve.QuadOut, float delay = 0) =>
        Fade(widget, Tween.Of.Colour, Tween.Space | Tween.W, Tween.Numbers(colour), seconds, curve, delay);

    static Tween Fade(Component target, Tween.Of value, int axes, Vector4 to, float seconds, Curve curve, float delay)
    {
        Tweens tweens = target.World.Tweens;
        tweens.CallOffWaiting(target, value);
        return tweens.Add(new Tween(tweens, target, value, axes, to, seconds, curve, delay), delay);
    }
}
