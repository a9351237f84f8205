using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace Host.Server.Play.Boards;

/// <summary>How long the screen needs for what happened, in seconds: the next turn waits for it, or the show falls behind more with each.</summary>
public static class ShowTimes
{
    const double Step = 0.6;

    public static double Of(IEnumerable<Happening> happened) => happened.Sum(Of);

    /// <summary>For those who are told of it.</summary>
    public static double Of(IEnumerable<EventInfo> told) => told.Sum(one => Of(new Happening((GameEventId)one.EventId, (GameEventId)one.EventId switch
    {
        GameEventId.Walk => one.EventBody.Unpack<PlayerWalk>(),
        GameEventId.Rollback => one.EventBody.Unpack<RollBack>(),
        _ => (IMessage)null,
    })));

    static double Of(Happening one) => one.Kind switch
    {
        GameEventId.RollDiceClick or GameEventId.RollDiceLongPress => 2.5,
        GameEventId.Ready => 1.6,
        GameEventId.StartGo => 0.4,
        GameEventId.Walk => Step * Steps((PlayerWalk)one.Body),
        GameEventId.FinalBack => 3.6,
        GameEventId.Jump => 1.5,
        GameEventId.Fly => 5.1,
        GameEventId.KillByWalk => 6,
        GameEventId.GetPropShow or GameEventId.GetPropHide => 2.3,
        GameEventId.Rollback => 7.8 + Step * ((RollBack)one.Body).Moves,
        GameEventId.StealProp => 10,
        GameEventId.KillByProp => 7.6,
        GameEventId.SwapPlayer => 6.2,
        GameEventId.PlayerFinish => 4.6,
        _ => 0,
    };

    /// <summary>From the end one leaps back.</summary>
    static int Steps(PlayerWalk walk) => walk.SpaceIds.IndexOf(Board.End) is > 0 and var end ? end : walk.Moves;
}
