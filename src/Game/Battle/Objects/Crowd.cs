namespace Cairnwake.Game;

/// <summary>
/// While the player chooses, whoever stands before the face of a foe, or of who acts, is seen through, so that nobody is lost
/// in a crowd. Who acts is always whole, and bosses see to this themselves.
/// </summary>
static class Crowd
{
    /// <summary>So much of him is left, and so many seconds that takes.</summary>
    const float Light = 0.5f, Time = 0.25f;

    /// <summary>How high above the feet a face is where a figure has no eyes, and how far aside a body hides anything.</summary>
    const float Usual = 80, Aside = 200;

    /// <summary>Of the places of a face that are looked at, so many may be seen beside him, as a staff before a nose hides nobody. More where he is light already, or he would flicker.</summary>
    const int Seen = 4, StillSeen = 5;

    /// <summary>The middle of a face, and two rings around it.</summary>
    static readonly Vector2[] Places = [default, .. Ring(4, 10), .. Ring(8, 18)];

    public static void Thin(TurnManager turns, float seconds)
    {
        bool chooses = turns.CurrentTurnObject.Alive() is { CurrentStateType: StateBase.eSTATE.eTURN or StateBase.eSTATE.eSKILL } acting && acting.IsControllable() && !turns.IsPlayingSkillDirecting();
        foreach (BattleObject unit in turns.TurnObjectList)
        {
            if (unit == null)
                continue;
            Figure figure = unit.m_Skel.Figure;
            bool isLight = chooses && !unit.MyTurn && !unit.IsBoss() && HidesAnyFace(unit, turns.TurnObjectList, figure.Alpha < 1 ? StillSeen : Seen);
            figure.Alpha += Math.Clamp((isLight ? Light : 1) - figure.Alpha, -seconds / Time, seconds / Time);
        }
    }

    static bool HidesAnyFace(BattleObject unit, List<BattleObject> others, int seen)
    {
        foreach (BattleObject other in others)
            if (HidesFace(unit, other, seen))
                return true;
        return false;
    }

    static bool HidesFace(BattleObject unit, BattleObject? other, int seen)
    {
        if (other == null || other == unit || !other.IsAlive() || !other.IsMonster() && !other.MyTurn)
            return false;
        Vector3 near = unit.Pose.WorldPosition, far = other.Pose.WorldPosition;
        if (far.Z <= near.Z || Math.Abs(far.X - near.X) > Aside)
            return false;
        Vector2 face = FaceOf(other);
        if (!BattleCamera.Shows(face))
            return false;
        foreach (Vector2 place in Places)
            if (!unit.m_Skel.Figure.LiesOver(face + place) && seen-- == 0)
                return false;
        return true;
    }

    static IEnumerable<Vector2> Ring(int places, float far) => Enumerable.Range(0, places).Select(i => far * new Vector2(MathF.Cos(MathF.Tau * i / places), MathF.Sin(MathF.Tau * i / places)));

    public static Vector2 FaceOf(BattleObject unit)
    {
        Vector3 face = unit.m_Skel.GetBone(GlobalVariable.STR_BONE_EYE) is { } eyes ? eyes.WorldPosition : unit.Pose.WorldPosition + new Vector3(0, Usual, 0);
        return new Vector2(face.X, face.Y);
    }
}
