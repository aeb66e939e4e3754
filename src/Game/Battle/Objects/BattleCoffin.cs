namespace Cairnwake.Game;

/// <summary>
/// A coffin with a hero in it, in whose place it stands and takes its turns. Each blow takes one point of its health; when it
/// breaks, he comes back undead.
/// </summary>
public sealed class BattleCoffin : BattleCharacter
{
    string faceBGName = "";

    /// <summary>The one inside.</summary>
    public BattleObject? Owner { get; private set; }

    /// <summary>Among the faces of those who act it stands on the side of the one inside.</summary>
    public void SetFaceName(string face, string faceBG) => faceBGName = faceBG;

    public override string GetFaceBGName() => faceBGName;

    public override Vector3 Position
    {
        get => base.Position;
        set
        {
            base.Position = value;
            if (Owner != null)
                Owner.Position = value;
        }
    }

    // ---- shutting somebody in

    public void Imprison(BattleObject owner) => TurnManager.Instance.Run(Imprison_C(owner));

    Steps Imprison_C(BattleObject owner)
    {
        TurnManager turns = TurnManager.Instance;
        turns.AddWaitObject(this);
        owner.StartState(StateBase.eSTATE.eIDLE); // he may be on his way, over somebody else's tile
        owner.Arrive(owner.CurrentTile!);
        Owner = owner;
        owner.CoffinObject = this;
        owner.m_Skel.MeshEnable = false;
        SetBattleTile(owner.CurrentTile, true);
        ProhibitionChangeTile = true;
        turns.RemoveObject(owner);
        PlayManager.Instance.AddBattleObject(this);
        turns.AddObject(this);
        turns.RefreshCurrentTurnList();
        SetAnimation(GlobalVariable.STR_ANI_APPEARANCE1, false);
        yield return Wait.Game(m_Skel.GetRemainDuration());
        BattleCamera.Shake(5, 0.1f);
        SetAnimation(owner.DefaultIdleAniName, true);
        yield return Wait.Game(2);
        turns.RefreshCurrentTurnList();
        turns.RemoveWaitObject(this);
    }

    // ---- breaking

    public override bool Damaged(DamageInfo? dmgInfo)
    {
        eOBJECT_DIR facing = Direction;
        if (dmgInfo is not null && dmgInfo.IsReflectableDamaged())
        {
            dmgInfo.ClearRatio();
            dmgInfo.SetValue(1);
        }
        BattleObject? inside = Owner;
        BattleTile? tile = CurrentTile;
        bool hurt = base.Damaged(dmgInfo);
        if (hurt && CurrentStateType == StateBase.eSTATE.eDEAD && inside != null && inside.IsAlive() && inside.CoffinObject == this && tile != null)
            TurnManager.Instance.Run(ReleaseCoffin_C(inside, tile));
        SetDirection(facing, false);
        return hurt;
    }

    /// <summary>It never walks, and where it breaks, the one inside will stand.</summary>
    public override void SetOff() { }

    /// <summary>Lets him out when it has all but fallen to pieces. The turns see to the coffin itself, as to all who die.</summary>
    Steps ReleaseCoffin_C(BattleObject inside, BattleTile tile)
    {
        TurnManager turns = TurnManager.Instance;
        turns.AddWaitObject(inside);
        Vector3 place = Position;
        yield return Wait.Game(0.95f * m_Skel.GetRemainDuration());
        (Owner, CurrentTile, inside.CoffinObject) = (null, null, null);
        inside.SetBattleTile(null, false);
        inside.SetBattleTile(tile, true);
        inside.m_Skel.MeshEnable = true;
        turns.AddObject(inside);
        inside.AddStatusEffect(inside, eSTATUS_EFFECT.eUNDEAD, 100);
        SkillLooks.ActivateEffect("eff_anubis_impact", place);
        turns.RemoveWaitObject(inside);
    }

    // ---- its turn

    /// <summary>The ground hurts the one inside.</summary>
    protected override Steps StartTurn_C()
    {
        if (Owner != null && CurrentTile != null)
            CurrentTile.FieldEffect.ApplyFieldEffect(Owner);
        if (Owner != null && Owner.CurrentStateType == StateBase.eSTATE.eDEAD)
            yield break; // it falls with him, and that ends its turn
        yield return Wait.Game(0.5f);
        EndTurn(false);
    }

    public override void ReleaseObject()
    {
        Owner = null;
        base.ReleaseObject();
    }
}
