/*
 * Shows one post, event or thing with its avatar picture, speech bubble, place, time and likes.
 * SetData reads the post into the m_ fields, counts the visit, starts the pictures and builds the
 * bubble; without a post it stops early. From then on LateUpdate places picture and bubble anew by
 * projecting points of the scene through m_targetCamera. The buttons bound in OnAwake read the
 * fields at the tap, so they act on the post shown at that moment. OnClose lets go of the bubble,
 * the pictures and the likes.
 */
using System;
using System.Globalization;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;
using App.Modules.Common.Player.Bubble;

namespace KivoroFramework;

/// <summary>A single post, event or thing: the picture of its owner's avatar, a bubble over it, where and when, and the likes.</summary>
public partial class BuzzSituationMainPanel : UIPanelViewRef<APP.BuzzSituationMainPanelRef>
{
    const string Page = "PageDocDetail", Scene = "BuzzSituationScene", DetailPage = "buzz_detail_page",
        InteractionTab = "interactive_dialog";
    const int LikeScene = 2, TakenBack = 2;
    /// <summary>
    /// BilateralBlank is kept free on each side: a page 1080 wide leaves 1080 - 2 * 112 = 856 for
    /// the picture.
    /// </summary>
    const float BilateralBlank = 112, SceneSize = 1.5f, Tilt = 22.5f, LineHeight = 0.2f, OverEvent = 10, OverOthers = 80, NarrowSign = 30, Header = 205,
        WidestName = 300;
    static readonly Vector3 DefaultAvatarBoundsSize = new(0.5f, 1, 0.5f);

    readonly ImageLoader _images = new();

    CommentAndLike m_commentAndLike;
    IBubble _bubbleView;
    Camera m_targetCamera;
    BuzzSituationModel m_Model;
    BuzzKivPostModel m_Post;
    PostBuzzProxy m_Buzz;
    EventPostModel m_Event;
    /// <summary>
    /// Two sources for the location; BottomBubbleView prefers the buzz's one and falls back on the
    /// post's.
    /// </summary>
    PostExtDataModel m_BuzzExtData, m_ExtDataModel;
    RealSpaceModel m_RealModel;
    UIType m_ErrorCodeUi;
    /// <summary>
    /// Width by height of the avatar picture. It is 0 until the first picture has arrived, and as
    /// UpdateArea uses it as the horizontal scale, nothing is seen before that.
    /// </summary>
    float ScreenRatio;

    /// <summary>
    /// 0 without a post.
    /// </summary>
    PostKivIndexType KivType => (PostKivIndexType)(m_Post?.KivIndexType ?? 0);
    string m_Uid => m_Post?.UserId;

    public override void OnAwake()
    {
        base.OnAwake();
        m_commentAndLike = viewRef.CommentAndLike.Get<CommentAndLike>();
        viewRef.AvatarIcon.SceneObject.SetActive(false);
        viewRef.SituationIcon.SceneObject.SetActive(false);
        // Own or somebody else's is decided at the tap, since m_Post is set only later by SetData.
        Bind(viewRef.MoreBtn, () => UIManager.Instance.ShowUI(
            DataManager.IsMe(m_Uid) ? UIType.BuzzMyMoreOperationPanel : UIType.BuzzOtherMoreOperationPanel, m_Post));
        Bind(viewRef.CloseBtn, Leave);
        Bind(viewRef.AvatarBtn, () => NativeUtil.OpenProfilePage(m_Uid, false, Scene));
        Bind(viewRef.SituationDetailBtn, OpenDetail);
        Life.Hear(MsgType.BubblePictureClick, CountBubble);
    }

    static void Bind(Button button, Action tapped)
    {
        button.OnClick.RemoveAll();
        button.OnClick.Add(tapped);
    }

    void Leave()
    {
        // Closing removes the panel, popping the module takes the user back; the ways to chat and
        // dress-up only close.
        Close();
        NAModuleMgr.Instance.PopModule(null);
    }

