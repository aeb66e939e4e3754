/*
 * Checks that a pool lends, takes back and replaces its objects. Pool builds one whose things are
 * switched off when put away and on when taken, and made counts creations, which tells reuse from
 * a new object.
 */
namespace Cairnwake.Tests;

/// <summary>Objects that are used again.</summary>
public sealed class PoolTests : WorldTest
{
    sealed class Thing : Component;

    CGameObjectPool<Thing> Pool(int count) => new(count, () => new SceneObject($"{++made}").Add<Thing>(), thing => thing.Object.Active = false, thing => thing.Object.Active = true);

    int made;

    [Fact]
    public void What_was_handed_out_first_is_handed_out_first_again()
    {
        CGameObjectPool<Thing> pool = Pool(2);
        Assert.False(pool.RestorePool());
        // The third pop finds the pool of two empty, so one more is made and stays part of it.
        Thing[] taken = [pool.pop()!, pool.pop()!, pool.pop()!];
        Assert.Equal((3, 3), (made, pool.Count));
        Assert.True(pool.RestorePool());
        // The repeated return must neither change the order nor queue the thing twice.
        pool.push(taken[1]); // given back twice
        Assert.Equal(taken, [pool.pop()!, pool.pop()!, pool.pop()!]);
        Assert.Equal((3, 3), (made, pool.RestoreList.Count));
    }

    /// <summary>A screen takes the effects that lie in it along.</summary>
    [Fact]
    public void One_that_was_destroyed_is_missed_by_nobody()
    {
        CGameObjectPool<Thing> pool = Pool(3);
        Thing[] taken = [pool.pop()!, pool.pop()!];
        taken[0].Object.Destroy();
        pool.push(taken[1]);
        // One is destroyed while lent and one while lying in the pool, so the next pop has to pass
        // over the dead and give the third.
        taken[1].Object.Destroy();
        Assert.True(pool.pop()!.Object.Active);
        pool.Clear();
        Assert.Equal((0, 3), (pool.Count, made));
        Assert.NotNull(pool.pop());
    }
}
