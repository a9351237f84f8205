/*
 * Keeps a speech bubble for each seat, copied from a sample, and drives them by messages alone.
 * RefreshContent shows or hides a bubble, and SetHugeAvatarBubblePos then gives it a head to
 * follow; until that arrives, a shown bubble stays at scale zero. Volume messages move the wave of
 * a voice.
 */
using System.Collections.Generic;
using KivoroGame;

namespace KivoroFramework;

/// <summary>What people say during a round, beside their large avatars: one bubble for each seat.</summary>
public class LudoAvatarChatPanel : UIPanelViewRef<APP.LudoAvatarChatPanelRef>
{
    /// <summary>
    /// The position is the seat: the handlers index it directly, so bubbles must be added in seat
    /// order.
    /// </summary>
    readonly List<LudoChatBubble> _ludoChatBubbleList = [];

    public override void OnAwake()
    {
        base.OnAwake();
        var sample = viewRef.LudoChatBubble.SceneObject;
        for (int seat = 0; seat < LdCore.Seats; seat++)
        {
            var made = EngineObject.Instantiate(sample);
            made.Name = "LudoChatBubble" + (seat + 1);
            made.Transform.SetParent(sample.Transform.Parent, false);
            made.SetActive(false);
            _ludoChatBubbleList.Add(made.Get<LudoChatBubble>());
        }
        // Only a pattern to copy from; no seat uses it.
        sample.SetActive(false);
        var life = this.Life;
        life.Hear<RefreshContent>(MsgType.RefreshHugeAvatarChatContent, RefreshHugeAvatarChatContent);
        life.Hear<int, Transform, Camera>(MsgType.SetHugeAvatarBubblePos, SetHugeAvatarBubblePos);
        life.Hear<int, float>(MsgType.UpdateAvatarVolume, OnUpdateAvatarVolume);
        life.Hear<bool>(MsgType.EnterTheStoryboardAct, OnEnterTheStoryboardAct);
    }

    void SetHugeAvatarBubblePos(int seat, Transform head, Camera camera) => _ludoChatBubbleList[seat].Follow(head, camera);

    void OnUpdateAvatarVolume(int seat, float volume) => _ludoChatBubbleList[seat].SetVolume(volume);

    /// <summary>
    /// Made transparent, not inactive, so the bubbles go on following their heads and are in the
    /// right place when the storyboard ends.
    /// </summary>
    void OnEnterTheStoryboardAct(bool isStory) => SceneObject.GetOrAdd<CanvasGroup>().Alpha = isStory ? 0 : 1;

    /// <summary>
    /// Flipping the lowest bit with ^ 1 pairs seat 0 with 1 and 2 with 3, so showing one hides its
    /// neighbour and leaves the other pair alone.
    /// </summary>
    void RefreshHugeAvatarChatContent(RefreshContent told)
    {
        var bubble = _ludoChatBubbleList[told.index];
        if (!told.isShow)
            bubble.Hide(told.isNeedFinishAnim);
        else
        {
            // Both would lie at the same height.
            _ludoChatBubbleList[told.index ^ 1].Hide(true);
            if (told.isMessage)
                bubble.SetMessage(told.name, told.content, told.index);
            else
                bubble.SetVoice(told.name, told.index);
        }
    }
}
