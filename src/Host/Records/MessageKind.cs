namespace Host.Records;

/// <summary>What a message in a chat is; its content has other members for each.</summary>
public static class MessageKind
{
    /// <summary>{"content": the words}.</summary>
    public const string Text = "RC:TxtMsg";

    public const string Picture = "RC:ImgMsg";

    /// <summary>A picture of a place, as "imgUrl".</summary>
    public const string Place = "QV:ShareImgTextMsg";

    /// <summary>What an avatar does, see Gestures; with "assetId" <see cref="Poke"/> a poke.</summary>
    public const string Gesture = "QV:ActiveAction";

    /// <summary>The same for a moment: it is nowhere kept.</summary>
    public const string Passing = "QV:NotStoredActiveAction";

    /// <summary>An answer to a post. The server writes it when the answer is published.</summary>
    public const string Echo = "QV:EchoGreeting";

    public const string Greeting = "QV:QuickGreeting", Nudge = "QV:WhatsUp", Background = "QV:VipChatBackgroundSet";
    public const string Invitation = "QV:RockPaperScissorsInvite", GameResult = "QV:RockPaperScissorsResult";

    /// <summary>Into somebody's round of the board game, as "roomId".</summary>
    public const string RoomInvite = "QV:LiveRoomInvite";

    public const string Poke = "pokeMessage";

    public static bool IsKept(string kind) => !kind.StartsWith("QV:NotStored");

    /// <summary>Phones believe what only the server says: how a game ended, that an account is closed.</summary>
    public static bool IsOfTheServer(string kind) =>
        kind is Invitation or GameResult or Echo or "QV:UserStatus" or "QV:UserStatusUpdate" || kind.StartsWith("QV:ServerTo");
}
