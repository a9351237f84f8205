/*
 * Checks the grid that gives the people on a square their places and lets them stroll without
 * coming too close. Filled registers a crowd in one call and notes the places, and the tests then
 * move walkers by PeekTargetGrid and EndMove. The grid is not told of a walker's noted position,
 * so a test has to keep it up to date itself before AssertApart can compare. Other tests look at
 * the starting layouts, a full grid and a change of size.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Modules.DovSpace.Grid;

namespace HotUpdate.Tests.Square;

using SquareLayouts = App.Modules.DovSpace.Grid.GridHelper;

public class SquareGridTests : RunningTest
{
    sealed class Walker : IGridActor
    {
        public Vector3 At;
        /// <summary>
        /// Handed to the grid by reference, so the grid can keep a walker's direction here from one
        /// step to the next.
        /// </summary>
        public (int x, int y) Way;
        /// <summary>
        /// Refuses no cell, so what limits a walker in these tests is the grid alone.
        /// </summary>
        public bool CheckPosition((int x, int y) pos) => true;
    }

    static (GridManager Grid, List<Walker> Walkers) Filled(int count, float radius, Func<List<(int x, int y)>> layout = null)
    {
        var grid = new GridManager(Vector2.One, layout);
        var walkers = Enumerable.Range(0, count).Select(_ => new Walker()).ToList();
        var places = grid.RegisterGridActors([.. walkers], [.. walkers.Select(_ => radius)]);
        Assert.Equal(count, places.Count);
        for (int i = 0; i < count; i++)
            walkers[i].At = places[i];
        return (grid, walkers);
    }

    /// <summary>
    /// Takes the larger of the gaps along X and Z, so two may be close on one axis if they are far
    /// enough on the other: with a least of 2, gaps of 0 and 3 pass, gaps of 1 and 1 fail.
    /// </summary>
    static void AssertApart(List<Walker> walkers, float least)
    {
        for (int i = 0; i < walkers.Count; i++)
            for (int j = 0; j < i; j++)
            {
                var way = Vector3.Abs(walkers[i].At - walkers[j].At);
                Assert.True(Math.Max(way.X, way.Z) >= least, $"{walkers[i].At} and {walkers[j].At}");
            }
    }

    [Fact]
    public void Rings_surround_the_middle()
    {
        Assert.Equal([(0, 0), (5, 0), (2, -6), (-3, -6), (-6, 0), (-3, 6), (2, 6)], SquareLayouts.GetInitList(6, 6, (1, 1)));
        Assert.Equal([(0, 0), (3, 0), (1, -4), (-2, -4), (-4, 0), (-2, 4), (1, 4)], SquareLayouts.GetInitListEcho().Take(7));
        // Rings are filled whole. Six around the middle make 7 places, and asking for a seventh
        // opens the next ring of twelve: 1 + 6 + 12 = 19. Asking for none leaves the middle.
        Assert.Equal((1, 19, 19), (SquareLayouts.GetInitList(0, 6, default).Count, SquareLayouts.GetInitList(7, 6, default).Count, SquareLayouts.GetInitListEcho().Count));
        var (grid, _) = Filled(6, 0.5f);
        Assert.Equal((new Vector3(-6, 0, -6), new Vector3(6, 0, 6)), grid.GetScope());
    }

    [Fact]
    public void Nobody_stands_or_walks_behind_the_last_row()
    {
        var grid = new GridManager(Vector2.One, null) { LastRow = 6 };
        var walkers = Enumerable.Range(0, 40).Select(_ => new Walker()).ToList();
        var places = grid.RegisterGridActors([.. walkers], [.. walkers.Select(_ => 1.5f)]);
        Assert.Equal(40, places.Distinct().Count());
        Assert.InRange(places.Max(place => place.Z), 0, 6);
        for (int step = 0; step < 400; step++)
        {
            // Forty walkers share 400 steps, so each gets ten turns. Ending the move at once frees
            // the walker for its next turn.
            var walker = walkers[step % 40];
            if (!grid.PeekTargetGrid(walker, out var to, ref walker.Way))
                continue;
            grid.EndMove(walker);
            Assert.InRange(to.Z, -100, 6);
        }
    }

    [Theory]
    [InlineData(30, 1.5f, false)]
    [InlineData(7, 3, false)]
    [InlineData(40, 1.5f, true)]
    public void Strollers_never_meet_and_leave_no_mark(int count, float radius, bool isLayoutTooSmall)
    {
        var (grid, walkers) = Filled(count, radius, isLayoutTooSmall ? SquareLayouts.GetInitAmusementPark : null);
        // Works out the least distance in whole cells: 1.5 becomes Round(1.4) + 1 = 2, and 3
        // becomes Round(2.9) + 1 = 4. Taking off .1 keeps 1.5 from being rounded up to 2, which
        // would ask for 3.
        float apart = MathF.Round(radius - .1f) + 1;
        AssertApart(walkers, apart);
        // The fixed seed gives the same walk on each run, so a failure can be repeated.
        var random = new Random(5);
        int steps = 0;
        for (int turn = 0; turn < 4000; turn++)
        {
            var walker = walkers[random.Next(walkers.Count)];
            if (random.Next(3) == 0)
                grid.EndMove(walker);
            else if (grid.PeekTargetGrid(walker, out var target, ref walker.Way))
            {
                // A successful peek may name the place where the walker already stands, which is
                // not counted as a step.
                if (target != walker.At)
                    steps++;
                walker.At = target;
            }
            if (turn % 50 == 0)
                AssertApart(walkers, apart);
            // Somebody goes and comes back, and with the crowd the part that it uses changes.
            if (turn % 400 == 0)
            {
                // Half of the crowd leaves before the first of them returns, and all of them ask
                // for the same cell, so the grid must find places nearby. The distances are
                // checked again at the next multiple of fifty turns.
                foreach (var gone in walkers.Take(count / 2))
                    grid.UnregisterGridActor(gone);
                foreach (var back in walkers.Take(count / 2))
                    back.At = grid.RegisterGridActor(back, true, (3, -4), radius);
            }
        }
        // Guards against a grid that keeps the distances by letting nobody move.
        Assert.True(steps > 300, $"only {steps} steps");
        foreach (var walker in walkers)
            grid.UnregisterGridActor(walker);
        // Any mark left by a step or a return would show here, since nobody is registered any
        // more.
        Assert.Equal(0, grid.MarkedCells);
    }

    /// <summary>Seen from a slant, as the square is.</summary>
    [Fact]
    public void Strollers_seldom_hide_each_other()
    {
        // Two who never stroll may stand badly from the beginning, but not on most squares.
        var hidden = Enumerable.Range(0, 9).Select(_ => Hidden()).Order().ToList();
        // Index 4 of nine sorted values is the median, so up to four unlucky squares do not fail
        // the test.
        Assert.True(hidden[4] < .1f, $"somebody hides another in {string.Join(", ", hidden)} of the pictures");
    }

    /// <summary>
    /// Gives the share of turns on which at least one pair is less than 1.5 apart in X and less
    /// than 4 in Z. With 18 people, turn * 3 % 18 picks 0, 3, 6, 9, 12 and 15, so six stroll and
    /// twelve stay where they began.
    /// </summary>
    static float Hidden()
    {
        const int turns = 3000;
        var (grid, people) = Filled(18, 1.5f);
        int hidden = 0;
        for (int turn = 0; turn < turns; turn++)
        {
            // Every third of them has said nothing and strolls.
            var walker = people[turn * 3 % people.Count];
            grid.EndMove(walker);
            if (grid.PeekTargetGrid(walker, out var target, ref walker.Way))
                walker.At = target;
            if (people.Exists(one => people.Exists(other => other != one && MathF.Abs(one.At.X - other.At.X) < 1.5f && MathF.Abs(one.At.Z - other.At.Z) < 4)))
                hidden++;
        }
        return hidden / (float)turns;
    }

    [Fact]
    public void A_crowd_without_room_ends()
    {
        Expect("GridManager insert failed!");
        var grid = new GridManager(Vector2.One, false, 8, 8, null);
        var walkers = Enumerable.Range(0, 30).Select(_ => new Walker()).ToList();
        Assert.Equal(30, grid.RegisterGridActors([.. walkers], null).Count);
        walkers.AddRange(Enumerable.Range(0, 60).Select(_ => new Walker()));
        // The first thirty are handed in again with sixty new ones. Of these ninety 81 are in the
        // grid afterwards, and the call has to return although the rest find no room.
        grid.RegisterGridActors([.. walkers], null);
        Assert.Equal(81, grid.AllActors.Count);
    }

    [Fact]
    public void Who_shrinks_may_stay()
    {
        var (grid, walkers) = Filled(2, 3);
        Assert.False(grid.TryChangeActorSize(walkers[0], 4, out var place));
        // The result is false for growing and for shrinking alike, so it is the place that tells
        // that the smaller walker stays.
        Assert.False(grid.TryChangeActorSize(walkers[0], 1, out place));
        Assert.Equal(walkers[0].At, place);
        var near = new Walker();
        near.At = grid.RegisterGridActor(near, false, (2, 0), 0.5f);
        Assert.Equal(new(2, 0, 0), near.At);
    }
}
