/*
 * Plays effects on pooled sound objects and the music on one object of its own. An effect request
 * passes the overlap check in Play, takes an object from the pool and starts it; a routine then
 * waits for the end and hands the object back through Return. Delayed effects skip the overlap
 * check. A taken object goes back by itself at its end or after a failed load, or through StopES
 * and StopAllES. Init has to run before any of this, because it makes the pool and the music
 * object.
 */
namespace Cairnwake.Game;

/// <summary>Plays effect sounds from a pool, the same one not twice at once, and the music.</summary>
public sealed class SoundManager : MonoSingleton<SoundManager>
{
    const string BattleBundle = "BattleSound";

    /// <summary>
    /// The sound last started for each file name, whatever its bundle. Entries outlive their
    /// sounds, so an object found here may by now be playing another file.
    /// </summary>
    readonly Dictionary<string, SoundObject> m_OverlapCheckDic = [];
    CGameObjectPool<SoundObject> m_SoundEffectPool = null!;

    /// <summary>The music.</summary>
    public SoundObject BGM { get; private set; } = null!;

    /// <summary>
    /// Set by a successful Play, and by DelayPlay before the sound has begun, where it is the
    /// caller's way to reach the object. A sound reused by the overlap check leaves it as it was.
    /// </summary>
    public SoundObject? LastAddedSound { get; private set; }

    public override void Init()
    {
        m_SoundEffectPool = new CGameObjectPool<SoundObject>(7, () => Make("Sound effect Object"), Rest, Wake);
        BGM = Make("BGM");
        BGM.BgmMode = true;

        static SoundObject Make(string name)
        {
            SoundObject made = new SceneObject(name).Add<SoundObject>();
            made.Object.Keep();
            return made;
        }

        static bool Rest(SoundObject sound)
        {
            sound.Release();
            return sound.Object.Active = false;
        }

        static bool Wake(SoundObject sound) => sound.Object.Active = true;
    }

    /// <summary>
    /// Plays an effect sound. If the same file began less than the given time ago, that sound is the answer and no
    /// second one starts; none when there is no such sound.
    /// </summary>
    public SoundObject? Play(string bundleName, string fileName, bool loop, float overlapCheckTime)
    {
        // Remove takes the old entry out whether or not it still fits, so neither Add below can
        // meet a duplicate key. The name is compared because the pool may have given the object to
        // another file. With a limit of 0.05, a sound at 0.03 seconds is reused, while one at 0.08
        // gets a second beside it.
        if (m_OverlapCheckDic.Remove(fileName, out SoundObject? last) && last != null
            && last.IsPlaying && last.Name == fileName && last.GetPlayTime() <= overlapCheckTime)
        {
            m_OverlapCheckDic.Add(fileName, last);
            return last;
        }
        SoundObject sound = m_SoundEffectPool.pop()!;
        // On failure the sound has already gone back to the pool by itself; pushing it here would
        // return it twice.
        if (!sound.Play(bundleName, fileName, loop))
            return null;
        m_OverlapCheckDic.Add(fileName, sound);
        return LastAddedSound = sound;
    }

    public SoundObject? PlayES(string bundleName, string fileName, bool loop, float overlapCheckTime)
    {
        SoundObject? sound = Play(bundleName, fileName, loop, overlapCheckTime);
        if (sound == null)
            World.Log.Error($"PlayES: {fileName} is not exist");
        return sound;
    }

    /// <summary>The title, which comes before the downloaded sounds, has its own.</summary>
    public string UiBundle { get; set; } = "Sound";

    /// <summary>A sound of the interface.</summary>
    public static void PlayUi(string fileName) => Instance.PlayES(Instance.UiBundle, fileName, false, 0.05f);

    /// <summary>A file of the battle's sounds, or "bundle/file".</summary>
    public SoundObject? PlayBattleSoundES(string fileName, bool loop)
    {
        (string bundle, string file) = BattleFile(fileName);
        SoundObject? sound = PlayES(bundle, file, loop, 0.05f);
        if (sound == null)
            World.Log.Error($"PlayBattleSoundES: {fileName} is not exist");
        return sound;
    }

    public void PlayBattleSoundES(string fileName, float delay, bool loop)
    {
        (string bundle, string file) = BattleFile(fileName);
        DelayPlay(bundle, file, delay, loop);
    }

    /// <summary>
    /// "a/hit" gives bundle "a" and file "hit"; a plain "hit" comes from the battle bundle. Parts
    /// after a second slash are dropped.
    /// </summary>
    static (string Bundle, string File) BattleFile(string name) =>
        name.Split('/') is [var bundle, var file, ..] ? (bundle, file) : (BattleBundle, name);

    public void DelayPlay(string bundleName, string fileName, float delay, bool loop)
    {
        LastAddedSound = m_SoundEffectPool.pop()!;
        LastAddedSound.DelayPlay(bundleName, fileName, delay, loop);
    }

