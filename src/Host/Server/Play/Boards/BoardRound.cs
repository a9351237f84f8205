using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace Host.Server.Play.Boards;

/// <summary>Something that happened on the board, as the 3D part plays it.</summary>
public readonly record struct Happening(GameEventId Kind, IMessage Body)
{
    public EventInfo Write() => new() { EventId = (int)Kind, EventBody = Any.Pack(Body) };
}

/// <summary>
/// One round of the board game: four pawns, a die, props that lie on the ring. Whoever is first at the end has won. It knows no people, no
/// clock and no pushes, and can be played by itself.
/// </summary>
public sealed class BoardRound
{
    /// <summary>The props, by what they do to somebody.</summary>
    public const int Back = 1001, Steal = 1002, Bomb = 1003, Swap = 1004;

    const int Six = 6, MostSixes = 3, Lying = 4, MostHeld = 3, HiddenOneIn = 3;
    static readonly int[] props = [Back, Steal, Bomb, Swap];

    public int[] Spaces { get; init; } = [.. Enumerable.Range(0, Board.Players).Select(Board.StartOf)];

    public List<int>[] Held { get; init; } = [[], [], [], []];

    /// <summary>What lies on the ring: space, prop, and whether one sees which.</summary>
    public Dictionary<int, (int Prop, bool IsHidden)> Lies { get; init; } = [];

    public int Turn { get; set; }

    public int Winner { get; set; } = -1;

    /// <summary>One prop a turn, before the die.</summary>
    public bool HasUsedProp { get; set; }

    public int Sixes { get; set; }

    public bool IsFinal { get; set; }

    /// <summary>What each has done, for the titles.</summary>
    public BoardStats[] Stats { get; init; } = [new(), new(), new(), new()];

    /// <summary>What is worth a picture: who did it to whom.</summary>
    public List<(EpicMoment What, int[] Seats)> Moments { get; init; } = [];

    public static BoardRound Begin(int first, Random random)
    {
        var round = new BoardRound { Turn = first };
        while (round.Lies.Count < Lying) round.Lay(random);
        return round;
    }

    /// <summary>The one on turn throws this number. Afterwards the turn is the next one's, or theirs again.</summary>
    public List<Happening> Roll(int number, bool isHeld, Random random)
    {
        if (Winner >= 0) throw new InvalidOperationException("the round is over");
        var (seat, done) = (Turn, new List<Happening>());
        done.Add(isHeld ? new(GameEventId.RollDiceLongPress, new RollDiceLongPress { DiceNumber = number }) : new(GameEventId.RollDiceClick, new RollDiceClick { DiceNumber = number }));
        Stats[seat].Count(number);
        if (Board.IsStart(Spaces[seat]))
        {
            done.Add(new(GameEventId.Ready, new PlayerReady()));
            done.Add(new(GameEventId.StartGo, new StartGo { SpaceId = Board.Next(seat, Spaces[seat]) }));
        }
        Walk(seat, number, done);
        if (Winner < 0)
        {
            GoOn(seat, done);
            PickUp(seat, done);
        }
        Finale(done);
        Sixes = number == Six ? Sixes + 1 : 0;
        HasUsedProp = false;
        if (Winner < 0 && Sixes is > 0 and < MostSixes) done.Add(new(GameEventId.RollAgain, new RollAgain()));
        else (Turn, Sixes) = ((Turn + 1) % Board.Players, 0);
        while (Lies.Count < Lying) Lay(random);
        return done;
    }

    /// <summary>Whom the one on turn may choose for it.</summary>
    public bool CanHit(int prop, int seat) => prop switch
    {
        Back => seat != Turn && (Board.IsRing(Spaces[seat]) || Board.IsLane(Spaces[seat])),
        Steal => seat != Turn && Held[seat].Count > 0,
        Bomb => seat != Turn && Board.IsRing(Spaces[seat]),
        Swap => Board.IsRing(Spaces[seat]),
        _ => false,
    };

    public static int TargetsOf(int prop) => prop == Swap ? 2 : 1;

