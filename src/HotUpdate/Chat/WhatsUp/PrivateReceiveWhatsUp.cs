/*
 * Shows the nudges received from the friend as one effect with a counter that climbs to the latest
 * count. PlayReceiveWhatsUp works out where to start from LastTextCount, and SinglePlay chains one
 * short tween per number. LateUpdate keeps effect and label over the avatar's head.
 * SetCurrentFriendUid has to come before playing, since it loads the stored count and sets the uid
 * under which WriteLastTextCount saves it.
 */
using System;
using System.Numerics;

/// <summary>The friend nudges: an effect over their head, with a counter that goes on from the last one shown.</summary>
public class PrivateReceiveWhatsUp : Behaviour
{
    public enum FromType { Service, IM }

    const string DefaultText = "x1", Key = "pfLastReceiveWhatsUpCount";
    const float StepTime = 0.1f;
    const int Large = 100;
    static readonly Vector3 overHead = new(0, 0.8f, 0), counterPlace = new(0, 1.8f, 0), counterOffset = new(17, -140, 0);

    public SceneObject GifGameObject;
    public Label countText;
    public Button CallNativeCameraBtn;

    /// <summary>
    /// The text of the last number shown, which is also the form in which it is stored. Empty means
    /// not loaded or no number shown, and is read as x1.
    /// </summary>
    [Runtime] public string LastTextCount = "";
    [Runtime] public ChatAvatarView avatar;

    Action _onClick;
    string _friendUid = "";
    Tween _step;

    void Start()
    {
        if (CallNativeCameraBtn != null)
            CallNativeCameraBtn.OnClick.Add(OnClickCallNativeCameraBtn);
    }

    public void OnClickCallNativeCameraBtn() => _onClick?.Invoke();

    public void PlayReceiveWhatsUp(int count, FromType fromType, Action onClick, Vector3 position)
    {
        _onClick = onClick;
        SceneObject.SetActive(true);
        countText.SceneObject.SetActive(true);
        if (GifGameObject == null)
            GifGameObject = WhatsUpEffectLoader.Instance.CreateOneReceiveEffect(Transform);
        if (GifGameObject == null)
            return;
        GifGameObject.SetActive(true);
        UpdatePosition(position);
        if (string.IsNullOrEmpty(LastTextCount))
            LastTextCount = DefaultText;
        if (WhatsUpCount.Read(LastTextCount) is not { } last)
        {
            PrivateChatUtilities.LogError("no number in " + LastTextCount);
            return;
        }
        // After x3, a count of 6 plays 4, 5 and 6. A count that isn't above the last, such as 2
        // after x3, is played once as it is, unless it is 1.
        if (count > last)
            SinglePlay(last + 1, count);
        else if (count != 1)
            SinglePlay(count, count);
    }

    // One at a time: the friend may claim any number of nudges.
    void SinglePlay(int count, int upTo)
    {
        // Ends the running chain, so a new count replaces the old one and two never write to the
        // label in turn.
        _step?.Kill();
        string text = count > 1 ? WhatsUpCount.Write(count) : "";
        if (text == "")
            countText.Text = "";
        // The scale the effect swells to, and the one it keeps. 5 swells to 1.15 and settles at 1;
        // 150 swells to 1.3 and settles at 1.15; 1 or less shrinks to nothing.
        float pop = count <= 1 ? 1 : count < Large ? 1.15f : 1.3f, rest = count <= 1 ? 0 : count < Large ? 1 : 1.15f;
        _step = GifGameObject.Transform.TweenScale(pop, StepTime).SetTarget(GifGameObject).OnComplete(() =>
        {
            GifGameObject.Transform.LocalScale = new(rest);
            (countText.Text, LastTextCount) = (text, text);
            // Counts by one up to 1000, then leaps to the end: for 5000 it shows 999, 1000, 5000.
            // This bounds the number of steps, whatever count was claimed.
            if (count < upTo)
                SinglePlay(count >= Large * 10 ? upTo : count + 1, upTo);
        });
    }

    /// <summary>
    /// Runs after the frame's updates, so that the effect follows where the head is now.
    /// </summary>
    void LateUpdate()
    {
        if (avatar?.GetHead() is { } head && head != null)
            UpdatePosition(head.Transform.Position);
    }

    /// <summary>
    /// The effect is placed in the scene, but the label in its parent's plane, so the label's point
    /// goes through the camera first. counterOffset is added after that, in the units of that
    /// plane.
    /// </summary>
    public virtual void UpdatePosition(Vector3 position)
    {
        Transform.LocalPosition = position + overHead;
        if (countText.Transform.Parent is RectTransform parent)
            countText.Transform.LocalPosition = PrivateWhatsUpMgr.GetUIPos(position + counterPlace, parent) + counterOffset;
    }

    /// <summary>
    /// LastTextCount is left as it is, so the counter can go on from there next time.
    /// </summary>
    public void HideGif()
    {
        if (!SceneObject.ActiveSelf)
            return;
        SceneObject.SetActive(false);
        countText.SceneObject.SetActive(false);
        _step?.Kill();
        countText.Text = "";
    }

    public void SetCurrentFriendUid(string friendId)
    {
        _friendUid = friendId;
        ReadLastTextCount();
    }

    public void SetAvatar(ChatAvatarView view) => avatar = view;

    /// <summary>
    /// The store is asked only while no count is held in memory; a friend without a stored one
    /// starts at x1.
    /// </summary>
    public string ReadLastTextCount()
    {
        if (string.IsNullOrEmpty(LastTextCount))
            LastTextCount = SharePreference.GetString(DataManager.MyKey(Key + _friendUid), DefaultText);
        return LastTextCount;
    }

    public void WriteLastTextCount()
    {
        if (string.IsNullOrEmpty(_friendUid))
            return;
        SharePreference.SaveString(DataManager.MyKey(Key + _friendUid), LastTextCount);
        PrivateChatUtilities.Log($"{Key}{_friendUid} {LastTextCount}");
    }
}
