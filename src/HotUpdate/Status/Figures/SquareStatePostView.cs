/*
 * Shows the avatar of one status in the square, with its animation, the shade at its feet and a
 * small bubble over its head. LoadSquareStatePost asks the base class for a dressed avatar; once
 * that answers, the shade, the bubble and a StatusActor are made, and the actor begins the
 * status's animation. Later animations go through the private Play, where an actor that is already
 * there blends from one to the next. The wish to see the bubble is kept apart from the bubble, so
 * it can be set before there is one.
 */
using System;

/// <summary>Somebody who acts out their status.</summary>
public class SquareStatePostView : SquareAvatarView
{
    protected const string SoftlyStanding = "22092816275001010000012";

    protected IntimateSquareBubble _intimateSquareBubble;
    bool _showSmallBubble;
    StatusActor actor;

    public SquareStatePostView(SquareStatePostInfo item, Transform parent, SquareMdu squareMdu) : base(item, parent, squareMdu, "StatePost-")
    {
        SquareStatePostInfo = item;
        _avatarRoot = Below(RootObject.Transform, "Avatar-" + item.UniqueId);
    }

    public SquareStatePostInfo SquareStatePostInfo { get; }
    public SceneObject AvatarRoot => _avatarRoot;

    protected override string UserId => SquareStatePostInfo.UserId;
    protected override Equipments Outfit => SquareStatePostInfo.DressData;
    protected override EffectStack[] EffectStacks => SquareStatePostInfo.EffectStacks;
    protected override bool IsBot => false;
    protected override string FocusNode => "";
    protected override bool KnowsPlace => false;

    protected bool IsOnHomePage => SquareMdu.BusinessNodeManager?.GetCurrentNode() is IntimateSquareHomePageNode;

    /// <summary>Reports when the avatar is dressed and does something: nobody is to be seen like a doll. Neither holds it up when it fails.</summary>
    public virtual void LoadSquareStatePost(Action<bool> onComplete)
    {
        // A missing outfit is only logged: the load goes on, and the answer of MakeAvatar decides
        // how it ends.
        if (Outfit == null)
            YLog.Error("LoadSquareStatePost dressData is null!!!!");
        string action = SquareStatePostInfo.CurrentActionAssetInfo?.AssetId;
        if (string.IsNullOrEmpty(action))
            action = SoftlyStanding;
        // Dressed serves both callbacks, so it has to look for the avatar itself. When MakeAvatar
        // returns false, the failure is reported here instead.
        if (MakeAvatar(Dressed, Dressed, mayLack: true))
            // It comes while they dress.
            PreloadFactory.Instance.PreLoadAssetByAssetId(action, null, null);
        else
            onComplete(false);

        void Dressed()
        {
            if (AvatarObject == null)
            {
                onComplete(false);
                return;
            }
            ShowAvatar();
            AddShade(_avatarRoot.Transform);
            CreateBubble();
            actor = new(_etAvatar);
            // True is reported through begun, which also runs when the animation can't be had: the
            // avatar is there all the same. The callback for the end is null because 0 loops for
            // ever. If another Play of this actor overtakes this one while it loads, begun doesn't
            // run.
            actor.Play(action, null, 0, null, () => onComplete(true));
        }
    }

    /// <summary>The phone's landscape takes no shadows. It is no larger than can be seen: the resting picture is as large as all that stands in it.</summary>
    protected static void AddShade(Transform below)
    {
        const string Shade = "Assets/GameRes/Status/Feet.prefab";
        if (ResourcesMgr.InstantiateSync(Shade) is { } made && made != null)
            made.Transform.SetParent(below, keepWorld: false);
    }

    /// <summary>Again and again, until something else comes.</summary>
    public virtual void PlayPostState()
    {
        // Without a state, both the animation and the bubble are left as they are.
        if (!SquareStatePostInfo.HasState)
            return;
        PlayAnim(SquareStatePostInfo.ActionAssetId, 0, null);
        SetSmallBubbleActive((IsOnHomePage, false));
    }

    public virtual void PlayAnim(string asssetId, int loopCount, Action onComplete) => Play(asssetId, null, loopCount, onComplete);

    public virtual void PlayAnim(SquareRandomAnimInfo animInfo, int loopCount, Action onComplete) => Play(animInfo.AssetId, animInfo.NodeId, loopCount, onComplete);

    void Play(string assetId, string nodeId, int loopCount, Action onComplete)
    {
        // StatusActor takes 0 as for ever and -1 as the animation's own count; the lower limit
        // turns -1 into 0, while 3 stays 3. Without an avatar nothing plays, and onComplete isn't
        // called.
        if (_etAvatar != null)
            (actor ??= new(_etAvatar)).Play(assetId, nodeId, Math.Max(loopCount, 0), onComplete);
    }

    /// <summary>Statuses have no reaction of their own.</summary>
    public void Poked(Action onComplete) => onComplete?.Invoke();

    public virtual void RefreshDressUpImmediately(Equipments equipments) =>
        _etAvatar?.RefreshDressUpData(DataUtility.MakeDressUpWithDefault(equipments, false));

    void CreateBubble()
    {
        _intimateSquareBubble = NewBubble(_avatarRoot.Transform, GetHeadBubbleNamePositionByBox());
        // Catches up with a wish made while there was no bubble; without such a wish it starts
        // hidden.
        SetSmallBubbleActive((_showSmallBubble, false));
    }

    protected IntimateSquareBubble NewBubble(Transform over, System.Numerics.Vector3 head)
    {
        var bubble = IntimateSquareBubble.CreateIntimateSquareHomePageBubble();
        bubble.Init(over, SquareCamera, head);
        bubble.SetData();
        return bubble;
    }

    /// <summary>The user's, and the partner's.</summary>
    public virtual void SetSmallBubbleActive((bool Mine, bool Partners) isHasStateGroup)
    {
        _showSmallBubble = isHasStateGroup.Mine;
        _intimateSquareBubble.Alive()?.SetBubbleActive(_showSmallBubble);
    }

    protected override void DisposeBubbles()
    {
        base.DisposeBubbles();
        if (_intimateSquareBubble != null)
            EngineObject.Destroy(_intimateSquareBubble.SceneObject);
        // _showSmallBubble outlives the bubble, so one made later is shown or hidden as last
        // asked.
        _intimateSquareBubble = null;
    }
}
