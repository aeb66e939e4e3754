namespace Cairnwake.Game;

/// <summary>
/// Finds where the camera has to stand in a turn of the player's: the acting hero and the foes in his reach, the nearest first,
/// are to be seen in full, free of buttons and titles. Where not all fit, the farthest ones stay hidden.
/// </summary>
static class TurnView
{
    /// <summary>From the feet of a unit to the bar over its head, and as wide as its body.</summary>
    const float Aside = 52, Below = 18, Above = 186;

    /// <summary>How finely places are tried.</summary>
    const int Step = 24, Farthest = 20;

    /// <summary>For this many steps skills reach foes to whom their hero doesn't walk.</summary>
    const int SkillReach = 4;

    public static Vector2 For(BattleObject acting, DungeonCamera camera)
    {
        BattleObject[] reached = [.. InReach(acting)];
        // Where there is nobody yet, the view leans towards the nearest foe: there the way leads.
        Vector2 middle = reached.Length == 0 && Foes(acting).FirstOrDefault().Alive() is { } goal ? (acting.CameraFocus + goal.CameraFocus) / 2 : acting.CameraFocus;
        Area[] wanted = [Body(acting), .. reached.Select(Body)], others = [.. Others(acting).Select(Body)];
        (Area window, Area[] hidden) = Window();
        (Vector2 best, double most) = (camera.CorrectPosition(middle, 1), double.MinValue);
        HashSet<Vector2> tried = [];
        for (int x = -Farthest; x <= Farthest; x++)
            for (int y = -Farthest; y <= Farthest; y++)
            {
                Vector2 place = camera.CorrectPosition(middle + Step * new Vector2(x, y), 1);
                if (!tried.Add(place))
                    continue;
                // Each one counts more than all who stand farther away. Everybody else is welcome, and the way there short.
                double worth = others.Count(IsSeen) * 0.01 - Vector2.Distance(place, middle) * 0.0001;
                for (int i = 0; i < wanted.Length; i++)
                    if (IsSeen(wanted[i]))
                        worth += Math.Pow(2, wanted.Length - i);
                if (worth > most)
                    (best, most) = (place, worth);

                bool IsSeen(Area body)
                {
                    Area there = body with { X = body.X - place.X, Y = body.Y - place.Y };
                    return there.X >= window.X && there.Y >= window.Y && there.Right <= window.Right && there.Top <= window.Top && !Array.Exists(hidden, part => Meet(part, there));
                }
            }
        return best;
    }

    static Area Body(BattleObject unit) => new(unit.Position.X - Aside, unit.Position.Y - Below, 2 * Aside, Below + Above);

    static bool Meet(Area one, Area other) => one.X < other.Right && other.X < one.Right && one.Y < other.Top && other.Y < one.Top;

    /// <summary>What the camera shows at its usual size, and what the interface hides of it.</summary>
    static (Area Window, Area[] Hidden) Window()
    {
        ScreenManager screen = ScreenManager.Instance;
        float scale = 2 * DungeonCamera.DEFAULT_ORTHO_SIZE / screen.UIHeight;
        return (Scaled(new Area(-screen.UIWidth / 2f, -screen.UIHeight / 2f, screen.UIWidth, screen.UIHeight)), [.. PlayManager.Instance.Hud.Hides.Select(Scaled)]);

        Area Scaled(Area part) => new(part.X * scale, part.Y * scale, part.Width * scale, part.Height * scale);
    }

    /// <summary>The foes whom the hero can strike or hit from where he stands, the nearest first.</summary>
    static IEnumerable<BattleObject> InReach(BattleObject acting)
    {
        int steps = acting.MyTurn ? acting.IsMovable() ? PlayManager.Instance.RemainAP : 0 : acting.Status.AP;
        int reach = Math.Max(steps, acting.m_MyBattleSkills.Exists(skill => skill.Info.Type == Skill.eTYPE.eACTIVE && skill.CheckCoolDown()) ? SkillReach : 0);
        return Foes(acting).TakeWhile(foe => BattleTile.CalDist(acting.CurrentTile, foe.CurrentTile) <= reach);
    }

    /// <summary>The nearest first.</summary>
    static IEnumerable<BattleObject> Foes(BattleObject acting) =>
        TurnManager.Instance.GetEnemyList(acting, false, true).OrderBy(foe => BattleTile.CalDist(acting.CurrentTile, foe.CurrentTile));

    static IEnumerable<BattleObject> Others(BattleObject acting) => TurnManager.Instance.TurnObjectList.Where(unit => unit != null && unit != acting && unit.IsAlive() && unit.CurrentTile != null);
}
