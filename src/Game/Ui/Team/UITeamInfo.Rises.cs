using System.Globalization;

namespace Cairnwake.Game;

/// <summary>What the team gains or loses rises from the place where it happens, or falls, and fades.</summary>
public sealed partial class UITeamInfo
{
    const float Way = 50;

    [FromLayout] public Label labelTeamAddPoawer;

    /// <summary>For what a doll gives.</summary>
    [FromLayout] public Label[] labelDollStat;

    void InitRises()
    {
        foreach (Label label in labelDollStat.Append(labelTeamAddPoawer))
        {
            label.Text = "";
            label.Pose.StopMoves();
        }
    }

    /// <summary>Of the hero who stands there.</summary>
    public void PowerAni(BtnAgitFootHold place, bool isAdd)
    {
        if (place.memInfo.AdvInfo is not { } hero)
            return;
        Rise(labelTeamAddPoawer, place.Pose.Position + new Vector3(0, 80, 0), isAdd, UtilFunc.CommaNumberString(hero.statInfo.GetPower()), 0);
        SoundManager.PlayUi("se_equip_wear");
    }

    /// <summary>Of the team's doll.</summary>
    public void DollStatAni(bool isAdd)
    {
        SoundManager.PlayUi("se_equip_wear");
        if (UserInfo.Instance.GetItemSlot(imgDollFootHold.DollInvenId) is not { } doll
            || DollManager.Instance.GetDollInfo(doll.itemInfo.m_nID) is not { } info || DollManager.Instance.GetStatInfo(info.Id, doll.lvl) is not { } stats)
            return;
        for (int i = 0; i < labelDollStat.Length; i++)
            if (stats.eUseOptionType[i] != eDOLL_STATUS.eNONE)
                Rise(labelDollStat[i], imgDollFootHold.Pose.Position + new Vector3(0, 40, 0), isAdd,
                    $"{info.GetDollUseStat(i + 1, doll.lvl).ToString(CultureInfo.InvariantCulture)}%", 0.3f * i,
                    TextManager.Instance.GetClientText($"STAT_NAME_{$"{stats.eUseOptionType[i]}"[1..]}") + " ");
    }

    /// <summary>Lets a label tell of a change: up and green for more, down and red for less.</summary>
    internal static void Rise(Label label, Vector3 from, bool isAdd, string amount, float delay, string name = "")
    {
        Pose pose = label.Pose;
        pose.StopMoves();
        pose.Position = from;
        pose.Scale = new Vector3(0, 0, 1);
        label.Colour = isAdd ? ColorPalette.STAT_GREEN_COLOR : ColorPalette.STAT_RED_COLOR;
        label.Text = name + (isAdd ? "+" : "-") + amount;
        pose.ScaleTo(1, 0.3f, Curve.BackOut, delay);
        pose.MoveYTo(from.Y + (isAdd ? Way : -Way), 1, delay: delay);
        label.FadeTo(0, 0.1f, delay: delay + 1);
    }
}
