using System.Numerics;

namespace Cairnwake.Game;

/// <summary>
/// While the player chooses, whatever stands before the face of a foe, or of who acts, is seen through, so that nobody is lost
/// in a crowd. Who acts is always whole, and bosses see to this themselves.
/// </summary>
sealed class Crowd
{
    /// <summary>So much of him is left, more of the player's own, who would look like a ghost; and so many seconds that takes.</summary>
    const float Light = 0.45f, OwnLight = 0.65f, Time = 0.25f;

    /// <summary>Seconds until it is looked at again who stands before whom, and over how many the average goes, as everybody sways.</summary>
    const float Pause = 0.15f, Memory = 2;

    /// <summary>How high above the feet a face is where a figure has no eyes, how far it reaches, and how far aside a body hides anything.</summary>
    const float Usual = 80, Reach = 23, Aside = 200;

    /// <summary>A face is lost when more of it is hidden, by one or by several, and found again below the other. Who hides but a little of it stays whole.</summary>
    const float Lost = 0.5f, Found = 0.43f, Little = 0.12f;

    /// <summary>The places of a face that are looked at.</summary>
    static readonly Vector2[] Places = [.. from x in Enumerable.Range(-4, 8) from y in Enumerable.Range(-4, 8) let place = new Vector2(x + 0.5f, y + 0.5f) / 4 where place.Length() < 1 select place * Reach];

    readonly List<BattleObject> all = [];

    /// <summary>How much is hidden of the face that somebody helps to hide.</summary>
    readonly Dictionary<BattleObject, float> hidden = [];
    float wait;

    /// <summary>How often it was looked since somebody moved, and where all stood then.</summary>
    int looks;
    Vector3 stood;

    public void Thin(TurnManager turns, float seconds)
    {
        all.Clear();
        foreach (BattleObject unit in turns.TurnObjectList)
            if (unit != null)
                all.Add(unit);
        foreach (BattleObstacle thing in turns.ObstacleList)
            if (thing != null && !all.Contains(thing))
                all.Add(thing);
        if (turns.CurrentTurnObject.Alive() is not { CurrentStateType: StateBase.eSTATE.eTURN or StateBase.eSTATE.eSKILL } acting || !acting.IsControllable() || turns.IsPlayingSkillDirecting())
        {
            hidden.Clear();
            (wait, looks) = (0, 0);
        }
        else if ((wait -= seconds) <= 0)
        {
            wait = Pause;
            Look();
        }
        foreach (BattleObject unit in all)
        {
            Figure figure = unit.m_Skel.Figure;
            bool isLight = !unit.MyTurn && hidden.GetValueOrDefault(unit) > (figure.Alpha < 1 ? Found : Lost);
            figure.Alpha += Math.Clamp((!isLight ? 1 : unit.Playable ? OwnLight : Light) - figure.Alpha, -seconds / Time, seconds / Time);
        }
    }

    void Look()
    {
        Span<float> now = stackalloc float[all.Count];
        foreach (BattleObject unit in all)
            if (unit.IsAlive() && (unit.IsMonster() || unit.MyTurn) && BattleCamera.Shows(FaceOf(unit)))
                FindWhoHides(unit, now);
        Vector3 stand = default;
        for (int i = 0; i < now.Length; i++)
            stand += (i + 1) * all[i].Pose.WorldPosition;
        if (stand != stood)
            (stood, looks) = (stand, 0);
        float weight = Math.Max(1f / ++looks, Pause / Memory);
        for (int i = 0; i < now.Length; i++)
        {
            float before = hidden.GetValueOrDefault(all[i]);
            hidden[all[i]] = before + (now[i] - before) * weight;
        }
    }

    void FindWhoHides(BattleObject unit, Span<float> now)
    {
        Vector2 middle = FaceOf(unit);
        Span<Vector2> places = stackalloc Vector2[Places.Length];
        for (int i = 0; i < places.Length; i++)
            places[i] = middle + unit.Pose.Scale.Y * Places[i];
        ulong face = unit.m_Skel.Figure.Covered(places), together = 0;
        Span<ulong> parts = stackalloc ulong[all.Count];
        for (int i = 0; i < parts.Length; i++)
            together |= parts[i] = StandsBefore(all[i], unit) ? all[i].m_Skel.Figure.Covered(places) & face : 0;
        float whole = BitOperations.PopCount(face);
        for (int i = 0; i < parts.Length; i++)
            if (BitOperations.PopCount(parts[i]) > whole * Little && !all[i].IsBoss())
                now[i] = Math.Max(now[i], BitOperations.PopCount(together) / whole);
    }

    static bool StandsBefore(BattleObject unit, BattleObject other)
    {
        Vector3 near = unit.Pose.WorldPosition, far = other.Pose.WorldPosition;
        return near.Z < far.Z && Math.Abs(far.X - near.X) < Aside;
    }

    public static Vector2 FaceOf(BattleObject unit)
    {
        Vector3 face = unit.m_Skel.GetBone(GlobalVariable.STR_BONE_EYE) is { } eyes ? eyes.WorldPosition : unit.Pose.WorldPosition + new Vector3(0, Usual, 0);
        return new Vector2(face.X, face.Y);
    }
}