    public override bool OnEscape()
    {
        Leave();
        return true;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var stand = SceneObject.Find("sc_buzz_Root/Camera");
        // The scene's own camera if there is one, otherwise the main one. UpdateArea changes the
        // size and tilt of whichever is taken.
        m_targetCamera = stand == null ? Camera.Main : stand.Get<Camera>();
        m_Post = args.Length > 0 ? args[0] as BuzzKivPostModel : null;
        m_Model = args.Length > 1 ? args[1] as BuzzSituationModel : null;
        // LateUpdate and CountBubble check for the missing post as well.
        if (m_Post == null)
            return;
        (m_Buzz, m_Event, m_RealModel, m_ExtDataModel) = (m_Post.GetBuzzInfo(), m_Post.GetEventInfo(), m_Post.GetRealSpaceModel(),
            m_Post.GetExtDataModel());
        m_BuzzExtData = m_Post.GetBuzzExtDataModel(m_Buzz);
        viewRef.Topic.SetActive(!string.IsNullOrEmpty(m_Post.BuzzTopicInfo?.TopicTitle));
        // ActiveSelf repeats the check above: the topic is active only with a title, so
        // BuzzTopicInfo can't be null inside.
        if (viewRef.Topic.ActiveSelf && viewRef.Topic.GetInChildren<Label>() is { } topic)
            topic.Text = m_Post.BuzzTopicInfo.TopicTitle;
        // The pair passed in is what Document gives back for anything but content and events. A
        // thing counts as "property" under its realSpaceId.
        var (docId, docType) = Document(KivType == PostKivIndexType.ObjectKiv ? (m_RealModel?.realSpaceId, "property") : ("", ""));
        BuzzKivBurialPoint.EnterBuzzSituationBurialPoint(
            Page, docId, m_Buzz?.BuzzId, m_Post.BuzzTopicInfo?.TopicId, m_Post.CreateTime, docType, m_Model?.kivIndexUserId);
        (viewRef.AvatarName.Markup, viewRef.AvatarName.Text) = (false, m_Post.UserInfo?.NickName);
        SquareHelper.AdjustTextLayout(viewRef.AvatarName, WidestName);
        _images.SetImage(viewRef.AvatarIcon, m_Post.UserInfo?.Profile);
        // The cast comes before the division, which would otherwise be a whole-number one: 1080 by
        // 1920 gives 0.5625, not 0.
        _images.SetImage(viewRef.SituationAvatarIcon.SceneObject.Get<Image>(), m_Post.GetStateModel()?.StateImageUrl,
            shown => ScreenRatio = (float)shown.Texture2D.Width / shown.Texture2D.Height);
        var likes = LikeParameters();
        m_commentAndLike.Init(LikeScene);
        m_commentAndLike.SetParameters(likes);
        // A thing has no bubble, and UpdateArea places the picture differently for that.
        if (KivType != PostKivIndexType.ObjectKiv)
            SetBubble();
        BottomBubbleView();
        // Also true when m_Model is null, so the lines below can use it. On the interaction tab no
        // comment page is opened.
        if (m_Model is not { isShowCommentDialog: true } || m_Model.selectedTab == InteractionTab)
            return;
        // Cleared in the caller's model, so that showing the page again with the same model
        // doesn't open the comments again.
        m_Model.isShowCommentDialog = false;
        NativeUtil.OpenCommentLikePage(
            CommentAndLike.PageOf(likes, LikeScene, m_Model.selectedTab, m_Buzz == null ? Page : "PageBuzzDetail"));
    }

    /// <summary>
    /// Index type, id and owner come from the model the page was opened with, the rest from the
    /// post. Without a model the type is 0 and both ids are null.
    /// </summary>
    CommentAndLikeOpenParameters LikeParameters() => new()
    {
        KivIndexType = (PostKivIndexType)(m_Model?.kivIndexType ?? 0), KivIndexId = m_Model?.kivIndexId,
        KivIndexUserId = m_Model?.kivIndexUserId, UserId = m_Uid, EventId = m_Event?.EventId, BuzzId = m_Buzz?.BuzzId, RealSpaceId = m_RealModel?.realSpaceId,
        CreateTime = m_Post.CreateTime, BuzzTopicId = m_Post.BuzzTopicInfo?.TopicId, ContentType = m_Post.GetContentType(),
    };

    (string Id, string Type) Document((string, string) thing) => KivType switch
    {
        PostKivIndexType.Content => (m_Post.KivIndexId, m_Post.ContentType.ToString(CultureInfo.InvariantCulture)),
        PostKivIndexType.Event => (m_Event?.EventId, "offline_event"),
        _ => thing,
    };

    void CountBubble()
    {
        // The message can arrive while there is no post.
        if (m_Post == null)
            return;
        var (docId, docType) = Document(KivType == PostKivIndexType.ObjectKiv ? (m_Event?.EventId ?? "", "offline_event") : ("", ""));
        BuzzKivBurialPoint.ClickBubbleBurialPoint(Page, docId, docType, m_Model?.kivIndexUserId);
    }

    void SetBubble()
    {
        // The old bubble goes before a new one is made, as SetData can run again on the same
        // panel.
        _bubbleView?.Dispose();
        viewRef.BubbleArea.SceneObject.SetActive(true);
        var options = new BubbleCreationOptions(BubbleModuleEnum.BuzzSituation) { FromPage = Page };
        var root = viewRef.BubblePivot.Transform;
        _bubbleView = m_Event == null ? BubbleFactory.CreateNearBubble(m_Post, root, options) : BubbleFactory.CreateEventBubble(
            new BuzzEventInfoBubble(m_Event, m_Post.KivIndexId, m_Post.ContentData, m_Post.UserId, m_Post.GetContentType()), root, options,
            new() { NotesParam = Note() });
    }

