using static Cairnwake.Game.ParticleEffect;

namespace Cairnwake.Game;

/// <summary>
/// What skills show: effects, sounds and the camera. An effect without a name is none, and a sound without one is silent.
/// One-shot effects go back by themselves; a loop stays until whoever started it gives it back.
/// </summary>
public abstract class SkillLooks
{
    /// <summary>All effects of battles are in this bundle.</summary>
    protected const string EffectBundle = "DungeonEffect";

    /// <summary>Of what is thrown.</summary>
    const float SecondsPerUnit = 0.001f;

    // Right before what stands there.
    static readonly Vector3 InFront = new(0, 0, -1);

    public static ParticleEffect? ActivateEffect(string effName, Vector3 pos) => Place(ObjectFactory.ActiveAutoParticleEffect(EffectBundle, effName, false), pos);

    public static ParticleEffect? ActivateEffect(string effName, string soundName, Vector3 pos)
    {
        PlayBattleES(soundName);
        return ActivateEffect(effName, pos);
    }

    public static ParticleEffect? ActivateEffect(string effName, BattleObject? target, eATTACHMENT_PART attachType, bool bFollowZ, bool bFollowRot) =>
        ObjectFactory.ActiveAutoParticleEffect(EffectBundle, effName, true, target, attachType, bFollowZ, bFollowRot);

    public static ParticleEffect? ActivateLoopEffect(string effName, Vector3 pos) => Place(ObjectFactory.ActiveLoopParticleEffect(EffectBundle, effName, false), pos);

    public static ParticleEffect? ActivateLoopEffect(string effName, string soundName, Vector3 pos)
    {
        PlayBattleES(soundName);
        return ActivateLoopEffect(effName, pos);
    }

    public static ParticleEffect? ActivateLoopEffect(string effName, BattleObject? target, eATTACHMENT_PART attachType, bool bFollowZ, bool bFollowRot) =>
        ObjectFactory.ActiveLoopParticleEffect(EffectBundle, effName, true, target, attachType, bFollowZ, bFollowRot);

    public static ParticleEffect? ActivateLoopEffect(string effName, BattleObject target, string boneName, bool bFollowZ, bool bFollowRot)
    {
        ParticleEffect? effect = ObjectFactory.ActiveLoopParticleEffect(EffectBundle, effName, false);
        if (effect == null)
            return null;
        effect.SetBoneFollower(target.m_Skel, boneName, bFollowZ, bFollowRot);
        effect.Play();
        return effect;
    }

    public static void ActivateEffectDelay(string effName, Vector3 pos, float delayTime) => ActivateEffectDelay(effName, "", pos, delayTime);

    public static void ActivateEffectDelay(string effName, string soundName, Vector3 pos, float delayTime) =>
        TurnManager.Instance.Run(ActivateEffectDelay_C(effName, soundName, pos, delayTime));

    static Steps ActivateEffectDelay_C(string effName, string soundName, Vector3 pos, float delayTime)
    {
        yield return Wait.Game(delayTime);
        ActivateEffect(effName, soundName, pos);
    }

    static ParticleEffect? Place(ParticleEffect? effect, Vector3 pos)
    {
        if (effect == null)
            return null;
        effect.Position = pos + InFront;
        effect.Play();
        return effect;
    }

    /// <summary>Gives a loop back, if there is one.</summary>
    protected static void End(ref ParticleEffect? effect)
    {
        ObjectFactory.DeactiveParticleEffect(effect, true);
        effect = null;
    }

    /// <summary>Lets a loop fade away within some seconds.</summary>
    protected static void EndLater(ref ParticleEffect? effect, float seconds)
    {
        if (effect != null && seconds > 0)
            effect.DeactiveTimer(seconds);
        else
            End(ref effect);
        effect = null;
    }

    public static void PlayBattleES(string seName)
    {
        if (seName.Length > 0)
            SoundManager.Instance.PlayBattleSoundES(seName, false);
    }

    public static void PlayBattleES(string seName, float delayTime)
    {
        if (seName.Length > 0)
            SoundManager.Instance.PlayBattleSoundES(seName, delayTime, false);
    }

    // ---- the same in the words that skills are written with

