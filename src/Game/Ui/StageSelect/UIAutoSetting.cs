/*
 * Lets the player choose how often a stage repeats and what ends the repeats, and saves each
 * change through OptionManager as it is made. The count can be typed into the window or stepped by
 * BtnAutoSettingCnt, and both ways keep it from 1 to MaxCount. Each BtnAutoSettingOnOff holds one
 * yes-or-no option, the first two types forming a pair that switch each other off. When the window
 * is disabled over the rewards of a stage battle, it switches auto mode on and starts the repeats.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// How often a stage is to be repeated by itself, and what stops it. Every change is kept at once. Closed over the result of a
/// stage, it begins the repeats.
/// </summary>
[Screen("ui_auto_setting", ScreenPlace.PoppingDialog)]
public sealed class UIAutoSetting : Component
{
    public const int MaxCount = 20;

    const string CountOption = "auto_dungeon_count";
    const int DefaultCount = 10;

    [FromLayout] public BtnAutoSettingOnOff toggleContinueDungeon, toggleCountDungeon, toggleExitGameOver, toggleExitPopup, toggleExitFD, toggleExitSS;
    [FromLayout] public TextField inputCnt;

    /// <summary>The title, the captions, and the button.</summary>
    [FromLayout] public Label[] labelText;

    [FromLayout] public Picture iconTitleLeft, iconTitleRight;

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>
    /// Read from the saved options each time, so typing and stepping work from the same number
    /// without a copy to keep in step.
    /// </summary>
    internal static int Count => OptionManager.Instance.GetIntPrefs(CountOption, DefaultCount, true);

    protected override void Created()
    {
        // Fills captions 1 to 8 from CODE_1057 to CODE_1064; the title at index 0 waits for
        // Started, and index 9 takes an internal text.
        for (int i = 1; i <= 8; i++)
            labelText[i].Text = TextManager.Instance.GetClientText($"CODE_{1056 + i}");
        labelText[9].Text = TextManager.Instance.GetClientInternalText("CODE_3");
        inputCnt.Changed += OnChangeInput;
    }

    protected override void Started()
    {
        labelText[0].Text = TextManager.Instance.GetClientText("CODE_448");
        UtilFunc.SetTitle(labelText[0], iconTitleLeft, iconTitleRight, 15, true);
    }

    public void Load()
    {
        // Opening through Load starts the count of repeats afresh, while LoadSetting alone leaves
        // it as it stands.
        Battle.autoSetting.CurrentAgainCount = 0;
        LoadSetting();
    }

    public void LoadSetting()
    {
        foreach (BtnAutoSettingOnOff toggle in (BtnAutoSettingOnOff[])[toggleContinueDungeon, toggleCountDungeon, toggleExitGameOver, toggleExitPopup, toggleExitFD, toggleExitSS])
            toggle.Load();
        ShowCount();
    }

    void ShowCount() => inputCnt.Value = Count.ToString(CultureInfo.InvariantCulture);

    /// <summary>Whatever was written, a number from 1 to 20 comes of it.</summary>
    public void OnChangeInput()
    {
        // Other characters are dropped before parsing: "1a5" gives 15, "-5" gives 5, "99" is cut
        // to 20. Empty text, or digits too many for an int, fail to parse and give 1.
        string digits = string.Concat(inputCnt.Value.Where(char.IsAsciiDigit));
        int count = Math.Clamp(int.TryParse(digits, out int written) ? written : 1, 1, MaxCount);
        OptionManager.Instance.Save(CountOption, count, true);
        // Rewritten only when the text differs, as "007" does from "7", so a change event raised
        // by the rewrite would find equal text and end there.
        if (inputCnt.Value != $"{count}")
            ShowCount();
    }

    /// <summary>False at the end of what is possible.</summary>
    public bool Add(int more)
    {
        int count = Count + more;
        // A step beyond the range is refused whole, not cut to fit: 15 with a step of 10 stays 15
        // and nothing is saved.
        if (count is < 1 or > MaxCount)
            return false;
        OptionManager.Instance.Save(CountOption, count, true);
        ShowCount();
        return true;
    }

    void Close()
    {
        SoundManager.PlayUi("se_button_cancel");
        UIManager.Instance.CloseDialog();
    }

    protected override void Disabled()
    {
        UIManager hub = UIManager.Instance;
        // Unless all of this holds, closing the window starts nothing and the saved options simply
        // remain.
        if (TQSceneManager.Instance.CurrentScene is not SceneDungeon || !Battle.IsBattleMode(BattleModeBase.eMODE.eSTAGE)
            || hub.UICamPanel.Alive() is not { } hud || !hud.IsRewardActive() || hub.IsAgitActive() || hud.IsAutoSettingActive())
            return;
        Battle.autoSetting.Load();
        Battle.AutoMode = Battle.autoSetting.RepeatStage = true;
        hud.BattleAutoSetting.Object.Active = true;
        hud.BattleAutoSetting.Load();
        hud.BattleAutoSetting.StartAuto();
    }

    [Sample]
    void Sample() => Load();
}

/// <summary>How long it goes on, which is one of two, or something that stops it.</summary>
public sealed class BtnAutoSettingOnOff : Component
{
    public enum eTYPE { eCONTINUE_DUNGEON, eCOUNT_DUNGEON, eEXIT_GAME_OVER, eEXIT_POPUP, eEXIT_FD, eEXIT_SS }

    /// <summary>
    /// Indexed by the number of eTYPE, so the rows must keep the order of the enum. Usual is the
    /// value passed as the default when the option is read.
    /// </summary>
    static readonly (string Option, bool Usual)[] Options =
        [("auto_continue_dungeon", true), ("auto_count_dungeon", false), ("auto_exit_gameover", true), ("auto_exit_popup", true), ("auto_exit_fd", true), ("auto_exit_ss", true)];

    [FromLayout] public Picture iconCheck;

    public eTYPE type;

    public bool IsCheck { get; private set; }

    public void Load() => SetCheck(OptionManager.Instance.GetBoolPrefs(Options[(int)type].Option, Options[(int)type].Usual, true));

    public void SetCheck(bool check) => iconCheck.Object.Active = IsCheck = check;

    void Choose(bool check)
    {
        SetCheck(check);
        OptionManager.Instance.Save(Options[(int)type].Option, check, true);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIAutoSetting window = Object.GetAbove<UIAutoSetting>()!;
        // Types after eCOUNT_DUNGEON toggle on their own, so the pair must stay first in the enum.
        // Clicking the checked one of the pair does nothing, which keeps one of them on.
        if (type > eTYPE.eCOUNT_DUNGEON)
        {
            Choose(!IsCheck);
        }
        else if (!IsCheck)
        {
            Choose(true);
            (type == eTYPE.eCONTINUE_DUNGEON ? window.toggleCountDungeon : window.toggleContinueDungeon).Choose(false);
        }
    }
}

/// <summary>One more or one less; held, it goes on.</summary>
public sealed class BtnAutoSettingCnt : Component
{
    public int cnt;

    protected override void Created()
    {
        HoldToRepeat hold = Object.GetOrAdd<HoldToRepeat>();
        hold.Repeated += () =>
        {
            // Add answers false at either end of the range, and that ends the repeating while the
            // button is still held.
            if (!UIManager.Instance.UIAutoSetting.Add(cnt))
                hold.Stop();
        };
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager.Instance.UIAutoSetting.Add(cnt);
    }
}
