/*
 * Checks the rules of the board game directly on Board and BoardRound, without server or phone.
 * One test compares the layout with known spaces, one sets up a position by hand to see when a
 * prop is picked up, and one plays a thousand rounds to measure fairness and waiting times. Random
 * numbers come from fixed seeds, so a failure can be repeated.
 */
using System;
using System.Linq;
using Host.Server.Play.Boards;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>The board game by itself: no people, no clock.</summary>
public sealed class BoardRoundTests
{
    [Fact]
    public void The_board_is_the_one_that_the_stage_shows()
    {
        // ToDictionary throws on a space that is described twice, so the count below stands for 61
        // different spaces.
        var spaces = Board.Describe().ToDictionary(space => space.SpaceId);
        Assert.Equal(61, spaces.Count);
        // Space, next, jump or flight, turn-off, whose.
        foreach (var (id, next, fly, final, turn) in new[]
                 {
                     (10001, 1, 0, 0, -1), (10004, 28, 0, 0, -1), (1, 2, 5, 0, -1), (36, 1, 4, 0, -1), (34, 35, 2, 0, -1), (33, 34, 0, 0, -1), (6, 7, 0, 0, -1),
                     (4, 5, 12, 0, -1), (31, 32, 3, 0, -1), (8, 9, 12, 201, 1), (35, 36, 3, 101, 0), (105, 10000, 0, 0, -1), (401, 402, 0, 0, -1), (10000, 0, 0, 0, -1),
                 })
            Assert.Equal((next, fly, final, turn), (spaces[id].NextCircleId, spaces[id].NextFlyId, spaces[id].NextFinalId, spaces[id].TurnColor));
        // All seats have the same way to go, 41 steps, wherever on the ring they begin.
        for (var seat = 0; seat < Board.Players; seat++) Assert.Equal(41, Board.Left(seat, Board.StartOf(seat)));
    }

    [Fact]
    public void What_lies_about_is_picked_up_wherever_one_comes_to_stand_unless_the_pocket_is_full()
    {
        // Player 0 stands on 10 and throws a 1, which leads to the prop on 11. With three props in
        // the pocket it must stay there.
        var round = new BoardRound { Spaces = [10, 20, 27, Board.StartOf(3)], Lies = { [15] = (BoardRound.Bomb, false), [11] = (BoardRound.Steal, true), [1] = (0, false), [2] = (0, false) } };
        round.Held[0].AddRange([BoardRound.Back, BoardRound.Bomb, BoardRound.Bomb]);
        Assert.DoesNotContain(round.Roll(1, false, new Random(1)), one => one.Kind == GameEventId.GetPropHide);
        Assert.True(round.Lies.ContainsKey(11));
        // Whoever slips onto something has it, too.
        (round.Turn, round.Spaces[0]) = (0, 10);
        // How far Back moves somebody depends on the random numbers, so seeds are tried until
        // player 1 slips from 20 onto the bomb on 15.
        for (var seed = 0; !round.Held[1].Contains(BoardRound.Bomb); seed++)
        {
            Assert.True(seed < 100, "nobody slips that far");
            (round.Spaces[1], round.HasUsedProp) = (20, false);
            // Hands over a fresh prop for each try; position and HasUsedProp are set back just
            // before, so the tries don't build on each other.
            round.Held[0].Add(BoardRound.Back);
            round.Use(BoardRound.Back, [1], new Random(seed));
        }
        Assert.False(round.Lies.ContainsKey(15));
    }

    [Fact]
    public void A_thousand_rounds_end_fairly_and_nobody_waits_long()
    {
        const int Games = 1000;
        var random = new Random(7);
        var (wins, waits, rolls, seconds) = (new int[Board.Players], new System.Collections.Generic.List<double>(), 0, 0.0);
        for (var game = 0; game < Games; game++)
        {
            var round = BoardRound.Begin(random.Next(Board.Players), random);
            var (last, time) = (new double[Board.Players], 0.0);
            for (var turns = 0; round.Winner < 0; turns++)
            {
                Assert.True(turns < 1000, "no end");
                var seat = round.Turn;
                // A wait runs from the end of a player's last throw to their next turn: done at 12
                // and on again at 40 makes 28 seconds. Whoever throws twice in a row has no wait.
                if (time > 0 && last[seat] < time) waits.Add(time - last[seat]);
                // Takes the first prop that has enough players to hit. Find gives 0 when there is
                // none, hence the test for more than 0.
                var prop = round.Held[seat].Find(held => Enumerable.Range(0, Board.Players).Count(one => round.CanHit(held, one)) >= BoardRound.TargetsOf(held));
                if (prop > 0 && random.Next(2) == 0)
                {
                    var targets = Enumerable.Range(0, Board.Players).Where(one => round.CanHit(prop, one)).OrderBy(_ => random.Next()).Take(BoardRound.TargetsOf(prop)).ToList();
                    time += 2 + ShowTimes.Of(round.Use(prop, targets, random));
                }
                var before = round.Spaces[seat];
                // Next(6) gives 0 to 5, so the throw is 1 to 6.
                var happened = round.Roll(1 + random.Next(6), false, random);
                rolls++;
                time += 2 + ShowTimes.Of(happened);
                last[seat] = time;
                var walk = (PlayerWalk)happened.First(one => one.Kind == GameEventId.Walk).Body;
                // The list begins with the space one stands on: a walk of 3 names 4 spaces.
                Assert.Equal((before, walk.Moves + 1), (walk.SpaceIds[0], walk.SpaceIds.Count));
                var onRing = round.Spaces.Where(Board.IsRing).ToList();
                // No two pawns may share a space on the ring after a throw; elsewhere they may.
                Assert.Equal(onRing.Count, onRing.Distinct().Count());
            }
            wins[round.Winner]++;
            seconds += time;
            Assert.Equal(round.Winner, round.Ranks()[0]);
            Assert.Equal(Board.Players, Enumerable.Range(0, Board.Players).Select(seat => BoardTitles.Of(round, seat).Id).Distinct().Count());
        }
        waits.Sort();
        // The waits are sorted, so the entry at 95 hundredths of the list is the time that about
        // 95 of 100 waits don't exceed.
        var told = $"wins {string.Join(" ", wins)}, {rolls / Games} rolls and {seconds / Games / 60:0.0} min a round, waits {waits.Average():0} s, 95 % {waits[waits.Count * 95 / 100]:0} s";
        // A fair share of 1000 rounds is 250 for each of four; between 201 and 299 is accepted.
        Assert.All(wins, won => Assert.True(won is > Games / 5 and < Games * 3 / 10, told));
        Assert.True(waits.Average() < 35 && waits[waits.Count * 95 / 100] < 60 && seconds / Games / 60 is > 4 and < 14, told);
    }
}
