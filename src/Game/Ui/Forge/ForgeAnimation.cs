namespace Cairnwake.Game;

/// <summary>
/// Plays what came of a work in the forge, in the place of its panel: first the work itself, which a touch cuts short, and
/// then its result, which stays until the player has seen it. All has changed in the bag before; what a thing was like is
/// told to those that show it.
/// </summary>
public abstract class ForgeAnimation : Component
{
    // From back to front: a figure, the thing, another figure, the dark (16 in the layout), the thing as it came out, texts
    // (21), its shine, the work. All of it lies below the panel dialog.
    const int BackFigure = 6, AtWork = 10, FrontFigure = 14, Above = 20, WorkOrder = 24;
    protected const int ShineOrder = 22;
    const float Fading = 0.2f, Rising = 0.4f, Rise = 20;

    [FromLayout] public UIForgeBG BG;
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Panel panelItemIcon;

    /// <summary>Figures in front of the workshop. The end of the last one is the end of the work.</summary>
    [FromLayout] public SkeletonObject[] skelObj;

    [FromLayout] public ResultSequence bgClick;
    [FromLayout] public Picture bgBlack;
    [FromLayout] public SceneObject btnOk, layoutLvl;
    [FromLayout] public Label labelComplete;

    /// <summary>What was gained, in a text that rises at the end.</summary>
    [FromLayout(Optional = true)] public Label? labelResult;

    readonly List<ParticleEffect> effects = [];
    readonly List<Tween> moves = [];
    float resultY;
    bool isPlaying;

    /// <summary>All that there is to see was shown.</summary>
    public bool IsEndAni { get; private set; }

    /// <summary>The player did not wait for the end of the work.</summary>
    public bool IsSkipAni => bgClick.IsPassed;

    /// <summary>The result was heard already, before it is seen.</summary>
    protected bool IsOpenSound { get; set; }

    protected abstract string[] Figures { get; }

    /// <summary>What the figures do, and the effect that goes with it.</summary>
    protected abstract string Clip { get; }
    protected abstract string WorkEffect { get; }

    /// <summary>How large that is, and the shine over the result.</summary>
    protected abstract (float Work, float Shine) Sizes { get; }

    /// <summary>How long the text waits for the shine.</summary>
    protected virtual float BeforeText => 0;

    /// <summary>Puts what came of the work onto the icon.</summary>
    protected abstract void ShowResult();

    protected override void Created()
    {
        for (int i = 0; i < skelObj.Length; i++)
        {
            skelObj[i].Init(ResourceManager.Load<FigureData>("MainMenu", Figures[i]), true, false);
            skelObj[i].SetSortOrder(i == 0 ? BackFigure : FrontFigure);
        }
        btnOk.GetBelow<Label>(alsoHidden: true)!.Text = TextManager.Instance.GetClientInternalText("CODE_3");
        skelObj[0].AddEvent((_, cue) => OnEvent(cue.Text));
        if (labelResult != null)
            resultY = labelResult.Pose.Y;
    }

    /// <summary>Hears what happens during the work.</summary>
    protected abstract void OnEvent(string text);

    /// <summary>Begins anew, wherever an earlier one was left.</summary>
    protected virtual void Begin()
    {
        FinishMoves();
        foreach (ParticleEffect effect in effects)
            ObjectFactory.DeactiveParticleEffect(effect, true);
        effects.Clear();
        IsEndAni = IsOpenSound = false;
        isPlaying = true;
        btnOk.Active = layoutLvl.Active = false;
        bgBlack.Alpha = 0;
        panelItemIcon.Order = AtWork;
        if (labelResult != null)
            labelResult.Alpha = 0;
        bgClick.Play(Work_C());
    }

    Steps Work_C()
    {
        foreach (SkeletonObject figure in skelObj)
        {
            figure.SetAnimation(Clip, false, true);
            figure.ResumeAnimation();
        }
        ParticleEffect? work = Shine(WorkEffect, WorkOrder, Sizes.Work);
        StartSound();
        yield return bgClick.Until(skelObj[^1].IsCompleteAnimation);
        if (IsSkipAni)
        {
            foreach (SkeletonObject figure in skelObj)
                figure.PauseAnimation();
            work.Alive()?.Stop(false, true);
            StopSound();
        }
        Run(Reveal_C());
    }

    Steps Reveal_C()
    {
        BringOut();
        OpenResult();
        moves.Add(bgBlack.FadeTo(1, Fading));
        yield return Wait.Game(Fading);
        layoutLvl.Active = true;
        if (!IsOpenSound)
            PlayResultSound();
        if (IsSuccess)
        {
            Shine("eff_skillslot_03_ui", ShineOrder, Sizes.Shine);
            yield return Wait.Game(BeforeText);
            yield return ShowText();
        }
        IsEndAni = true;
        isPlaying = false;
    }

    /// <summary>The thing as it is now, over the dark, and the way on.</summary>
    void BringOut()
    {
        FinishMoves();
        ShowResult();
        panelItemIcon.Alpha = 1;
        panelItemIcon.Order = Above;
        btnOk.Active = true;
    }

    /// <summary>Whoever left the forge before the end finds all of the result there.</summary>
    protected override void Enabled()
    {
        if (!isPlaying)
            return;
        BringOut();
        bgBlack.Alpha = 1;
        layoutLvl.Active = true;
        if (IsSuccess)
            EndText();
        IsEndAni = true;
        isPlaying = false;
    }

