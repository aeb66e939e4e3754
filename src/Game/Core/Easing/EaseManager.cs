/*
 * Changes position, scale, rotation, colour, size and similar values step by step, frame after
 * frame, until their time is up. Ease checks the request table, picks a curve and wraps both in an
 * EaseExecuter, whose constructor takes the property's present value as the start. The UpdateEase
 * routine then steps the shared list in order and removes what has finished. EndEase and
 * EndAllEase take moves out early, writing the end value first if asked. Several moves may run on
 * one object; if two write the same property, the one added later wins the frame.
 */
using System.Collections;

namespace Cairnwake.Game;

/// <summary>
/// Animates properties of scene objects from what they are to an end value. A request is a table with "ease", "type",
/// "time", "setuptype" and the end value under the name that its type has.
/// </summary>
public sealed class EaseManager : MonoSingleton<EaseManager>
{
    readonly List<EaseExecuter> listEaseExecuter = [];
    /// <summary>
    /// Filled during a pass and emptied after it. Removing from listEaseExecuter at once would
    /// shift the next entry into the current index, and it would miss its step.
    /// </summary>
    readonly List<EaseExecuter> over = [];
    bool bStart;

    public static EaseBase? CreateEase(eEASE ease)
    {
        switch (ease)
        {
            case eEASE.eEASE_BACK: return new BackEase();
            case eEASE.eEASE_BOUNCE: return new BounceEase();
            case eEASE.eEASE_CIRCLE: return new CircleEase();
            case eEASE.eEASE_CUBIC: return new CubicEase();
            case eEASE.eEASE_ELASTIC: return new ElasticEase();
            case eEASE.eEASE_SINE: return new SineEase();
            // Values of eEASE without a case end here too, such as eEASE_QUAD; Ease then drops the
            // request.
            default:
                TQLogManager.Log("Wrong ease state");
                return null;
        }
    }

    public void Ease(SceneObject? target, Hashtable? args)
    {
        if (!CheckEaseArgs(args) || target == null)
        {
            TQLogManager.Log("Ease arguments is wrong");
            return;
        }
        if (CreateEase((eEASE)args!["ease"]!) is not { } curve)
            return;
        // The constructor reads the table and throws on a wrongly typed value, in which case
        // nothing has been added to the list.
        listEaseExecuter.Add(new EaseExecuter(target, curve, args));
        if (!bStart)
            World.Routines.Run(UpdateEase(), Object);
    }

    /// <summary>
    /// Looks for the four common keys only. The key of the end value depends on the type,
    /// "position" for "moveto" but "scale" for "scaleto", and is first read when EaseExecuter
    /// prepares the move.
    /// </summary>
    public static bool CheckEaseArgs(Hashtable? args) =>
        args is not null && args.ContainsKey("ease") && args.ContainsKey("type") && args.ContainsKey("time") && args.ContainsKey("setuptype");

    public void MoveEase(SceneObject gameObj, Vector3 toPos, float duration, eEASE_SETUP eSetup, eEASE eEase) =>
        Ease(gameObj, UtilFunc.CreateHash("ease", eEase, "type", "moveto", "time", duration, "setuptype", eSetup, "position", toPos));

    /// <summary>Advances every move once a frame, for as long as the game runs.</summary>
    Steps UpdateEase()
    {
        bStart = true;
        while (true)
        {
            yield return Wait.Frame;
            // The count is read anew each time, so a move added during a step still gets its own
            // step in this pass, where foreach would throw.
            for (int i = 0; i < listEaseExecuter.Count; i++)
                if (!Step(listEaseExecuter[i]))
                    over.Add(listEaseExecuter[i]);
            foreach (EaseExecuter done in over)
                listEaseExecuter.Remove(done);
            over.Clear();
        }
    }

    /// <summary>One that fails must not end all others.</summary>
    bool Step(EaseExecuter ease)
    {
        try
        {
            return ease.Excute(false);
        }
        catch (Exception e)
        {
            World.Log.Error($"An eased move of {ease.Target} broke off: {e}");
            // The false puts the move into over, so a broken one is logged once and leaves after
            // this pass.
            return false;
        }
    }

    public bool IsEase(SceneObject target) => listEaseExecuter.Exists(ease => ease.Target == target);

    /// <summary>Ends every move of an object, where it is or at its end.</summary>
    public void EndEase(SceneObject? target, bool bSetting) => End(target, _ => true, bSetting);

    public void EndEase(SceneObject? target, string strType, bool bSetting) => End(target, ease => ease.IsEqualType(strType), bSetting);

    void End(SceneObject? target, Predicate<EaseExecuter> wanted, bool atEnd)
    {
        if (target == null)
            return;
        // Runs backwards because RemoveAt shifts only the entries behind i, which have been
        // visited already.
        for (int i = listEaseExecuter.Count; i-- > 0;)
        {
            EaseExecuter ease = listEaseExecuter[i];
            if (ease.Target != target || !wanted(ease))
                continue;
            // A hidden object stays as it is even with atEnd, since Excute returns before it
            // writes.
            if (atEnd)
                ease.Excute(true);
            listEaseExecuter.RemoveAt(i);
        }
    }

    public void EndAllEase(bool bSetting)
    {
        if (bSetting)
            foreach (EaseExecuter ease in listEaseExecuter)
                ease.Excute(true);
        listEaseExecuter.Clear();
    }