    /// <summary>Plays an effect once.</summary>
    public static ParticleEffect? Show(string effect, Spot at) => at.Exists ? ActivateEffect(effect, at.Place) : null;

    public static ParticleEffect? Show(string effect, string sound, Spot at) => at.Exists ? ActivateEffect(effect, sound, at.Place) : null;

    /// <summary>Plays an effect on a part of somebody, and stays there when he moves.</summary>
    protected static ParticleEffect? ShowOn(string effect, BattleObject who, eATTACHMENT_PART part) => ActivateEffect(effect, who, part, false, false);

    /// <summary>Plays it some seconds later. Nobody waits for it.</summary>
    public static void ShowLater(string effect, string sound, Spot at, float seconds)
    {
        if (at.Exists)
            ActivateEffectDelay(effect, sound, at.Place, seconds);
    }

    /// <summary>Plays it where somebody stands, turned as he is.</summary>
    public static ParticleEffect? ShowTurned(string effect, string sound, BattleObject like)
    {
        ParticleEffect? shown = Show(effect, sound, like);
        if (shown != null)
            shown.Pose.Angles = Facing(like);
        return shown;
    }

    /// <summary>Figures and effects are drawn looking to the left.</summary>
    protected static Vector3 Facing(BattleObject like) => new(0, like.Direction == eOBJECT_DIR.eDIR_LEFT ? 0 : 180, 0);

    /// <summary>As long as a part of an effect lasts.</summary>
    protected static Wait During(ParticleEffect? effect, float part = 1) => Wait.Game(effect == null ? 0 : effect.GetDuration() * part);

    /// <summary>A point over somebody or over a tile.</summary>
    protected static Spot Over(Spot place, float height) => place.Up(height);

    /// <summary>
    /// Lets a loop fly from place to place, its tip ahead, and plays an effect where it arrives. Who waits for it goes on as
    /// soon as it bursts, which may be a little before the end of the way.
    /// </summary>
    protected static Routine Throw(string effect, Spot from, Spot to, string bursts = "", string sound = "", float rests = 0, float until = 1)
    {
        return TurnManager.Instance.Run(Fly());

        Steps Fly()
        {
            ParticleEffect? flying = ActivateLoopEffect(effect, from.Place);
            if (flying != null)
                flying.Pose.Angles = new Vector3(0, 0, 90 - UtilFunc.CalAngle(from.Place, to.Place));
            if (rests > 0)
                yield return Wait.Game(rests);
            float seconds = UtilFunc.CalDist(from.Place, to.Place) * SecondsPerUnit;
            Glide(flying, to, seconds);
            yield return Wait.Game(seconds * until);
            Show(bursts, sound, to);
            End(ref flying);
        }
    }

    /// <summary>
    /// Lets a loop fly in an arc over everybody and plays an effect where it comes down. Who waits for it goes on then, which may
    /// be a little before the end of the way.
    /// </summary>
    protected static Routine Lob(string effect, Spot from, Spot to, float seconds, string bursts = "", string sound = "", float until = 1)
    {
        const float Top = 150;
        return TurnManager.Instance.Run(Fly());

        Steps Fly()
        {
            ParticleEffect? flying = ActivateLoopEffect(effect, from.InFront().Place);
            if (flying != null)
                Shine(flying);
            Ease("x_moveto", to.Place.X, eEASE_SETUP.eEASE_SETUP_LINEAR, seconds);
            Ease("y_moveto", from.Up(Top).Place.Y, eEASE_SETUP.eEASE_SETUP_OUT, seconds / 2);
            yield return Wait.Game(seconds / 2);
            Ease("y_moveto", to.Place.Y, eEASE_SETUP.eEASE_SETUP_IN, seconds / 2);
            yield return Wait.Game(seconds / 2 * until);
            Show(bursts, sound, to);
            End(ref flying);

            void Ease(string type, float end, eEASE_SETUP setup, float time)
            {
                if (flying != null)
                    EaseManager.Instance.Ease(flying.Object, UtilFunc.CreateHash("ease", eEASE.eEASE_SINE, "type", type, "time", time, "setuptype", setup, "position", end));
            }
        }
    }

