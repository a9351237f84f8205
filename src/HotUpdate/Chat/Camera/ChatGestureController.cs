/*
 * Tells single from double taps by checking for a pointer release in each frame. A first release
 * acts at once and opens a half-second window, unless it ended a long tap; beside the avatars it
 * asks the host's page to close its input. A second release within the window pokes the avatar
 * under it, found by a raycast on the Player layer.
 */
using System.Numerics;
using App.Modules.Common.Helper.IM;

/// <summary>A tap beside the avatars, a double tap on one of them.</summary>
public class ChatGestureController : Behaviour
{
    const float DoubleTap = 0.5f, Reach = 10000, BetweenPokes = 30;
    const int CloseInput = 2;

    public SceneInput sceneInput;

    int _playerLayer;
    double _sendPokeLastTime;
    float _fingerTabWaitTime;
    bool _firstTab;

    void Awake() => _playerLayer = Layers.Mask("Player");

    void Update()
    {
        // Checked before the release, so a release in the frame that ends the window counts as a
        // new first tap.
        if (_firstTab && (_fingerTabWaitTime += Time.Delta) > DoubleTap)
            _firstTab = false;
        if (!Input.IsPointerReleased)
            return;
        if (_firstTab)
        {
            _firstTab = false;
            // Only the second tap's place decides who is poked.
            if (PlayerAt(Input.PointerPosition) is { } poked && poked != null)
                Poke(poked.Uid);
        }
        else if (sceneInput == null || !sceneInput.LastPointerDownTriggerLongTap)
        {
            (_firstTab, _fingerTabWaitTime) = (true, 0);
            if (PlayerAt(Input.PointerPosition) != null)
                EventSystem.Answer();
            else if (Camera.Main != null)
                PrivateChatNet.Instance.OperateInputView(CloseInput);
        }
    }

    PrivateChatPlayer PlayerAt(Vector2 place)
    {
        if (Camera.Main == null || !Physics.Raycast(Camera.Main.ScreenRay(place), out var hit, Reach, _playerLayer))
            return null;
        PrivateChatUtilities.Log(hit.Collider.Name);
        return hit.Collider.GetInParents<PrivateChatPlayer>();
    }

    void Poke(string uid)
    {
        if (!PrivateChatMgr.Instance.IsInChatState)
            return;
        SquareAudioPlayHelper.PlayPoke();
        if (DataManager.IsMe(uid))
        {
            CoroutineUtility.StartCoroutine(ChatAnimHelper.InputPoke(uid));
            return;
        }
        var message = new PushActiveActionMsg
        {
            itemId = PushActiveActionMsg.Poke,
            assetId = PushActiveActionMsg.Poke,
            actionType = "hurry_motion",
            operateId = uid,
            allAnimInfo = PrivateChatViewMgr.Instance.GetAllAnimInfo(),
            showName = "global_message_chat_poke",
        };
        CoroutineUtility.StartCoroutine(ChatAnimHelper.InputPoke(DataManager.Instance.PrivateChatModel.FriendUid));
        // The local reaction has already started; only the message to the host is limited. Zero
        // means none was sent yet. Withheld pokes don't move the time: of pokes at 100, 120 and
        // 131 seconds, the first and last are sent.
        if (_sendPokeLastTime != 0 && Time.UnscaledNow - _sendPokeLastTime < BetweenPokes)
            return;
        _sendPokeLastTime = Time.UnscaledNow;
        PrivateChatNet.Instance.CallNativePlayAnim(message);
    }
}
