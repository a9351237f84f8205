/*
 * Works out from the sizes of animations how much room two people need and how large the camera's
 * picture must be to hold them. BoundsOf measures one animation, GetTotalBoundsInfo joins two, and
 * the camera methods build on both. What the two are doing is asked of the user's couple view
 * first; if it names no pair of single animations, OfStatuses derives one from their statuses.
 * Only the last narrow aspect is kept between calls.
 */
using System;
using System.Linq;
using System.Numerics;

/// <summary>How much room two people take beside each other, and what they do together.</summary>
public class SquareCoupleCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    /// <summary>
    /// Keeps the division by the width finite while there is no camera and no narrow aspect has
    /// been seen.
    /// </summary>
    const float Least = .0001f;

    /// <summary>
    /// The last aspect seen between 0 and 1; 0 until there was one.
    /// </summary>
    float _aspect;

    SquareStatePostInfo SquareStatePostInfo => SquareMdu.Model.CachedStatePostInfo;
    SquareRandomAnimCtr Anims => SquareMdu.ControllerGroup.SquareRandomAnimCtr;
    bool HasAnyState => SquareStatePostInfo is { HasState: true } || SquareStatePostInfo?.Partner is { HasState: true };

    public override void Init() { }
    public override void OnDispose() { }

    /// <summary>False when either of them has something to say, or there is only one.</summary>
    public bool TryGetTogetherAnima(out string assetId)
    {
        assetId = SquareStatePostInfo is { HaveCouple: true } && !HasAnyState ? Anims.GetRandomAnim(true)?.AssetId : null;
        return assetId != null;
    }

    public SquareBoundsInfo GetTotalBoundsInfo(string myAsset, string otherAsset, out SquareBoundsInfo bounds1, out SquareBoundsInfo bounds2)
    {
        (bounds1, bounds2) = (BoundsOf(myAsset), BoundsOf(otherAsset));
        var both = SquareBoundsInfo.CombineBoundsInfo(bounds1, bounds2);
        // The taller one decides: heights of 1.2 and 1.8 give a size of 1.8 and an offset of -0.9.
        float height = MathF.Max(bounds1.Size.Y, bounds2.Size.Y);
        both.Size.Y = height;
        both.PositionDelta.Y = -height / 2;
        return both;
    }

    /// <summary>
    /// An asset that is empty, unknown or has fewer than three sizes counts as a cube of side 1, so
    /// sums of widths still work.
    /// </summary>
    static SquareBoundsInfo BoundsOf(string assetId) => new(
        !string.IsNullOrEmpty(assetId) && SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(ShowOffAnimHelper.GetDefaultNodeId(assetId), out var row)
            && row.Size.Count > 2 ? new(row.Size[0], row.Size[1], row.Size[2]) : Vector3.One, default);

    public bool TryGetTotalBoundsInfo(out SquareBoundsInfo bounds)
    {
        bounds = null;
        if (MyView is not { } view)
            return false;
        var (mine, others, _) = view.CurrentAnimAssetInfo;
        // Both are null while the view plays an animation for two. Without a status OfStatuses
        // adds nothing then, and the answer is false.
        if (string.IsNullOrEmpty(mine) || string.IsNullOrEmpty(others))
            (mine, others) = OfStatuses();
        if (string.IsNullOrEmpty(mine) || string.IsNullOrEmpty(others))
            return false;
        bounds = GetTotalBoundsInfo(mine, others, out _, out _);
        return true;
    }

    SquareCoupleView MyView => SquareMdu.SquareDisplayGroup.SquareStatePostDisplay.TryGetSquareCoupleView(DataManager.GetMyUid(), out var view) ? view : null;

    (string Mine, string Others) OfStatuses()
    {
        if (!HasAnyState)
            return default;
        string mine = SquareStatePostInfo.ActionAssetId, others = SquareStatePostInfo.Partner?.ResidentID;
        // One known side is enough to fill in the other; if both are empty they stay so.
        if (string.IsNullOrEmpty(mine) && !string.IsNullOrEmpty(others))
            mine = SquareStatePostInfo.CurrentActionAssetInfo?.AssetId;
        else if (!string.IsNullOrEmpty(mine) && string.IsNullOrEmpty(others))
            others = Anims.GetRandomAnim(false)?.AssetId;
        return (mine, others);
    }

    /// <summary>Shows both of them wholly.</summary>
    public bool TryGetCameraSizeByRandomAnimInfo(string myAsset, string otherAsset, float padding, out float size)
    {
        var size3 = GetTotalBoundsInfo(myAsset, otherAsset, out _, out _).Size;
        var camera = SquareMdu.Camera;
        float aspect = camera == null ? 0 : camera.Aspect;
        if (aspect is > 0 and < 1)
            _aspect = aspect;
        // Wide windows have room enough; before a narrow one was seen the true shape counts.
        float width = _aspect > 0 ? _aspect : aspect;
        // With a size of 2 by 1.8, padding .1 and aspect .5, the height asks for 1 and the width
        // for 1.1 / .5 = 2.2, so size is 2.2.
        size = MathF.Max(size3.Y / 2 + padding, (size3.X / 2 + padding) / MathF.Max(width, Least));
        return true;
    }

    /// <summary>
    /// Tries what each is playing, then an animation for two, then the statuses; size stays 0 when
    /// the result is false.
    /// </summary>
    public bool TryGetCameraSizeByCurrentCoupleView(out float size, float padding)
    {
        size = 0;
        if (SquareStatePostInfo is not { HaveCouple: true } || MyView is not { } view)
            return false;
        var (mine, others, together) = view.CurrentAnimAssetInfo;
        if (!string.IsNullOrEmpty(mine) && !string.IsNullOrEmpty(others))
            return TryGetCameraSizeByRandomAnimInfo(mine, others, padding, out size);
        if (!HasAnyState)
        {
            string pair = string.IsNullOrEmpty(together) ? Anims.GetRandomAnim(true)?.AssetId : together;
            if (pair == null || !SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(ShowOffAnimHelper.GetDefaultNodeId(pair), out var row))
                return false;
            // The row brings its own camera sizes, so neither padding nor aspect enters here.
            size = SquareMdu.BusinessNodeManager.GetCurrentNode() is IntimateSquareHomePageNode ? row.HalfSize : row.FullSize;
            return true;
        }
        (mine, others) = OfStatuses();
        // One asset will do here, unlike in TryGetTotalBoundsInfo: the missing one is measured as
        // the cube of side 1.
        return !(string.IsNullOrEmpty(mine) && string.IsNullOrEmpty(others)) && TryGetCameraSizeByRandomAnimInfo(mine, others, padding, out size);
    }

    /// <summary>How much room the user takes, with a partner if there is one; the same whatever they do without a status.</summary>
    public float WidthOf(SquareStatePostInfo post)
    {
        if (post.Partner is not { } partner)
            return post.HasState ? BoundsOf(post.ActionAssetId).Size.X : 0;
        // A fixed period and its first entry, not a draw, keep the width steady. That period must
        // hold an animation for one, or First throws.
        string usual = Anims._GetAllAnimsByTimePeriod(0).First(anim => !anim.IsCouple).AssetId;
        return BoundsOf(post.HasState ? post.ActionAssetId : usual).Size.X + BoundsOf(partner.HasState ? partner.ResidentID : usual).Size.X;
    }
}
