using System;
using System.Collections.Generic;
using KivoroGame;

namespace KivoroFramework;

/// <summary>What people say during a round, beside their large avatars.</summary>
public class LudoAvatarChatPanel : UIPanelViewRef<APP.LudoAvatarChatPanelRef>
{
    readonly Dictionary<int, LudoChatBubble> bubbles = [];
    bool isStory;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.LudoChatBubble.SceneObject.SetActive(false);
        this.Life.Hear<bool>(MsgType.EnterTheStoryboardAct, isOn =>
        {
            isStory = isOn;
            foreach (int seat in bubbles.Keys)
                Hide(seat);
        });
    }

    /// <param name="words">Empty for a voice.</param>
    public void Show(int seat, string name, string words, int side, Func<Transform> head, Camera camera)
    {
        if (isStory)
            return;
        if (!bubbles.TryGetValue(seat, out var bubble))
        {
            var made = EngineObject.Instantiate(viewRef.LudoChatBubble.SceneObject);
            made.Transform.SetParent(viewRef.LudoChatBubble.Transform.Parent, false);
            bubbles.Add(seat, bubble = made.Get<LudoChatBubble>());
        }
        bubble.Show(name, LudoGameSettlementCard.ColourOf(seat), words, side, head, camera);
    }

    public void Hide(int seat) => bubbles.GetValueOrDefault(seat).Alive()?.SceneObject.SetActive(false);

    public void SetVolume(int seat, float volume) => bubbles.GetValueOrDefault(seat).Alive()?.SetVolume(volume);
}
