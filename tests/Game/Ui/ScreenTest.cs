namespace Cairnwake.Tests;

/// <summary>A test with all of the game's content, in which every screen can be opened, and touched.</summary>
public abstract class ScreenTest : TouchTest
{
    protected ScreenTest()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        ScreenManager.Instance.Load();
        TextManager.Instance.ParseInternal("ClientText");
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;

    /// <summary>As if a battle of this kind were going on.</summary>
    protected static void Fight(BattleModeBase.eMODE mode)
    {
        PlayManager.Instance.CurrentBattleMode = new SceneObject("battle").Add<AnyBattle>();
        PlayManager.Instance.CurrentBattleMode.Mode = mode;
    }

    sealed class AnyBattle : BattleModeBase;
}
