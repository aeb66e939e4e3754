using System.Collections;

namespace Cairnwake.Game;

/// <summary>A boss that covers several tiles. Its own tile is the one with the lowest numbers.</summary>
public sealed class BattleFissureCharacter : BattleCharacter
{
    CharInfo? row;

    /// <summary>All that it stands on.</summary>
    public List<BattleTile> TileList { get; } = [];

    /// <summary>Tells which character it is going to be, before it is set up.</summary>
    public void SettingCharInfo(int id) => row = CharacterInfoManager.Instance.GetCharacterInfo(id);

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, Hashtable? hash)
    {
        bool done = base.SettingObjectDetail(objType, id, status, tile, group, bPlayable, bSummon, hash);
        ProhibitionChangeTile = true;
        return done;
    }

    public override bool IsBoss() => true;

    /// <summary>It is too large to turn to each who comes.</summary>
    public override void SetDirection(eOBJECT_DIR dir, bool bForced)
    {
        if (bForced)
            base.SetDirection(dir, true);
    }

    public override void SetBattleTile(BattleTile? tile, bool bInitPrev)
    {
        if (tile == CurrentTile)
            return;
        if (bInitPrev)
            LeaveTiles();
        CurrentTile = LastSelectedTile = tile;
        if (tile == null)
            return;
        TileList.Clear();
        Vector3 sum = default;
        (int width, int height) = row?.Size is { } size ? (size.x, size.y) : (1, 1);
        for (int x = tile.m_Index.x; x < tile.m_Index.x + width; x++)
            for (int y = tile.m_Index.y; y < tile.m_Index.y + height; y++)
                if (BattleMapManager.Instance.GetBattleTile(x, y).Alive() is { } covered)
                {
                    covered.m_BattleObject = this;
                    TileList.Add(covered);
                    sum += covered.TransToObjectPos();
                }
        if (TileList.Count > 0)
            Position = sum / TileList.Count;
        foreach (BattleTile covered in TileList.ToArray())
            if (covered.m_OtherObject.Alive() is { } lying)
                new MoveDamageInfo(this, lying, 1).Apply();
    }

    void LeaveTiles()
    {
        foreach (BattleTile covered in TileList)
            Walk.LeaveTile(covered);
        TileList.Clear();
        Walk.LeaveTile(CurrentTile);
        Walk.LeaveTile(LastSelectedTile);
    }

    protected override bool ApplyFieldEffect()
    {
        if (TileList.Count == 0)
            return base.ApplyFieldEffect();
        bool felt = false;
        foreach (BattleTile covered in TileList.ToArray())
            felt |= covered.FieldEffect.ApplyFieldEffect(this);
        return felt;
    }

    public override void ReleaseObject()
    {
        LeaveTiles();
        base.ReleaseObject();
    }
}
