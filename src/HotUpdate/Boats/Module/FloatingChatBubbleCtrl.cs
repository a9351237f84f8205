/*
 * Shows the latest messages as bubbles for the two sides and takes them down when their time is
 * up. PushChatMessage starts a timer and passes the message to Push, which keeps one model per
 * side and kind and builds its bubble from a single prefab. A photo becomes a small child of its
 * side's text bubble if there is one, so a change to one bubble can call for rebuilding the other.
 * RefreshBubble does that by emptying the caches and pushing the models again, text first; the
 * timer, a click on a photo and a text that joins a photo lead there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Application.Module.Floating.MVC.Model;

/// <summary>What is said, as bubbles above those in the boats: at most a line and a photo each. Beside a line the photo is small and sits on its corner.</summary>
public class FloatingChatBubbleCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const string NoticeBubbleItemPath = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/floating/prefab/Item/CommonChatBubbleItem.prefab";
    const string Mine = "#DEFFE5CC", Theirs = "#FFFFFFCC";
    /// <summary>
    /// Seconds is counted down by 1 at each tick, so a bubble goes at its fifth. Forever never runs
    /// out, because taking 1 from float.MaxValue leaves a float unchanged.
    /// </summary>
    const float Seconds = 5, Forever = float.MaxValue, Narrow = 280, Wide = 316;

    public class FloatingChatBubbleModel
    {
        /// <summary>Null until it shows.</summary>
        public CommonChatBubbleItem CommonChatBubble { get; set; }
        public FloatingChatModel ChatModel { get; set; }
        public float TimeLeft { get; set; } = Seconds;
        public Action OnClickBubble { get; set; }
        public Action OnClickBtnResend { get; set; }
    }

    /// <summary>By the kind of message.</summary>
    readonly Dictionary<string, FloatingChatBubbleModel> _myselfMessageCache = [], _otherMessageCache = [];

    /// <summary>
    /// The prefab, loaded by the first Create and copied for each bubble.
    /// </summary>
    CommonChatBubbleItem _commonChatBubble;
    Lifetime ticking;

    /// <summary>
    /// Looked up at each use, so a bubble lands in the panel open at that moment, the text panel
    /// before the voice panel.
    /// </summary>
    static Transform BubbleParent => (UIManager.Instance.GetUI(UIType.FloatingTextChatPanel) ?? UIManager.Instance.GetUI(UIType.FloatingVoiceChatPanel)).Transform;

    static bool IsPhoto(FloatingChatBubbleModel model) => model.ChatModel.ImType == FloatingImType.Image;

    bool IsUnlock => Ctrls.FloatingChatCtrl.IsUnLock;

    Dictionary<string, FloatingChatBubbleModel> Of(bool isSelf) => isSelf ? _myselfMessageCache : _otherMessageCache;

    /// <summary>
    /// A lazy view of both live caches: whoever removes while walking it must copy it first or stop
    /// at once.
    /// </summary>
    IEnumerable<FloatingChatBubbleModel> All => _myselfMessageCache.Values.Concat(_otherMessageCache.Values);

    public override void Init()
    {
        Life.Hear(Ctrls.FloatingChatCtrl.OnUnLockStateChanged, UpdateOtherImageBubbleStatus);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, _ => Clear());
    }

    /// <summary>Needs the panel of a talk.</summary>
    /// <param name="defaultShow">Whether it shows at once.</param>
    public void PushChatMessage((FloatingChatModel Message, Action OnClick, Action OnResend) chatMessage, bool defaultShow)
    {
        // True before the first message and after the timer has ended itself for want of bubbles;
        // otherwise the running timer is kept.
        if (ticking is not { HasEnded: false })
            Life.Instead(ref ticking).Every(1, HandleTime);
        Push(new() { ChatModel = chatMessage.Message, OnClickBubble = chatMessage.OnClick, OnClickBtnResend = chatMessage.OnResend }, defaultShow);
    }

    void Push(FloatingChatBubbleModel model, bool isShown)
    {
        var (message, side) = (model.ChatModel, Of(model.ChatModel.IsMe));
        if (side.TryGetValue(message.ObjectName, out var before))
        {
            // The same text and image again changes nothing: the old bubble stays with the time it
            // has left.
            if (before.ChatModel.Content.MessageContent == message.Content.MessageContent && before.ChatModel.Content.ImageUri == message.Content.ImageUri)
                return;
            // Add throws on a key that is present, so the older message of this kind has to go
            // first.
            Remove(before);
        }
        side.Add(message.ObjectName, model);
        if (message.ImType == FloatingImType.Image)
        {
            // Somebody else's photo stays until it is looked at.
            if (!message.IsMe)
                model.TimeLeft = Forever;
            model.CommonChatBubble = CreateImageBubble(model, side.Values.FirstOrDefault(static one => !IsPhoto(one))?.CommonChatBubble);
        }
        else if (side.Values.Any(IsPhoto))
        {
            // A photo is already there and must move onto the new line, so both are rebuilt. With
            // photo P and line L the refresh empties the cache and pushes L, which now meets no
            // photo and gets a full bubble, then P, which is made small on top of it. The refresh
            // also sets what is visible, hence the return.
            RefreshBubble(isShown);
            return;
        }
        else
        {
            model.CommonChatBubble = CreateTextBubble(model);
        }
        model.CommonChatBubble.SceneObject.SetActive(isShown);
    }

    /// <summary>
    /// The right half of the screen begins above 0.5; without a head to measure, the answer is
    /// left.
    /// </summary>
    bool IsOnTheRight(bool isSelf) => Ctrls.FloatingAvatarComponentCtrl.GetAvatarHeadTrans(isSelf) is { } head && FloatingMdu.Camera.WorldToViewport(head.Position).X > 0.5f;

    CommonChatBubbleItem Create(FloatingChatBubbleModel model, Transform parent, float left, float right)
    {
        if (_commonChatBubble == null)
        {
            var pool = new AssetHandleWrapperPool();
            // The pool lives as long as the controller, since later bubbles are copied from the
            // same prefab.
            Life.OnEnd(pool.Destroy);
            _commonChatBubble = pool.LoadAssetSync<SceneObject>(NoticeBubbleItemPath).Get<CommonChatBubbleItem>();
        }
        var (message, bubble) = (model.ChatModel, EngineObject.Instantiate(_commonChatBubble.SceneObject, parent).Get<CommonChatBubbleItem>());
        bool isRight = IsOnTheRight(message.IsMe);
        var rect = bubble.rectTransform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f, 0);
        // The arrow is turned and the place chosen by the same test: a text goes to -200 on the
        // left and to 150 on the right.
        rect.AnchoredPosition = new(isRight ? right : left, 800);
        bubble.SetIsArrowReversed(isRight).SetBackgroundColor(message.IsMe ? Mine : Theirs).SetIsShowButtonError(message.IsSentFailed);
        if (message.IsSentFailed)
            bubble.SetClickBtnErrorCallback(model.OnClickBtnResend);
        return bubble;
    }

    /// <summary>
    /// A failed message may grow to 280 instead of 316, as it also shows the error button.
    /// </summary>
    CommonChatBubbleItem CreateTextBubble(FloatingChatBubbleModel model) => Create(model, BubbleParent, -200, 150)
        .SetIsImageContent(false, default).SetTextContent(TextLooks.Plain(model.ChatModel.Content.MessageContent)).SetIsShowArrow(true)
        .SetRangeWidth(new(100, model.ChatModel.IsSentFailed ? Narrow : Wide)).SetPadding(new(24, 14, 24, 14)).SetCornerRadius(37);

    /// <param name="line">What else that side says at the moment.</param>
    CommonChatBubbleItem CreateImageBubble(FloatingChatBubbleModel model, CommonChatBubbleItem line)
    {
        var (message, isMini) = (model.ChatModel, line != null);
        // As a child of the line's bubble the small photo moves and goes with it, which is why it
        // has to be rebuilt when the line leaves.
        var bubble = Create(model, isMini ? line.Transform : BubbleParent, -200, 200);
        // A local copy is preferred to the remote address.
        string address = string.IsNullOrEmpty(message.Content.LocalPath) ? message.Content.ImageUri : message.Content.LocalPath;
        // The mosaic covers the other's photo until the talk is unlocked; one's own is shown
        // plainly.
        bubble.SetIsImageContent(true, new Vector2(isMini ? 80 : 140)).SetImageContent(address, !IsUnlock && !message.IsMe)
            .SetIsShowArrow(!isMini).SetPaddingRound(isMini ? 3 : 6).SetCornerRadius(isMini ? 15 : 37)
            .SetClickBackgroundCallback(() =>
            {
                // Taken out before the refresh, so that what remains is rebuilt without it.
                Remove(model);
                model.OnClickBubble?.Invoke();
                RefreshBubble(true);
                FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget("photo_bubble");
            });
        if (!isMini)
            return bubble;
        var rect = bubble.rectTransform;
        // Pivot and anchors share one corner: x is 1, the upper right, for one's own photo and 0,
        // the upper left, for the other's. With the pivot at the photo's bottom it stands 8 above
        // the line's top edge.
        float corner = message.IsMe ? 1 : 0;
        (rect.Pivot, rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (new(corner, 0), new(corner, 1), new(corner, 1), new(0, 8));
        return bubble;
    }

    /// <summary>
    /// Removes by side and kind, not by identity, so the model passed must be the one cached there.
    /// </summary>
    void Remove(FloatingChatBubbleModel model)
    {
        Of(model.ChatModel.IsMe).Remove(model.ChatModel.ObjectName);
        Destroy(model);
    }

    static void Destroy(FloatingChatBubbleModel model)
    {
        // A line that waits for a refresh has no bubble yet.
        if (model.CommonChatBubble != null)
            EngineObject.Destroy(model.CommonChatBubble.SceneObject);
        model.CommonChatBubble = null;
    }

    /// <summary>Lines first, so that photos find their corner.</summary>
    void RefreshBubble(bool defaultShow)
    {
        foreach (bool isSelf in new[] { true, false })
        {
            var side = Of(isSelf);
            // False sorts before true, which puts lines ahead of photos.
            var models = side.Values.OrderBy(IsPhoto).ToList();
            // Without this, Push would find each model already cached with the same content and
            // return without building a bubble.
            side.Clear();
            foreach (var model in models)
            {
                // Read before Destroy: a bubble that was hidden stays hidden, and defaultShow
                // counts just for a model that has none yet.
                bool isShown = model.CommonChatBubble == null ? defaultShow : model.CommonChatBubble.SceneObject.ActiveSelf;
                Destroy(model);
                // A refresh gives everything its full time again: a line with 2 left goes back to
                // 5. Push then sets the other's photo to Forever.
                model.TimeLeft = Seconds;
                Push(model, isShown);
            }
        }
    }

    void HandleTime()
    {
        foreach (var model in All)
            if ((model.TimeLeft -= 1) <= 0)
            {
                Remove(model);
                RefreshBubble(true);
                // The refresh has changed the caches being walked, so the loop must not go on.
                // Models not yet counted lose nothing, as their time was just reset.
                return;
            }
        // Reached at the tick after the last bubble has gone; the next message starts a new timer.
        if (!All.Any())
            ticking.End();
    }

    public void TrySetActiveBubble(bool isSelf, bool value)
    {
        foreach (var model in Of(isSelf).Values)
            model.CommonChatBubble.Alive()?.SceneObject.SetActive(value);
    }

    public void DestroyBubbleByMsgId(string uid)
    {
        foreach (var model in All.Where(one => one.ChatModel.UId == uid).ToList())
            Remove(model);
    }

    /// <summary>
    /// The argument is ignored and the state read afresh; one's own photos never carry the mosaic.
    /// </summary>
    void UpdateOtherImageBubbleStatus(string _)
    {
        foreach (var model in _otherMessageCache.Values.Where(IsPhoto))
            model.CommonChatBubble.Alive()?.SetIsShowMosaic(!IsUnlock);
    }

    void Clear()
    {
        foreach (var model in All.ToList())
            Remove(model);
    }

    public override void OnDispose()
    {
        // Before the base call, which ends Life and with it the pool that holds the prefab.
        Clear();
        base.OnDispose();
    }
}
