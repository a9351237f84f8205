/*
 * Walks one LRUCache of four places through eviction, overwriting, overflow and clearing, with one
 * callback that records removed keys and another that says which keys are in use.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace HotUpdate.Tests;

public class LRUCacheTests
{
    [Fact]
    public void What_is_in_use_stays_and_the_oldest_other_goes()
    {
        var (cache, gone, used) = (new LRUCache<string, int>(4), new List<string>(), new HashSet<string> { "c", "d" });
        cache.SetOnItemRemovedCallback((key, _) => gone.Add(key));
        cache.SetIsItemInUseCallback(used.Contains);
        foreach (string key in new[] { "d", "c", "b", "a" })
            cache.Put(key, 1);
        cache.Put("x", 1);
        // d and c are older but in use, so b goes.
        Assert.Equal(["b"], gone);
        cache.Put("a", 2);
        Assert.True(cache.TryGetValue("a", out int value) && value == 2 && cache.Count == 4);
        used.UnionWith(["a", "x"]);
        cache.Put("y", 1);
        // With a, x, c and d in use nothing can go, and the cache grows past its capacity to 5.
        Assert.Equal((5, 1), (cache.Count, gone.Count));
        cache.Clear();
        // After the evicted b, Clear reports from newest to oldest; a comes before x because it
        // was touched later.
        Assert.Equal("b,y,a,x,c,d", string.Join(',', gone));
        Assert.False(cache.Remove("a"));
        Assert.Throws<ArgumentException>(() => new LRUCache<int, int>(0));
    }
}
