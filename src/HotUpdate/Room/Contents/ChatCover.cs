using System.Collections.Generic;

/// <summary>The room's chat stays away while something lies over it; several may follow each other.</summary>
static class ChatCover
{
    static readonly HashSet<object> covers = [];

    static ChatCover() => TestReset.Register(covers.Clear);

    public static void Add(object cover)
    {
        if (covers.Add(cover) && covers.Count == 1)
            NetManager.Instance.RoomNet.ClearScreen(true);
    }

    /// <summary>The chat was joined only now.</summary>
    public static void TellAgain()
    {
        if (covers.Count > 0)
            NetManager.Instance.RoomNet.ClearScreen(true);
    }

    public static void Remove(object cover)
    {
        if (covers.Remove(cover) && covers.Count == 0)
            NetManager.Instance.RoomNet.ClearScreen(false);
    }
}
