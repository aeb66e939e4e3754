namespace Cairnwake.Game;

/// <summary>
/// A hero or a doll standing there in full, before the tavern's wall. Figures have an order of their own, over all of the
/// panel that they stand on.
/// </summary>
public sealed class UIAdvView : Component
{
    const string SetEffects = "DungeonEffect", Figures = "Character";

    static readonly Vector2 ShadowSize = new(107, 54);

    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] SimpleMesh m_Shadow;
    [FromLayout] public UIPubBG PubBG;

    /// <summary>How strong the hero is, and a star for each rebirth.</summary>
    [FromLayout] public SceneObject layoutUI;
    [FromLayout] public Label labelPower;
    [FromLayout] public Picture iconPower;
    [FromLayout] public Picture[] IconTrans;

    /// <summary>What shines round somebody who wears a whole set.</summary>
    ParticleEffect? setEffect;
    int effSortOrder = 2;
    float scale = 1.5f;

    public AdvInfo? advInfo { get; private set; }

    protected override void Created()
    {
        m_Shadow.CreateMesh(ResourceManager.LoadInternalObject<Material>("UI_Shadow")!, BattleTile.TILE_VERTICES, true, false);
        SetScale(scale);
        SetSortOrder(effSortOrder + 1);
        SetBG();
    }

    /// <summary>The same hero shown again goes on with what it is doing.</summary>
    public void Load(AdvInfo advInfo)
    {
        this.advInfo = advInfo;
        string figure = advInfo.GetSkeletonResName();
        if (SkeletonObj.ResName != figure)
        {
            SkeletonObj.Init(ResourceManager.Load<FigureData>(Figures, figure), false, true);
            SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        }
        ActiveSetEffect();
        if (PubBG.Object.Active && JobLook.Of(advInfo.charInfo.JobID) is { } job)
            PubBG.Flag.Image = job.Flag;
        if (!layoutUI.Active)
            return;
        labelPower.Text = UtilFunc.CommaNumberString(advInfo.statInfo.GetPower());
        iconPower.Pose.Position = new Vector3(labelPower.Pose.X - labelPower.Width - 2, iconPower.Pose.Y, 0);
        IconTrans.Show(advInfo.trans);
    }

    /// <summary>A hero in another look, or one who isn't the player's; what shines is that of the player's own.</summary>
    public void Load(string figure, AdvInfo? own)
    {
        advInfo = own;
        SkeletonObj.Init(ResourceManager.Load<FigureData>(Figures, figure), false, true);
        ActiveSetEffect();
    }

    public void Load(DollInfo dollInfo)
    {
        Dress(SkeletonObj, dollInfo);
        SkeletonObj.AddAnimation(GlobalVariable.STR_ANI_DOLL_IDLE, false);
    }

    /// <summary>All dolls are skins of one figure.</summary>
    internal static void Dress(SkeletonObject figure, DollInfo doll)
    {
        string[] names = doll.ResName.Split(';');
        figure.Init(ResourceManager.Load<FigureData>(Figures, names[0]), false, true);
        figure.SetSkin(names is [_, { Length: > 0 } skin, ..] ? skin : "default");
    }

    /// <summary>Shows the shine again, for whatever the hero wears now.</summary>
    public void ActiveSetEffect()
    {
        InItSetEffect();
        if (!IsShown || advInfo?.GetSetItemEffectName() is not { Length: > 0 } effName)
            return;
        setEffect = ObjectFactory.ActiveLoopParticleEffect(SetEffects, effName, false);
        if (setEffect == null)
            return;
        setEffect.Object.Parent = SkeletonObj.Object;
        UtilFunc.ChangeLayer(setEffect.Object, eOBJECT_LAYER.eUI_CAM);
        setEffect.Pose.Position = Vector3.Zero;
        setEffect.Pose.Angles = new Vector3(60, 180, 0);
        setEffect.SetSortOrder(effSortOrder);
        setEffect.SetScale(scale);
        setEffect.Play();
    }

    public void InItSetEffect()
    {
        if (setEffect != null)
            ObjectFactory.DeactiveParticleEffect(setEffect, true);
        setEffect = null;
    }

    /// <summary>Forgets the hero.</summary>
    public void VisibleSkel(bool bVisible)
    {
        advInfo = null;
        SkeletonObj.Object.Active = m_Shadow.Object.Active = bVisible;
        InItSetEffect();
    }

    public void SetScale(float scale)
    {
        this.scale = scale;
        SkeletonObj.Pose.Scale = new Vector3(scale, scale, 1);
        m_Shadow.Pose.Scale = new Vector3(ShadowSize * scale, 0);
    }

    /// <summary>The shadow lies two below the figure; a shine that is shown already stays where it is.</summary>
    public void SetSortOrder(int sortOrder)
    {
        SkeletonObj.SetSortOrder(sortOrder);
        effSortOrder = sortOrder - 1;
        Mesh? shadow = m_Shadow.Get<Mesh>();
        if (shadow != null) // else it is created yet, and then takes its place by itself
            shadow.Order = sortOrder - 2;
    }

    public void SetBG() => PubBG.Load("bg_m", 229, 349);
}
