/*
 * Shows item and gold counts in one panel, and a potion count in a separate widget. The panel
 * hides itself when created, so SetActive(true) has to follow before it is seen.
 */
namespace Cairnwake.Game;

/// <summary>What the heroes have found in a battle so far.</summary>
public sealed class UI_Battle_GainedInfo : Component
{
    [FromLayout] public Label ItemCount, GoldCount;

    int m_CurrentItemCount, m_CurrentGold;

    protected override void Created()
    {
        // The fields hold 0 unless a setter ran earlier, in which case its value is kept.
        SetItemCount(m_CurrentItemCount);
        SetGold(m_CurrentGold);
        Pose.WorldPosition = new Vector3(-481, -248, 1100);
        Object.Active = false;
    }

    public void SetItemCount(int itemCount) => ItemCount.Text = $"{m_CurrentItemCount = itemCount}";

    public void SetGold(int gold) => GoldCount.Text = $"{m_CurrentGold = gold}";

    public void SetActive(bool bActive) => Object.Active = bActive;
}

/// <summary>A potion, and how many there are.</summary>
public sealed class UI_Battle_Potion : Component
{
    [FromLayout] public Label PotionCount;
    [FromLayout] public Picture PotionSprite;

    public void SetPotionCount(int count)
    {
        // A count of 0 leaves the number blank and the picture grey.
        PotionCount.Text = count < 1 ? "" : $"{count}";
        PotionSprite.Grey = count < 1;
    }

    [Sample]
    void Sample() => SetPotionCount(3);
}
