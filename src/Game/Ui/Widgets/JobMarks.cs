namespace Cairnwake.Game;

/// <summary>The jobs that may wear a piece of gear.</summary>
public sealed class JobMarks : Component
{
    /// <summary>The last one stands for all jobs together.</summary>
    [FromLayout] public Picture[] iconEquipJob;

    /// <summary>Behind its name.</summary>
    public void Load(ItemInfo gear, Label name)
    {
        Load(gear);
        Pose.Position = new Vector3(name.Pose.X + name.Width + 3, name.Pose.Y, 0);
    }

    public void Load(ItemInfo gear)
    {
        Object.Active = true;
        int[] jobs = [.. Enumerable.Range(1, 5).Where(gear.IsEquipAbleJob)];
        bool isForAll = jobs.Length == 5;
        for (int i = 0; i < iconEquipJob.Length - 1; i++)
        {
            iconEquipJob[i].Object.Active = !isForAll && i < jobs.Length;
            if (i < jobs.Length)
                iconEquipJob[i].Image = JobLook.Of(jobs[i])!.Icon;
        }
        iconEquipJob[^1].Object.Active = isForAll;
    }
}
