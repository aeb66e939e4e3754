using System.Reflection;
using Cairnwake.ContentBuilder;
using Cairnwake.Journey;
using Cairnwake.Tests;

const int MostTries = 40;

Assembly.Load("Cairnwake.Skills"); // found by name, so nothing else would load them
int Option(string name, int otherwise) => Array.IndexOf(args, name) is >= 0 and int i && i + 1 < args.Length ? int.Parse(args[i + 1]) : otherwise;
int from = Option("--from", 101), to = Option("--to", 601), fights = Option("--measure", 0);
Trials trials = new(Option("--threads", 2));
string kept = Directory.CreateDirectory(Path.Combine(Content.OfProject().Target, "..", "journey")).FullName;

string Kept(int floor) => Path.Combine(kept, $"{floor}.json");

using Company company = new(from == 101 ? null : Kept(from));
WorldMapManager journey = WorldMapManager.Instance;
Console.WriteLine("stage  foes heroes  tried  won  health left  turns   with three stars");
for (FloorInfo? floor = journey.GetFloor(from); floor is not null; floor = floor.Id == to ? null : journey.GetFloor(floor.NextFloorId))
{
    company.Keep(Kept(floor.Id));
    foreach (StageInfo stage in floor.GetStageInfoList())
        if (!Win(stage))
            return 1;
    Console.WriteLine(company);
}
return 0;

bool Win(StageInfo stage)
{
    int level = StageRules.Foes(stage).Max(foe => foe.Level);
    StageInfo? before = journey.GetStageInfo(stage.beforeStageId);
    List<StageFight> tries = [];
    int repeated = 0;
    Outcome? measured = null;
    while (tries.Count < MostTries && !tries.Exists(one => one.HeroesWon))
    {
        company.Prepare();
        if (before is not null && (company.Level < level && repeated < 3 || tries.Count > 0 && repeated < 3 * tries.Count))
        {
            repeated++;
            company.Fight(before);
            continue;
        }
        if (fights > 0 && measured is null)
            measured = trials.Fight(stage, company.Told, stage.GetStageNumber() % 5 == 0 ? fights * 5 / 2 : fights);
        tries.Add(company.Fight(stage));
    }
    Console.WriteLine($"{stage.Id}  {level,4} {company.Level,6:0.0} {tries.Count,6} {tries.Count(one => one.HeroesWon),4} {tries.Average(one => one.Health),10:0} % {tries.Average(one => one.Turns),6:0.0}  {(repeated > 0 ? $"after {repeated} more" : ""),-14} {measured}");
    return tries.Exists(one => one.HeroesWon);
}
