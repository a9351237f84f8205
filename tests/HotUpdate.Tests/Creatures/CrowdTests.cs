/*
 * Checks that Crowd leads bodies past each other and round square outlines to their goals. A test
 * adds bodies and outlines, and Walk then repeats the same round: set a wish for everybody, call
 * Step once, and note the least distances. Outlines are first all added and then put to use with
 * UseOutlines. The test framework makes a new object for each test, so each starts with an empty
 * crowd and the same sequence of chance.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace HotUpdate.Tests;

public class CrowdTests
{
    readonly Crowd crowd = new();
    readonly Random chance = new(5);

    /// <summary>
    /// Corners go round from the least one, so [0] is the least and [2] the greatest; Walk relies
    /// on that.
    /// </summary>
    static Vector2[] Square(float x, float y, float size) => [new(x, y), new(x + size, y), new(x + size, y + size), new(x, y + size)];

    /// <summary>Walks everybody to their goals, as creatures do, and answers the least distances to each other and to a square.</summary>
    (float Apart, float FromWall) Walk(int steps, (int Id, Vector2 Goal)[] all, params Vector2[][] squares)
    {
        // What is never measured stays at float.MaxValue: the first with a single body, the second
        // without squares.
        var (apart, wall) = (float.MaxValue, float.MaxValue);
        for (int step = 0; step < steps; step++)
        {
            foreach (var (id, goal) in all)
            {
                var way = goal - crowd.GetPosition(id);
                // A tiny nudge in a random direction, under .0001, so that two who meet exactly
                // head on are not in perfect balance.
                float push = (float)chance.NextDouble() * .0001f, turn = (float)chance.NextDouble() * 6;
                // Full speed is a wish of length 1; nearer than 1 to the goal the wish shrinks
                // with the distance, so that one slows down on arrival.
                crowd.SetWish(id, (way.LengthSquared() > 1 ? Vector2.Normalize(way) : way) + push * new Vector2(MathF.Cos(turn), MathF.Sin(turn)));
            }
            crowd.Step();
            foreach (var (id, _) in all)
            {
                var place = crowd.GetPosition(id);
                foreach (var (other, _) in all.Where(o => o.Id != id))
                    apart = MathF.Min(apart, Vector2.Distance(place, crowd.GetPosition(other)));
                foreach (var s in squares)
                {
                    // Distance to the square, 0 inside it. For (5, 2) and the square from 0 to 4,
                    // the two differences are (-5, -2) and (1, -2), their maximum is (1, -2), and
                    // cut off at zero it is (1, 0): length 1.
                    var out_ = Vector2.Max(Vector2.Max(s[0] - place, place - s[2]), default);
                    wall = MathF.Min(wall, out_.Length());
                }
            }
        }
        return (apart, wall);
    }

    [Fact]
    public void Two_that_meet_head_on_pass_without_touching()
    {
        var (one, other) = (crowd.Add(new(0, 0)), crowd.Add(new(4, 0)));
        var (apart, _) = Walk(400, [(one, new(4, 0)), (other, new(0, 0))]);
        // The upper bound shows that they really met on the way and didn't swing far round each
        // other.
        Assert.InRange(apart, .599f, 1);
        Assert.InRange(Vector2.Distance(crowd.GetPosition(one), new(4, 0)), 0, .02f);
        Assert.InRange(Vector2.Distance(crowd.GetPosition(other), new(0, 0)), 0, .02f);
    }

    [Fact]
    public void Eight_that_cross_each_others_way_arrive_untouched()
    {
        // Steps of .8 radians at distances of 3, 4 and 5 in turn; each one's goal is the point
        // opposite, so all ways lead through the middle.
        var all = Enumerable.Range(0, 8).Select(i => new Vector2(MathF.Cos(i * .8f), MathF.Sin(i * .8f)) * (3 + i % 3))
            .Select(place => (crowd.Add(place), -place)).ToArray();
        var (apart, _) = Walk(1500, all);
        Assert.InRange(apart, .59f, 2);
        Assert.All(all, one => Assert.InRange(Vector2.Distance(crowd.GetPosition(one.Item1), one.Item2), 0, .1f));
    }

    [Fact]
    public void Nobody_enters_the_house_and_all_find_the_way_round_it()
    {
        Vector2[][] squares = [Square(0, 0, 4), Square(6, 0, 2)];
        foreach (var square in squares)
            crowd.AddOutline(square);
        crowd.UseOutlines();
        var quick = crowd.Usual with { Speed = .2f };
        // The straight way leads through a corner, through the middle, and to a goal inside.
        (int, Vector2)[] all = [(crowd.Add(new(5, 2), quick), new(1, 5)), (crowd.Add(new(1, 5.5f), quick), new(5.2f, 3)), (crowd.Add(new(3, 6), quick), new(2.5f, 2))];
        var (apart, wall) = Walk(1200, all, squares);
        Assert.InRange(apart, .59f, 5);
        Assert.InRange(wall, .29f, 1);
        // The third is left out: its goal lies inside the first square, where it can't get.
        Assert.All(all[..2], one => Assert.InRange(Vector2.Distance(crowd.GetPosition(one.Item1), one.Item2), 0, .05f));
    }

    [Fact]
    public void One_around_whom_a_house_is_built_comes_out()
    {
        int id = crowd.Add(new(3.2f, 2));
        crowd.AddOutline(Square(0, 0, 4));
        crowd.UseOutlines();
        // It wishes to stay where it is, .8 inside the nearest side at X = 4, and must still be
        // pushed out through that side and kept there.
        Walk(300, [(id, new(3.2f, 2))]);
        Assert.InRange(crowd.GetPosition(id).X, 4.28f, 4.6f);
    }

    [Fact]
    public void Somebody_may_leave_while_others_walk()
    {
        var (one, other) = (crowd.Add(default), crowd.Add(new(2, 0)));
        crowd.Remove(one);
        Assert.Equal((false, true, 1), (crowd.Has(one), crowd.Has(other), crowd.Count));
        crowd.Step();
        // An id that was removed isn't given out again, so an old one can't come to mean somebody
        // else.
        Assert.NotEqual(one, crowd.Add(default));
    }
}
