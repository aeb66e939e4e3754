namespace Cairnwake.Game;

/// <summary>
/// A kind of work in the forge, on the left half of the screen. It decides which things the list beside it offers, takes
/// those that are touched there and gives them back when they are touched here; the list marks what the panel has.
/// </summary>
public abstract class ForgePanel : Component
{
    const int GlowOrder = 5;

    ParticleEffect? effectIcon;
    bool isGlowing;

    protected static ForgeUISet Forge => UIManager.Instance.ForgeUI;

    /// <summary>The things that it works on; none for those that are listed anyway.</summary>
    public abstract TabInvenType.eTYPE? Tab { get; }

    /// <summary>The smith stands beside it.</summary>
    public virtual bool HasSmith => false;

    /// <summary>Empties it. On demand the list is loaded again, which offers other things then.</summary>
    public abstract void Init(bool IsInvenReload);

    /// <summary>Opens it, perhaps with a thing to work on.</summary>
    public virtual void Open(ItemSlot? itemSlot)
    {
        if (itemSlot is not null)
            Take(itemSlot);
        else
            Init(true);
    }

    /// <summary>Takes a thing to work on, if it can begin with one.</summary>
    protected virtual void Take(ItemSlot itemSlot) => Init(true);

    /// <summary>The bag has changed: gives back what is gone, or is kept or worn now, and counts anew what the work takes.</summary>
    public abstract void Renew();

    /// <summary>Asks the server to do the work with what the panel has, and plays its result; none when something for it is missing.</summary>
    public abstract PacketBase? Order();

    /// <summary>Plays a result in place of the panel, which comes back when the player has seen it.</summary>
    protected void Play<T>(T show, Action<T> begin) where T : ForgeAnimation
    {
        show.Object.Active = true;
        try
        {
            begin(show);
        }
        catch
        {
            show.Object.Active = false; // or there would be no way on
            throw;
        }
        Object.Active = false;
    }

    protected static bool IsThere(ItemSlot item) => UserInfo.Instance.GetItemSlot(item.id) is not null;

    /// <summary>It can still be used up here.</summary>
    protected bool IsUsable(ItemSlot item) => IsThere(item) && Offers(item);

    /// <summary>Whether the list offers a thing.</summary>
    public virtual bool Offers(ItemSlot itemSlot) => true;

    /// <summary>Those that it would rather use up come first: a lower number means sooner.</summary>
    public virtual int Rank(ItemSlot itemSlot) => UsualRank(itemSlot);

    /// <summary>What is worn or kept stands at the end.</summary>
    public static int UsualRank(ItemSlot itemSlot) => itemSlot.IsWorn ? 1 : itemSlot.IsLock ? 2 : 0;

    /// <summary>Whether it has the thing, which is marked in the list then.</summary>
    public virtual bool IsMaterial(ItemSlot itemSlot) => false;

    /// <summary>A thing was touched in the list. False when the panel has no use for it, so that its page opens.</summary>
    public virtual bool LoadMaterialItem(ItemSlot itemSlot) => false;

    /// <summary>A thing was touched in the panel.</summary>
    public virtual void ReleaseEquip(ItemSlot itemSlot) => Init(true);

    /// <summary>All plain things of a grade were chosen at once, or given up.</summary>
    public virtual void CheckBatch(bool select, ItemInfo.eGRADE_TYPE Grade) { }

    /// <summary>Lets the place shine that has to be filled next.</summary>
    protected void Glow(Component place)
    {
        if (effectIcon == null)
            effectIcon = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_skillslot_02_ui", false);
        if (effectIcon == null)
            return;
        effectIcon.Object.SetParent(Object, false);
        UtilFunc.ChangeLayer(effectIcon.Object, eOBJECT_LAYER.eUI_CAM);
        effectIcon.Pose.Position = place.Pose.Position;
        effectIcon.SetSortOrder(GlowOrder);
        effectIcon.SetScale(1.15f);
        effectIcon.Play();
        isGlowing = true;
    }

    protected void StopGlow()
    {
        effectIcon.Alive()?.Stop(false, true);
        isGlowing = false;
    }

    protected override void Enabled() => Run(GlowAgain());

    /// <summary>Effects end when they are hidden, as the panel is while a result is played.</summary>
    Steps GlowAgain()
    {
        yield return Wait.Frame;
        if (isGlowing)
            effectIcon.Alive()?.Play();
    }

    /// <summary>For pictures of it: opens the forge with this work in place of this object, and gives the panel there.</summary>
    protected T Sample<T>(ForgeUISet.eTYPE work, ItemSlot? itemSlot) where T : ForgePanel
    {
        Object.Active = false;
        ForgeUISet forge = Forge;
        forge.Show(work, itemSlot);
        return (T)forge.Panel!;
    }
}

/// <summary>On the icon of a thing in a panel: a touch gives it back to the list, and its page opens when it is held.</summary>
public sealed class BtnInfoItemIcon : Component
{
    UIItemIcon uiItemIcon = null!;

    protected override void Created()
    {
        uiItemIcon = Get<UIItemIcon>()!;
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => uiItemIcon.itemSlot is not null;
        hold.Opened += () => Object.GetAbove<ForgeUISet>()!.LoadLeftItemInfo(uiItemIcon.itemSlot!, false);
    }

    protected override void Clicked()
    {
        if (uiItemIcon.itemSlot is not { } itemSlot)
            return;
        SoundManager.PlayUi("se_button");
        Object.GetAbove<ForgePanel>()!.ReleaseEquip(itemSlot);
    }
}

/// <summary>Chooses all plain things of a grade, or gives them up again.</summary>
public sealed class BtnBatchType : Component
{
    public ItemInfo.eGRADE_TYPE type;

    [FromLayout] public Picture iconSelect;
    [FromLayout] public Label labelText;

    public bool select { get; private set; }

    protected override void Created() =>
        labelText.Text = $"[{ColorPalette.ItemColorString(type)}]{TextManager.Instance.GetClientText($"ITEM_GRADE_{type:D}")}";

    public void Init() => Select(false);

    public void Select(bool select) => iconSelect.Object.Active = this.select = select;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Select(!select);
        Object.GetAbove<ForgePanel>()!.CheckBatch(select, type);
    }
}