    public bool CanUse(int prop, IReadOnlyCollection<int> targets) =>
        Winner < 0 && !HasUsedProp && Held[Turn].Contains(prop) && targets.Distinct().Count() == TargetsOf(prop) && targets.Count == TargetsOf(prop)
        && targets.All(seat => seat is >= 0 and < Board.Players && CanHit(prop, seat));

    /// <summary>The die stays with whoever used it.</summary>
    public List<Happening> Use(int prop, IReadOnlyList<int> targets, Random random)
    {
        if (!CanUse(prop, targets)) throw new InvalidOperationException("that can't be done with it");
        var done = new List<Happening> { new(GameEventId.UseProp, new PlayerUseProp { PropId = prop, TargertPlayerSeat = { targets } }) };
        Held[Turn].Remove(prop);
        HasUsedProp = true;
        Stats[Turn].Used++;
        var target = targets[0];
        switch (prop)
        {
            case Back:
                Moments.Add((EpicMoment.UseBack, [Turn, target]));
                SendBack(target, 1 + random.Next(Six), done);
                PickUp(target, done);
                break;
            case Steal:
                var stolen = Held[target][random.Next(Held[target].Count)];
                Held[target].Remove(stolen);
                Take(Turn, stolen);
                Moments.Add((EpicMoment.UseSteal, [Turn, target]));
                done.Add(new(GameEventId.StealProp, new PlayerStealProp { TargertPlayerSeat = target, PropId = stolen }));
                break;
            case Bomb:
                done.Add(new(GameEventId.KillByProp, new PlayerKillByProp { BeKillPlayerSeat = target, BeKillPlayerSpaceId = Spaces[target] }));
                Moments.Add((EpicMoment.UseBomb, [Turn, target]));
                SendHome(target, Turn);
                break;
            case Swap:
                var (one, other) = (targets[0], targets[1]);
                var swapped = new SwapPlayerSeat { PlayerSeats = { one, other } };
                (swapped.PlayerSpaceIdMap[one], swapped.PlayerSpaceIdMap[other]) = (Spaces[one], Spaces[other]);
                (Spaces[one], Spaces[other]) = (Spaces[other], Spaces[one]);
                (swapped.PlayerSpaceIdMapAfter[one], swapped.PlayerSpaceIdMapAfter[other]) = (Spaces[one], Spaces[other]);
                Moments.Add((EpicMoment.Swap, [one, other]));
                done.Add(new(GameEventId.SwapPlayer, swapped));
                PickUp(one, done);
                PickUp(other, done);
                break;
        }
        Finale(done);
        return done;
    }

    /// <summary>Seats in the order in which they are now, the winner first.</summary>
    public int[] Ranks() => [.. Enumerable.Range(0, Board.Players).OrderBy(seat => seat != Winner).ThenBy(seat => Board.Left(seat, Spaces[seat]))];

    public void Take(int seat, int prop)
    {
        if (Held[seat].Count < MostHeld) Held[seat].Add(prop);
    }

    /// <summary>Who has too many for what is left bounces off the end.</summary>
    void Walk(int seat, int number, List<Happening> done)
    {
        var walk = new PlayerWalk { Moves = number, SpaceIds = { Spaces[seat] } };
        var (space, isBack) = (Spaces[seat], false);
        for (var step = 0; step < number; step++)
        {
            isBack |= space == Board.End;
            space = isBack ? Board.Before(seat, space) : Board.Next(seat, space);
            walk.SpaceIds.Add(space);
        }
        Stats[seat].Steps += number;
        done.Add(new(GameEventId.Walk, walk));
        if (isBack)
        {
            Stats[seat].Bounces++;
            done.Add(new(GameEventId.FinalBack, new FinalBack()));
        }
        Arrive(seat, space, done);
        if (space != Board.End) return;
        Winner = seat;
        Moments.Insert(0, (EpicMoment.Champion, [seat]));
        done.Add(new(GameEventId.PlayerFinish, new PlayerFinish { WinnerSeat = seat }));
    }

