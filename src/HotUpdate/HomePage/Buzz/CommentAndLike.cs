/*
 * Runs the bar with likes and comments under a post. Init finds the parts, then SetParameters
 * chooses the post and asks the server for its counts. A tap on the heart changes the display at
 * once and sends the like afterwards; a failure takes it back if the bar still shows the same post
 * in the same state. Counts also come in through a notification while the bar is enabled. The
 * heart icons themselves hold whether the user likes the post, and isCounted and _publishingLike
 * decide what may be changed or sent.
 */
using System.Collections.Generic;
using System.Globalization;
using App.Data.Models;
using Newtonsoft.Json.Linq;

/// <summary>The post whose likes and comments are shown.</summary>
public struct CommentAndLikeOpenParameters
{
    public PostKivIndexType KivIndexType;
    public string KivIndexId, KivIndexUserId, UserId, EventId, BuzzId, TransInfo, RealSpaceId, CreateTime, BuzzTopicId;
    public PostDataType ContentType;
}

public class CommentAndLikeCount
{
    public int commentCount, likeCount;
}

/// <summary>The bar under a post: its likes, with the user's own, and its comments.</summary>
public class CommentAndLike : Behaviour
{
    const string Likes = "api/proxy/comments/like/publish", Counts = "api/proxy/comments/query/comments_likes_num", Page = "PageDocDetail";
    const double Timeout = 10;
    /// <summary>
    /// Counts below Thousand are written out, and those above Most are capped. RiskCheck is the
    /// error code that leads to a captcha instead of an error message.
    /// </summary>
    const int Thousand = 1000, Most = 100 * Thousand, RiskCheck = -119;

    /// <summary>
    /// Names one like: the post and the state that was wanted. Records compare by value, so a late
    /// answer can be checked against what the bar shows by then.
    /// </summary>
    readonly record struct PublishLikeContext(
        string userId, PostKivIndexType kivIndexType, string kivIndexId, string kivIndexUserId, bool currentLiked);

    Button _btnLike, _btnComment;
    SceneObject _icHeartWithNumGray, _icHeartWithNumRed;
    Label _txtLikeNum, _txtCommentNum;
    CommentAndLikeCount _commentAndLikeCount;
    CommentAndLikeOpenParameters _openParameters;
    /// <summary>
    /// The count request under way. It is ended whenever its answer would be out of date.
    /// </summary>
    Lifetime _counting;
    /// <summary>
    /// Becomes true as _commentAndLikeCount is filled, and SetParameters resets both together. Like
    /// relies on that when it changes the count without a null check.
    /// </summary>
    bool isCounted;
    /// <summary>
    /// True from sending a like until its answer, and again while a captcha is open. No second like
    /// is sent meanwhile.
    /// </summary>
    bool _publishingLike;
    int m_SceneType;

    public bool uiLiked => _icHeartWithNumRed.ActiveSelf;

    /// <summary>
    /// Has to run before SetParameters is given a post, as that writes to the labels and hearts
    /// found here.
    /// </summary>
    public void Init(int sceneType)
    {
        m_SceneType = sceneType;
        _btnLike = Part<Button>("Like");
        _btnComment = Part<Button>("Comment");
        _txtLikeNum = Part<Label>("Like/LikeNum");
        _txtCommentNum = Part<Label>("Comment/CommentNum");
        _icHeartWithNumGray = Transform.Find("Like/Icons/HeartIcon_withNum_gray").SceneObject;
        _icHeartWithNumRed = Transform.Find("Like/Icons/HeartIcon_withNum_red").SceneObject;
        _btnLike.OnClick.Add(OnLikeClick);
        _btnComment.OnClick.Add(OnCommentClick);
    }

    T Part<T>(string path) where T : Component => Transform.Find(path).SceneObject.Get<T>();

    void OnEnable() => Messenger.AddListener<ContentUpdateCommentLikeCountNotification>(
        MsgType.ContentUpdateCommentLikeCountNotification, OnCountsChanged);

    void OnDisable() => Messenger.RemoveListener<ContentUpdateCommentLikeCountNotification>(
        MsgType.ContentUpdateCommentLikeCountNotification, OnCountsChanged);