    /// <summary>Four points of an arc that swings away from the end and upwards first, for "bezier_moveto".</summary>
    public static Vector3[] CalCustomBezierPositions(Vector3 startPos, Vector3 endPos, float dist)
    {
        // With start (0, 0), end (100, 0) and dist 100, side is -1 and the middle points are (-25,
        // 15) and (50, 30): first back to the left, then over towards the end. Equal X values
        // count as an end on the left.
        float side = startPos.X < endPos.X ? -1 : 1;
        return
        [
            startPos,
            new Vector3(startPos.X + 0.25f * dist * side, startPos.Y + 0.15f * dist, 0),
            new Vector3(startPos.X - 0.5f * dist * side, startPos.Y + 0.3f * dist, 0),
            endPos,
        ];
    }
}

/// <summary>One running move.</summary>
public sealed class EaseExecuter
{
    readonly EaseBase m_Ease;
    readonly string m_Type;
    /// <summary>
    /// Copies the curve's current value into the property. Prepare picks it once by type, so a step
    /// need not look at the type again.
    /// </summary>
    readonly Action write;

    public EaseExecuter(SceneObject target, EaseBase ease, Hashtable args)
    {
        Target = target;
        m_Ease = ease;
        m_Type = (string)args["type"]!;
        // Has to come last, because Prepare reads m_Ease, m_Type and, for some types, Target.
        write = Prepare(target.Pose, args);
    }

    public SceneObject Target { get; }

    /// <summary>Told after every step.</summary>
    public event Action<EaseBase>? m_EaseEvent;

    public bool IsEqualType(string strType) => m_Type == strType;

    /// <summary>One step, or straight to the end; false when the move is over. It is over, too, once its object is hidden.</summary>
    public bool Excute(bool bEnd)
    {
        if (Target == null || !Target.Active)
            return false;
        // Ending early takes a step longer than the whole move, whatever has elapsed: a TotalTime
        // of 0.5 gives a step of 1.5.
        bool done = m_Ease.Ease(bEnd ? (m_Ease.EaseValue?.TotalTime ?? 0) + 1 : World.Current.Clock.Delta);
        // Written before the result is returned, so the value of the last step reaches the
        // property too, and listeners find it in place.
        write();
        m_EaseEvent?.Invoke(m_Ease);
        return !done;
    }

    /// <summary>Sets the curve up from what the property is now, and tells how a step is written into it.</summary>
    Action Prepare(Pose pose, Hashtable args)
    {
        // The cast unboxes, so the table must hold a float: 1f works, while a boxed 1 or 1.0
        // throws.
        float time = (float)args["time"]!;
        eEASE_SETUP direction = (eEASE_SETUP)args["setuptype"]!;
        switch (m_Type)
        {
            case "moveto":
                m_Ease.SetUp(pose.Position, (Vector3)args["position"]!, time, direction);
                return () => pose.Position = m_Ease.Value3;
            // Here "position" is a single float, not the Vector3 that "moveto" takes under the
            // same key.
            case "x_moveto":
                m_Ease.SetUp(pose.X, (float)args["position"]!, time, direction);
                return () => pose.X = m_Ease.Value1;
            case "y_moveto":
                m_Ease.SetUp(pose.Y, (float)args["position"]!, time, direction);
                return () => pose.Y = m_Ease.Value1;
            case "scaleto":
                m_Ease.SetUp(pose.Scale, (Vector3)args["scale"]!, time, direction);
                return () => pose.Scale = m_Ease.Value3;
            case "rotateto":
                m_Ease.SetUp(pose.WorldAngles, (Vector3)args["angles"]!, time, direction);
                return () => pose.WorldAngles = m_Ease.Value3;
            case "bezier_moveto":
                m_Ease.SetUp(0, 1, time, direction);
                // The curve supplies only the parameter from 0 to 1. The path, its start included,
                // comes from the table at every step, so the pose's present position plays no
                // part.
                return () => pose.Position = Bezier((Vector3[])args["positions"]!, m_Ease.Value1);
            case "colorto":
                Widget tinted = Target.GetBelow<Widget>()!;
                m_Ease.SetUp(tinted.Colour, (Colour)args["color"]!, time, direction);
                return () => tinted.Colour = m_Ease.ValueColour;
            case "sizeto":
                Widget sized = Target.Get<Widget>()!;
                m_Ease.SetUp(new Vector2(sized.Width, sized.Height), (Vector2)args["size"]!, time, direction);
                // The casts cut off fractions, so a width of 99.9 on the way is written as 99.
                return () => (sized.Width, sized.Height) = ((int)m_Ease.Value2.X, (int)m_Ease.Value2.Y);
            case "fillAmount":
                return Ease(Target.Get<Picture>(), picture => picture.Amount, (picture, value) => picture.Amount = value, "amount");
            case "sound":
                return Ease(Target.Get<SoundSource>(), source => source.Volume, (source, value) => source.Volume = value, "volume");
            case "slider":
                return Ease(Target.Get<Bar>(), bar => bar.Value, (bar, value) => bar.Value = value, "value");
            default:
                return () => { };
        }

        // Without the component the move runs to its end and changes nothing.
        Action Ease<T>(T? component, Func<T, float> get, Action<T, float> set, string key) where T : Component
        {
            // The end value is read even without the component, so its key is needed in either
            // case.
            m_Ease.SetUp(component == null ? 0 : get(component), (float)args[key]!, time, direction);
            return () =>
            {
                if (component != null)
                    set(component, m_Ease.Value1);
            };
        }
    }

    static Vector3 Bezier(Vector3[] p, float t)
    {
        // The weights add up to 1; t = 0 gives p[0] and t = 1 gives p[3]. For the points (0, 0),
        // (-25, 15), (50, 30) and (100, 0), t = 0.5 gives (21.875, 16.875).
        float r = 1 - t;
        return r * r * r * p[0] + 3 * t * r * r * p[1] + 3 * t * t * r * p[2] + t * t * t * p[3];
    }
}