    /// <summary>One's own colour carries one on: once by a jump, once through the air.</summary>
    void GoOn(int seat, List<Happening> done)
    {
        var (hasJumped, hasFlown) = (false, false);
        while (Board.Onward(seat, Spaces[seat], out var flies) is > 0 and var space && !(flies ? hasFlown : hasJumped))
        {
            var path = new[] { Spaces[seat], space };
            if (flies)
            {
                hasFlown = true;
                Stats[seat].Flights++;
                done.Add(new(GameEventId.Fly, new PlayerFly { Moves = Board.Flight, SpaceIds = { path }, PlayerSeat = seat }));
            }
            else
            {
                hasJumped = true;
                Stats[seat].Jumps++;
                done.Add(new(GameEventId.Jump, new PlayerJump { Moves = Board.Jump, SpaceIds = { path }, PlayerSeat = seat }));
            }
            Arrive(seat, space, done);
        }
    }

    void SendBack(int seat, int number, List<Happening> done)
    {
        var (space, first) = (Spaces[seat], Board.Next(seat, Board.StartOf(seat)));
        var back = new RollBack { PlayerSeat = seat, SpaceIds = { space } };
        for (; back.Moves < number && space != first; back.Moves++) back.SpaceIds.Add(space = Board.Before(seat, space));
        done.Add(new(GameEventId.Rollback, back));
        Arrive(seat, space, done);
    }

    /// <summary>There is room for one.</summary>
    void Arrive(int seat, int space, List<Happening> done)
    {
        Spaces[seat] = space;
        if (!Board.IsRing(space)) return;
        for (var other = 0; other < Board.Players; other++)
        {
            if (other == seat || Spaces[other] != space) continue;
            done.Add(new(GameEventId.KillByWalk, new PlayerKillByWalk { BeKillPlayerSeat = other, BeKillPlayerSpaceId = space, PlayerSeat = seat }));
            Moments.Add((EpicMoment.WalkKill, [seat, other]));
            SendHome(other, seat);
        }
    }

    void SendHome(int seat, int by)
    {
        Spaces[seat] = Board.StartOf(seat);
        Stats[seat].Knocked++;
        Stats[by].Knocks.Add(seat);
    }

    /// <summary>With a full pocket it stays where it is.</summary>
    void PickUp(int seat, List<Happening> done)
    {
        if (Held[seat].Count >= MostHeld || !Lies.Remove(Spaces[seat], out var found)) return;
        Take(seat, found.Prop);
        Stats[seat].Found++;
        done.Add(found.IsHidden
            ? new(GameEventId.GetPropHide, new GetHideProp { PropId = found.Prop, PropSpaceId = Spaces[seat], PlayerSeat = seat })
            : new(GameEventId.GetPropShow, new GetShowProp { PropId = found.Prop, PropSpaceId = Spaces[seat], PlayerSeat = seat }));
    }

    /// <summary>The music changes while somebody is in their lane.</summary>
    void Finale(List<Happening> done)
    {
        var isFinal = Spaces.Any(Board.IsLane);
        if (isFinal == IsFinal || Winner >= 0) return;
        IsFinal = isFinal;
        done.Add(isFinal ? new(GameEventId.EnterFinalLane, new EnterFinalLane()) : new(GameEventId.LeaveFinalLane, new LeaveFinalLane()));
    }

    /// <summary>Never under somebody, and not where one only stops to go on.</summary>
    void Lay(Random random)
    {
        var space = 1 + random.Next(Board.Ring);
        if (!Lies.ContainsKey(space) && !Spaces.Contains(space)) Lies.Add(space, (props[random.Next(props.Length)], random.Next(HiddenOneIn) == 0));
    }
}

/// <summary>What somebody did in a round.</summary>
public sealed class BoardStats
{
    public int Steps, Ones, Sixes, Jumps, Flights, Bounces, Knocked, Found, Used, Rolls;

    /// <summary>Whom they knocked out, one after the other.</summary>
    public List<int> Knocks = [];

    public void Count(int number)
    {
        Rolls++;
        if (number == 1) Ones++;
        if (number == 6) Sixes++;
    }
}
