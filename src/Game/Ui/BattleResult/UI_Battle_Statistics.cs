/*
 * Compares what the characters of both sides did, one kind of value at a time. Load is the way in,
 * from a tab or from outside: it stores the type, gives the old rows back to the pool and has Fill
 * build each column anew. Fill adds up its side, sorts it and hands the sum to each
 * UI_Battle_Statistics_Box, which shows its share as a number and a growing bar. ValueOf serves
 * both classes, so order, sum and row speak of the same value.
 */
using static Cairnwake.Game.TabBattleStatisticsType;

namespace Cairnwake.Game;

/// <summary>Who did how much in a battle: both sides beside each other, the one who did most above.</summary>
[Screen("ui_battle_statistics", ScreenPlace.Dialog)]
public sealed class UI_Battle_Statistics : Component
{
    const int ROW_HEIGHT = 95, BesideTitle = 5;

    /// <summary>The titles of the window and of the two columns, with their ornaments.</summary>
    [FromLayout] public Label[] labelText;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight, iconDeco1Left, iconDeco1Right, iconDeco2Left, iconDeco2Right;

    [FromLayout] public ScrollArea scrollViewMy, scrollViewEnemy;
    [FromLayout] public TabGroup tabStatisticsType;

    CGameObjectPool<UI_Battle_Statistics_Box> uiBoxPools = null!;

    public eTAB_TYPE type { get; private set; }

    protected override void Created()
    {
        // Rows are used again from one tab to the next; the two actions hide a row and show it.
        uiBoxPools = new(15, () => UIManager.Make<UI_Battle_Statistics_Box>("MainMenu", "ui_battle_statistics_box"), row => row.Object.Active = false, row => row.Object.Active = true);
    }

    protected override void Started()
    {
        (Label, Picture, Picture, string)[] titles =
            [(labelText[0], iconTitleLeft, iconTitleRight, "CODE_1065"), (labelText[1], iconDeco1Left, iconDeco1Right, "CODE_1066"), (labelText[2], iconDeco2Left, iconDeco2Right, "CODE_1067")];
        foreach ((Label title, Picture left, Picture right, string key) in titles)
        {
            title.Text = TextManager.Instance.GetClientText(key);
            UtilFunc.SetTitle(title, left, right, BesideTitle, true);
        }
    }

    public void Load(eTAB_TYPE type)
    {
        // Must come before Choose, since a tab that opens compares its type with this one and
        // calls Load when they differ.
        this.type = type;
        tabStatisticsType.Choose<TabBattleStatisticsType>(tab => tab.type == type);
        // Both columns draw on the same pool, so all rows go back once, before the first Fill.
        uiBoxPools.RestorePool();
        BattleStatisticsManager statistics = BattleStatisticsManager.Instance;
        // Whoever attacked stands on the left.
        Fill(statistics.IsAttack ? scrollViewMy : scrollViewEnemy, statistics.dicMy.Values);
        Fill(statistics.IsAttack ? scrollViewEnemy : scrollViewMy, statistics.dicEnemy.Values);
        SoundManager.PlayUi("se_gauge");
    }

    void Fill(ScrollArea column, ICollection<BattleStatisticsInfo> side)
    {
        // The sum is that of one side, so the shares in each column are parts of its own total.
        // LINQ adds with overflow checks and throws if the total doesn't fit an int.
        int sum = side.Sum(info => ValueOf(info, type)), i = 0;
        // Equal values are ordered by CharId, which keeps their places the same at each load.
        foreach (BattleStatisticsInfo info in side.OrderByDescending(info => ValueOf(info, type)).ThenBy(info => info.CharId))
        {
            UI_Battle_Statistics_Box row = uiBoxPools.pop()!;
            row.Object.SetParent(column.Object, false);
            // Rows go downwards from the top: 0, -95, -190 and so on.
            row.Pose.Position = new Vector3(0, -ROW_HEIGHT * i++, 0);
            row.StartAnimation(info, type, sum);
        }
        // Called when the rows are in place, so that the column is reset with its new content.
        column.Reset();
    }

    internal static int ValueOf(BattleStatisticsInfo info, eTAB_TYPE type) => type switch
    {
        eTAB_TYPE.eDAMAGE => info.DamageValue,
        eTAB_TYPE.eRECEIVE_DAMAGE => info.ReceiveDamageValue,
        eTAB_TYPE.eRESTORE => info.RestoreValue,
        _ => 0,
    };

    void Close()
    {
        SoundManager.PlayUi("se_button_cancel");
        UIManager.Instance.CloseDialog();
    }

    [Sample]
    void Sample()
    {
        BattleStatisticsManager statistics = BattleStatisticsManager.Instance;
        statistics.Init();
        foreach ((int id, int damage) in (ReadOnlySpan<(int, int)>)[(100001, 48210), (100004, 12660), (100006, 31077), (100016, 1203), (100005, 0)])
            statistics.dicMy.Add(id, new BattleStatisticsInfo(id) { DamageValue = damage });
        statistics.dicEnemy.Add(200005, new BattleStatisticsInfo(200005) { Cnt = 3, DamageValue = 8104 });
        statistics.dicEnemy.Add(200051, new BattleStatisticsInfo(200051) { DamageValue = 5009 });
        Load(eTAB_TYPE.eDAMAGE);
    }
}

/// <summary>What one character did, and how large a part of its side's that was.</summary>
public sealed class UI_Battle_Statistics_Box : Component
{
    const float Step = 0.04f;

    [FromLayout] public UICharFace uiCharFace;
    [FromLayout] public Label labelAdvName, labelVal, labelPer;
    [FromLayout] public Bar sliderVal;

    public void StartAnimation(BattleStatisticsInfo info, eTAB_TYPE type, int maxVal)
    {
        int value = UI_Battle_Statistics.ValueOf(info, type);
        if (CharacterInfoManager.Instance.GetCharacterInfo(info.CharId) is { } row)
            uiCharFace.Load(row, 0);
        uiCharFace.labelLvl.Text = $"x{info.Cnt}";
        uiCharFace.labelLvl.Size = 30;
        labelAdvName.Text = CharacterInfoManager.Instance.GetCharacterName(info.CharId);
        labelVal.Text = UtilFunc.CommaNumberString(value);
        // A side that did nothing has a sum of 0, and dividing by it would give NaN. In the sample
        // the sum is 93150, so 48210 is a part of about 0.518 and shows as 52%.
        float part = maxVal == 0 ? 0 : (float)value / maxVal;
        labelPer.Text = $"{MathF.Round(part * 100)}%";
        // The row may come from the pool with its last bar still growing, and two routines would
        // both write sliderVal.
        StopAll();
        Run(StartAnimation_C(part));
    }

    Steps StartAnimation_C(float part)
    {
        sliderVal.Value = 0;
        // Grows by 0.04 each frame and stops short of the goal. For a part of 0.518 it takes 12
        // steps up to 0.48, and the line after the loop sets the exact value. A part of 0 skips
        // the loop.
        for (int i = 1; i * Step < part; i++)
        {
            sliderVal.Value = i * Step;
            yield return Wait.Frame;
        }
        sliderVal.Value = part;
    }
}
