using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace Cairnwake.Bench;

/// <summary>
/// Marks a method without parameters that measures something and gives the value. That is all it takes to add a figure.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class FigureAttribute(string name, string unit) : Attribute
{
    public string Name => name;
    public string Unit => unit;

    /// <summary>Only the first time in a program counts, so it is measured in one of its own.</summary>
    public bool IsFirst { get; init; }
}

/// <summary>Prints one figure a line: name, value and unit, with tabs between. Words on the command line choose by name.</summary>
static class Program
{
    static int Main(string[] words)
    {
        bool failed = false;
        foreach (MethodInfo method in Assembly.GetExecutingAssembly().GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public)))
        {
            if (method.GetCustomAttribute<FigureAttribute>() is not { } figure || words.Any(word => !figure.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
                continue;
            try
            {
                double value = figure.IsFirst && !words.SequenceEqual([figure.Name]) ? Alone(figure.Name) : method.CreateDelegate<Func<double>>()();
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{figure.Name}\t{value:0.###}\t{figure.Unit}"));
            }
            catch (Exception e)
            {
                failed = true;
                Console.WriteLine($"{figure.Name}\tfailed\t{e.GetBaseException().Message}");
            }
        }
        return failed ? 1 : 0;
    }

    static double Alone(string name)
    {
        using Process own = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Assembly.GetExecutingAssembly().Location, name]) { RedirectStandardOutput = true })!;
        string said = own.StandardOutput.ReadToEnd();
        return double.Parse(said.Split('\t')[1], CultureInfo.InvariantCulture);
    }
}

static class Measure
{
    /// <summary>
    /// Milliseconds that a step takes. Other work on the machine only ever adds to them, so the best of several rounds counts.
    /// </summary>
    public static double Time(Action step)
    {
        // Long enough for the compiler to finish its work.
        Run(step, 400);
        double best = double.MaxValue;
        for (int round = 0; round < 12; round++)
            best = Math.Min(best, Run(step, 50));
        return best;
    }

    public static double Once(Action step) => Run(step, 0);

    static double Run(Action step, double atLeast)
    {
        long start = Stopwatch.GetTimestamp();
        for (int times = 1; ; times++)
        {
            step();
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (taken >= atLeast)
                return taken / times;
        }
    }

    /// <summary>
    /// Bytes that a frame takes from the managed heap once it has run before: the mean over the quieter three quarters of ten
    /// seconds. Even where nothing happens, a clock shows another second now and then, and somebody speaks.
    /// </summary>
    public static double Bytes(Action frame)
    {
        long[] taken = new long[600];
        for (int i = 0; i < 300; i++)
            frame();
        for (int i = 0; i < taken.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            frame();
            taken[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return taken.Order().Take(taken.Length * 3 / 4).Average();
    }
}
