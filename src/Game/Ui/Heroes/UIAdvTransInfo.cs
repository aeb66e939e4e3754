/*
 * Shows what the next rebirth of a hero brings and asks the player to confirm it. Load looks the
 * step up by the hero's present character id and keeps it in offered, along with the level cap of
 * that moment. Transcend looks the step up afresh, checks the materials and asks before a request
 * is made. Follow later compares the hero's id with the kept step, and either starts the animation
 * or fills the page again.
 */
using static Cairnwake.Game.AgitUISet;

namespace Cairnwake.Game;

/// <summary>What a hero's next rebirth brings, and what it costs.</summary>
public sealed class UIAdvTransInfo : Component
{
    const string None = "-", AtEnd = "Max";
    const float LineHeight = 30;

    [FromLayout] public HeroHead head;
    [FromLayout] public Label labelBeforeTrans, labelNextTrans, labelBeforeLvl, labelNextLvl, labelTraitLvl, labelTraitNextLvl;
    [FromLayout] public Label labelUnlockSkillName, labelBeforeAP, labelNextAP;
    [FromLayout] public SceneObject layoutUnlockSkill, layoutAP;
    [FromLayout] public Picture[] iconBeforeStar, iconNextStar;
    [FromLayout] public MaterialRows materials;
    [FromLayout] public Picture btnTrans;
    [FromLayout] Cost layoutPay;

    public AdvInfo? advInfo { get; private set; }

    /// <summary>The rebirth that is offered, and the level that the hero can reach before it.</summary>
    AdvTransInfo? offered;
    int maxLvl;

    static TextManager Texts => TextManager.Instance;

    /// <summary>Without a hero, the one of the heroes' base.</summary>
    public void Load(AdvInfo? advInfo)
    {
        // The fallback goes into the property as well, so Follow and Transcend work with the same
        // hero. With neither hero the page keeps what it showed.
        this.advInfo = advInfo ??= Home.loadAdvInfo;
        if (advInfo is null)
            return;
        advInfo.statInfo.UpdateStat(advInfo, false);
        head.Load(advInfo);
        Home.UIAdvView.Load(advInfo);
        // Null means that there is no further rebirth: below, the costs become empty, the button
        // locks and the labels show the end.
        AdvTransInfo? step = offered = CharacterInfoManager.Instance.GetTransInfo(advInfo.charInfo.ID);
        // Kept from before the rebirth, because the hero may have his new form by the time Follow
        // hands this to the animation.
        maxLvl = advInfo.MaxLvl();
        materials.Load(step?.Price ?? []);
        layoutPay.Load(ePAY_TYPE.eGOLD, step?.needGold ?? 0);
        btnTrans.SetLock(step is null);
        // A hero with trans 2 has two stars on the left and three on the right; without a step all
        // of them are lit. The loop runs by the left array, so the right one must be at least as
        // long.
        for (int i = 0; i < iconBeforeStar.Length; i++)
        {
            iconBeforeStar[i].Object.Active = step is null || i < advInfo.trans;
            iconNextStar[i].Object.Active = step is null || i <= advInfo.trans;
        }
        if (step is null)
        {
            labelBeforeTrans.Text = labelNextTrans.Text = AtEnd;
            labelBeforeLvl.Text = labelNextLvl.Text = labelTraitLvl.Text = labelTraitNextLvl.Text = labelBeforeAP.Text = labelNextAP.Text = None;
            (layoutUnlockSkill.Active, layoutAP.Active) = (false, true);
            return;
        }
        (labelBeforeTrans.Text, labelNextTrans.Text) = (Texts.GetClientText("CODE_1028", $"{step.trans - 1}"), Texts.GetClientText("CODE_1028", $"{step.trans}"));
        (labelBeforeLvl.Text, labelNextLvl.Text) = ($"Lv.{advInfo.MaxLvl()}", $"Lv.{AdvLevelUpManager.Instance.MaxLvl[step.trans]}");
        (labelTraitLvl.Text, labelTraitNextLvl.Text) = ($"Lv.{step.trans}", $"Lv.{step.trans + 1}");
        (layoutUnlockSkill.Active, layoutAP.Active) = (step.LearnedSkill is not null, step.BringsAP);
        // The skill's row lies one line from the action points when both are shown, and takes
        // their place when they are hidden.
        layoutUnlockSkill.Pose.Y = layoutAP.Pose.Y - (step.BringsAP ? LineHeight : 0);
        (labelBeforeAP.Text, labelNextAP.Text) = ($"{APOf(step.charId)}", $"{APOf(step.newCharId)}");
        if (step.LearnedSkill is { } skill)
            labelUnlockSkillName.Text = $"[{skill.Name}]";
    }

    /// <summary>A hero who was reborn goes through the gate before the page tells of the next rebirth.</summary>
    internal void Follow()
    {
        // The rebirth has happened once the hero's own id equals the newCharId of the step that
        // was offered.
        if (advInfo is { } hero && offered is { } step && hero.charInfo.ID == step.newCharId)
        {
            // Cleared first, so that a second call can't start the same animation again; it loads
            // the page instead, once no animation is active.
            offered = null;
            Home.AnimationAdvTrans.StartAnimation(hero, step, maxLvl);
        }
        else if (!Home.IsAniAdvTransActive())
        {
            Load(advInfo);
        }
    }

    /// <summary>The action points that a hero has by nature.</summary>
    internal static int APOf(int charId) => CharacterInfoManager.Instance.GetCharacterInfo(charId)?.GetCharacterStatInfo(1)?.GetBaseValue(eSTATUS.eAP) ?? 0;

    void Transcend()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is { } hero && CharacterInfoManager.Instance.GetTransInfo(hero.charInfo.ID) is { } step && UtilFunc.IsPayCheck(step.Price, true))
            DialogManager.Ask(Texts.GetClientText("CODE_427", hero.charInfo.Name), UIDialogBtn.eBTN_TYPE.eADV_TRANS, () => new WebMassage.ADV_TRANS(hero), Texts.GetClientText("CODE_146"));
    }

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans == 1));
}