    public void SetParameters(CommentAndLikeOpenParameters openParameters)
    {
        _openParameters = openParameters;
        // Comes before the check for a post, so an answer for the previous post can't write its
        // numbers under the new one, or under none.
        _counting?.End();
        bool isPost = !string.IsNullOrEmpty(openParameters.KivIndexId);
        SceneObject.SetActive(isPost);
        if (!isPost)
            return;
        ShowHeart(false);
        // Nobody knows yet: that isn't none.
        (_txtLikeNum.Text, _txtCommentNum.Text, _commentAndLikeCount, isCounted) = ("", "", null, false);
        RequestCounts();
    }

    public void Dispose()
    {
        _btnLike.Alive()?.OnClick.RemoveAll();
        _btnComment.Alive()?.OnClick.RemoveAll();
        _counting?.End();
    }

    Dictionary<string, object> Body() => new()
    {
        ["kiv_index_type"] = (int)_openParameters.KivIndexType, ["kiv_index_id"] = _openParameters.KivIndexId,
        ["kiv_index_userid"] = _openParameters.KivIndexUserId,
    };

    void RequestCounts() => this.Life.Instead(ref _counting).Fetch<JObject>(Counts, Body(), answer =>
    {
        // Without a value the labels stay blank and isCounted stays false, so the counts aren't
        // passed off as zero.
        if (answer.Value is not { } counts)
            return;
        isCounted = true;
        Show(Number("likes_num"), Number("comments_num"), (bool?)counts["like_flag"] ?? false);

        // Takes numbers as well as strings of digits. A missing key, other text or a number too
        // big for an int counts as 0.
        int Number(string key) => int.TryParse((string)counts[key], CultureInfo.InvariantCulture, out int number) ? number : 0;
    }, byPost: true);

    void Show(int likeCount, int commentCount, bool? isLiked = null)
    {
        _commentAndLikeCount ??= new();
        (_commentAndLikeCount.likeCount, _commentAndLikeCount.commentCount) = (likeCount, commentCount);
        _txtLikeNum.Text = Short(likeCount);
        _txtCommentNum.Text = commentCount.ToString(CultureInfo.InvariantCulture);
        // With no likes, or with isLiked null as in a notification, the heart stays as it is.
        if (likeCount > 0 && isLiked is { } liked)
            ShowHeart(liked);
    }

    /// <summary>
    /// Cuts off instead of rounding, so a count isn't overstated: 1999 gives 1 and 999 / 100 = 9,
    /// so "1.9k". 1000 gives "1.0k", 100000 still gives "100.0k" and 100001 gives "100k+".
    /// </summary>
    public static string Short(int count) => count switch
    {
        < Thousand => count.ToString(CultureInfo.InvariantCulture),
        <= Most => string.Create(CultureInfo.InvariantCulture, $"{count / Thousand}.{count % Thousand / 100}k"),
        _ => "100k+",
    };

    void ShowHeart(bool isLiked)
    {
        _icHeartWithNumRed.SetActive(isLiked);
        _icHeartWithNumGray.SetActive(!isLiked);
    }

    void OnLikeClick()
    {
        // A tap during a running request sends no like but is still tracked below.
        if (!_publishingLike)
            PublishLike();
        var post = _openParameters;
        // Things and events are reported under a fixed word with their own id; other posts under
        // the number of their content type with the kiv index id.
        var (type, id) = post.KivIndexType switch
        {
            PostKivIndexType.ObjectKiv => ("property", post.RealSpaceId),
            PostKivIndexType.Event => ("offline_event", post.EventId),
            _ => (((int)post.ContentType).ToString(CultureInfo.InvariantCulture), post.KivIndexId),
        };
        BusinessTrackHelper.SendTrackMessage("postLike", new BusinessTrackHelper.Builder().SetPage(Page).SetCard("thumb_up_card")
            .SetParam("trans_info", post.TransInfo).SetParam("buzz_id", post.BuzzId).SetParam("buzz_topic_id", post.BuzzTopicId)
            .SetParam("publish_time", post.CreateTime).SetParam("doc_type", type).SetDocId(id).SetFriendId(post.UserId));
    }

