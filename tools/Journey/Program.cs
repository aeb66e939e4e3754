/*
 * Plays the stages in order with one company and prints a line for each, or only measures stages
 * with companies that earlier runs have kept. The arguments are checked first; --still and
 * --dungeons then run their trials inside the world that Trials shares, and return. Otherwise the
 * main loop walks through Way, and Win repeats a stage until it is won or given up. Win writes the
 * company to a file before its first try at a stage, and --from, --still and --dungeons read those
 * files later. The exit code is 2 for bad arguments, 1 for a missing file or a lost stage,
 * otherwise 0.
 */
using System.Globalization;
using System.Reflection;
using Cairnwake.ContentBuilder;
using Cairnwake.Journey;
using Cairnwake.Tests;

const int MostTries = 20, First = 10101;

const string Usage = """
    A company plays the journey by itself, without a window and against the real server. It begins as a newcomer, uses only what
    the journey has brought it, and repeats stages when it is too weak. Each line tells how a stage went: the levels of foes and
    heroes, how much of the heroes' power is gear, how often it was tried until it was won, and what was left of their health.

    --from STAGE    begins there, with the company that came there the last time
    --to STAGE      ends there
    --seed NUMBER   another company, which finds other things on its way
    --fights 40     tries each stage so often before it goes in, and a boss 100 times; --threads 2 do that
    --still         only does that, with the companies that came there the last time
    --dungeons      the same in the tower and the descents, each with the first company that was as strong as the foes there
    """;

string[] numbered = ["--from", "--to", "--seed", "--fights", "--threads"];
// The ++i inside the condition steps over the value of a numbered option, so --seed 7 is taken as
// a pair and 7 is not looked at again.
for (int i = 0; i < args.Length; i++)
    if (args[i] is not ("--still" or "--dungeons") && !(numbered.Contains(args[i]) && ++i < args.Length && int.TryParse(args[i], out _)))
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }

Assembly.Load("Cairnwake.Skills"); // found by name, so nothing else would load them
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
int Option(string name, int otherwise) => Array.IndexOf(args, name) is >= 0 and int i && i + 1 < args.Length ? int.Parse(args[i + 1]) : otherwise;
int from = Option("--from", First), to = Option("--to", 0), fights = Option("--fights", 0), seed = Option("--seed", 0);
Trials trials = new(Option("--threads", 2));
// One folder for each seed, so that companies of different seeds do not overwrite each other's
// files.
string folder = Directory.CreateDirectory(Path.Combine(Content.OfProject().Target, "..", "journey", $"{seed}")).FullName;
string Kept(int stage) => Path.Combine(folder, $"{stage}.json");

// A new company can set out from the first stage without a file; any other start needs one. With
// --dungeons the file is needed in any case, because companies[^1] below must find at least one
// entry.
if ((from != First || args.Contains("--dungeons")) && !File.Exists(Kept(from)))
{
    Console.WriteLine($"No company has come to {from} yet; one that sets out from the beginning may.");
    return 1;
}

if (args.Contains("--still"))
{
    using World.Scope _ = trials.World.Enter();
    // Ends at the first stage without a file, even if later stages have one.
    foreach (StageInfo stage in Way().TakeWhile(stage => File.Exists(Kept(stage.Id))))
        Console.WriteLine($"{stage.Id}  {trials.Fight(stage, Company.ToldIn(Kept(stage.Id)), Fights(stage))}");
    return 0;
}

if (args.Contains("--dungeons"))
{
    using World.Scope _ = trials.World.Enter();
    (int Stage, double Level)[] companies =
    [
        .. from floor in Floors() from stage in floor.GetStageInfoList() where File.Exists(Kept(stage.Id))
           select (stage.Id, Company.LevelOf(Company.ToldIn(Kept(stage.Id)))),
    ];
    foreach (int floor in Enumerable.Range(1, HardShipTowerManager.MAX_FLOOR))
        Tell($"floor {floor}", HardShipTowerManager.Instance.GetTower(floor)!.spawnInfo, party => StageFight.FightFloor(floor, party));
    for (int type = 1; type <= 3; type++)
        for (int level = 1; DescentDungeonManager.Instance.GetDungeon(type, level) is { } descent; level++)
            Tell($"descent {descent.id}", descent.spawnInfo, party => StageFight.FightDescent(descent.id, party));
    return 0;

    // Against the first company that was as strong as the strongest there.
    void Tell(string where, string foes, Func<TeamMemeberInfo[], StageFight> once)
    {
        // The numbers come in pairs with the level second: 11, 5, 12, 7 gives the pairs (11, 5)
        // and (12, 7), and so level 7. If no company is that strong, the last one in the list
        // fights.
        int level = XmlRow.Ints(foes).Chunk(2).Max(foe => foe[1]);
        (int stage, double strength) = companies.FirstOrDefault(one => one.Level >= level, companies[^1]);
        // Without --fights the number is 0, and the trials would then ask for chunks of (0 + 2 -
        // 1) / 2 = 0 seeds, which Chunk refuses. Hence at least one fight.
        Console.WriteLine($"{where,-11}  {level,4}  {strength,6:0.0}  {trials.Fight(once, Company.ToldIn(Kept(stage)), Math.Max(1, fights))}");
    }
}

