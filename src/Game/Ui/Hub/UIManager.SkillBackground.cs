/*
 * Keeps one quad, made once, hidden and clear, and used again for each skill.
 * CreateSkillBackGround has to come first, for without the quad the other public methods do
 * nothing. OnSkillBG shows it, fits it to the view and runs a routine that moves its colour, and
 * OffSkillBG clears and hides it. A zoom while it is hidden is ignored, and FadeTo makes up for
 * that by reading the camera's size.
 */
namespace Cairnwake.Game;

/// <summary>The dark over the map of a battle while a skill is shown. It belongs to the battle's camera, and stays with it.</summary>
public sealed partial class UIManager
{
    public SimpleMesh? SkillBackGround { get; private set; }

    public void CreateSkillBackGround()
    {
        if (SkillBackGround != null)
            return;
        SkillBackGround = ResourceManager.CreateGameObject<SimpleMesh>("skill bg");
        SkillBackGround.CreateMesh(new Material("Custom/SimpleTransparent2"),
            [new Vector3(-0.5f, -0.5f, 0), new Vector3(0.5f, -0.5f, 0), new Vector3(-0.5f, 0.5f, 0), new Vector3(0.5f, 0.5f, 0)], true, false);
        if (CameraManager.Instance.DungeonCamera.Alive() is { } camera)
            SkillBackGround.Object.Parent = camera.Object;
        SkillBackGround.SetColor(Colour.Clear);
        SkillBackGround.Object.Active = false;
        SkillBackGround.Object.Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM;
    }

    /// <summary>Fades to a colour from the one that is there.</summary>
    public void OnSkillBG(Colour bgColor, eEASE easeType, eEASE_SETUP easeSetup, float easeTime)
    {
        if (SkillBackGround == null)
            return;
        if (!SkillBackGround.Object.Active)
        {
            SkillBackGround.Object.Active = true;
            SkillBackGround.Pose.Position = Plane;
            // Has to follow the activation, as scaling skips a hidden quad. This size stays only
            // when FadeTo finds no living camera.
            SettingSkillBGScale(DungeonCamera.DEFAULT_ORTHO_SIZE);
        }
        FadeTo(SkillBackGround, bgColor, easeType, easeSetup, easeTime);
    }

    void FadeTo(SimpleMesh quad, Colour to, eEASE easeType, eEASE_SETUP easeSetup, float easeTime)
    {
        if (CameraManager.Instance.DungeonCamera.Alive() is { } camera)
            SettingSkillBGScale(camera.OrthoSize);
        if (EaseManager.CreateEase(easeType) is not { } ease)
        {
            // With no ease for this type, the colour is there at once.
            quad.SetColor(to);
            return;
        }
        ease.SetUp(quad.GetColor(), to, easeTime, easeSetup);
        World.Current.Routines.Run(ease.Play(() => quad.SetColor(ease.ValueColour)), quad.Object);
    }

    public void OffSkillBG()
    {
        if (!IsOpen(SkillBackGround))
            return;
        // The next fade starts from the colour left here.
        SkillBackGround!.SetColor(Colour.Clear);
        SkillBackGround.Object.Active = false;
    }

    /// <summary>Keeps covering the view while the camera zooms, which tells its new size here.</summary>
    public void SettingSkillBGScale(float orthoSize)
    {
        if (!IsOpen(SkillBackGround))
            return;
        float zoom = orthoSize / DungeonCamera.DEFAULT_ORTHO_SIZE;
        ScreenManager screen = ScreenManager.Instance;
        // The mesh is one unit wide, so the scale is its size: at twice the default orthoSize, a
        // UIWidth of 1000 gives 2 * 1002 = 2004.
        SkillBackGround!.Pose.Scale = new Vector3(zoom * (screen.UIWidth + 2), zoom * (screen.UIHeight + 2), 1);
    }
}
