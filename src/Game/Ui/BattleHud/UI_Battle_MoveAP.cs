namespace Cairnwake.Game;

/// <summary>
/// The points of action of the hero whom the player leads: a gem for each that he had, golden while it is left, green if the
/// drawn way takes it, dark when it is spent. The number is what he will have left.
/// </summary>
public sealed class UI_Battle_MoveAP : Component
{
    /// <summary>What the gems share, and the widest step between two of them.</summary>
    const float Room = 144, Widest = 24;

    [FromLayout] public Label MoveAP;
    [FromLayout] internal Widget layoutSteps;
    [FromLayout] internal Picture[] pip;

    (int Max, int Left, int Taken) shown = (-1, 0, 0);

    static PlayManager Battle => PlayManager.Instance;

    protected override void Created() => layoutSteps.Object.Active = false;

    /// <summary>Faint once no step can be made with what is left, though a search still counts it.</summary>
    const float Faint = 0.45f;

    protected override void EachFrame()
    {
        if (TurnManager.Instance.CurrentTurnCount == 0)
            return; // nobody acts yet
        BattleObject? hero = TurnManager.Instance.CurrentTurnObject;
        bool isLed = hero != null && hero.MyTurn && hero.IsAlive() && hero.IsControllable() && !Battle.DetailMode && !Battle.EndBattle
            && hero.CurrentStateType is StateBase.eSTATE.eTURN or StateBase.eSTATE.eMOVE or StateBase.eSTATE.eSKILL && !TurnManager.Instance.IsPlayingSkillDirecting();
        if (isLed)
        {
            layoutSteps.Alpha = hero!.CurrentStateType != StateBase.eSTATE.eTURN || hero.IsMovable() || hero.m_MyBattleSkills.Exists(skill => skill.GetNeedAP() > 0) ? 1 : Faint;
            Show(Battle.MaxAP, Battle.RemainAP, hero.CurrentStateType == StateBase.eSTATE.eTURN && hero.MovePath.Count > 0 ? hero.Walk.CostOf(hero.CurrentTile, hero.MovePath) : 0);
        }
        else
        {
            layoutSteps.Object.Active = false;
        }
    }

    public void Show(int max, int left, int taken)
    {
        layoutSteps.Object.Active = true;
        if (shown == (max, left, taken))
            return;
        shown = (max, left, taken);
        int after = Math.Max(0, left - taken), shares = Math.Max(max, left);
        float between = Math.Min(Widest, Room / Math.Max(1, shares));
        for (int i = 0; i < pip.Length; i++)
        {
            pip[i].Object.Active = i < shares;
            pip[i].Pose.X = i * between;
            pip[i].Pose.Scale = Vector3.One * (between / 15);
            pip[i].Image = i < after ? "ap-pip" : i < left ? "ap-pip-next" : "ap-pip-off";
        }
        MoveAP.Text = $"{after}";
        MoveAP.Colour = max < 1 || after > 0.66f * max ? ColorPalette.MoveAPGreen : after > 0.33f * max ? ColorPalette.MoveAPOrange : ColorPalette.MoveAPRed;
    }

    [Sample]
    void Sample() => Show(6, 5, 2);
}
