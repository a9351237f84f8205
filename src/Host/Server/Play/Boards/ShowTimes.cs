using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace Host.Server.Play.Boards;

/// <summary>How long the screen needs for what happened, in seconds: the next turn waits for it, or the show falls behind more with each.</summary>
public static class ShowTimes
{
    /// <summary>Storyboards are this long, loading included.</summary>
    const double Story = 3;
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
        GameEventId.RollDiceClick or GameEventId.RollDiceLongPress => 2.4,
        GameEventId.Ready => 1.6,
        GameEventId.StartGo => 0.9,
        GameEventId.Walk => Step * ((PlayerWalk)one.Body).Moves,
        GameEventId.FinalBack => 4.1,
        GameEventId.Jump => 1.5,
        GameEventId.Fly => 4.2,
        GameEventId.KillByWalk => 6.3 + Story,
        GameEventId.GetPropShow or GameEventId.GetPropHide => 2.3,
        GameEventId.Rollback => 4.4 + Step * ((RollBack)one.Body).Moves,
        GameEventId.StealProp => 6.6,
        GameEventId.KillByProp => 8 + Story,
        GameEventId.SwapPlayer => 5,
        GameEventId.PlayerFinish => 9.2,
        _ => 0,
    };
}
