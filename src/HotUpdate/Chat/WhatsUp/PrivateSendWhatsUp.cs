/*
 * Shows the nudges the user sends, one effect and one number for each. SetHeadAndUidWithSpaceType
 * has to run before PlayGif, as it loads the friend's last count. PlayGif then steps from that
 * count to the new one, with Add stacking the effects and Show setting the label. LateUpdate keeps
 * everything over the head and turned to the camera. The new count is saved through the manager at
 * the end.
 */
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

public enum SpaceType { DovSpace, PrivateChat, GroupChat }

/// <summary>The user nudges a friend: effects that pile up over the friend's head, and a counter.</summary>
public class PrivateSendWhatsUp : Behaviour
{
    const string Unset = "x0", Key = "pfSendWhatsUpGifCount";
    /// <summary>
    /// Step and Deepest are depths: each new effect pushes the older ones back by 0.1, and those
    /// beyond 0.9 are destroyed. One that began at 0 lasts for about nine newer ones, if its own
    /// life doesn't end first.
    /// </summary>
    const float IntervalWaitForSeconds = 0.1f, Step = 0.1f, Deepest = 0.9f, Appear = 0.05f;
    static readonly Vector3 counterPlace = new(0, 0.9f, 0);

    public Label TemplateTextCount;

    [Runtime] public string LastTextCount = "";

    readonly Queue<SceneObject> gifQueue = [];
    Label txtCount;
    string _friendId = "";
    Vector3 _head;
    int _curIndex;
    SpaceType _currentSpaceType;

    public void SetHeadAndUidWithSpaceType(Vector3 head, string friendId, SpaceType spaceType)
    {
        (_head, _friendId, _currentSpaceType) = (head, friendId, spaceType);
        LastTextCount = SharePreference.GetString(DataManager.MyKey(Key + friendId), "x1");
    }

    public IEnumerator PlayGif(int count, Vector3 body, Vector3 head)
    {
        SceneObject.SetActive(true);
        if (txtCount == null)
            txtCount = Instantiate(TemplateTextCount, TemplateTextCount.Transform.Parent);
        // The label may still be fading out from the last play, and that tween would empty the
        // text under the new number.
        txtCount.KillTweens();
        txtCount.TweenAlpha(1, Appear);
        // A count of 1 begins a new series. From x0 the loop runs once, for 1; otherwise a last
        // count of x3 and a new one of 5 play 4 and 5.
        if (count == 1 || string.IsNullOrEmpty(LastTextCount))
            LastTextCount = Unset;
        // With a text that holds no number the last count is taken to equal the new one, so
        // nothing is played, but the count is still stored.
        int last = WhatsUpCount.Read(LastTextCount) ?? count;
        for (int i = last + 1; i <= count; i++)
        {
            yield return new WaitSeconds(IntervalWaitForSeconds);
            Add(body);
            Show(i);
        }
        // The label is left alone if no number was shown. Otherwise it stays for 0.8 seconds,
        // fades in 0.3 and is emptied.
        if (last < count)
        {
            txtCount.TweenAlpha(1, 0.8f).OnComplete(() => txtCount.TweenAlpha(0, 0.3f).OnComplete(() => txtCount.Text = ""));
        }
        LastTextCount = WhatsUpCount.Prefix + count;
        SaveAllWhatsUpLastCount();
    }

    void Add(Vector3 body)
    {
        var loader = WhatsUpEffectLoader.Instance;
        if (loader.CreateOneSendEffect(_curIndex, Transform) is not { } effect || effect == null)
            return;
        // Goes round the kinds of effect, and moves on only when one was really created.
        _curIndex = (_curIndex + 1) % loader.GetSendEffectCount();
        Transform.Position = body;
        // The number of turns is fixed beforehand because survivors go back into the same queue.
        // One full round keeps their order and drops those that ImageAni has destroyed meanwhile.
        for (int left = gifQueue.Count; left > 0; left--)
        {
            var older = gifQueue.Dequeue();
            if (older == null)
                continue;
            older.Transform.LocalPosition += new Vector3(0, 0, Step);
            if (older.Transform.LocalPosition.Z > Deepest)
                Destroy(older);
            else
                gifQueue.Enqueue(older);
        }
        gifQueue.Enqueue(effect);
        effect.SetActive(true);
        effect.Add<ImageAni>();
    }

    void Show(int count)
    {
        // The first nudge of a series shows its effect without a number.
        txtCount.Text = count < 2 ? "" : WhatsUpCount.Write(count);
        var label = txtCount.Transform;
        label.TweenScale(1.5f, Appear).SetEase(Ease.InOutBounce).OnComplete(() => label.TweenScale(1, Appear).SetEase(Ease.InOutBounce));
    }

    void LateUpdate()
    {
        // There is nothing to place without children, and no place to put them without a friend,
        // the manager or a camera.
        if (Transform.ChildCount == 0 || _friendId == "" || PrivateWhatsUpMgr.Ins.Alive() is not { } effects || Camera.Main == null)
            return;
        _head = effects.GetHeadUIPos(_friendId);
        Transform.LocalPosition = _head;
        // Taking on the camera's rotation keeps the flat effects facing the viewer.
        Transform.Rotation = Camera.Main.Transform.Rotation;
        if (txtCount != null && txtCount.Transform.Parent is RectTransform parent)
            txtCount.Transform.LocalPosition = PrivateWhatsUpMgr.GetUIPos(_head + counterPlace, parent);
    }

    public void WriteLastTextCount()
    {
        if (!string.IsNullOrEmpty(_friendId))
            SharePreference.SaveString(DataManager.MyKey(Key + _friendId), LastTextCount);
    }

    /// <summary>
    /// Saves through the manager, which calls WriteLastTextCount on each living sender and on the
    /// receiver.
    /// </summary>
    public void SaveAllWhatsUpLastCount()
    {
        if (PrivateWhatsUpMgr.Ins.Alive() is { } effects)
            effects.SaveWhatsUpLastCount();
    }
}
