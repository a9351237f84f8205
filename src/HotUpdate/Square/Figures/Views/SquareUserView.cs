/*
 * Shows a friend who stands in place under a name plate, with a boop bubble added if it is the
 * user's own avatar. Loading goes in steps: MakeAvatar, then Dressed, which adds the usual skill
 * group, then Stand, which plays the standing timeline from that group, shows the avatar and makes
 * the bubbles. Later, SetBubbleActive and ShowTransparent switch plate and boop bubble together,
 * and Poke plays a reaction.
 */
using System;

/// <summary>A friend without a post.</summary>
public class SquareUserView : SquareAvatarView
{
    const string Standing = "6060300210";

    // The reaction that all share.
    const string PokeAsset = "000_hd_contact_chuoyichuo", PokeNode = "6030080110";

    /// <summary>
    /// A load sets at most one of these two: the big one on the map square, the other in the
    /// amusement park. On other squares, and for anybody but the user, both stay null.
    /// </summary>
    SquareBoopBubble _boopBubble;
    SquareBigBoopBubble _bigBoopBubble;

    public SquareUserView(SquareUserInfo item, Transform parent, SquareMdu squareMdu) : base(item, parent, squareMdu, "User-")
    {
        SquareUserInfo = item;
        _avatarRoot = Below(RootObject.Transform, "Avatar-" + item.UniqueId);
    }

    public SquareUserInfo SquareUserInfo { get; }

    protected override string UserId => SquareUserInfo.UserId;
    protected override Equipments Outfit => SquareUserInfo.DressData;
    protected override EffectStack[] EffectStacks => SquareUserInfo.EffectStacks;
    protected override bool IsBot => false;
    protected override string FocusNode => "MapSquareUserFocusNode";

    /// <summary>
    /// Unlike the view of a post, this one doesn't count the echo square as a known place.
    /// </summary>
    protected override bool KnowsPlace => SquareMdu.MduType switch
    {
        SquareMduType.MapSquare => SquareMdu.Model.PlaceInfo is { PresentPlace: true },
        SquareMduType.AmusementPark => true,
        _ => false,
    };

    public void LoadSquareUser(Action<bool> onComplete)
    {
        if (!MakeAvatar(() => Dressed(onComplete), () => onComplete(false)))
            onComplete(false);
    }

    void Dressed(Action<bool> onComplete)
    {
        // The skill player sits on the avatar, so without one the load ends here with false.
        if (AvatarObject == null)
            onComplete(false);
        else
            _etAvatar.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(
                SquareUserAgent.UsualAsset, _ => Try(() => Stand(onComplete), () => onComplete(false)));
    }

    void Stand(Action<bool> onComplete)
    {
        if (AvatarObject == null)
            return;
        // Comes from the group that Dressed has added, so it can't be played any earlier. It
        // starts before ShowAvatar, so that the avatar isn't shown ahead of its pose.
        _etAvatar.PlaySkillTimeline(SquareUserAgent.UsualAsset, Standing, false, 0, 0, 0, 1);
        ShowAvatar();
        CreateBoopBubble();
        _CreatePlayerBubble();
        CreateGhostEffects();
        onComplete(true);
    }

    void CreateBoopBubble()
    {
        if (!IsMe)
            return;
        var head = GetHeadBubbleNamePositionByBox();
        if (SquareMdu.MduType == SquareMduType.MapSquare)
        {
            _bigBoopBubble = SquareBigBoopBubble.CreateSquareBigBoopBubble();
            _bigBoopBubble.Init(_avatarRoot.Transform, SquareCamera, head);
            _bigBoopBubble.SetData();
        }
        else if (SquareMdu.MduType == SquareMduType.AmusementPark)
        {
            _boopBubble = SquareBoopBubble.CreateSquareBoopBubble();
            _boopBubble.Init(_avatarRoot.Transform, SquareCamera, head);
            _boopBubble.SetData();
        }
    }

    void _CreatePlayerBubble()
    {
        _nameBubble = SquareShowOffName.CreateSquareShowOffName();
        _nameBubble.Init(_avatarRoot.Transform, SquareCamera, SquareMdu);
        var me = SquareUserInfo;
        _nameBubble.SetData(me.NickName, "", me.IsVip, me.IsBff, me.UserId, me.OnlineStatus, me.UserType, "", false, IsMe ? "" : DistanceTo(me.Lat, me.Lon));
    }

    public void SetBubbleActive(bool active)
    {
        _nameBubble.Alive()?.SetBubbleActive(active);
        _boopBubble.Alive()?.SetBubbleActive(active);
        _bigBoopBubble.Alive()?.SetBubbleActive(active);
    }

    public override void ShowTransparent(bool enable)
    {
        base.ShowTransparent(enable);
        // Plate and boop bubble are switched at a stroke, with no fade of their own.
        SetBubbleActive(!enable);
    }

    /// <summary>Friends who play no post have a reaction all the same.</summary>
    public override (string assetId, string nodeId) Poke(Action onCompleted)
    {
        // The base class has the first try; only when it names no asset does the shared reaction
        // step in.
        var answer = base.Poke(onCompleted);
        if (answer.assetId != null)
            return answer;
        // The end of the shared reaction is told by the callbacks below, so a finish callback left
        // on Sequence is dropped first.
        Sequence.OnPokeFinishCallback = null;
        var player = _etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.RemoveAllGraph();
        player.AddSkillGroup(PokeAsset, model =>
        {
            // Calls onCompleted at once if the group is missing or its timeline doesn't start, and
            // otherwise when the timeline ends, so the caller isn't left waiting in either case.
            if (model == null || player.PlaySkillTimeline(PokeNode, true, 1, 0, 0) is not { } reaction)
                onCompleted();
            else
                reaction.OnComplete = _ => onCompleted();
        });
        // Doesn't wait for the timeline's end: the pair names the reaction that was asked for and
        // is no proof that it plays.
        return (PokeAsset, PokeNode);
    }

    protected override void DisposeBubbles()
    {
        base.DisposeBubbles();
        // Destroyed here and set to null below, so that a later SetBubbleActive has no old bubble
        // to switch.
        if (_boopBubble != null)
            EngineObject.Destroy(_boopBubble.SceneObject);
        if (_bigBoopBubble != null)
            EngineObject.Destroy(_bigBoopBubble.SceneObject);
        (_boopBubble, _bigBoopBubble) = (null, null);
    }
}
