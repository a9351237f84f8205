/*
 * Gives the avatar of a post its keyword bubble, name plate, distance text and activity icon, and
 * hands the post's data to the base class through overrides. The constructor makes only the
 * avatar's root; the bubbles follow when a load has succeeded, so the keyword's switches have to
 * do without one until then. What SetBubbleOnlyActive chose is kept in _isShowBubble, which
 * outlives a single bubble and is read when _CreateShowOffBubble makes the next. DisposeBubbles
 * ends the photo request and drops the load callback.
 */
using System;
using System.Globalization;

/// <summary>Somebody who acts out their post, with its keyword over the head.</summary>
public partial class SquareShowOffView : SquareAvatarView
{
    readonly ImageLoader _imageLoader = new();
    SquareShowOffBubble _showOffBubble;
    bool _isShowBubble = true;

    /// <summary>Runs once more after each load.</summary>
    public Action ActionLoadComplete;

    public SquareShowOffView(SquareShowOffInfo item, Transform parent, SquareMdu squareMdu) : base(item, parent, squareMdu, "Showoff-")
    {
        // Set only after the base constructor has run, so nothing in there may read UserId, Outfit
        // or the other overrides below: they would meet null.
        SquareShowOffInfo = item;
        _avatarRoot = Below(RootObject.Transform, "Avatar-" + item.UniqueId);
    }

    public SquareShowOffInfo SquareShowOffInfo { get; }

    protected override string UserId => SquareShowOffInfo.UserId;
    protected override Equipments Outfit => SquareShowOffInfo.DressData;
    protected override EffectStack[] EffectStacks => SquareShowOffInfo.EffectStacks;
    protected override bool IsBot => SquareShowOffInfo.FiveFlag;
    protected override string FocusNode => "MapSquareFocusNode";

    /// <summary>
    /// A map square without PlaceInfo counts as not knowing the place, and so does a square of a
    /// type not listed.
    /// </summary>
    protected override bool KnowsPlace => SquareMdu.MduType switch
    {
        SquareMduType.MapSquare => SquareMdu.Model.PlaceInfo is { PresentPlace: true },
        SquareMduType.EchoSquare or SquareMduType.AmusementPark => true,
        _ => false,
    };

    public PhotoParams GetPhotoParams() => _photoParams;
    public CM_AvatarSequenceSkillPlayController GetShowOffAnimComponent() => Sequence;
    public bool CheckPosition((int x, int y) pos) => true;

    /// <summary>Also after the bubble's post has changed.</summary>
    public void _CreateShowOffBubble()
    {
        // The old bubble goes first, or two would hang over the head. The new one looks for the
        // head point below _avatarRoot, so the avatar has to be in place by now.
        _showOffBubble?.Dispose();
        _showOffBubble = new(SquareShowOffInfo, _avatarRoot.Transform, _avatarRoot.Transform.FindDeep("Head_M_point"));
        if (!_isShowBubble)
            _showOffBubble.SetBubbleActive(false);
    }

    void _CreatePlayerBubble()
    {
        var post = SquareShowOffInfo;
        _nameBubble = SquareShowOffName.CreateSquareShowOffName();
        _nameBubble.Init(_avatarRoot.Transform, SquareCamera, SquareMdu);
        // The icon is looked at only on the map square, for a post that shows its location and has
        // a text for it; otherwise it stays as the plate was made.
        if (SquareMdu.MduType == SquareMduType.MapSquare && post.ShowData is { is_show_location: true } show
            && !string.IsNullOrEmpty(SquareLocationStringHelper.GetLocationStr(show)))
            CheckAndShowActivityIcon();
        _nameBubble.SetData(post.NickName, "", post.IsVip, post.IsBff, post.UserId, post.OnlineStatus, post.UserType,
            (post as EchoSquareShowOffInfo)?.MatchReason, post.FiveFlag, Distance());
    }

    /// <summary>Empty for the user's own post, and where nobody may know.</summary>
    string Distance()
    {
        var post = SquareShowOffInfo;
        if (IsMe)
            return "";
        // Outside the echo square the post's own coordinates serve, but a post with FiveFlag gets
        // no distance.
        if (SquareMdu.MduType != SquareMduType.EchoSquare)
            return post.FiveFlag ? "" : DistanceTo(post.Lat, post.Lon);
        if (post.PrivacyAreaStatus != 0)
            return "";
        // The post with which the echo square was entered goes by its own Lat and Lon, the others
        // by the texts in LocationInfo.
        if (post.ShowOffId == SquareMdu.Model.EnterEchoSquareParameters?.ShowOffId)
            return SquareLocationStringHelper.GetMapSquareDistanceStr(post.Lat, post.Lon);
        var place = (post as EchoSquareShowOffInfo)?.LocationInfo;
        // Both texts have to parse: "48.5" and "0" give a distance, "48.5" and null give an empty
        // string. Zero is a valid coordinate, since only null fails the pattern.
        return Number(place?.Lat) is { } lat && Number(place?.Lon) is { } lon ? SquareLocationStringHelper.GetMapSquareDistanceStr(lat, lon) : "";
    }

    /// <summary>
    /// The invariant culture makes "48.5" read the same on a device that writes a decimal comma.
    /// Null and unreadable text give null.
    /// </summary>
    static double? Number(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out double value) ? value : null;

    void CheckAndShowActivityIcon()
    {
        var icon = _nameBubble.viewRef.AcitivityIcon;
        string url = SquareShowOffInfo.ShowData?.activity_info?.iconUrl;
        icon.SetActive(!string.IsNullOrEmpty(url));
        if (!string.IsNullOrEmpty(url))
            _imageLoader.SetImage(icon.Get<Image>(), url);
    }

    public void SetBubbleActive(bool active)
    {
        // After SetBubbleOnlyActive(false), a call with true brings back the name plate but not
        // the keyword.
        _showOffBubble?.SetBubbleActive(active && _isShowBubble);
        _nameBubble.Alive()?.SetBubbleActive(active);
    }

    /// <summary>The keyword alone; hidden so, it stays hidden.</summary>
    public void SetBubbleOnlyActive(bool active)
    {
        _showOffBubble?.SetBubbleActive(active);
        _isShowBubble = active;
    }

    /// <summary>Whatever is asked for, the plate shows no echo icon.</summary>
    public void SetEchoIconActive(bool active) => _nameBubble.Alive()?.SetEchoIconActive(false);

    public void OnUpdatePrivate() => _nameBubble.Alive()?.SetPrivateIconVisible(SquareShowOffInfo.PrivacyStatus == 1);
    public void SetAjustPos(bool flag) => _nameBubble.Alive()?.SetAdjustPos(flag);

    public override void ShowTransparent(bool enable)
    {
        base.ShowTransparent(enable);
        _showOffBubble?.SetBubbleActive(!enable);
    }

    protected override void DisposeBubbles()
    {
        base.DisposeBubbles();
        // An answer still under way mustn't put a photo on an avatar that is being taken down.
        photoAsked?.End();
        _showOffBubble?.Dispose();
        _showOffBubble = null;
        _imageLoader.Dispose();
        DisposeRipple();
        ActionLoadComplete = null;
    }
}
