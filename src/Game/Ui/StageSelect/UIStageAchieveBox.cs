/*
 * Shows the stars won on one floor and three rewards for them, and lets a reward be taken. Created
 * builds the icons once; Load then fills them for a floor, and Hear repeats Load for that same
 * floor when there is news. The arrays and the bits of achieveStep count steps from 0, while
 * BtnStageAchieve.Step and IsPossibleComplete count from 1. The buttons sit on the icons and find
 * the box above them, so a click works with the stageAchieveInfo that Load stored last.
 */
namespace Cairnwake.Game;

/// <summary>The stars of the floor, and what they give: something for every ten.</summary>
public sealed class UIStageAchieveBox : AccountView
{
    const int Steps = 3, MostStars = 30;
    const float Height = 70;
    static readonly float[] POS_X = [159, 305, 452];

    [FromLayout] public Label labelStarCnt;
    [FromLayout] public Bar sliderStep;
    [FromLayout] public SceneObject panelItemIcon;
    [FromLayout] public SceneObject[] iconClear;

    readonly UIItemIcon[] uiItemIcon = new UIItemIcon[Steps];
    readonly ParticleEffect?[] glow = new ParticleEffect?[Steps];

    public StageAchieveInfo? stageAchieveInfo { get; private set; }

    protected override void Created()
    {
        for (int i = 0; i < Steps; i++)
        {
            UIItemIcon icon = uiItemIcon[i] = UIManager.Make<UIItemIcon>("MainMenu", "UIItemIcon");
            icon.Object.SetParent(panelItemIcon, false);
            icon.SetDepth(60);
            icon.Pose.Position = new Vector3(POS_X[i], Height, 0);
            icon.SetScale(0.85f);
            icon.bgSelect.Depth = 300; // lies over a reward that was taken
            icon.Object.Add<BtnStageAchieve>().Step = i + 1;
            icon.Object.Add<HoldToOpen>().Opened += icon.OpenPage;
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        ShowGlow(true);
    }

    protected override void Disabled()
    {
        base.Disabled();
        ShowGlow(false);
    }

    /// <summary>A reward may have been taken.</summary>
    protected override void Hear(News news)
    {
        if (stageAchieveInfo is { } shown)
            Load(shown.floorId);
    }

    void ShowGlow(bool isShown)
    {
        // Slots without a glow are null, as Load fills only those whose reward can be taken now.
        foreach (ParticleEffect? effect in glow)
        {
            if (effect == null)
                continue;
            effect.Object.Active = isShown;
            if (isShown)
                effect.Play();
        }
    }

    public void Load(int floorId)
    {
        for (int i = 0; i < Steps; i++)
        {
            // Old glows go before new ones are lit, or each news would lay another effect over the
            // last. The emptied slot also keeps ShowGlow from waking an effect that was given up.
            ObjectFactory.DeactiveParticleEffect(glow[i], false);
            glow[i] = null;
        }
        FloorInfo? floor = WorldMapManager.Instance.GetFloor(floorId);
        stageAchieveInfo = AchieveManager.Instance.GetStageAchieveInfo(floorId);
        int stars = floor?.GetTotalStarCnt() ?? 0;
        labelStarCnt.Text = $"{stars}";
        // The cast keeps the fraction: 15 stars give 0.5, where whole numbers would give 0.
        sliderStep.Value = (float)stars / MostStars;
        if (floor is null || stageAchieveInfo is not { } rewards)
            return;
        for (int i = 0; i < Steps; i++)
        {
            // One bit for each step: an achieveStep of 5 (binary 101) means that the first and
            // third rewards are taken and the second is not.
            bool isTaken = (floor.achieveStep & 1 << i) != 0;
            uiItemIcon[i].SetIcon(rewards.rewardType[i], rewards.rewardVal[i]);
            uiItemIcon[i].bgSelect.Object.Active = isTaken;
            iconClear[i].Active = isTaken;
            uiItemIcon[i].Object.GetOrAdd<TouchBox>().On = !isTaken;
            if (rewards.IsPossibleComplete(i + 1))
                glow[i] = Light(POS_X[i]);
        }
    }

    ParticleEffect? Light(float x)
    {
        return ObjectFactory.PlayOn(Object, "eff_skillslot_01_ui", 4, new Vector3(x, Height, 0));
    }
}

/// <summary>Takes the reward for so many tens of stars, or tells all about it as long as it can't be taken.</summary>
public sealed class BtnStageAchieve : Component
{
    public int Step;

    protected override void Created() => Object.GetOrAdd<PressScale>();

    protected override void Clicked()
    {
        UIStageAchieveBox box = Object.GetAbove<UIStageAchieveBox>()!;
        // The same test that lights the glow in Load decides here between taking the reward and
        // opening the item's page.
        if (box.stageAchieveInfo is { } rewards && rewards.IsPossibleComplete(Step))
            new WebMassage.STAGE_ACHIEVE_REWARD(rewards, Step).Then(box, answer => UIManager.Instance.ShowRewards(answer, "CODE_549")).Send();
        else
            Get<UIItemIcon>()!.OpenPage();
    }
}
