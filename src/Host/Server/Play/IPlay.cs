namespace Host.Server.Play;

/// <summary>What has happened in a room where people play. Who returned was there all the time, but their phone wants to know how all stands.</summary>
public enum RoomEvent { Opened, Came, Returned, Left, SentAway, Seated, StoodUp, Ready, Microphone, Silenced, Data, Owner, Invited, Renamed, Phase, Closed, SwapAsked, Game, Rude }

/// <summary>
/// The rules of one game, and what its players are told. Write it as an <see cref="IServerArea"/>, too: the server finds it, and
/// <see cref="PlayRooms"/> tells it of everything that happens in rooms of its kind.
/// </summary>
public interface IPlay
{
    PlayKind Kind { get; }

    int Seats { get; }

    /// <summary>What a new room's game knows, from the wishes of whoever opens it.</summary>
    object Begin(ServerRequest wishes) => null;

    /// <summary>Some rooms have fewer seats than others.</summary>
    int SeatsIn(object game) => Seats;

    /// <summary>The room has changed already. Runs in the same transaction, so what throws here undoes what is stored.</summary>
    void Hear(PlayRoom room, RoomEvent what, string user);

    /// <summary>A phase has come to its end.</summary>
    void Next(PlayRoom room, string phase);

    /// <summary>The class behind <see cref="PlayRoom.Game"/>, for rooms whose round stands still while the program is closed; null ends the room then.</summary>
    System.Type Kept => null;

    /// <summary>Who is in front in the round that goes on; null while nothing is to be won.</summary>
    string First(PlayRoom room) => null;

    /// <summary>The program was closed for too long. What remains is the result.</summary>
    void Expire(PlayRoom room) { }
}
