/*
 * Turns taps and holds on prop cells into flying props, movement, sound and vibration, and reports
 * the throws in batches. Taps and hold starts go through WhenMayWrite, which runs them at once or
 * queues them until permission comes. Throws add up in m_echoTimes for the one cell in
 * countedIndex, and PublishCounted empties that pair into a request. During a hold, Update drives
 * the tickers that count, vibrate and play sounds. CancelShoot is the common way out: it stops the
 * movement, sends the count and ends each combo.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework;
using Newtonsoft.Json.Linq;

// Throwing things: a tap throws one, a hold as many as fit. They are counted, and told to the server once the finger rests.
public partial class EchoBar
{
    const string Publishing = "api/proxy/content-core-server/echo/publish";
    const double Timeout = 10;
    const float TapScale = 1.7f, HoldScale = 2, GrowSeconds = 0.8f, Shake = 5;
    const float AllowedFor = 30, LongestAnswer = 3, CountEvery = 0.5f, VibrateEvery = 0.1f, SoundEvery = 0.3f;

    public class PropItem
    {
        public SceneObject propRootGo;
        public EchoPropShoot echoPropShoot;
    }

    /// <summary>Does something every so often while it is on.</summary>
    sealed class Ticker(float seconds, Action tick)
    {
        float left;

        public bool IsOn { get; private set; }

        /// <summary>
        /// Sets a full interval, so the first tick comes after it and not at once.
        /// </summary>
        public void Start() => (IsOn, left) = (true, seconds);

        public void Stop() => IsOn = false;

        public void Pass(float delta)
        {
            // A slow frame is made up for: with 0.1 seconds left, an interval of 0.1 and a delta
            // of 0.25, it ticks twice and leaves 0.05. IsOn is checked again after each tick, so a
            // tick may stop its own ticker.
            for (left -= IsOn ? delta : 0; IsOn && left <= 0; left += seconds)
                tick();
        }
    }

    readonly Dictionary<int, PropItem> PropItemDic = [];
    readonly List<Action> waiting = [];
    /// <summary>
    /// Compared by reference: a new parameter object needs a new permission, even for the same
    /// user.
    /// </summary>
    EchoBarUIParam awaited, allowed;
    double askedAt, allowedAt;

    /// <summary>Thrown and not yet told, and from which cell.</summary>
    int m_echoTimes, countedIndex;
    Tween _longPressSequence, _singleSequence;
    ScrollContentItem pauseScrollContentItem;
    Ticker holdCounter, vibration, sound;
    Transform shaking;

    void Update()
    {
        // StartTickers makes all three together, so one check covers them.
        if (holdCounter == null)
            return;
        holdCounter.Pass(Time.Delta);
        vibration.Pass(Time.Delta);
        sound.Pass(Time.Delta);
        // The shake waits until the growing has ended. A random 0.75 becomes 0.5 and then 2.5,
        // within -5 to 5 on the local y axis.
        if (shaking != null && _longPressSequence is { IsPlaying: false })
            shaking.LocalPosition = new(0, (Random.Shared.NextSingle() * 2 - 1) * Shake, 0);
    }

    /// <summary>Its effect comes with the prop's asset.</summary>
    internal void LoadOneEffectPropPrefab(int index, AssetUIItem uiItem)
    {
        if (string.IsNullOrEmpty(uiItem?.asset_id))
        {
            YLog.Error(uiItem == null ? "LoadItemEffect uiItem is null" : "LoadItemEffect uiItem.asset_id is null");
            return;
        }
        string path = AssetUtility.LoadAssetItemResourcePath(uiItem.asset_id, 0);
        tool.LoadAssetAsync<SceneObject>(path, template =>
        {
            if (template == null)
                YLog.Error($"LoadItemEffect {path} is null");
            else if (this != null)
                InstantiateOneEffect(index, template);
        });
    }

    void InstantiateOneEffect(int index, SceneObject template)
    {
        // If the same prop is loaded twice, the first effect stays and the second template is not
        // instantiated.
        if (PropItemDic.ContainsKey(index))
            return;
        var effect = Instantiate(template, PropsHangPoint.Transform);
        var place = effect.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (effect.Get<EchoPropShoot>() is { } shooter && shooter != null)
            PropItemDic[index] = new() { propRootGo = effect, echoPropShoot = shooter };
    }

    void OnClickProps(int index)
    {
        WhenMayWrite(() =>
        {
            Count(index);
            Vibrate();
            Shoot(index);
            PlaySingleClickAnimation();
        });
        if (GetEchoMenuItemUI(index) is { } item)
            _trackClickParma?.OnClickProp?.Invoke(item.asset_id);
    }

    /// <summary>One question for many quick taps; its answer holds for a while.</summary>
    void WhenMayWrite(Action next)
    {
        var asked = _uiParam;
        // A yes given at 75 still holds at 100, but at 106 its 30 seconds are over and the
        // question is asked again.
        if (asked == allowed && Time.UnscaledNow - allowedAt < AllowedFor)
        {
            next();
            return;
        }
        // A question for other parameters, or one unanswered for over 3 seconds, is given up with
        // its queue. Otherwise the old entries would keep the count above 1 and no new question
        // would ever be asked.
        if (asked != awaited || Time.UnscaledNow - askedAt > LongestAnswer)
            waiting.Clear();
        waiting.Add(next);
        // The first entry alone asks: three quick taps make one question and three queued throws.
        if (waiting.Count > 1)
            return;
        (awaited, askedAt) = (asked, Time.UnscaledNow);
        // The answer counts only while the same parameters are in use; the second callback just
        // empties the queue.
        SayHiHelper.CheckEchoAvailable(asked.TargetUserId, () =>
        {
            if (this == null || asked != _uiParam)
                return;
            (allowed, allowedAt) = (asked, Time.UnscaledNow);
            // Copied and cleared first, so an action that touches the queue can't disturb the
            // loop.
            Action[] all = [.. waiting];
            waiting.Clear();
            foreach (var one in all)
                one();
            // The cell has said already that the finger rests.
            if (m_scrollRectCenterScale.GetCurCenterScrollContentItem() is { pressState: ScrollContentItem.PressState.Nothing })
                PublishCounted();
        }, waiting.Clear);
    }

    void Count(int index)
    {
        // The count belongs to one cell, so the old one is sent before the index moves. Three
        // throws from cell 2 and then one from cell 3 send 3 for cell 2 and leave 1 for cell 3.
        if (countedIndex != index)
            PublishCounted();
        countedIndex = index;
        m_echoTimes++;
    }

    void OnLongClickProps(bool isLongPressEnd, int i)
    {
        // Stops for a start as well: counting begins again only when permission has come and
        // StartTickers runs.
        holdCounter?.Stop();
        if (isLongPressEnd)
        {
            EndHold(i);
            return;
        }
        WhenMayWrite(() =>
        {
            // The finger may be gone by now.
            if (m_scrollRectCenterScale.GetCurCenterScrollContentItem() is not { IsPressLong: true } cell || cell.SelfIndex != i)
                return;
            Vibrate();
            StartTickers(i);
            ShootCombo(i, true);
            PlayLongPressAnimation();
            UIManager.Instance.ShowUI(UIType.SayHiInterceptClickPanel);
        });
    }

    void StartTickers(int index)
    {
        // Has to come before the counter starts, because PublishCounted stops it.
        if (countedIndex != index)
            PublishCounted();
        countedIndex = index;
        // Made once and kept. The actions read the bar's fields and hold no index, so they serve
        // whichever cell is held.
        holdCounter ??= new(CountEvery, () => m_echoTimes++);
        vibration ??= new(VibrateEvery, Vibrate);
        sound ??= new(SoundEvery, OneAudio);
        // Only the counter starts here; PlayLongPressAnimation starts the other two, so a resume
        // leaves the count's rhythm alone. A hold of 1.6 seconds counts 3.
        holdCounter.Start();
    }

    void EndHold(int i)
    {
        ShootCombo(i, false);
        StopAnimation();
        UIManager.Instance.CloseUI(UIType.SayHiInterceptClickPanel);
    }

    void Shoot(int index) => CallTAShoot(index, InteractType.Click, false);

    void ShootCombo(int index, bool isStart) => CallTAShoot(index, InteractType.LongPress, isStart);

    void CallTAShoot(int index, InteractType interactType, bool isLongPressStart)
    {
        if (!PropItemDic.TryGetValue(index, out var prop) || prop.echoPropShoot == null)
            return;
        var shooter = prop.echoPropShoot;
        bool isHold = interactType == InteractType.LongPress;
        // Handled before the avatar is checked, so a combo can be ended even when the avatar has
        // gone.
        if (isHold && !isLongPressStart)
        {
            shooter.ComboEnd();
            return;
        }
        if (_uiParam?.TargetAvatarGameObject == null)
            return;
        // Repeated for each throw, since InitEchoBar may have brought another camera and avatar.
        shooter.Setup(_uiParam.Camera, _uiParam.TargetAvatarGameObject, OneAudio);
        shooter.SceneObject.SetActive(true);
        if (isHold)
        {
            shooter.ComboStart();
            shooter.SetBusinessCallBack(LongPressResume, LongPressPause, CancelShoot);
        }
        else
            shooter.EchoShoot();
        Track(index, isHold);
    }

    void Track(int index, bool isHold)
    {
        if (GetEchoMenuItemUI(index) is not { } item)
            return;
        var builder = new BusinessTrackHelper.Builder().SetPage(SayHiEchoBornPanel.GetPageName(_uiParam.BusinessFromType))
            .SetCard("goods_card").SetGoodsId(item.asset_id).SetParam("show_off_id", _echoBarServerData?.ShowOffId);
        if (isHold)
            BusinessTrackHelper.PressWidget(builder);
        else
            BusinessTrackHelper.ClickWidget(builder);
    }

    void PublishCounted()
    {
        int times = m_echoTimes;
        // Zeroed before sending, so a second call, as when the bar is disabled and then destroyed,
        // doesn't send the same throws again.
        m_echoTimes = 0;
        holdCounter?.Stop();
        EchoRequest(countedIndex, times);
    }

    void EchoRequest(int type, int echo_num)
    {
        // Callers don't check the count: zero sends nothing, and neither does a missing post or
        // prop.
        if (echo_num == 0 || _echoBarServerData is not { } post || GetEchoMenuItemUI(type) is not { } item)
            return;
        // Post and track data are held in locals, because the answer may arrive after the bar has
        // moved on to the next post.
        var track = _echoBarTrackData;
        var call = HttpRequest.HttpPostRequest(Publishing, new Dictionary<string, object>
        {
            ["echo_type"] = 2,
            ["echo_asset_id"] = item.asset_id,
            ["echo_num"] = echo_num,
            ["show_off_id"] = post.ShowOffId,
            ["content_user_id"] = post.ContentUserId,
            ["show_data"] = post.ShowData,
            ["action_data"] = post.ActionData,
            ["prop_key"] = item.showNameKey,
        }, Timeout);
        call.completed += () =>
        {
            if (!call.IsValid)
            {
                // Refused: the next throw asks anew.
                allowed = null;
                SayHiNet.TellOrApologise(call.Error.msg, post.ShowOffId);
                return;
            }
            UIManager.Instance.ShowMessageWithKey("map_showoff_sayhi_popup_send");
            TellCount(post.ShowOffId, call.Result);
            if (call.Result is JObject answer)
                EchoBarTrackHelper.TrackEchoSuccess(
                    (EBtnType)type, track, echo_num, item, post, EchoBarTrackHelper.GetEchoBarTrackServerResponse(answer));
        };
    }

    /// <summary>Ends everything, and tells the server what was thrown until now.</summary>
    internal void CancelShoot()
    {
        // UpdateEchoBarParams calls this before it swaps the post, so the count still goes to the
        // old one.
        StopAnimation();
        PublishCounted();
        foreach (int index in PropItemDic.Keys)
            ShootCombo(index, false);
        // Also runs from OnDestroy, when the UIManager may be gone already.
        UIManager.Instance.Alive()?.CloseUI(UIType.SayHiInterceptClickPanel);
    }

    internal void StopTheWorld(int fromIndex, int toIndex) => CancelShoot();

    void PlaySingleClickAnimation()
    {
        SayHiGuidePanel.CloseMySelf();
        if (m_scrollRectCenterScale.GetCurCenterItemGo() is not { } cell)
            return;
        _singleSequence?.Kill();
        _singleSequence = new Sequence().Append(cell.Transform.TweenScale(TapScale, 0.1f)).Append(cell.Transform.TweenScale(1, 0.5f))
            .SetTarget(cell);
    }

    void PlayLongPressAnimation()
    {
        SayHiGuidePanel.CloseMySelf();
        // A set shaking means that the hold's movement is running, so a second start does nothing.
        if (shaking != null || m_scrollRectCenterScale.GetCurCenterItemGo() is not { } cell)
            return;
        _singleSequence?.Kill();
        _longPressSequence = cell.Transform.TweenScale(HoldScale, GrowSeconds);
        // The first child shakes while the cell itself grows, so the two movements don't write to
        // the same transform. A cell therefore needs at least one child.
        shaking = cell.Transform.GetChild(0);
        vibration.Start();
        sound.Start();
    }

    /// <summary>A tap's own movement goes on.</summary>
    void StopAnimation()
    {
        // Both stop before the check below, so they end even if no cell is moving.
        vibration?.Stop();
        sound?.Stop();
        if (shaking == null)
            return;
        _longPressSequence?.Kill();
        _longPressSequence = null;
        shaking.LocalPosition = Vector3.Zero;
        // The parent is the cell that grew. While the bar is being destroyed, no new tween is
        // started on it.
        if (!isDestroying)
            shaking.Parent.TweenScale(1, 0.1f);
        shaking = null;
    }

    void OneAudio()
    {
        if (m_scrollRectCenterScale.GetCurCenterScrollContentItem() is not { SelfIndex: var index })
            return;
        // A prop's own hit sound goes first. Without one the helper chooses by cell, and it has
        // sounds for cells 2 to 4 only.
        if (PropItemDic.GetValueOrDefault(index)?.echoPropShoot.Alive()?.hitSound is { Length: > 0 } own)
            EchoBarAudioPlayHelper.Instance.PlayByPath(own, false);
        else
            EchoBarAudioPlayHelper.Instance.PlayEchoBarAudio(index);
    }

    /// <summary>While the end effect shows, nothing else moves.</summary>
    void LongPressPause()
    {
        // The shooter holds this callback and may call it after the bar has been destroyed.
        if (this == null)
            return;
        _uiParam.HideBubbleAction?.Invoke();
        StopAnimation();
        pauseScrollContentItem = m_scrollRectCenterScale.GetCurCenterScrollContentItem();
    }

    void LongPressResume()
    {
        if (this == null)
            return;
        _uiParam.ShowBubbleAction?.Invoke();
        // The throwing movement returns only if the remembered cell is still held; if the finger
        // left during the pause, just the bubble comes back.
        if (pauseScrollContentItem != null && pauseScrollContentItem.IsPressLong)
            PlayLongPressAnimation();
        pauseScrollContentItem = null;
    }
}