    /// <summary>Lets a loop be seen through the dark that lies over the map while a skill is used, as bursts are anyway.</summary>
    protected static void Shine(ParticleEffect effect) => effect.SetSortLayer(GlobalVariable.Layer6);

    /// <summary>Moves an effect to a place at an even speed, over everybody.</summary>
    protected static void Glide(ParticleEffect? effect, Spot to, float seconds)
    {
        if (effect == null)
            return;
        Shine(effect);
        EaseManager.Instance.MoveEase(effect.Object, to.Place, seconds, eEASE_SETUP.eEASE_SETUP_LINEAR, eEASE.eEASE_SINE);
    }

    // ---- camera

    /// <summary>Looks at a place with all that is around it, for what comes from afar.</summary>
    protected static void LookWide(Spot at)
    {
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE);
        BattleCamera.JumpTo(new Vector2(at.Place.X, at.Place.Y));
    }

    /// <summary>Shows the whole map, within some seconds.</summary>
    protected static void LookAtAll(float seconds) => BattleCamera.ShowAll(seconds);

    public static void CameraMoveTo(Vector3 toPos, float time) => BattleCamera.GlideTo(new Vector2(toPos.X, toPos.Y), time);

    /// <summary>Glides to a place at a speed, and tells how long that takes.</summary>
    public static float CameraMove(Vector3 toPos, float distPerSec)
    {
        Vector2 from = BattleCamera.Place;
        float time = distPerSec > 0 ? (Math.Abs(from.X - toPos.X) + Math.Abs(from.Y - toPos.Y)) / distPerSec : 0;
        CameraMoveTo(toPos, time);
        return time;
    }

    /// <summary>The middle of some tiles; of none, that of the world.</summary>
    public static Vector3 GetCenterVector3(List<BattleTile> skillArea)
    {
        Vector3 sum = Vector3.Zero;
        foreach (BattleTile tile in skillArea)
            sum += tile.GetEffectPos();
        return skillArea.Count == 0 ? sum : sum / skillArea.Count;
    }

    public static Vector2 GetCenterVector2(List<BattleTile> skillArea) => GetCenterVector3(skillArea) is var middle ? new Vector2(middle.X, middle.Y) : default;

    /// <summary>
    /// The picture of a unit, cut along its diagonal: the upper left half and the lower right one, where it stands.
    /// Whoever asks moves them apart and destroys them.
    /// </summary>
    protected static SimpleMesh[] CreateBattleObjectTexture2Slide(BattleObject battleObj)
    {
        Area bounds = battleObj.m_Skel.SkeletonBounds;
        int layer = battleObj.Object.Layer;
        Vector3 position = battleObj.Pose.WorldPosition;
        battleObj.Object.SetLayerOfAll((int)eOBJECT_LAYER.eSNAPSHOT_CAM);
        battleObj.Pose.WorldPosition = new Vector3(0, 0, 100);
        Sheet picture = CameraManager.Instance.SnapshotCamera!.CreateCurrentCharacter(bounds, BattleCamera.OrthoSize);
        battleObj.Pose.WorldPosition = position;
        battleObj.Object.SetLayerOfAll(layer);

        Material material = new("Custom/SimpleTransparent", picture);
        Vector3 topLeft = new(bounds.X, bounds.Top, 0), topRight = new(bounds.Right, bounds.Top, 0);
        Vector3 bottomLeft = new(bounds.X, bounds.Y, 0), bottomRight = new(bounds.Right, bounds.Y, 0);
        return
        [
            Half("Render Test1", [topLeft, topRight, bottomLeft], [new(0, 1), new(1, 1), new(0, 0)], [0, 1, 2]),
            Half("Render Test2", [topRight, bottomRight, bottomLeft], [new(1, 1), new(1, 0), new(0, 0)], [0, 2, 1]),
        ];

        SimpleMesh Half(string name, Vector3[] corners, Vector2[] uv, ushort[] triangle)
        {
            SimpleMesh half = ResourceManager.CreateGameObject<SimpleMesh>(name);
            half.CreateMesh(material, corners, uv, triangle, true, false);
            half.Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
            half.Pose.Scale = Vector3.One;
            half.Pose.WorldPosition = position;
            return half;
        }
    }
}
