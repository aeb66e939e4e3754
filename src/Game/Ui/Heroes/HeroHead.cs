namespace Cairnwake.Game;

/// <summary>Who a hero's page is about: name and job, the level and how far it is to the next, and the training.</summary>
public sealed class HeroHead : Component
{
    [FromLayout] public Label labelName, labelLvl, labelTrainning, labelProgressBar;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight, iconClass;
    [FromLayout] public Bar progressBarExp;

    public void Load(AdvInfo hero)
    {
        JobLook? job = JobLook.Of(hero.charInfo.JobID);
        iconClass.Object.Active = job is not null;
        iconClass.Image = job?.Icon ?? "";
        labelName.Text = hero.charInfo.Name;
        UtilFunc.SetTitle(labelName, iconTitleLeft, iconTitleRight, 15, true);
        labelTrainning.Text = $"+{hero.training}";
        labelLvl.Text = $"{UtilFunc.LevelText(hero.lvl)}/{hero.MaxLvl()}";
        bool isAtEnd = hero.lvl >= hero.MaxLvl();
        progressBarExp.Value = isAtEnd ? 1 : AdvLevelUpManager.Instance.GetLevelInfo(hero.trans, hero.lvl)?.GetExpPercent(hero.exp, 1) ?? 0;
        labelProgressBar.Text = isAtEnd ? "100%(Max)" : $"{(int)(progressBarExp.Value * 100)}%";
    }
}
