namespace Cairnwake.Game;

/// <summary>With what lessons point at something: a light around it, and a finger that taps on it.</summary>
static class Pointer
{
    const float Half = 0.5f;

    /// <summary>On the interface, until it is given back.</summary>
    public static ParticleEffect? Shine(Vector3 place, int order)
    {
        ParticleEffect? light = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_tutorial_ui_light", false);
        if (light == null)
            return null;
        light.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        light.SetSortOrder(order);
        light.Pose.WorldPosition = place;
        light.Play();
        return light;
    }

    public static void SetFinger(Picture finger, bool isUp)
    {
        finger.Object.Active = true;
        finger.Image = isUp ? "icon_finger" : "icon_finger_02";
        finger.Pose.Scale = isUp ? new Vector3(1.3f, 1.3f, 1) : Vector3.One;
    }

    /// <summary>Without end.</summary>
    public static Steps Tap(Picture finger)
    {
        for (bool isUp = true; ; isUp = !isUp)
        {
            SetFinger(finger, isUp);
            yield return Wait.Game(Half);
        }
    }
}
