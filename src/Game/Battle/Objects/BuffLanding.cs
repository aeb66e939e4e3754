/*
 * Shows the effects and sounds of a buff that has landed on a unit. Show gathers the signs that
 * apply as delayed actions, and Play runs them one by one as a routine on the owner, as long as
 * the owner's list still holds the buff. Signs that last are hung on the owner by Hang, brief ones
 * go through Flash. The other public methods show their sign at once, without a routine or a buff
 * to check.
 */
using static Cairnwake.Game.BattleObject.ePARTICLE_ATTACHMENT_TYPE;
using static Cairnwake.Game.ParticleEffect;

namespace Cairnwake.Game;

/// <summary>How a buff shows that it has landed: its mark, then what it changes, one after the other, until the buff is gone.</summary>
public static class BuffLanding
{
    const string Bundle = "DungeonEffect";

    public static void Show(BuffBase buff, bool bBuff)
    {
        // Nothing is shown for an owner who is gone or dead, nor for a buff that asks to be
        // skipped.
        if (buff.Owner.Alive() is not { } owner || !owner.IsAlive() || buff.SkipBuffEffect)
            return;
        // The spread runs StepsOf to its end here, so which signs are due is settled as the buff
        // lands; only the actions themselves wait.
        List<Action> steps = [.. StepsOf(buff, owner, bBuff)];
        // Play looks for the buff in the list picked here, so bBuff must name the list that holds
        // it, or no step is shown.
        if (steps.Count > 0)
            owner.Run(Play(buff, owner, bBuff ? owner.BuffMachine.Buffs : owner.BuffMachine.Debuffs, steps));
    }

    static IEnumerable<Action> StepsOf(BuffBase buff, BattleObject owner, bool bBuff)
    {
        if (buff.Type == BuffBase.eTYPE.eCOLD)
            yield return () => Hang(buff, owner, eHUNTING_MARK, "eff_freezingmark_activate", eATTACHMENT_PART.eROOT, "se_huntingmark");
        else if (buff.Mark)
        {
            // Nested on purpose of order: a mark that isn't the first stops here and doesn't fall
            // through to the provocation branch.
            if (IsFirst(held => held.Mark))
                yield return () => Hang(buff, owner, eHUNTING_MARK, "eff_huntingmark_activate", eATTACHMENT_PART.eROOT, "se_huntingmark");
        }
        else if (buff.HasBuffType(eBUFF.eAGGRO) && IsFirst(held => held.HasBuffType(eBUFF.eAGGRO)))
            yield return () => Hang(buff, owner, eAGGRO_TARGET, "eff_provocation_activate", eATTACHMENT_PART.eHEAD, "se_provocation");
        if (buff.HasMoveAtkAttrBuff())
            yield return () => Flash(owner, AttributeEffect(buff.GetMoveAtkAttr()), "se_attribute_change");
        if (buff.HasStatusBuffType())
            yield return () =>
            {
                ShowStat(owner, bBuff);
                buff.Display(owner);
            };

        // Signs that stay are shown once, however many buffs want them.
        bool IsFirst(Predicate<BuffBase> same) => buff.OwnerBuffList is not { } list || !list.Origin.Exists(held => held != buff && same(held));
    }

    static Steps Play(BuffBase buff, BattleObject owner, BuffList list, List<Action> steps)
    {
        // Both waits add up: with a hit effect and a delay of 0.3 the first step comes after 0.8
        // seconds.
        if (buff.HitEffect != null)
            yield return Wait.Game(0.5f);
        if (buff.EffectDelayTime > 0)
            yield return Wait.Game(buff.EffectDelayTime);
        foreach (Action step in steps)
        {
            // The buff may have gone during a wait. All steps belong to it, so the rest are
            // dropped together.
            if (!list.Contains(buff))
                yield break;
            step();
            yield return Wait.Game(0.5f);
        }
    }

    /// <summary>
    /// For other attributes the name is empty, and Flash is left with the sound alone.
    /// </summary>
    static string AttributeEffect(BattleAttribute.eTYPE attribute) => attribute switch
    {
        BattleAttribute.eTYPE.eWIND => "eff_windattr_activate",
        BattleAttribute.eTYPE.eWATER => "eff_iceattr_activate",
        BattleAttribute.eTYPE.eFIRE => "eff_fireattr_activate",
        _ => "",
    };

    /// <summary>Stays on its owner for as long as the buff does.</summary>
    static void Hang(BuffBase buff, BattleObject owner, BattleObject.ePARTICLE_ATTACHMENT_TYPE place, string effect, eATTACHMENT_PART part, string sound)
    {
        buff.OwnerAttachment = place;
        owner.AttachEffect(place, ObjectFactory.ActiveLoopParticleEffect(Bundle, effect, false, owner, part, true));
        SkillLooks.PlayBattleES(sound);
    }

    /// <summary>At its feet, with a sound; either may have no name.</summary>
    public static void Flash(BattleObject owner, string effect, string sound)
    {
        SkillLooks.ActivateEffect(effect, owner, eATTACHMENT_PART.eROOT, true, false);
        SkillLooks.PlayBattleES(sound);
    }

    /// <summary>Something about it has turned to the better, or to the worse.</summary>
    static void ShowStat(BattleObject owner, bool better) =>
        Flash(owner, better ? "eff_buffup" : "eff_buffdown", better ? "se_buff" : "se_debuff");

    /// <summary>
    /// The two flags are independent: bBuff picks the effect and sound, bPositive only goes to the
    /// words.
    /// </summary>
    public static void ShowChange(BattleObject owner, bool bBuff, eBUFF eBuff, bool bPositive)
    {
        ShowStat(owner, bBuff);
        Say(owner, eBuff, bPositive);
    }

    /// <summary>Says over somebody which stat rises or falls.</summary>
    public static void Say(BattleObject owner, eBUFF eBuff, bool bPositive) => PlayManager.Instance.Hud.Say(owner, eBuff, bPositive);

    public static void ShowCleansed(BattleObject owner) => Flash(owner, "eff_heal_03", "se_heal_03");

    public static void ShowColdBurst(BattleObject owner) => Flash(owner, "eff_freezingmark_deactivate", "se_field_ice_break");
}
