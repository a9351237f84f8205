/*
 * Checks IntOctree against a plain list of names and boxes that goes through the same random
 * additions and removals. After each step both answer the same questions about a box and a point,
 * and the answers must agree.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

public class OctreeTests
{
    /// <summary>
    /// The fixed seed makes each run draw the same numbers, so a failure can be repeated.
    /// </summary>
    readonly Random random = new(7);

    Cells Place(int size) => new(random.Next(size), random.Next(size), random.Next(size));

    /// <summary>
    /// A side is 0 to largest - 1 long, so flat and empty boxes occur too; ValidateBound deals with
    /// them before they are compared.
    /// </summary>
    IntBounds Box(int size, int largest)
    {
        var from = Place(size);
        return new(from, from + Place(largest));
    }

    [Fact]
    public void Numbers_can_be_kept_too()
    {
        var tree = new IntOctree<int>(new(8, 8, 8));
        Assert.False(tree.IsColliding(new Cells(1, 1, 1)));
        // 0 is the default value of int, so this fails if the tree takes a default value for an
        // empty place.
        tree.Add(0, new(new(1, 1, 1), new(2, 2, 2)));
        Assert.True(tree.IsColliding(new Cells(1, 1, 1)));
    }

    [Fact]
    public void It_finds_what_a_plain_list_finds()
    {
        var tree = new IntOctree<string>(new(40, 20, 9));
        var plain = new List<(string Name, IntBounds Box)>();
        var found = new HashSet<string>();
        for (int i = 0; i < 20000; i++)
        {
            var box = Box(60, 6);
            // Grows to hundreds and shrinks again, so that cubes split and merge.
            if (random.Next(100) < (i / 2000 % 2 == 0 ? 70 : 30))
            {
                tree.Add(i.ToString(), box);
                // The tree got the box as drawn while the list keeps it after ValidateBound, so
                // the two agree only if Add applies the same rule.
                IntOctree<string>.ValidateBound(ref box);
                plain.Add((i.ToString(), box));
            }
            else if (plain.Count > 0)
            {
                int at = random.Next(plain.Count);
                // Removal needs the entry's own box: drawn boxes are at most 5 long, so this one
                // of 50 must be refused and leave the entry in place for the next line.
                Assert.False(tree.Remove(plain[at].Name, new(new(0, 0, 0), new(50, 50, 50))));
                Assert.True(tree.Remove(plain[at].Name, plain[at].Box));
                plain.RemoveAt(at);
            }
            Assert.Equal(plain.Count, tree.Count);

            var asked = Box(60, 12);
            IntOctree<string>.ValidateBound(ref asked);
            var expected = plain.Where(p => p.Box.Overlap(asked)).Select(p => p.Name).ToHashSet();
            found.Clear();
            // This overload fills a set of the caller, which is reused and so cleared before; the
            // one below returns its own.
            tree.GetColliding(found, asked);
            Assert.True(expected.SetEquals(found));
            Assert.True(expected.SetEquals(tree.GetColliding(asked)));
            Assert.Equal(expected.Count > 0, tree.IsColliding(asked));
            var point = Place(64);
            Assert.Equal(plain.Any(p => p.Box.Contains(point)), tree.IsColliding(point));
        }
    }
}
