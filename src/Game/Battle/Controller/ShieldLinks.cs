/*
 * Groups units whose tiles lie one step apart into links and gives each member an armour buff that
 * grows with the size of the link. Update drives it: it notes who was linked, lets FindLinks
 * rebuild the groups and take the old buffs off, then lets Tie hand out new ones between two
 * situation events. The two Side objects hold the result, which the query methods and
 * AddShieldLinkValue read until the next Update. Outside PVP only the player's group is searched,
 * so the enemy side stays out of use.
 */
namespace Cairnwake.Game;

/// <summary>
/// Units of one side that stand next to each other protect each other: the more they are, the better their armour. Built
/// anew whenever somebody may have moved. Monsters don't know how; an opposing player's heroes do.
/// </summary>
public sealed class ShieldLinks(PlayManager battle)
{
    const int MostSteps = 4;

    sealed class Side
    {
        public List<List<BattleObject>> Links = [];
        /// <summary>
        /// Holds the same Buffs object that the member carries, so that FindLinks can take exactly
        /// that one off again.
        /// </summary>
        public readonly Dictionary<BattleObject, Buffs> Armour = [];
    }

    readonly Side own = new(), enemy = new();

    /// <summary>
    /// Only forgets the links; the members' buffs and the marks on their bars are left as they are.
    /// </summary>
    public void Clear()
    {
        foreach (Side side in (Side[])[own, enemy])
        {
            side.Links = [];
            side.Armour.Clear();
        }
    }

    /// <summary>Both sides' links are told of together, as whoever listens makes them stronger.</summary>
    public void Update()
    {
        (Side Side, int Group)[] sides = battle.IsPVPMode() ? [(own, BattleObject.PLAYER_GROUP), (enemy, BattleObject.DEFAULT_MONSTER_GROUP)] : [(own, BattleObject.PLAYER_GROUP)];
        // Has to be gathered before FindLinks replaces the lists. Tie strikes out those who are
        // linked again, so what remains at the end has lost its link.
        HashSet<BattleObject> before = [.. sides.SelectMany(one => one.Side.Links).SelectMany(link => link)];
        foreach ((Side side, int group) in sides)
            FindLinks(side, group);
        if (sides.Any(one => one.Side.Links.Count > 0))
        {
            // The links are already in place here but Armour is empty, so AddShieldLinkValue has
            // nothing to raise until Tie has run.
            battle.UpdateSituation(eSITUATION.eADD_SHIELD_LINK_BEFORE, null, null);
            bool isNew = false;
            foreach ((Side side, int group) in sides)
                isNew |= Tie(side, TacticsOf(group), before);
            if (isNew)
                SkillLooks.PlayBattleES("se_shield_link");
            battle.UpdateSituation(eSITUATION.eADD_SHIELD_LINK_AFTER, null, null);
        }
        foreach (BattleObject left in before)
            if (left != null && left.UI_SimpleCharInfo is { } bar)
                bar.ShieldLink = false;
    }

    static void FindLinks(Side side, int group)
    {
        List<BattleObject> candidates = [.. TurnManager.Instance.TurnObjectList.Where(obj => obj != null && obj.Group == group && obj.IsShieldLinkable())];
        List<List<BattleObject>> links = [];
        foreach (BattleObject one in candidates)
        {
            // Already reached from an earlier candidate, so the same link isn't built twice.
            if (links.Exists(link => link.Contains(one)))
                continue;
            List<BattleObject> link = [one];
            GetLinkList(link, one, candidates);
            if (link.Count > 1)
                links.Add(link);
        }
        // Must come before Armour is cleared, or the old buffs would stay on and add up with the
        // new ones.
        foreach ((BattleObject member, Buffs armour) in side.Armour)
            if (member != null)
                member.BuffMachine.PassiveBuffs.Remove(armour);
        side.Links = links;
        side.Armour.Clear();
    }

