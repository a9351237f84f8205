/*
 * Shows two avatars below one root and keeps them busy, with one animation for both or one for
 * each. LoadSquareStatePost dresses them and has to finish before Act may start anything. Act goes
 * to PlayTogether, or to Part if either has a status; Part starts Single for each side, which
 * calls itself again when its animation ends. Callbacks carry the number of the act they belong to
 * and do nothing once acts has moved on, so a new Act or Dispose ends the older chain.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Two people who belong together: they do something with each other, then each something of their own.</summary>
public class SquareCoupleView : SquareStatePostView
{
    /// <summary>
    /// Compared with half the distance between them, not the whole.
    /// </summary>
    const float Noticeable = .05f;

    readonly SceneObject partnerRoot;
    /// <summary>
    /// What hasn't been drawn yet. Draw takes from these and refills them when empty, so nothing
    /// comes twice before the rest has had its turn.
    /// </summary>
    readonly List<SquareRandomAnimInfo> mineLeft = [], othersLeft = [], togetherLeft = [];
    (StatusActor Mine, StatusActor Others) actors;
    (IntimateSquareBubble Mine, IntimateSquareBubble Others) _bubbleGroup;
    (bool Mine, bool Others) _showBubbleFlag;
    (string Mine, string Others) doing = (SoftlyStanding, SoftlyStanding);
    /// <summary>
    /// Number of the current act, raised by Act and Dispose; a callback with a smaller one is out
    /// of date.
    /// </summary>
    int acts;
    /// <summary>
    /// How far each stands from the middle, so half the distance between the two.
    /// </summary>
    float apart;
    /// <summary>
    /// False until HandlePose has run once, which lets Put tell the first placing from later ones.
    /// </summary>
    bool isPlaced;

    public SquareCoupleView(SquareStatePostInfo item, Transform parent, SquareMdu squareMdu) : base(item, parent, squareMdu)
    {
        RootObject.Name = "SquareCoupleView";
        partnerRoot = Below(RootObject.Transform, "Avatar-" + item.PartnerId);
    }

    CoupleUserMsg Partner => SquareStatePostInfo.Partner;
    SquareRandomAnimCtr Anims => SquareMdu.ControllerGroup.SquareRandomAnimCtr;

    /// <summary>Playing now: the user's, the partner's, and what they do together.</summary>
    public (string Mine, string Others, string Together) CurrentAnimAssetInfo { get; private set; }

    /// <summary>
    /// Both are null before loading and after Dispose.
    /// </summary>
    public (ET_Avatar Mine, ET_Avatar Others) AvatarGroup => (actors.Mine?.Avatar, actors.Others?.Avatar);
    public (SquareBoundsInfo Mine, SquareBoundsInfo Others) BoundsGroup { get; private set; }

    /// <summary>They have no plate.</summary>
    public void SetNameBubbleActive(bool isShow) { }

    /// <summary>What can't be worn is left out, for both.</summary>
    public override void LoadSquareStatePost(Action<bool> onComplete)
    {
        // Two avatars are dressed independently and may finish in either order, so each stage goes
        // on only when its counter reaches 2.
        int dressed = 0, acting = 0;
        var other = GameUtility.CreateAvatarWithDefault(Partner?.Equipments, Game.MapSquareWorld);
        if (other == null)
        {
            onComplete(false);
            return;
        }
        var body = other.Transform;
        body.SetParent(partnerRoot.Transform, keepWorld: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        var player = other.RequireCom<CM_AvatarSkillPlayController>();
        player.isUseGraphConflict = player.isForceLayer = false;
        // Hidden until both are dressed; Count shows it together with the user's own avatar.
        partnerRoot.SetActive(false);
        actors.Others = new(other);
        var clothes = other.GetCom<CM_DressUp>();
        // Count hears of the partner's clothes here and of the user's through MakeAvatar.
        clothes.onDressUpComplete = Count;
        if (!MakeAvatar(Count, () => onComplete(false), mayLack: true))
        {
            onComplete(false);
            return;
        }
        actors.Mine = new(_etAvatar);

        void Count()
        {
            if (++dressed != 2)
                return;
            clothes.onDressUpComplete = null;
            // The view may have gone while the clothes were loading.
            if (AvatarObject == null || partnerRoot == null)
            {
                onComplete(false);
                return;
            }
            RootObject.Transform.LocalRotation = Quaternion.Identity;
            ShowAvatar();
            partnerRoot.SetActive(true);
            ShowPartnersEffects();
            AddShade(_avatarRoot.Transform);
            AddShade(partnerRoot.Transform);
            // Nobody has acted yet, so this places them for SoftlyStanding, the first value of
            // both sides.
            HandlePose();
            var head = new Vector3(0, 2, 0);
            _bubbleGroup = (NewBubble(_avatarRoot.Transform, head), NewBubble(partnerRoot.Transform, head));
            SetSmallBubbleActive((IsOnHomePage, IsOnHomePage));
            // Loading succeeds only after both have called back from their first standing.
            foreach (var actor in new[] { actors.Mine, actors.Others })
                actor.Play(SoftlyStanding, null, 0, null, () =>
                {
                    if (++acting == 2)
                        onComplete(true);
                });
        }
    }

    void ShowPartnersEffects()
    {
        // Only effects with state 1 are shown; two names are translated and others pass as they
        // are. No list means no effects.
        foreach (var effect in Partner.EffectStack ?? [])
            if (effect?.State == 1)
                actors.Others.Avatar.ShowEffectByName(effect.EffectName switch { "frozen" => "ClothingFrozen", "glitch" => "ClothingGlitch", var other => other });
    }

    /// <summary>Beside each other, as far apart as what they do needs; the user on the right.</summary>
    void HandlePose()
    {
        var both = SquareMdu.ControllerGroup.SquareCoupleCtrl.GetTotalBoundsInfo(doing.Mine, doing.Others, out var mine, out var others);
        RootObject.GetOrAdd<SquareViewDataComponent>().boundsInfo = both;
        BoundsGroup = (mine, others);
        // Half of each width added is the distance at which they just touch, and each takes half
        // of that. Widths of 1.2 and .8 give .5: the user stands at .5, the partner at -.5, and
        // they meet at -.1.
        float half = (mine.Size.X + others.Size.X) / 4;
        // Nobody steps aside for a little more or less.
        if (MathF.Abs(half - apart) > Noticeable)
            apart = half;
        // Both are placed again even if only one has changed, because the distance is shared and
        // seats may have moved them.
        Put(true, new(apart, 0, 0), Facing(doing.Mine));
        Put(false, new(-apart, 0, 0), Facing(doing.Others));
        isPlaced = true;

        static Quaternion Facing(string asset) => Angles.ToRotation(StatePostConfigHelper.GetAnimDefaultDirection(asset, null, 0));
    }

    void Put(bool isMine, Vector3 place, Quaternion facing) =>
        StatusActor.Put(isMine ? actors.Mine : actors.Others, (isMine ? _avatarRoot : partnerRoot).Transform, place, facing, !isPlaced);

    /// <summary>All that they did before ends with this.</summary>
    public void Act()
    {
        int mine = ++acts;
        if (SquareStatePostInfo.HasState || Partner.HasState)
            Part(mine);
        else
            PlayTogether(mine);
    }

    SquareRandomAnimInfo Draw(List<SquareRandomAnimInfo> bag, bool isCouple)
    {
        // The time of day is asked only at a refill; what is left in the bag from before is still
        // used up.
        if (bag.Count == 0)
            bag.AddRange(Anims._GetAllAnimsByTimePeriod(SquareTimePeriodHelper.GetCurrentTimePeriod()).Where(anim => anim.IsCouple == isCouple));
        // Nothing fits this time of day; callers then fall back to something else.
        if (bag.Count == 0)
            return null;
        int drawn = Random.Shared.Next(bag.Count);
        var result = bag[drawn];
        bag.RemoveAt(drawn);
        return result;
    }

    void PlayTogether(int act)
    {
        // Without an animation for two, or with fewer than two seats in it, each does something
        // alone.
        if (Draw(togetherLeft, true)?.AssetId is not { } asset || AssetConfig<AssetConfArtItem>.Get(asset)?.Seats is not { Count: >= 2 } seats)
        {
            Part(act);
            return;
        }
        var (left, right) = (Side(seats, "_l"), Side(seats, "_r"));
        int begun = 0;
        bool hasEnded = false;
        // Both begin in the same moment: their hands are to meet.
        actors.Mine.Load(asset, Begin);
        actors.Others.Load(asset, Begin);

        void Begin()
        {
            // Goes on only when both have loaded, and not if another act began or the avatar went
            // meanwhile.
            if (++begun != 2 || act != acts || AvatarObject == null)
                return;
            // Null on both sides tells SquareCoupleCtrl that no single animations are playing.
            CurrentAnimAssetInfo = (null, null, asset);
            Sit(true, right);
            Sit(false, left);
        }

        void Sit(bool isMine, SeatData seat)
        {
            var actor = isMine ? actors.Mine : actors.Others;
            // The seat replaces the place from HandlePose; without one they stay where they are.
            if (actor.SeatOf(asset, seat.SeatName) is { } place && place != null)
                Put(isMine, RootPlace(place), Around(place) * place.LocalRotation);
            actor.Play(asset, seat.AvatarAnim.DefaultNodeId, -1, End);
        }

        void End()
        {
            // Both sides call this. The first to end ends it for both, and hasEnded keeps Part
            // from running twice.
            if (hasEnded || act != acts)
                return;
            hasEnded = true;
            CurrentAnimAssetInfo = default;
            Part(act);
        }
    }

    /// <summary>
    /// Case doesn't matter, so "Seat_L" is found by "_l"; if no name fits, the first seat is taken.
    /// </summary>
    static SeatData Side(List<SeatData> seats, string end) => seats.Find(seat => seat.SeatName.ToLowerInvariant().EndsWith(end)) ?? seats[0];

    // Seats stand on a plate that may be turned.
    static Quaternion Around(Transform seat) => seat.Parent == null ? Quaternion.Identity : seat.Parent.LocalRotation;
    /// <summary>
    /// Turns the seat's place as its plate is turned: (1, 0, 0) on a plate turned 90 degrees about
    /// Y becomes (0, 0, -1). The plate's own position isn't added.
    /// </summary>
    static Vector3 RootPlace(Transform seat) => Vector3.Transform(seat.LocalPosition, Around(seat));

    /// <summary>From now on each for themselves.</summary>
    void Part(int act)
    {
        Single(act, true);
        Single(act, false);
    }

    /// <summary>
    /// One side's endless round: choose, place, play, and come back with the same act number. A
    /// status is chosen again each time; otherwise a new animation is drawn, or SoftlyStanding if
    /// there is none.
    /// </summary>
    void Single(int act, bool isMine)
    {
        if (act != acts || AvatarObject == null)
            return;
        string status = isMine ? SquareStatePostInfo.HasState ? SquareStatePostInfo.ActionAssetId : null : Partner.HasState ? Partner.ResidentID : null;
        bool isStatus = !string.IsNullOrEmpty(status);
        string asset = isStatus ? status : Draw(isMine ? mineLeft : othersLeft, false)?.AssetId ?? SoftlyStanding;
        doing = isMine ? (asset, doing.Others) : (doing.Mine, asset);
        // Keeps the other side's entry and clears the shared one.
        CurrentAnimAssetInfo = isMine ? (asset, CurrentAnimAssetInfo.Others, null) : (CurrentAnimAssetInfo.Mine, asset, null);
        HandlePose();
        (isMine ? actors.Mine : actors.Others).Play(asset, null, isStatus ? 0 : 2, () => Single(act, isMine));
    }

    public override void PlayPostState() => Act();

    /// <summary>
    /// Nothing is played and onComplete isn't called, so nobody may wait for it with a couple; Act
    /// drives them instead.
    /// </summary>
    public override void PlayAnim(SquareRandomAnimInfo animInfo, int loopCount, Action onComplete) { }

    /// <summary>
    /// The wish is kept, but a bubble shows only for somebody who has a status as well.
    /// </summary>
    public override void SetSmallBubbleActive((bool Mine, bool Partners) isHasStateGroup)
    {
        _showBubbleFlag = isHasStateGroup;
        _bubbleGroup.Mine.Alive()?.SetBubbleActive(_showBubbleFlag.Mine && SquareStatePostInfo.HasState);
        _bubbleGroup.Others.Alive()?.SetBubbleActive(_showBubbleFlag.Others && Partner.HasState);
    }

    public override void Dispose()
    {
        // Comes first, so that callbacks arriving during or after the clearing find their act out
        // of date.
        acts++;
        if (actors.Others is { } other)
        {
            // Clothes that finish late must not call into a view that is gone.
            if (other.Avatar.GetCom<CM_DressUp>() is { } clothes)
                (clothes.onDressUpComplete, clothes.onDressUpError) = (null, null);
            other.Avatar.SetDestroy(true);
        }
        actors = default;
        base.Dispose();
    }
}

/// <summary>
/// Begins a new act on entering and whenever triggered again, which breaks off the one before.
/// Other kinds of view are left alone.
/// </summary>
public class SquareStatePostCoupleState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        (_squareStatePostView as SquareCoupleView)?.Act();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        (_squareStatePostView as SquareCoupleView)?.Act();
    }
}