    /// <summary>Shown before the server has agreed.</summary>
    void Like(bool isLiked)
    {
        if (!isCounted)
        {
            // How many there are will be told with this one.
            ShowHeart(isLiked);
            return;
        }
        // Stops at zero, so taking back a like from a count of 0 doesn't show -1. From 999 a new
        // like gives 1000, shown as "1.0k".
        int count = System.Math.Max(0, _commentAndLikeCount.likeCount + (isLiked ? 1 : -1));
        _commentAndLikeCount.likeCount = count;
        _txtLikeNum.Text = Short(count);
        ShowHeart(isLiked && count > 0);
    }

    PublishLikeContext Context(bool isLiked) =>
        new(_openParameters.UserId, _openParameters.KivIndexType, _openParameters.KivIndexId, _openParameters.KivIndexUserId, isLiked);

    void PublishLike()
    {
        // What is on its way was counted before.
        _counting?.End();
        // Has to be read before Like runs, since that flips the icon which uiLiked looks at.
        bool wanted = !uiLiked;
        Like(wanted);
        var context = Context(wanted);
        var body = Body();
        (body["status"], body["scene"]) = (wanted ? 1 : 0, m_SceneType.ToString(CultureInfo.InvariantCulture));
        if (HttpRequest.HttpPostRequest(Likes, body, Timeout) is not { } call)
            return;
        _publishingLike = true;
        call.completed += () =>
        {
            _publishingLike = false;
            // By now the bar may be gone or show another post. The context is built anew from the
            // current parameters, and if it differs the answer no longer concerns this display.
            if (this == null || Context(wanted) != context)
                return;
            // The tap ended the first count request, so the numbers are asked for again, now that
            // the server has dealt with the like.
            if (!isCounted)
                RequestCounts();
            if (call.IsValid)
                return;
            if ((int)call.Error.code != RiskCheck)
            {
                OnLikeFailed(context, call.Error.msg);
                return;
            }
            // Set again because the captcha is still open; OnLikeFailed clears it.
            _publishingLike = true;
            // The captcha data may come as a string or as an object; both end up as JSON text for
            // the parser.
            string check = call.Error.result as string ?? Json.Write(call.Error.result);
            // Whatever the captcha's outcome, the like is taken back without a message, and the
            // user can tap again.
            NativeUtil.ShowRiskSliderCaptcha(Json.Read<Dictionary<string, object>>(check), (_, _) =>
            {
                if (this != null)
                    OnLikeFailed(context, null);
            });
        };
    }

    void OnLikeFailed(PublishLikeContext context, string reason)
    {
        _publishingLike = false;
        if (reason != null)
            UIManager.Instance.ShowReason(reason);
        // Undoes only what this like has set. If 5 became 6 with a red heart, Like(false) brings
        // back 5 and grey. If a new count has turned the heart since, or the post has changed,
        // nothing is touched.
        if (Context(context.currentLiked) == context && uiLiked == context.currentLiked)
            Like(!context.currentLiked);
    }

    void OnCountsChanged(ContentUpdateCommentLikeCountNotification news)
    {
        // News is ignored until the first count has come, and for other posts. A count that the
        // news leaves out keeps its present value.
        if (_commentAndLikeCount is { } counts && news.kivUserId == _openParameters.UserId && news.kivId == _openParameters.KivIndexId)
            Show(news.likeCount ?? counts.likeCount, news.commentCount ?? counts.commentCount);
    }

    void OnCommentClick() => NativeUtil.OpenCommentLikePage(PageOf(_openParameters, m_SceneType, "comment", Page));

    internal static CommentLikePageParameters PageOf(CommentAndLikeOpenParameters post, int scene, string tab, string previousPage) => new()
    {
        KivIndexType = (int)post.KivIndexType, KivIndexId = post.KivIndexId, KivIndexUserId = post.KivIndexUserId,
        PreviousPage = previousPage, BuzzId = post.BuzzId, EventId = post.EventId, TransInfo = post.TransInfo, CreateTime = post.CreateTime,
        BuzzTopicId = post.BuzzTopicId, ContentType = (int)post.ContentType, Scene = scene, SelectTab = tab, RealSpaceId = post.RealSpaceId,
    };
}