    /// <summary>On the icon, without the veil of what is worn or kept: it is what all this is about.</summary>
    protected void Show(ItemSlot itemSlot)
    {
        uiItemIcon.SetIcon(itemSlot, true, true);
        uiItemIcon.bgSelect.Object.Active = false;
    }

    /// <summary>Work can be in vain.</summary>
    protected virtual bool IsSuccess => true;

    /// <summary>The result comes out.</summary>
    protected virtual void OpenResult() { }

    protected virtual void PlayResultSound() => SoundManager.PlayUi("se_item_light");

    protected virtual void StartSound() { }

    protected virtual void StopSound() { }

    protected virtual Wait ShowText()
    {
        if (labelResult == null)
            return null;
        labelResult.Pose.Y = resultY - Rise;
        Move(labelResult.FadeTo(1, Rising));
        Move(labelResult.Pose.MoveYTo(resultY, Rising));
        return Wait.Game(Rising);
    }

    /// <summary>Without a move.</summary>
    protected virtual void EndText()
    {
        if (labelResult != null)
            (labelResult.Alpha, labelResult.Pose.Y) = (1, resultY);
    }

    /// <summary>A move that is at its end when the next show begins.</summary>
    protected void Move(Tween move) => moves.Add(move);

    void FinishMoves()
    {
        foreach (Tween move in moves)
            move.Finish();
        moves.Clear();
    }

    /// <summary>An effect over the icon, which is gone when the next show begins.</summary>
    protected ParticleEffect? Shine(string name, int order, float scale = 1)
    {
        ParticleEffect? effect = ObjectFactory.ActiveLoopParticleEffect("UIEffect", name, false);
        if (effect == null)
            return null;
        effects.Add(effect);
        effect.Object.SetParent(panelItemIcon.Object, false);
        UtilFunc.ChangeLayer(effect.Object, eOBJECT_LAYER.eUI_CAM);
        effect.Pose.WorldPosition = uiItemIcon.Pose.WorldPosition;
        effect.SetSortOrder(order);
        effect.SetScale(scale);
        effect.Play();
        return effect;
    }

    protected override void Disabled() => StopSound();

    /// <summary>For pictures of it: puts it into the forge, as an answer does.</summary>
    protected void Sample(ForgeUISet.eTYPE work, ItemSlot? itemSlot)
    {
        ForgeUISet forge = UIManager.Instance.ForgeUI;
        forge.Show(work, itemSlot);
        forge.Panel!.Object.Active = false;
        Object.SetParent(forge.layoutInfo, false);
    }

    /// <summary>The player has seen it, and the panel comes back with what has changed.</summary>
    public void Ok()
    {
        SoundManager.PlayUi("se_button");
        isPlaying = false;
        Object.Active = false;
        if (Object.GetAbove<ForgeUISet>()!.Panel.Alive() is not { } panel)
            return;
        panel.Object.Active = true;
        panel.Renew(); // the bag may have changed while the player was elsewhere
    }
}

/// <summary>Blows of a hammer, the last of which changes the thing on the anvil.</summary>
public abstract class HammerAnimation : ForgeAnimation
{
    protected override string[] Figures => ["upgrade_item_1"];
    protected override (float Work, float Shine) Sizes => (1.25f, 1.35f);

    public void StartUpgradeEffect() => Begin();

    protected override void OnEvent(string text)
    {
        if (text is "hit1" or "hit2")
            SoundManager.PlayUi("se_item_levelup");
        if (text != "hit3")
            return;
        SoundManager.PlayUi("se_item_levelup_complete");
        ShowResult();
    }

    protected override void OpenResult()
    {
        PlayResultSound();
        IsOpenSound = true;
    }
}

/// <summary>A piece of gear has another level, or can have one, and what it gives by that.</summary>
public abstract class GearAnimation : HammerAnimation
{
    [FromLayout] public Label labelBeforeLvl, labelNextLvl;

    protected ItemSlot upgradeItemSlot { get; private set; } = null!;

    protected override float BeforeText => 0.3f;

    protected void Load(ItemSlot upgradeItemSlot, int before, int next, string gain)
    {
        this.upgradeItemSlot = upgradeItemSlot;
        ShowResult();
        labelBeforeLvl.Text = UtilFunc.LevelText(before);
        labelNextLvl.Text = UtilFunc.NewLevelText(next);
        labelResult!.Text = gain;
    }

    protected override void ShowResult() => Show(upgradeItemSlot);
}

/// <summary>Magic that runs round a thing and into it.</summary>
public abstract class CircleAnimation : ForgeAnimation
{
    SoundObject? sound;

    /// <summary>What was worked on, or what was made.</summary>
    protected ItemSlot itemSlot { get; set; } = null!;

    protected override string[] Figures => ["upgrade_skill_1", "upgrade_skill_2"];
    protected override (float Work, float Shine) Sizes => (1, 1.45f);

    public void StartAnimation() => Begin();

    protected override void ShowResult() => Show(itemSlot);

    protected override void OnEvent(string text)
    {
        if (text != "levelup")
            return;
        PlayResultSound();
        IsOpenSound = true;
    }

    protected override void StartSound() => sound = SoundManager.Instance.PlayES("Sound", "se_skill_levelup", false, 0.05f);

    protected override void StopSound()
    {
        if (sound != null && sound.IsPlaying && sound.Name == "se_skill_levelup") // it may play something else by now
            sound.Stop(true);
        sound = null;
    }
}
