/*
 * Builds the status of a person's boxes, pushes it to them, and pushes again when their cooldown
 * ends. Tell sends and hands over to Watch, which starts a Wait for a new deadline; Wait ends in
 * Tell, so the chain goes on until Next is 0. The dictionary holds the deadline that counts for a
 * user, and a Wait for another one stops by itself.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Wire;
using Event = Kivoro.Blindbox.Protobuf.Common.PlayerBoxStatusEvent;
using State = Kivoro.Blindbox.Protobuf.Common.CoolDownStatus;
using Status = Kivoro.Blindbox.Protobuf.IMPlayerBoxStatusInfo.Message;

namespace Host.Server.Boxes;

/// <summary>Tells people who look at the boxes when there is one more for nothing.</summary>
sealed class BoxClock(ServerTools tools, BoxPlayers players)
{
    readonly Dictionary<string, long> watched = [];

    public static PlayerBoxStatusInfo Status(BoxPlayer player, long now) => new()
    {
        AvailableAttempts = (ulong)player.Free,
        CoolDownStatus = (uint)(player.Next == 0 ? State.Finished : State.InProgress),
        CoolDownSecond = (ulong)(player.Next == 0 ? now : player.Next),
        TotalLuckyScore = (ulong)player.Luck,
        TotalAttempts = (ulong)player.Opened,
    };

    public void Tell(BoxPlayer player, Event why = Event.OpenBox)
    {
        tools.Push(player.User, new Push.Protobuf("IMPbService", "receiveMessage",
            Pushes.Wrap(new Status { StatusEvent = (uint)why, BoxStatusInfo = Status(player, players.Now) })));
        Watch(player);
    }

    public void Watch(BoxPlayer player)
    {
        // At 0 no clock runs, and a deadline that is already watched needs no second Wait.
        if (player.Next == 0 || watched.TryGetValue(player.User, out var next) && next == player.Next) return;
        watched[player.User] = player.Next;
        _ = Wait(player.User, player.Next);
    }

    async Task Wait(string user, long next)
    {
        // By the server's clock, which may be moved on meanwhile.
        while (watched.GetValueOrDefault(user) == next && players.Now < next) await tools.Delay(next - players.Now);
        if (watched.GetValueOrDefault(user) != next) return;
        // Watch enters nothing for a Next of 0, so the passed deadline would otherwise stay here.
        watched.Remove(user);
        Tell(players.Of(user), Event.CoolDownCompleted);
    }
}
