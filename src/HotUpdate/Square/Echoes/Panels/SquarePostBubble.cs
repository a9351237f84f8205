using System;

namespace KivoroFramework;

/// <summary>What somebody on the square says, by their head wherever that is in the picture.</summary>
static class SquarePostBubble
{
    const int Tilt = 6;

    /// <summary>Hidden at first, and gone at the end. Null for whoever says nothing or isn't there.</summary>
    /// <param name="onPlay">Gets whether their voice is heard now.</param>
    public static ShowOffBubble Make(SquareMdu square, SquareShowOffInfo post, Lifetime life, Action<bool> onPlay)
    {
        if (post.ShowData is not { } words || !square.SquareDisplayGroup.SquareShowOffDisplay.TryGetSquareShowOffView(post.UniqueId, out var view)
            || view.GetAvatar() is not { } avatar)
            return null;
        var bubble = ShowOffBubble.CreateBubble(AudioSession.ShowOffPost, avatar.data.uid, square.ItemRootRootTrans, square.Camera);
        if (bubble == null)
            return null;
        life.OnEnd(bubble.Dispose);
        var stand = bubble.bubbleObject.Get<BubbleStand>();
        (stand.Avatar, stand.Camera) = (avatar, square.Camera);
        bubble.SetShowData(words, DataManager.IsMe(post.UserId), false, true);
        bubble.SetIsCanOpenH5(true);
        bubble.PlayIdleAnim(true);
        bubble.SetRotate(Tilt);
        bubble.SetScrollText(false, false);
        bubble.SetPlayClick(onPlay);
        bubble.bubbleObject.SetActive(false);
        return bubble;
    }
}
