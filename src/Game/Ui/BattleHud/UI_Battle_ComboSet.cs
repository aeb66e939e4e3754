/*
 * Shows how many hits the acting unit lands. InitCombo picks the counter of its side and has to
 * come first, since without a chosen counter AddHit and SetChain do nothing; EndCombo lets the
 * counter slide out after a pause. UI_Battle_ComboSet moves the whole and decides whose hits
 * count, while UI_Battle_Combo keeps the numbers, draws the digits and pulses.
 */
namespace Cairnwake.Game;

/// <summary>
/// Counts the hits of whoever acts, with a counter for each side. It comes in from the right with the first hit, and goes
/// again shortly after the last.
/// </summary>
public sealed class UI_Battle_ComboSet : Component
{
    static Vector3 START_POS => new(850 + ScreenManager.Instance.GetAddWidth(), 180, 0);
    static Vector3 END_POS => new(500 + ScreenManager.Instance.GetAddWidth(), 180, 0);

    [FromLayout] public UI_Battle_Combo PlayerComobo, EnemyCombo;

    BattleObject? m_CurrentComboObject;
    UI_Battle_Combo? m_SelectedComboUI;
    /// <summary>
    /// True from the first hit until the way out begins, so that a run of hits starts the slide in
    /// just once.
    /// </summary>
    bool m_bDoAni;
    Routine? m_EndAnI;

    protected override void Created()
    {
        Pose.Position = START_POS;
        Hide();
    }

    /// <summary>
    /// With the handle dropped, EndCombo is free to start its routine the next time.
    /// </summary>
    protected override void Disabled() => m_EndAnI = null;

    public void InitCombo(BattleObject comboObj)
    {
        // Stops a counter still on its way out, whose Hide would otherwise put away the new one.
        StopCombo();
        m_CurrentComboObject = comboObj;
        m_SelectedComboUI = comboObj.IsPlayerside(true, true) ? PlayerComobo : EnemyCombo;
        m_SelectedComboUI.Object.Active = true;
        m_SelectedComboUI.InitHit();
    }

    public void AddHit(DamageInfo dmgInfo)
    {
        // Leaves out hits of anybody but the unit given to InitCombo, and those that come after
        // EndCombo.
        if (!Object.Active || m_SelectedComboUI == null || dmgInfo.Owner == null || dmgInfo.Owner != m_CurrentComboObject)
            return;
        if (!m_bDoAni)
        {
            m_bDoAni = true;
            Pose.Position = START_POS;
            Pose.MoveTo(END_POS, 0.05f);
        }
        m_SelectedComboUI.AddHit(dmgInfo.GetValue());
    }

    /// <summary>In percent.</summary>
    public void SetChain(int chain)
    {
        if (Object.Active && m_SelectedComboUI != null)
            m_SelectedComboUI.SetChain(chain);
    }

    public void EndCombo()
    {
        // Nothing slides out if no hit came or a way out is still running. Unit and counter are
        // forgotten right away, so late hits no longer count while the number can still be seen.
        if (m_bDoAni && m_EndAnI is not { IsOver: false })
            m_EndAnI = Run(EndComboAni_C());
        (m_CurrentComboObject, m_SelectedComboUI) = (null, null);
    }

    public void StopCombo()
    {
        m_EndAnI?.Stop();
        m_EndAnI = null;
        Hide();
    }

    Steps EndComboAni_C()
    {
        m_bDoAni = false;
        // The number stays for 0.3 seconds, and hiding then waits for the 0.1 of the slide.
        yield return Wait.Game(0.3f);
        Pose.MoveTo(START_POS, 0.1f);
        yield return Wait.Game(0.1f);
        Hide();
    }

    void Hide() => PlayerComobo.Object.Active = EnemyCombo.Object.Active = false;

    [Sample]
    void Sample()
    {
        (UI_Battle_Combo Counter, float Height)[] both = [(PlayerComobo, 0), (EnemyCombo, -220)];
        Pose.Position = END_POS;
        foreach ((UI_Battle_Combo counter, float height) in both)
        {
            counter.Object.Active = true;
            counter.Pose.Y = height;
            counter.InitHit();
            for (int hit = 0; hit < (height < 0 ? 3 : 27); hit++)
                counter.AddHit(1);
            // Comes after the hits, because a chain stays hidden on a counter without any.
            counter.SetChain(16);
        }
    }
}

/// <summary>The counter of one side: how many hits, and what allies on the way have added to them.</summary>
public sealed class UI_Battle_Combo : Component
{
    public bool Player;

    [FromLayout] public SceneObject Chain, Hit;
    [FromLayout] public Picture UnitsPlace, TensPlace;
    [FromLayout] public Label ChainLabel;
    [FromLayout] internal Label labelHits;

    int m_CurrentHitCount, m_ChainValue;
    Routine? m_HitAni, m_ChainAni;

    public void InitHit()
    {
        m_CurrentHitCount = m_ChainValue = 0;
        Chain.Active = Hit.Active = false;
    }

    public void AddHit(int dmg)
    {
        m_CurrentHitCount++;
        if (!Hit.Active)
        {
            Hit.Active = true;
            // Brings out a chain that was set before the first hit: 16 was kept but hidden until
            // now, and appears as CHAIN +16%.
            SetChain(m_ChainValue);
        }
        labelHits.Text = TextManager.Instance.GetClientText(m_CurrentHitCount == 1 ? "BATTLE_HIT" : "BATTLE_HITS");
        TensPlace.Object.Active = m_CurrentHitCount > 9;
        // 27 hits give 27 % 10 = 7 here and 27 / 10 % 10 = 2 for the tens, whose place is hidden
        // up to 9.
        UnitsPlace.Image = GetDigitSpriteName(m_CurrentHitCount % 10);
        TensPlace.Image = GetDigitSpriteName(m_CurrentHitCount / 10 % 10);
        StartHitAni();
    }

    public void SetChain(int chain)
    {
        m_ChainValue = chain;
        Chain.Active = Hit.Active && chain > 0;
        if (!Chain.Active)
            return;
        ChainLabel.Text = $"CHAIN +{chain}%";
        StartChainAni();
    }

    public string GetDigitSpriteName(int digit) => $"{(Player ? "Font_Hitblue_0" : "Font_Hitred_0")}{digit}";

    public void StartHitAni()
    {
        // Hits may follow faster than a pulse lasts; the older one is stopped, so that its
        // shrinking does not cut into the new one.
        m_HitAni?.Stop();
        if (Object.Active)
            m_HitAni = Run(Pulse(1.3f, UnitsPlace.Pose, TensPlace.Pose));
    }

    public void StartChainAni()
    {
        m_ChainAni?.Stop();
        if (Object.Active)
            m_ChainAni = Run(Pulse(1.2f, ChainLabel.Pose));
    }

    static Steps Pulse(float size, params Pose[] poses)
    {
        const float Growing = 0.05f;
        foreach (Pose pose in poses)
        {
            pose.StopMoves();
            // Back to its usual size first, since a stopped pulse may have left it larger.
            pose.Scale = Vector3.One;
            pose.ScaleTo(size, Growing);
        }
        // Growing takes 0.05 of these 0.07 seconds, so it stands large for 0.02 before it shrinks.
        yield return Wait.Game(0.07f);
        foreach (Pose pose in poses)
            pose.ScaleTo(1, Growing);
    }
}
