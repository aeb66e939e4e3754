namespace Cairnwake.Game;

/// <summary>The pool of the numbers and words that rise in a battle.</summary>
public sealed partial class ResourceManager
{
    public CGameObjectPool<UI_Battle_Damage>? m_UIBattleDamagePool { get; private set; }

    void CreateNumberPool() =>
        m_UIBattleDamagePool = new(10, () => CreateInstance<UI_Battle_Damage>("BattleUI", "BattleDamage"), static number => number.Object.Active = false, static number => number.Object.Active = true);
}