    /// <summary>True when somebody is new in a link. Those who still are in one are taken off the list.</summary>
    static bool Tie(Side side, float tactics, HashSet<BattleObject> before)
    {
        bool isNew = false;
        foreach (List<BattleObject> link in side.Links)
        {
            // Grows with the number of partners, up to four: a pair gets the sum once, five
            // members four times, and six no more than five.
            float armour = (tactics + BattleObject.SHEILD_LINK_VAL) * Math.Clamp(link.Count - 1, 1, MostSteps);
            foreach (BattleObject member in link)
            {
                Buffs group = new(BuffBase.eTYPE.eSHIELD_LINK, 0, 1) { Infinity = true };
                group.AddBuff(new Buff(BuffBase.eTYPE.eSHIELD_LINK, 0, eBUFF.eARMOR, 0, armour, 0));
                member.BuffMachine.PassiveBuffs.Add(null, group);
                side.Armour[member] = group;
                before.Remove(member);
                // Without a bar, or with the mark already lit, a member doesn't count as new, so
                // the sound isn't played for him.
                if (member.UI_SimpleCharInfo is not { ShieldLink: false } bar)
                    continue;
                bar.ShieldLink = isNew = true;
            }
        }
        return isNew;
    }

    /// <summary>Nobody leads the heroes of the first battle.</summary>
    float TacticsOf(int group) => battle.battleTeamInfo is null ? 0 : battle.CompanyOf(group)?.Leader(eCHAR_JOB.eGUARDIAN)?.TacticsVal1 ?? 0;

    /// <summary>Adds whoever can be reached from neighbour to neighbour.</summary>
    public static void GetLinkList(List<BattleObject> outList, BattleObject linkCharacter, List<BattleObject> playerList)
    {
        foreach (BattleObject next in playerList)
        {
            // Skipping those already in outList keeps the recursion from going in circles. In a
            // row A, B, C, A reaches C through B although they are two steps apart.
            if (next == linkCharacter || outList.Contains(next) || !linkCharacter.IsTeam(next) || BattleTile.CalDist(linkCharacter.CurrentTile, next.CurrentTile) != 1)
                continue;
            outList.Add(next);
            GetLinkList(outList, next, playerList);
        }
    }

    /// <summary>
    /// Outside PVP a monster is looked up on the own side too, where it simply isn't found.
    /// </summary>
    Side SideOf(BattleObject? obj) => obj != null && battle.IsPVPMode() && !obj.IsPlayerside(false, false) ? enemy : own;

    List<BattleObject>? LinkOf(BattleObject? obj) => obj == null ? null : SideOf(obj).Links.Find(link => link.Contains(obj));

    public bool IsOnShieldLink(BattleObject? battleObj) => LinkOf(battleObj) is not null;

    /// <summary>
    /// A copy, so a caller may change it without altering the link; empty for somebody unlinked.
    /// </summary>
    public List<BattleObject> GetShieldLinkPlayerList(BattleObject? battleObj) => [.. LinkOf(battleObj) ?? []];

    public int GetShieldLinkCount(BattleObject? shieldLinkObj) => LinkOf(shieldLinkObj)?.Count ?? 0;

    public Buffs? GetShieldLinkBuff(BattleObject? shieldLinkObj) => shieldLinkObj == null ? null : SideOf(shieldLinkObj).Armour.GetValueOrDefault(shieldLinkObj);

    /// <summary>Makes the armour of a link better for one of its members.</summary>
    public void AddShieldLinkValue(BattleObject? shieldLinkObj, float val)
    {
        // Raises only this member's own buff, though the whole link is recalculated. Repeated
        // calls add up, and the next Update starts again from a fresh buff.
        if (LinkOf(shieldLinkObj) is not { } link || GetShieldLinkBuff(shieldLinkObj) is not { } group)
            return;
        if (group.BuffList.Find(buff => buff is { Type: BuffBase.eTYPE.eSHIELD_LINK, BuffType: eBUFF.eARMOR }) is { } armour)
            armour.PlusFactor += val;
        link.ForEach(member => member.UpdateStatus());
    }
}