    /// <summary>Changes the music; false when it is that one already.</summary>
    public bool PlayBGM(string bundleName, string fileName, bool loop)
    {
        // Stopping or ending clears the name, so the same music can be started again after
        // StopBGM.
        if (BGM.Name == fileName)
            return false;
        BGM.Stop(false);
        BGM.Object.Active = true;
        BGM.Play(bundleName, fileName, loop);
        return true;
    }

    public void StopBGM() => BGM.Stop(false);

    /// <summary>
    /// For effects only: the push does not look at BgmMode, and the music object does not belong to
    /// the pool.
    /// </summary>
    public void StopES(SoundObject? esSound)
    {
        if (esSound == null)
            return;
        esSound.Stop(false);
        m_SoundEffectPool.push(esSound);
    }

    public void StopAllES()
    {
        // Stopped with false, so that no sound pushes itself into the pool while the pool's list
        // is being walked; RestorePool follows once the loop is done.
        foreach (SoundObject sound in m_SoundEffectPool.RestoreList)
            if (sound != null)
                sound.Stop(false);
        m_SoundEffectPool.RestorePool();
    }

    internal void Return(SoundObject sound) => m_SoundEffectPool.push(sound);
}

/// <summary>One sound that plays. An effect goes back to its pool by itself when it has ended.</summary>
public sealed class SoundObject : Component
{
    SoundSource m_AudioSource = null!;
    /// <summary>
    /// Waits for the end of the current sound; replaced at each Play, so that one started for an
    /// earlier file cannot end the new one.
    /// </summary>
    Routine? watch;

    /// <summary>The file that plays, or empty.</summary>
    public string Name { get; private set; } = "";

    /// <summary>
    /// Chooses which volume option applies and keeps the object out of the pool, so it has to be
    /// set before the first Play.
    /// </summary>
    public bool BgmMode { get; set; }
    public bool IsPlaying => Object.Active && m_AudioSource.IsPlaying;

    protected override void Created() => m_AudioSource = Object.Add<SoundSource>();

    /// <summary>
    /// Returns false when the clip cannot be loaded, and an effect is then back in its pool, so the
    /// caller must let go of it. The volume is read from the options only at the start; later
    /// changes need SetVolume.
    /// </summary>
    public bool Play(string bundleName, string fileName, bool loop)
    {
        m_AudioSource.Clip = ResourceManager.Load<SoundClip>(bundleName, fileName);
        if (m_AudioSource.Clip is null)
        {
            GoBack();
            return false;
        }
        OptionManager options = OptionManager.Instance;
        m_AudioSource.Volume = BgmMode ? options.BGMVolume : options.EffectSoundVolume;
        m_AudioSource.Loop = loop;
        m_AudioSource.Play();
        Name = fileName;
        watch?.Stop();
        watch = World.Routines.Run(UpdateCoroutine(), Object);
        return true;
    }

    public void DelayPlay(string bundleName, string fileName, float delayTime, bool loop)
    {
        // The object is already out of the pool while it waits. Nobody is left to receive a result
        // by then, so a missing file is only logged.
        World.Routines.Run(DelayPlay_C(), Object);

        Steps DelayPlay_C()
        {
            yield return Wait.Game(delayTime);
            if (!Play(bundleName, fileName, loop))
                World.Log.Error($"DelayPlay: {fileName} is not exist");
        }
    }

    Steps UpdateCoroutine()
    {
        // Waits at least one frame before the first look at the source. A looping sound stays here
        // until Stop or another Play ends the routine.
        do
            yield return Wait.Frame;
        while (m_AudioSource.IsPlaying || m_AudioSource.Loop);
        m_AudioSource.Stop();
        Name = ""; // so that music which ended by itself can start again
        GoBack();
    }

    /// <summary>
    /// With false the object stays out of the pool, and returning it is left to the caller, as
    /// StopES does.
    /// </summary>
    public void Stop(bool bReturn)
    {
        Name = "";
        watch?.Stop();
        m_AudioSource.Stop();
        if (bReturn)
            GoBack();
    }

    void GoBack()
    {
        if (!BgmMode)
            SoundManager.Instance.Return(this);
    }

    /// <summary>At once, or within a quarter of a second.</summary>
    public void SetVolume(float volume, bool bSmooth)
    {
        if (bSmooth)
            EaseManager.Instance.Ease(Object, UtilFunc.CreateHash("ease", eEASE.eEASE_SINE, "type", "sound", "time", 0.25f, "setuptype", eEASE_SETUP.eEASE_SETUP_IN_OUT, "volume", volume));
        else
            m_AudioSource.Volume = volume;
    }

    public float GetVolume() => m_AudioSource.Volume;

    public float GetPlayTime() => m_AudioSource.Position;

    /// <summary>
    /// Run by the manager's Rest. Stopping the routine keeps a resting object from being pushed
    /// again when its old sound would have ended.
    /// </summary>
    public void Release()
    {
        watch?.Stop();
        m_AudioSource.Clip = null;
    }
}
