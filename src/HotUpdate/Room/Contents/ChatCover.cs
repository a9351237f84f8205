using System.Collections.Generic;

/// <summary>The room's chat stays away while one of these panels is open; several may follow each other.</summary>
static class ChatCover
{
    static readonly HashSet<UIBasePanel> panels = [];

    static ChatCover() => TestReset.Register(panels.Clear);

    public static void Add(UIBasePanel panel)
    {
        if (panels.Add(panel) && panels.Count == 1)
            NetManager.Instance.RoomNet.ClearScreen(true);
    }

    public static void Remove(UIBasePanel panel)
    {
        if (panels.Remove(panel) && panels.Count == 0)
            NetManager.Instance.RoomNet.ClearScreen(false);
    }
}
