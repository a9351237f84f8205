/*
 * Lays a cover over a post and, when its frame is tapped, broadcasts the ids of the post's user
 * and content so that a listener can expand it. Init subscribes to the tap, UpdateContent stores
 * the post and Dispose undoes both.
 */
namespace App.Modules.Common.Player.Bubble;

/// <summary>Covers a post until it is tapped.</summary>
public class BubbleContentSensitive : BaseBubble
{
    EventTriggerListener listener;
    BubbleInfo? info;

    protected override void Init()
    {
        Make(BubbleConfig.BubbleContentSensitivePath);
        listener = EventTriggerListener.Get(m_Transform.FindDeep("Frame").SceneObject);
        listener.onClick += OnBubbleTapped;
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        info = bubbleInfo;
    }

    void OnBubbleTapped()
    {
        // Without a stored post or a content provider, a tap does nothing.
        if (info?.contentProvider is { } content)
            Messenger.Broadcast(MsgType.AvatarExpandSensitiveContent, content.GetUserId(), content.GetContentId());
    }

    public override void Dispose()
    {
        info = null;
        if (listener != null)
            listener.onClick -= OnBubbleTapped;
        listener = null;
        base.Dispose();
    }
}
