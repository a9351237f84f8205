/*
 * Plays nudges in both directions and stores their counters. Sending uses one copied root per
 * friend, kept in a dictionary; receiving uses a single receiver that is found on first use. Both
 * take their place from the head of the friend's avatar and do nothing while it is missing.
 * GetUIPos and GetHeadUIPos serve the two effect classes, which call back here each frame.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Nudges, over the head of the friend's avatar.</summary>
public class PrivateWhatsUpMgr : Behaviour
{
    public static PrivateWhatsUpMgr Ins { get; private set; }

    /// <summary>Copied for each friend.</summary>
    public SceneObject SendRoot;

    public SceneObject ReceiveRoot;
    public SendGifConfigModel sendGifConfig = new();
    public ReceiveGifConfigModel receiveGifConfig = new();

    /// <summary>
    /// By friend uid. An entry may outlive its object, so a sender is checked for null before use
    /// and replaced if it is gone.
    /// </summary>
    readonly Dictionary<string, PrivateSendWhatsUp> _senders = [];
    PrivateReceiveWhatsUp _receiver;
    Routine _receiving;

    void Awake() => Ins = this;

    static ChatAvatarView Friend => PrivateChatViewMgr.Instance.friendAvatarView;

    public void PlaySendGif(int count)
    {
        // Without a head there is no place for the effect, so the nudge isn't shown and its count
        // isn't stored.
        if (Friend?.GetHead() is not { } head || head == null)
            return;
        string friendId = Friend.Uid;
        if (string.IsNullOrEmpty(friendId))
        {
            PrivateChatUtilities.LogError("friendId is null in PlaySendGif() in WhatsUpMgr");
            return;
        }
        if (!_senders.TryGetValue(friendId, out var sender) || sender == null)
            sender = _senders[friendId] = Instantiate(SendRoot, Transform).Get<PrivateSendWhatsUp>();
        var at = head.Transform.Position;
        // Must come before PlayGif, whose first steps run as soon as the routine starts and
        // already use the count loaded here.
        sender.SetHeadAndUidWithSpaceType(at, friendId, SpaceType.PrivateChat);
        StartRoutine(sender.PlayGif(count, at + new Vector3(0, 0, -0.5f), at + Vector3.UnitY));
    }

    public void PlayReceiveGif(int count, PrivateReceiveWhatsUp.FromType fromType)
    {
        // Only the latest nudge waits or plays. If counts 2, 3 and 4 arrive while the avatars
        // load, only 4 is handed to the receiver, which counts up to it by itself.
        StopRoutine(_receiving);
        _receiving = StartRoutine(Receive(count, fromType));
    }

    IEnumerator Receive(int count, PrivateReceiveWhatsUp.FromType fromType)
    {
        // The wait stands outside the try, because C# allows no yield return in a try that has a
        // catch.
        while (!PrivateChatViewMgr.Instance.IsLoadComplete)
            yield return null;
        try
        {
            if (_receiver == null)
            {
                _receiver = ReceiveRoot == null ? null : ReceiveRoot.Get<PrivateReceiveWhatsUp>();
                if (_receiver == null)
                {
                    PrivateChatUtilities.LogError("receiveWhatsUpGif is null in PlayReceiveGif() in WhatsUpMgr");
                    yield break;
                }
            }
            // An inactive head shows no effect either; the nudge is then dropped rather than kept
            // for later.
            if (Friend?.GetHead() is not { } head || head == null || !head.IsActive)
                yield break;
            // The uid loads the last count and the avatar lets the effect follow the head, so both
            // are set before playing.
            _receiver.SetCurrentFriendUid(Friend.Uid);
            _receiver.SetAvatar(Friend);
            _receiver.PlayReceiveWhatsUp(count, fromType, PrivateChatMgr.Instance.OpenWhatsUpCamera, head.Transform.Position + new Vector3(0, 0.8f, 0));
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError(e.ToString());
        }
    }

    public void HideWhatsUp()
    {
        if (_receiver != null)
            _receiver.HideGif();
    }

    /// <summary>
    /// Called after each sent series and when the chat is left. Destroyed senders are passed over.
    /// </summary>
    public void SaveWhatsUpLastCount()
    {
        foreach (var sender in _senders.Values)
            if (sender != null)
                sender.WriteLastTextCount();
        if (_receiver != null)
            _receiver.WriteLastTextCount();
    }

    /// <summary>
    /// From the world to the screen and from there into the plane of the given rectangle, with
    /// depth set to 0. It needs a main camera, which LateUpdate of the sender checks beforehand.
    /// </summary>
    public static Vector3 GetUIPos(Vector3 worldPos, RectTransform goRect)
    {
        var screen = Camera.Main.WorldToScreen(worldPos);
        goRect.ScreenToLocal(new(screen.X, screen.Y), out var local);
        return new(local.X, local.Y, 0);
    }

    /// <summary>
    /// A point one unit before the head along Z, or the origin when the friend has no head to show.
    /// </summary>
    public Vector3 GetHeadUIPos(string targetId) =>
        Friend?.GetHead() is { } head && head != null ? head.Transform.Position - Vector3.UnitZ : Vector3.Zero;
}

[Serializable]
public class SendGifConfigModel
{
    public float TextBeginSeconds = 0.3f, TextBiggerDuration = 0.05f, TextBiggerEndValue = 1.2f, TextDisappearDuration = 0.2f;
    public AnimationCurve TextCurve;
}

[Serializable]
public class ReceiveGifConfigModel
{
    public float TextBeginSeconds = 0.2f, ScaleDuration = 0.3f, TextScaleFactor = 0.1f, TextMaxScaleValue = 3;
    public AnimationCurve TextCurve;
}
