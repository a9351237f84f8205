/*
 * Shows one post close up, with its author, its speech bubble and the answer bar. SetData takes
 * the post from the current node, listens for the camera's arrival and for new answers, and fills
 * the header and the person. Update then refreshes the faces and tries again to make the bubble
 * for as long as there is none. Two flags decide whether the bubble is seen: the camera must have
 * arrived, and the answer bar must not have hidden it. Playing, returning and the list of answers
 * are handed on to the node.
 */
using System.Globalization;

namespace KivoroFramework;

/// <summary>Beside one of those who answered a post: who they are, what they say, and the bar to answer them.</summary>
public partial class EchoSquareFocusPanel : SquareBasePanel<APP.EchoSquareFocusPanelRef, EchoSquareFocusNode>
{
    [Runtime] EchoSquareShowOffInfo _showOffInfo;
    [Runtime] ShowOffBubble _showOffBubble;
    [Runtime] EchoHeader _header;
    /// <summary>
    /// Kept apart from the bubble, because both can change before it exists; MakeBubble then
    /// applies them to the new one.
    /// </summary>
    [Runtime] bool isCameraThere, isBubbleHidden;

    SquareModel Model => SquareMdu.Model;
    bool IsHost => DataManager.IsMe(Model.EnterEchoSquareParameters?.UserId);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(Return);
        viewRef.BtnMore.OnClick.Add(OnClickMoreBtn);
        viewRef.BtnName.OnClick.Add(() => NativeUtil.OpenProfilePage(_showOffInfo.UserId, true, null));
        viewRef.BtnTitle.OnClick.Add(ShowEchoSquareDetailPanel);
        viewRef.BtnAvatarGroup.OnClick.Add(ShowEchoSquareDetailPanel);
        viewRef.MatchReasonArea.SetActive(false);
        viewRef.EchoBar.SceneObject.SetActive(false);
        _header = new()
        {
            Title = viewRef.TxtTitleName, Groups = viewRef.Groups, NumItem = viewRef.NumItem, AvatarGroup = viewRef.AvatarGroup, HeadShot = viewRef.HeadShot,
        };
        _header.Hide();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a node or a post nothing is set up. _showOffInfo then stays null, and Update
        // does nothing.
        if (CurrentNode is not { CurShowOffInfo: { } post } node)
            return;
        _showOffInfo = post;
        var camera = SquareMdu.ControllerGroup.SquareCameraCtrl;
        camera.OnSquareFocusAvatarEnd += OnCameraThere;
        // The camera controller belongs to the square, not to this panel, so the handler is taken
        // off when Life ends; otherwise a closed panel would still be called.
        Life.OnEnd(() => camera.OnSquareFocusAvatarEnd -= OnCameraThere);
        MakeBubble();
        EchoSquareBusinessTrackHelper.ShowEchoSquareFocusPanel(IsHost, post.ShowOffId, node.GestureType.ToString(), post.UserId, post.FiveFlag,
            DataManager.IsMe(post.UserId) ? DataManager.Instance.MeModel.GetTagNames() : post.TagNames, post.MatchReason);
        Life.Hear<string, int, int>(MsgType.FocusRefreshEchoNumber, (answered, count, _) =>
        {
            // Counts for other posts are ignored, so the header's number stays that of the entered
            // post.
            if (answered == Model.EnterEchoSquareParameters?.ShowOffId)
                Model.EchoTotalNum = count;
        });
        SquareMdu.ControllerGroup.SquareDataCtr.HearNewEchoes(Life);
        _header.ShowTitle(Model.EchoHostShowOffInfo?.NickName);
        ShowPerson();
        // The node gets ShowBubble as a callback, so that the bar can hide the bubble and bring it
        // back.
        node.SetEchoBar(viewRef.EchoBar, viewRef.Bg, ShowBubble);
    }

    void ShowPerson()
    {
        var post = _showOffInfo;
        var head = new SquareFocusHead
        {
            Bg = viewRef.Bg, NameArea = viewRef.NameArea.SceneObject, Line = viewRef.Line, OnlineIcon = viewRef.OnlineIcon, OnlineState = viewRef.OnlineState,
            HeadPortrait = viewRef.HeadPortrait, ImgOperationIcon = viewRef.ImgOperationIcon, TxtName = viewRef.TxtName, TxtDistance = viewRef.TxtDistance,
            TxtOnlineState = viewRef.TxtOnlineState,
        };
        // Everything is hidden first, so that only what Show finds worth showing appears. The
        // match reason is filled in by the callback.
        head.Hide();
        head.Show(post.UserId, post.NickName, post.Profile, post.UserType, post.OnlineStatus, Distance(), () =>
        {
            viewRef.TxtMatchReason.Text = post.MatchReason;
            viewRef.MatchReasonArea.SetActive(!string.IsNullOrEmpty(post.MatchReason));
        });
    }

    void Update()
    {
        if (_showOffInfo == null)
            return;
        // Asked each frame, but cheap: ShowFaces returns at once while the list is the same object
        // and the count is equal.
        if (Model.GetEchoSquareDataFinish)
            _header.ShowFaces(Model.LatestProfileList, Model.EchoTotalNum, Model.EchoSquarePlimmoInfo);
        // Whoever is still on their way speaks when they are there.
        if (_showOffBubble == null)
            MakeBubble();
    }

    void MakeBubble()
    {
        // Gives null while the author has no avatar on the square, and Update calls this again on
        // the next frame. The click callback gets whether the voice is heard now, so true stops it
        // and false plays it.
        _showOffBubble = SquarePostBubble.Make(SquareMdu, _showOffInfo, Life, isPlaying =>
        {
            if (isPlaying)
                CurrentNode?.StopShowOffVoice();
            else
                CurrentNode?.PlayShowOffOnce();
        });
        // A new bubble starts inactive; this applies the wish remembered so far without changing
        // it.
        ShowBubble(!isBubbleHidden);
    }

    /// <summary>From where it was said; empty for what nobody is to know.</summary>
    string Distance()
    {
        var post = _showOffInfo;
        // No distance for the user's own post, nor when either side, author or viewer, has a
        // privacy area status other than 0.
        if (DataManager.IsMe(post.UserId) || post.PrivacyAreaStatus != 0 || DataManager.Instance.MeModel.privacy_area_status != 0)
            return "";
        // The place holds its coordinates as text, so they are parsed with a decimal point
        // whatever the phone's language. If either fails, the result is empty.
        if (post.LocationInfo is { } place)
            return double.TryParse(place.Lat, CultureInfo.InvariantCulture, out double latitude) && double.TryParse(place.Lon, CultureInfo.InvariantCulture, out double longitude)
                ? SquareLocationStringHelper.GetMapSquareDistanceStr(latitude, longitude) : "";
        // Without a place, the post's own coordinates are used only for the entered post; an
        // answer gives an empty text.
        return post.ShowOffId == Model.EnterEchoSquareParameters?.ShowOffId ? SquareLocationStringHelper.GetMapSquareDistanceStr(post.Lat, post.Lon) : "";
    }

    void OnCameraThere()
    {
        isCameraThere = true;
        ShowBubble(!isBubbleHidden);
    }

    void ShowBubble(bool isShown)
    {
        // The wish is stored even when there is no bubble yet or the camera is still moving, so
        // OnCameraThere and MakeBubble can apply it later.
        isBubbleHidden = !isShown;
        _showOffBubble?.bubbleObject.Alive()?.SetActive(isShown && isCameraThere);
    }

    void Return() => CurrentNode?.PopToEchoSquareWaitInputNode();

    void ShowEchoSquareDetailPanel()
    {
        EchoSquareBusinessTrackHelper.FocusPanelShowEchoSquareDetailPanel(
            IsHost, _showOffInfo.ShowOffId, _showOffInfo.UserId, _showOffInfo.FiveFlag, Model.EchoSquarePlimmoInfo == null ? 0 : 1);
        CurrentNode?.ShowEchoSquareDetailPanel();
    }
}
