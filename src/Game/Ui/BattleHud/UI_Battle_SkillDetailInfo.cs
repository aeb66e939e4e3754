namespace Cairnwake.Game;

/// <summary>Tells what a skill, a buff or a state does.</summary>
public sealed class UI_Battle_SkillDetailInfo : UnbuiltPart
{
    public void SettingSkillInfo(BattleSkillBase skill) { }
    public void SettingSkillInfo(int SkillId, int SkillLvl) { }
    public void SettingLeaderSkillInfo(int jobId) { }
    public void SettingBuffInfo(Buff buff) { }
    public void SettingStatusEffectInfo(StatusEffect se) { }
}
