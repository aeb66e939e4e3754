using System.Globalization;
using System.Reflection;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.Journey;
using Cairnwake.Tests;

const int MostTries = 20, First = 10101;

Assembly.Load("Cairnwake.Skills"); // found by name, so nothing else would load them
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
int Option(string name, int otherwise) => Array.IndexOf(args, name) is >= 0 and int i && i + 1 < args.Length ? int.Parse(args[i + 1]) : otherwise;
int from = Option("--from", First), to = Option("--to", 70110), fights = Option("--fights", 0);
Trials trials = new(Option("--threads", 2));
string folder = Directory.CreateDirectory(Path.Combine(Content.OfProject().Target, "..", "journey")).FullName;
string Kept(int stage) => Path.Combine(folder, $"{stage}.json");

if (args.Contains("--still"))
{
    using World.Scope _ = trials.World.Enter();
    for (StageInfo? stage = WorldMapManager.Instance.GetStageInfo(from); stage is not null && File.Exists(Kept(stage.Id)); stage = Next(stage))
        Console.WriteLine($"{stage.Id}  {trials.Fight(stage, Company.ToldIn(Kept(stage.Id)), Fights(stage))}");
    return 0;
}

using Company company = new(from == First ? null : Kept(from));
Console.WriteLine("stage  foes  heroes  tried  health left  turns  before that");
for (StageInfo? stage = WorldMapManager.Instance.GetStageInfo(from); stage is not null; stage = Next(stage))
{
    if (!Win(stage))
        return 1;
    if (stage.Id != stage.GetFloorInfo()!.EndStageId)
        continue;
    int errands = company.RunErrands(stage.floorId);
    Console.WriteLine($"       {errands} errands; {company}");
}
return 0;

StageInfo? Next(StageInfo stage) => stage.Id == to ? null : WorldMapManager.Instance.GetNextStageInfo(stage);

// Chance has more to say where a boss is.
int Fights(StageInfo stage) => Math.Max(1, stage.GetStageNumber() % 5 == 0 ? fights * 5 / 2 : fights);

// Whoever is weaker than the foes, or has just lost, goes where he has won before.
bool Win(StageInfo stage)
{
    int level = StageRules.Foes(stage).Max(foe => foe.Level), repeats = 0;
    StageInfo? before = WorldMapManager.Instance.GetStageInfo(stage.beforeStageId);
    List<StageFight> tries = [];
    string measured = "";
    while (tries.Count < MostTries && !tries.Exists(one => one.HeroesWon))
    {
        company.Prepare();
        if (before is not null && (company.Level < level && repeats < 3 || repeats < 2 * tries.Count))
        {
            repeats++;
            company.Fight(before);
            continue;
        }
        if (tries.Count == 0)
        {
            company.Keep(Kept(stage.Id));
            if (fights > 0)
                measured = $"{trials.Fight(stage, company.Told, Fights(stage))}";
        }
        tries.Add(company.Fight(stage));
    }
    Console.WriteLine($"{stage.Id}  {level,4}  {company.Level,6:0.0}  {tries.Count,5}  {tries.Average(one => one.Health),9:0} %  {tries.Average(one => one.Turns),5:0.0}  {(repeats > 0 ? $"{repeats} times {before!.Id}" : ""),-14}  {measured}");
    return tries.Exists(one => one.HeroesWon);
}
