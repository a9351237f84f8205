using System.Collections.Generic;

/// <summary>Words or a picture that float above somebody in a room.</summary>
public class CKeyworldBubble(string uid) : CAbsRoomAnim(uid)
{
    KeyworldBubbleItem _keyworldBubbleItem;

    public override bool IsRefresh() => true;
    public override bool IsComplete() => _keyworldBubbleItem is { IsGone: false };

    /// <param name="texts">Two at most beside a picture.</param>
    public KeyworldBubbleItem CreateKeyworldBubble(string userId, List<string> texts, string textImage, float scale, Color color, Transform parent, Transform followTarget)
    {
        Destroy();
        return _keyworldBubbleItem = KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(
            userId, texts, textImage, scale, color, parent, followTarget, "en", null, null, "", false);
    }

    public override void Destroy()
    {
        KeyworldBubbleMgr.Instance.DestroyKeyworldBubbleItem(_keyworldBubbleItem);
        _keyworldBubbleItem = null;
    }
}
