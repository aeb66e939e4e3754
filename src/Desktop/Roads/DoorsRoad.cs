/*
 * Checks that no button of the town shows a lock, then tries each button found there and each menu
 * state named by a MenuAttribute. TryDoor and TryMenu both expect to start in the town and lead
 * back to it, so that the next try finds its button; only the guide's panel is left as the touch
 * made it, since it opens within the town.
 */
using System.Reflection;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>Somebody for whom all is open presses every button of the town, and asks for every menu. Each leads somewhere, or a notice says why not.</summary>
public sealed class DoorsRoad : Road
{
    static UIManager Hub => UIManager.Instance;

    public override bool IsForVeterans => true;

    protected override async Task Walk()
    {
        await ComeToTown();
        string[] locked = [.. World.Scene.All<Picture>().Where(sign => sign.Image == "icon-lock").Select(sign => sign.Object.GetAbove<UI_MainMenu_Button>().Alive()?.Object.Name ?? $"{sign.Object}")];
        Expect(locked.Length == 0, $"Locked for somebody who has come everywhere: {string.Join(", ", locked)}");
        // The buttons are gathered into an array first, because each try changes the scene they
        // are searched in.
        foreach (UI_MainMenu_Button button in World.Scene.All<UI_MainMenu_Button>().ToArray())
            await TryDoor($"{button.Object}", button.m_MainMenuType);
        // The menus are found by reflection, so a newly attributed type is tried without a change
        // here.
        foreach (MenuAttribute menu in typeof(UIManager).Assembly.GetTypes().SelectMany(type => type.GetCustomAttributes<MenuAttribute>()))
            await TryMenu(menu.State);
        await Close();
    }

    async Task TryDoor(string name, UI_MainMenu_Button.MainMenuType type)
    {
        await WalkTo(name);
        // Read before the touch, as the panel may start open or closed and only the change counts.
        bool isGuideOut = Hub.MainUI.uiGuideAchieve.bOpen;
        await Touch(name);
        if (type == UI_MainMenu_Button.MainMenuType.eGUIDE_ACHIEVEMENT) // its panel slides in and out
        {
            await Until(() => Hub.MainUI.uiGuideAchieve.bOpen != isGuideOut, "the guide's panel to move");
            return;
        }
        if (type == UI_MainMenu_Button.MainMenuType.eGPGS) // its panel lies beside it
        {
            await TryDoor("btnGPGSAchievement", UI_MainMenu_Button.MainMenuType.eGPGS_ACHIEVEMENT);
            await TryDoor("btnGPGSLeaderboard", UI_MainMenu_Button.MainMenuType.eGPGS_LEADERBOARD);
            return;
        }
        // A menu or a notice over the button both make it untouchable, so either passes.
        await Until(() => IsQuiet && !CanTouch(name), $"{type} to lead somewhere");
        await Picture($"{type}");
        await BackToTown();
    }

    async Task TryMenu(UIManager.eMAINMENU_STATE menu)
    {
        Hub.ChangeMainMenuUI(menu);
        await Until(() => IsQuiet && (Hub.MainMenuState == menu || DialogManager.Instance.dialObj != null), $"{menu} to open, or the notice that it does not");
        await BackToTown();
    }
}