    void BottomBubbleView()
    {
        string place, time;
        // A time that doesn't parse leaves created at 0.
        _ = long.TryParse(m_Post.CreateTime, CultureInfo.InvariantCulture, out long created);
        if (KivType != PostKivIndexType.ObjectKiv)
            (place, time) = ((m_BuzzExtData ?? m_ExtDataModel)?.LocationModel?.SubLocality, TimeUtils.GetPostTimeText(created));
        else
        {
            place = m_RealModel?.locationInfo.LoactionInfo.GeoSubLocality;
            // Three cases. Somebody else's thing shows when it was posted, one's own with status 2
            // says that it was returned, and any other of one's own shows the time left until
            // endAt, or 0 without a model.
            time = !DataManager.IsMe(m_Uid) ? TimeUtils.GetKivItemPostTimeText(created, false)
                : m_RealModel?.realSpaceStatus == TakenBack ? Text("map_ar_kivmap_bottom_returnalready")
                : TimeUtils.GetResiduePostTimeText(m_RealModel?.endAt ?? 0);
        }
        SetStatusNameAndIcon(place, m_Buzz?.Data?.ImageUrl, time);
    }

    void SetStatusNameAndIcon(string place, string thumbnail, string time)
    {
        // The place is looked up as a text key. The place stands in BuzzName and the time in
        // Location, whatever the names suggest.
        viewRef.BuzzName.Text = string.IsNullOrEmpty(place) ? "" : Text(place);
        viewRef.Location.Text = time;
        viewRef.SituationArea.SceneObject.SetActive(true);
        // Hidden again on each call; it appears only if the thumbnail fails to load.
        viewRef.DefaultSituationIcon.SceneObject.SetActive(false);
        if (string.IsNullOrEmpty(thumbnail))
        {
            viewRef.SituationIcon.SceneObject.SetActive(false);
            // Without a thumbnail the sign shrinks to 30.
            viewRef.SituationIconLayout.MinWidth = NarrowSign;
            return;
        }
        _images.SetImage(
            viewRef.SituationIcon, thumbnail, failed: () => viewRef.DefaultSituationIcon.SceneObject.SetActive(true), formart: "png");
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void LateUpdate()
    {
        // Runs each frame, so the layout follows changes of the page size, the picture and the
        // bubble.
        if (m_targetCamera != null && m_Post != null)
            UpdateArea();
    }

    /// <summary>The picture stands where the avatar would stand in the scene.</summary>
    void UpdateArea()
    {
        var page = viewRef.Content.Size;
        // Size and tilt have to be set before the first Height call, which projects through this
        // camera.
        m_targetCamera.OrthographicSize = SceneSize;
        m_targetCamera.Transform.LocalEuler = new(Tilt, 0, 0);
        // The scene's origin is where the avatar's feet are, and the head is one unit above it.
        float foot = Height(Vector3.Zero), head = Height(new(0, DefaultAvatarBoundsSize.Y, 0));
        // The projected height of the avatar's box, but no wider than the page allows. If the box
        // projects to 900 on a page 1080 wide, the side is 856.
        float side = Math.Min(Height(DefaultAvatarBoundsSize) - foot, page.X - 2 * BilateralBlank);
        var picture = viewRef.SituationAvatarIcon;
        // Under a bubble the picture is anchored at the foot line, without one it sits half a side
        // higher.
        picture.AnchoredPosition = new(picture.AnchoredPosition.X, _bubbleView != null ? foot : foot + side / 2);
        picture.SizeDelta = new(side);
        // The square is narrowed to the picture's shape: a side of 800 at a ratio of 0.5625 shows
        // 450 wide.
        picture.LocalScale = new(ScreenRatio, 1, 0);
        viewRef.SituationArea.AnchoredPosition = new(viewRef.SituationArea.AnchoredPosition.X, LineHeight * page.Y);
        if (_bubbleView == null)
            return;
        float over = _bubbleView.BubbleType == BubbleType.Event ? OverEvent : OverOthers;
        // Sits above the head but stays below the header. On a page 1920 high with a bubble of 300
        // the limit is 1920 - 205 - 300 = 1415, so a head at 1400 plus 80 is cut from 1480 to
        // 1415.
        viewRef.BubbleArea.AnchoredPosition = new(
            viewRef.BubbleArea.AnchoredPosition.X, Math.Min(head + over, page.Y - Header - _bubbleView.GetSize().Y));

        // The viewport counts in fractions of the page: 0.25 on a page 1920 high is 480.
        float Height(Vector3 point) => m_targetCamera.WorldToViewport(point).Y * page.Y;
    }

    public override void OnClose()
    {
        foreach (var button in new[] { viewRef.MoreBtn, viewRef.CloseBtn, viewRef.AvatarBtn, viewRef.SituationDetailBtn })
            button.OnClick.RemoveAll();
        m_commentAndLike.Dispose();
        _bubbleView?.Dispose();
        _images.Dispose();
        // An error panel from OnNotJoined would otherwise outlast the page it belongs to. None
        // means that none was opened.
        if (m_ErrorCodeUi != UIType.None)
            UIManager.Instance.CloseUI(m_ErrorCodeUi);
        base.OnClose();
    }
}
