namespace Cairnwake.Game;

partial class BattleTile
{
    /// <summary>Shows on the ground what can be done with a tile: blue for a walk, red for a blow, and so on.</summary>
    public sealed class BattleTileEmphasize : SimpleMesh
    {
        public const string EMPHASIZE_BLUE = "tile_blue", EMPHASIZE_GREEN = "tile_green", EMPHASIZE_RED = "tile_red", EMPHASIZE_YELLOW = "tile_yellow";
        public const string EMPHASIZE_BLUE_SKILL = "tile_blue_skill", EMPHASIZE_GREEN_SKILL = "tile_green_skill", EMPHASIZE_RED_SKILL = "tile_red_skill";

        const float OpeningTime = 0.1f;

        static readonly Vector3 FullSize = new(BattleMap.TileSize, 1);

        string spriteName = "";

        /// <summary>False when it was so already and needn't be done anew.</summary>
        public bool Emphasize(bool bOnOff, string spriteName, bool bOverride, bool bOpenAni, float delayTime, bool bUseAlpha)
        {
            if (!bOverride && Object.Active == bOnOff)
                return false;
            Object.Active = bOnOff;
            if (!bOnOff)
                return true;
            SetSprite(spriteName);
            Pose.StopMoves();
            Pose.Scale = bOpenAni ? Vector3.UnitZ : FullSize;
            if (bOpenAni)
                Pose.ScaleTo(FullSize, OpeningTime, delay: delayTime);
            SetColor(bUseAlpha ? COLOR_EMPHASIZE_ALPHA : Colour.White);
            return true;
        }

        public void SetSprite(string spriteName)
        {
            if (this.spriteName == spriteName || ResourceManager.Load<Atlas>("MainMenu", "atlas_battle_arrow")?.Find(spriteName) is not { } sprite)
                return;
            this.spriteName = spriteName;
            CreateMeshRenderer(new Material("Custom/SimpleTransparent2", sprite));
        }
    }

    /// <summary>For marks that let the ground shine through.</summary>
    public static readonly Colour COLOR_EMPHASIZE_ALPHA = new(1, 1, 1, 0.5f);

    BattleTileEmphasize m_Emphasize = null!, m_SkillEmphasize = null!;
    readonly StandingEffect m_EmphasizeEffect = new();

    /// <summary>Where one can go, or what can be touched.</summary>
    public bool Emphasize(bool bOnOff, string spriteName, bool bOverride, bool bOpenAni, float delayTime, bool bUseAlpha) =>
        m_Emphasize.Emphasize(bOnOff, spriteName, bOverride, bOpenAni, delayTime, bUseAlpha);

    /// <summary>What a skill would hit.</summary>
    public bool SkillEmphasize(bool bOnOff, string spriteName, bool bOverride, bool bOpenAni, float delayTime, bool bUseAlpha) =>
        m_SkillEmphasize.Emphasize(bOnOff, spriteName, bOverride, bOpenAni, delayTime, bUseAlpha);

    public bool IsEmphasize() => m_Emphasize.Object.Active;

    public bool IsSkillEmphasize() => m_SkillEmphasize.Object.Active;

    public void ChangeEmphasizeColor(string spriteName)
    {
        if (IsEmphasize())
            m_Emphasize.SetSprite(spriteName);
    }

    public void ChangeSkillEmphasizeColor(string spriteName)
    {
        if (IsSkillEmphasize())
            m_SkillEmphasize.SetSprite(spriteName);
    }

    public void SetEmphasizeAdditiveColor(Colour color)
    {
        if (IsEmphasize())
            m_Emphasize.SetColor(color);
    }

    /// <summary>An effect that stays on the tile, as where a quest has something to find.</summary>
    public void ActivateEmphasizeEffect(string effName) => m_EmphasizeEffect.Show(effName, GetEffectPos());

    /// <summary>On the ground, where whoever stands on the tile hides it.</summary>
    BattleTileEmphasize CreateMark(string name, float depth)
    {
        BattleTileEmphasize mark = CreateMark(name, Object);
        mark.Pose.WorldPosition = Pose.WorldPosition with { Z = depth };
        return mark;
    }

    internal static BattleTileEmphasize CreateMark(string name, SceneObject on)
    {
        BattleTileEmphasize mark = new SceneObject(name, on) { Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM, Active = false }.Add<BattleTileEmphasize>();
        mark.CreateMeshFilter(Shape.Quad(TILE_VERTICES[0], TILE_VERTICES[1], TILE_VERTICES[2], TILE_VERTICES[3]));
        return mark;
    }
}
