namespace Cairnwake.Game;

/// <summary>
/// What the game drives an effect by: how it plays, what it follows, and when it goes back to its pool. One that was taken
/// from a pool shows nothing before it is played.
/// </summary>
public sealed class ParticleEffect : Component
{
    /// <summary>The part of a unit that an effect hangs on.</summary>
    public enum eATTACHMENT_PART { eNONE, eROOT, eHEAD, eBODY, eEYE }

    const float OverlapTime = 0.05f;

    List<Effect> m_ParticleList = [];
    List<Trail> m_TrailList = [];
    readonly Dictionary<SceneObject, float> m_ChildZInfoDic = [];
    EffectStates? m_Animator;
    LookBlock? m_MPB;
    BoneFollower? follower;
    Routine? m_PlayHandle, m_AutoDeactiveHandle, m_DeactiveTimerHandle;

    /// <summary>The key of the pool that it goes back to.</summary>
    public string EffectName { get; set; } = "";

    /// <summary>Goes back to its pool by itself when it has played.</summary>
    public bool AutoDeactive { get; set; }

    public Pose Transform => Pose;

    public Vector3 Position { get => Pose.Position; set => Pose.Position = value; }

    public bool Active
    {
        get => Object.Active;
        set
        {
            Object.Active = value;
            if (!value)
                Stop(false, true);
        }
    }

    protected override void Created()
    {
        EffectName = Object.Name;
        m_ParticleList = Object.AllBelow<Effect>();
        m_TrailList = Object.AllBelow<Trail>();
        m_Animator = Object.Get<EffectStates>();
        foreach (Trail trail in m_TrailList)
            trail.Layer = SortingLayer.Default;
        foreach (SceneObject child in Object.Children)
            m_ChildZInfoDic.Add(child, child.Pose.Z);
    }

    protected override void Enabled() => Stop(false, true);

    protected override void Disabled()
    {
        ReleaseBone();
        Stop(false, true);
    }

    // ---- playing

    /// <summary>Begins in the next frame; while it is about to, another call does nothing.</summary>
    public void Play()
    {
        if (m_PlayHandle is not { IsOver: false })
            m_PlayHandle = World.Routines.Run(Begin(), Object);

        Steps Begin()
        {
            Stop(false, false);
            yield return Wait.Frame;
            foreach (Effect particle in m_ParticleList)
                Restart(particle);
            foreach (Trail trail in m_TrailList)
                trail.Emits = true;
            m_Animator.Alive()?.Play();
            WatchForEnd();
        }
    }

    /// <summary>Begins at once in the named state.</summary>
    public void Play(string aniName)
    {
        Stop(false, true);
        foreach (Effect particle in m_ParticleList)
            Restart(particle);
        m_Animator.Alive()?.Play(aniName);
        WatchForEnd();
    }

    static void Restart(Effect particle)
    {
        particle.Stop();
        particle.Play();
    }

    /// <summary>Shows nothing any more. The first argument is not used.</summary>
    public void Stop(bool bInit, bool stopPlayIter)
    {
        foreach (Effect particle in m_ParticleList)
            particle.Stop();
        foreach (Trail trail in m_TrailList)
        {
            trail.Clear();
            trail.Emits = false;
        }
        if (stopPlayIter)
            StopPlayIter();
    }

    public void StopPlayIter() => m_PlayHandle?.Stop();

    public void Pause()
    {
        foreach (Effect particle in m_ParticleList)
            particle.Pause();
    }

    public bool IsPlaying
    {
        get
        {
            if (!Object.Active)
                return false;
            foreach (Effect particle in m_ParticleList)
                if (particle.Object.Active && particle.IsPlaying)
                    return true;
            return m_Animator != null && m_Animator.On && !m_Animator.IsOver;
        }
    }

    /// <summary>In seconds, known before it plays.</summary>
    public float GetDuration()
    {
        float longest = m_Animator == null ? 0 : m_Animator.Length;
        foreach (Effect particle in m_ParticleList)
            longest = Math.Max(longest, particle.Delay + particle.Duration);
        return longest;
    }

    public void SetAnimation(string aniName) => m_Animator.Alive()?.Play(aniName);

    /// <summary>Gives a value to the effect's states, such as how many turns are left to show.</summary>
    public void SetInteger(string name, int value) => m_Animator.Alive()?.Set(name, value);

    /// <summary>Goes back to its pool after some seconds, whatever it does then.</summary>
    public void DeactiveTimer(float time)
    {
        m_DeactiveTimerHandle?.Stop();
        m_DeactiveTimerHandle = World.Routines.Run(Later(), Object);

        Steps Later()
        {
            yield return Wait.Game(time);
            ObjectFactory.DeactiveParticleEffect(this, true);
        }
    }

    void WatchForEnd()
    {
        if (!AutoDeactive || !Object.Active)
            return;
        m_AutoDeactiveHandle?.Stop();
        m_AutoDeactiveHandle = World.Routines.Run(Watch(), Object);

        Steps Watch()
        {
            do
                yield return Wait.Frame;
            while (IsPlaying);
            ObjectFactory.DeactiveParticleEffect(this, true);
        }
    }

    public void PlayES(string soundName)
    {
        if (soundName.Split('/') is [var bundle, var file, ..])
            SoundManager.Instance.PlayES(bundle, file, false, OverlapTime);
        else
            SoundManager.Instance.PlayBattleSoundES(soundName, false);
    }

    // ---- look

    public void SetSortOrder(int sortOrder) => Dress(sortOrder, static (part, order) => part.Order = order);

    public void SetSortLayer(string layerName) => Dress(Enum.Parse<SortingLayer>(layerName), static (part, layer) => part.Layer = layer);