using Company company = new(seed, from == First ? null : Kept(from));
Console.WriteLine("stage  foes  heroes  gear  tried  health left  turns  before that");
foreach (StageInfo stage in Way())
{
    if (!Win(stage))
        return 1;
    if (stage.Id != stage.GetFloorInfo()!.EndStageId)
        continue;
    int errands = company.RunErrands();
    Console.WriteLine($"       {errands} errands; {company}");
}
return 0;

// All floors of a level before the next level. It ends with the first one if nobody wants to go on.
IEnumerable<StageInfo> Way()
{
    FloorInfo[] floors = [.. Floors()];
    // Floors are sorted by level, so a from on a higher level decides the end: 10101 / 100 is
    // floor 101. Otherwise it is the last floor of level 1.
    int last = to > 0 ? to : floors.Last(floor => floor.lvl == 1 || floor.Id == from / 100).EndStageId;
    // The list begins at from. A last stage that lies before it is not found, FindIndex gives -1,
    // and Take(0) makes the way empty.
    StageInfo[] stages = [.. floors.SelectMany(floor => floor.GetStageInfoList()).SkipWhile(stage => stage.Id != from)];
    return stages.Take(Array.FindIndex(stages, stage => stage.Id == last) + 1);
}

IEnumerable<FloorInfo> Floors() => WorldMapManager.Instance.GetFloorInfoList().OrderBy(floor => floor.lvl).ThenBy(floor => floor.Id);

// Chance has more to say where a boss is.
int Fights(StageInfo stage) => Math.Max(1, stage.GetStageNumber() % 5 == 0 ? fights * 5 / 2 : fights);

// Whoever is weaker than the foes, or has just lost, goes where he has won before.
bool Win(StageInfo stage)
{
    int level = StageRules.Foes(stage).Max(foe => foe.Level), repeats = 0;
    SortedSet<int> again = [];
    List<StageFight> tries = [];
    string measured = "";
    int gear = 0;
    while (tries.Count < MostTries && !tries.Exists(one => one.HeroesWon))
    {
        company.Prepare();
        // A company below the foes' level repeats up to 3 times before its first try. After that,
        // each lost try raises the limit by 2: after one loss it is 2, after two it is 4. Three
        // early repeats therefore mean none after the first loss and one after the second. Without
        // a stage to practise in, it goes straight in.
        if (company.Practice(stage) is { } before && (company.Level < level && repeats < 3 || repeats < 2 * tries.Count))
        {
            repeats++;
            again.Add(before.Id);
            company.Fight(before);
            continue;
        }
        // File, gear and trials all take the company as it first goes in, after the early repeats
        // and before a try can change it.
        if (tries.Count == 0)
        {
            company.Keep(Kept(stage.Id));
            gear = company.PartOfGear;
            if (fights > 0)
                measured = $"{trials.Fight(stage, company.Told, Fights(stage))}";
        }
        tries.Add(company.Fight(stage));
    }
    // Average needs at least one try, and there is one: no more than three repeats can come before
    // it.
    Console.WriteLine($"{stage.Id}  {level,4}  {company.Level,6:0.0}  {gear,2} %  {tries.Count,5}  {tries.Average(one => one.Health),9:0} %  {tries.Average(one => one.Turns),5:0.0}  {(repeats > 0 ? $"{repeats} times {string.Join(", ", again)}" : ""),-14}  {measured}");
    return tries.Exists(one => one.HeroesWon);
}
