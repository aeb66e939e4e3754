using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Cairnwake.Tests.LongestFirst", "Cairnwake.Game.Tests")]

namespace Cairnwake.Tests;

/// <summary>The roads take minutes, and the whole one takes longest: begun last, each would keep one processor busy while the others rest.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderByDescending(collection => collection.DisplayName.Contains(nameof(WholeRoadTests)))
            .ThenByDescending(collection => collection.DisplayName.Contains("RoadTests"));
}
