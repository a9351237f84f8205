using Google.Protobuf;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Something the server tells a user without being asked.</summary>
public abstract record Push
{
    /// <summary>An instant message.</summary>
    public sealed record Message(ChatMessage Sent) : Push
    {
        /// <summary>As the 3D part reads it.</summary>
        public JObject Record => Sent.Write(asText: true);
    }

    public sealed record Protobuf(string Service, string Action, IMessage Body) : Push;

    public sealed record Event(string Name, JToken Body) : Push;

    /// <summary>Someone writes, speaks or takes a picture: "QV:TxtMsg", "QV:VcMsg" and so on, "QV:End" when they stop.</summary>
    public sealed record Typing(string Sender, string Kind) : Push;

    /// <summary>Someone has opened the chat with this user, or closed it.</summary>
    public sealed record Here(string Sender, bool IsHere) : Push;

    /// <summary>Somebody has published this post, or likes it.</summary>
    public sealed record Feed(string Sender, long Post) : Push;

    /// <summary>A small creature has heard this post of the user's, and waits for them.</summary>
    public sealed record Found(long Post) : Push;

    /// <summary>Somebody has said something that sounds like this user's last post.</summary>
    public sealed record Alike(string Sender, long Post) : Push;

    /// <summary>Something about a room between its owner and somebody else, as one of the signs.</summary>
    public sealed record Doorbell(string Sender, string Sign) : Push
    {
        public const string SeenOut = "[seen out]", AsksToMoveIn = "[asks to move in]", MayMoveIn = "[may move in]", MayNot = "[may not move in]",
            MovedOut = "[moved out]", LikesRoom = "[likes my room]", AsksToBelong = "[asks to belong together]", SaysYes = "[says yes]", SaysNo = "[says no]",
            AsksToBeFriends = "[asks to be friends]", IsFriend = "[is a friend now]";
    }

    /// <summary>Who left the boats while nobody came: somebody is out there now.</summary>
    public sealed record Boat(int Route, int Gender) : Push;

    /// <summary>Somebody has come into a room of this user's.</summary>
    public sealed record Guest(string Sender, string Space) : Push;

    /// <summary>Somebody has left a note on this user's board.</summary>
    public sealed record Note(string Sender, string Text) : Push;

    /// <summary>Somebody in the same room does something that can be seen.</summary>
    public sealed record Motion(string Sender, string Space, string Asset, string Number) : Push;

    /// <summary>Something has happened in a room where this user plays, or is invited to. The phone asks for the room's record when it needs more.</summary>
    public sealed record Play(string Room, Server.Play.RoomEvent What, string User) : Push;

    /// <summary>A call of a service that the 3D part serves.</summary>
    public sealed record Call(string Service, string Action, JToken Parameters) : Push;
}
