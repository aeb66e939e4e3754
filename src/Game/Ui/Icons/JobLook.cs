namespace Cairnwake.Game;

/// <summary>By what a job is known wherever a hero is shown.</summary>
public sealed record JobLook(string Icon, string NamePlate, Colour Glow, string Flag)
{
    static readonly JobLook[] Jobs =
    [
        new("IconWarrior_02", "FrameHeroesName_01", ColorPalette.BG_ADV_FACE_COLOR_1, "flag_f"),
        new("IconRanger_02", "FrameHeroesName_02", ColorPalette.BG_ADV_FACE_COLOR_2, "flag_r"),
        new("IconGuardian_02", "FrameHeroesName_03", ColorPalette.BG_ADV_FACE_COLOR_3, "flag_g"),
        new("IconWizard_02", "FrameHeroesName_04", ColorPalette.BG_ADV_FACE_COLOR_4, "flag_m"),
        new("IconSupporter_02", "FrameHeroesName_05", ColorPalette.BG_ADV_FACE_COLOR_5, "flag_s"),
    ];

    /// <summary>None for whoever has no job, as most things of a dungeon.</summary>
    public static JobLook? Of(int jobId) => Jobs.ElementAtOrDefault(jobId - 1);

    /// <summary>On the card of a hero.</summary>
    public static void Show(int jobId, Picture sign, Picture namePlate, Picture glow)
    {
        JobLook? job = Of(jobId);
        sign.Object.Active = job is not null;
        if (job is not null)
            (sign.Image, namePlate.Image, glow.Colour) = (job.Icon, job.NamePlate, job.Glow);
    }
}