    public void SetRenderQueue(int renderQueue) => Dress(renderQueue, static (part, queue) => part.Queue = queue);

    void Dress<T>(T value, Action<Placed, T> step)
    {
        foreach (Effect particle in m_ParticleList)
            step(particle, value);
        foreach (Trail trail in m_TrailList)
            step(trail, value);
        if (Object.Get<Line>().Alive() is { } line)
            step(line, value);
    }

    public void SetScale(float scale) => SetScale(new Vector3(scale));

    public void SetScale(Vector3 scale)
    {
        foreach (Effect particle in m_ParticleList)
            particle.Pose.Scale = scale;
    }

    public void SetSize(float w, float h) => SetScale(new Vector3(w, h, h));

    public void SetChildrensColor(Colour color)
    {
        if (Object.ChildCount == 0)
            return;
        m_MPB ??= new LookBlock();
        m_MPB.Set(ShaderID.TintColor, color);
        foreach (SceneObject child in Object.Children)
            child.Get<Placed>().Alive()?.Wear(m_MPB);
    }

    public void SetActiveChilds(bool bActive)
    {
        foreach (SceneObject child in Object.Children.ToArray())
            child.Active = bActive;
    }

    /// <summary>Does nothing.</summary>
    public void SetEnableEmission(bool bEnable) { }

    // ---- what it hangs on

    /// <summary>From now on it is where a bone of this figure is.</summary>
    public void SetBoneFollower(SkeletonObject? target, string boneName, bool bFollowZ, bool bFollowRot)
    {
        if (target == null)
            return;
        if (follower == null)
            follower = Object.Add<BoneFollower>();
        // The unit before is let go of first, or the effect would show up at its place once more.
        follower.Figure = null;
        follower.FollowsZ = bFollowZ;
        follower.FollowsTurn = bFollowRot;
        follower.BoneName = boneName;
        follower.On = true;
        follower.Figure = target.Figure;
    }

    public void SetBoneFollower(BattleObject? target, string boneName, bool bFollowZ, bool bFollowRot)
    {
        if (target == null)
            return;
        SetBoneFollower(target.m_Skel, boneName, bFollowZ, bFollowRot);
        if (bFollowRot)
            UpdateChildZValue(target);
    }

    public void SetBoneFollower(BattleObject? target, eATTACHMENT_PART attachType, bool bFollowZ, bool bFollowRot)
    {
        if (attachType == eATTACHMENT_PART.eNONE)
            return;
        string bone = attachType switch
        {
            eATTACHMENT_PART.eROOT => GlobalVariable.STR_BONE_ROOT,
            eATTACHMENT_PART.eHEAD => GlobalVariable.STR_BONE_HEAD,
            eATTACHMENT_PART.eBODY => GlobalVariable.STR_BONE_BODY,
            eATTACHMENT_PART.eEYE => GlobalVariable.STR_BONE_EYE,
            _ => "",
        };
        SetBoneFollower(target, bone, bFollowZ, bFollowRot);
    }

    /// <summary>Lets go of the bone. The effect stays where it is, but no longer turned as its unit was.</summary>
    internal void ReleaseBone()
    {
        if (follower == null)
            return;
        bool isTurned = follower.On && follower.FollowsTurn;
        follower.On = false; // brings it to its last place
        follower.BoneName = GlobalVariable.STR_BONE_ROOT;
        if (!isTurned)
            return;
        Pose.Angles = Vector3.Zero;
        PutChildren(1);
    }

    /// <summary>A unit that turns round is turned about its height, so what was behind it would come to the front.</summary>
    public void UpdateChildZValue(BattleObject? target)
    {
        World.Routines.Run(Follow(), Object);

        Steps Follow()
        {
            while (target != null && target.IsAlive() && m_ChildZInfoDic.Count > 0)
            {
                PutChildren(target.Direction == eOBJECT_DIR.eDIR_LEFT ? 1 : -1);
                yield return Wait.Frame;
            }
        }
    }

    void PutChildren(int side)
    {
        foreach ((SceneObject child, float z) in m_ChildZInfoDic)
            if (child != null)
                child.Pose.Z = z * side;
    }

    // ---- lines between two points

    public void SetLineRendererPosition(int index, Vector3 position)
    {
        if (Object.Get<Line>().Alive() is { } line && index >= 0 && index < line.Points.Count)
            line.Points[index] = position;
    }

    public void SetLineRendererPositions(Vector3[] positions)
    {
        if (Object.Get<Line>().Alive() is not { } line)
            return;
        line.Points.Clear();
        line.Points.AddRange(positions);
    }

    /// <summary>Keeps the line between two things that move.</summary>
    public void SetLineRendererPositions(Pose target1, Pose target2)
    {
        World.Routines.Run(Follow(), Object);

        Steps Follow()
        {
            yield return Wait.Frame;
            Line? line;
            while ((line = Object.Get<Line>()) == null)
                yield return Wait.Frame;
            while (line != null && target1.Object != null && target2.Object != null)
            {
                SetLineRendererPosition(0, target1.WorldPosition);
                SetLineRendererPosition(1, target2.WorldPosition);
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>Repeats the line's texture as often as it fits between its ends, instead of stretching it.</summary>
    public void OnUpdateLineRendererTextureScaleX()
    {
        World.Routines.Run(Follow(), Object);

        Steps Follow()
        {
            Line? line;
            while ((line = Object.Get<Line>()) == null)
                yield return Wait.Frame;
            float width = line.Material?.TextureWidth ?? 0;
            while (width >= 1 && line != null)
            {
                if (line.Points.Count > 1)
                    line.Material!.TextureScale = new Vector2(Math.Abs(line.Points[1].X - line.Points[0].X) / width, 1);
                yield return Wait.Frame;
            }
        }
    }
}
