/*
 * Lays out the ground of one to three posts in whole cells and reports the box around it.
 * _CalculateShowOffSize makes the rectangles, and the caller then picks the Handle method that
 * fits their number, since these index the list without checking it. Each Handle method records
 * the middles through Put and returns the size and centre of the box. With two or three posts the
 * first is centred on the origin and the others are placed from it; a single one has its corner
 * there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>The ground that one post needs, in whole cells.</summary>
public record struct RectSize(int width, int height, string userId)
{
    public string assetId = "";
    public float angle;
}

/// <summary>Some ground of the square. Its position is the corner with the smallest x and z.</summary>
public readonly record struct RectCheck(int xSize, int zSize, (int x, int z) Position)
{
    public int Left => Position.x;
    /// <summary>
    /// One past the last cell, like Bottom, so neighbours that touch share this number without a
    /// conflict.
    /// </summary>
    public int Right => Position.x + xSize;
    public int Top => Position.z;
    public int Bottom => Position.z + zSize;

    /// <summary>Edges may touch.</summary>
    public bool IsNotConflict(RectCheck other) => Left >= other.Right || other.Left >= Right || Top >= other.Bottom || other.Top >= Bottom;
}

/// <summary>Puts the ground of up to three posts together. Each gets the middle of its part, and a number that counts down.</summary>
public static class SquareItemLandAreaSizeHelper
{
    const int Unknown = 6, Least = 4, Edge = 2, Gap = 2;

    /// <summary>The user's own post comes last.</summary>
    public static List<RectSize> _CalculateShowOffSize(List<SquareShowOffInfo> posts) =>
        [.. (posts ?? []).OrderBy(post => DataManager.IsMe(post.UserId)).Select(SizeOf)];

    static RectSize SizeOf(SquareShowOffInfo post)
    {
        string asset = ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId(post.ActionData?.preceding_id, post.ActionData?.resident_id, post.ShowData?.assest_id);
        var furniture = string.IsNullOrEmpty(asset) ? null : AssetConfig<PrivateRoomItem>.Get(asset).ConvertToFurniture();
        // A furniture size of 1 gives max(1 + 2, 4) = 4, a size of 5 gives 7, and no furniture
        // gives 6. Sizes aren't divided by 4 as in SquareFootprint.
        static int Side(int? size) => size is { } cells ? Math.Max(cells + Edge, Least) : Unknown;
        return new(Side(furniture?.xSize), Side(furniture?.zSize), post.UniqueId)
        {
            assetId = asset, angle = ShowOffPlayHelper.GetAnimDefaultDirection(asset, post.ActionData?.ResidentNodeId, false, default).Y,
        };
    }

    /// <param name="avatars">Gets everybody's place by their ids; may be null.</param>
    public static ((int x, int z) Size, (int x, int z) Centre) HandleSingleRectSize(List<RectSize> rects, Dictionary<string, (int, Vector3)> avatars)
    {
        var (width, height) = (rects[0].width, rects[0].height);
        Put(avatars, rects[0], 0, width / 2, height / 2);
        return ((width, height), (width / 2, height / 2));
    }

    public static ((int x, int z) Size, (int x, int z) Centre) HandleTwoRectSizes(List<RectSize> rects, Dictionary<string, (int, Vector3)> avatars)
    {
        var (first, second) = (rects[0], rects[1]);
        Put(avatars, first, 1, 0, 0);
        // The second goes to the right with its far edge level with the first's. For 6 by 6 and 4
        // by 4 its corner is (3, -1) and its middle (5, 1); the box is 10 by 6 around (2, 0).
        Put(avatars, second, 0, first.width / 2 + second.width / 2, first.height / 2 + second.height / 2 - second.height);
        return CalculateMaxBox([Around(first), At(second, first.width / 2, first.height / 2 - second.height)]);
    }

    public static ((int x, int z) Size, (int x, int z) Centre) HandleThreeRectSizes(List<RectSize> rects, Dictionary<string, (int, Vector3)> avatars)
    {
        var (first, second, third) = (rects[0], rects[1], rects[2]);
        // The other two stand side by side beyond the first, the second moved by Gap along z and
        // the third along x. For sides of 6, 4 and 6, left is -5 and far is 3, so the middles are
        // (-3, 7) and (4, 6), and the box is 12 by 12 around (1, 3).
        int left = (-second.width - third.width) / 2, far = first.height / 2;
        Put(avatars, first, 2, 0, 0);
        Put(avatars, second, 1, left + second.width / 2, far + second.height / 2 + Gap);
        Put(avatars, third, 0, left + second.width + third.width / 2 + Gap, far + third.height / 2);
        return CalculateMaxBox([Around(first), At(second, left, far + Gap), At(third, left + second.width + Gap, far)]);
    }

    public static ((int x, int z) Size, (int x, int z) Centre) CalculateMaxBox(List<RectCheck> rects)
    {
        if (rects is not { Count: > 0 })
            return default;
        var (left, top, right, bottom) = (rects.Min(r => r.Left), rects.Min(r => r.Top), rects.Max(r => r.Right), rects.Max(r => r.Bottom));
        return ((right - left, bottom - top), ((left + right) / 2, (top + bottom) / 2));
    }

    /// <summary>
    /// The height of a RectSize runs along z.
    /// </summary>
    static RectCheck At(RectSize rect, int x, int z) => new(rect.width, rect.height, (x, z));

    static RectCheck Around(RectSize rect) => At(rect, -rect.width / 2, -rect.height / 2);

    /// <summary>
    /// Replaces an entry with the same id. Index 0 goes to the last post, which is the user's own
    /// if present.
    /// </summary>
    static void Put(Dictionary<string, (int, Vector3)> avatars, RectSize rect, int index, int x, int z)
    {
        if (avatars != null)
            avatars[rect.userId] = (index, new(x, 0, z));
    }
}
