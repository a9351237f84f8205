/*
 * Describes a piece of furniture in cells and works out how it may be combined with others.
 * FurnitureConf takes its raw fields from PrivateRoomJsonCopy and derives sizes, stacking flags
 * and the murmur settings from them. The flags and the murmur settings are worked out on first
 * read and then kept, so the fields they rest on must be filled before that. FurnitureSize joins a
 * main box and an optional second one into one bounding box.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static App.Data.Models.StackType;

namespace App.Data.Models;

[Flags]
public enum StackType
{
    None = 0,
    CanStackBelow = 1,
    CanStackUpper = 2,
    CanBeHung = 4,
    CanHangSomething = 8,
    CanStickNote = 16,
    IsCube = 32,
    IsNote = 64,
    IsPier = 128,
    IsRealNote = 512,
    /// <summary>
    /// Means "worked out, and nothing applies", which None can't say because None marks flags that
    /// aren't worked out yet.
    /// </summary>
    Nothing = 16384,
    CanHasChildOnSide = CanHangSomething | CanStickNote,
    /// <summary>
    /// A mask for parents: CanStackBelow lets things stand on it. CanBeChild is its counterpart,
    /// where CanStackUpper lets it stand on something. Test masks with "!= 0" to ask for at least
    /// one of the flags.
    /// </summary>
    CanHasChild = CanHasChildOnSide | CanStackBelow,
    CanBeChild = CanStackUpper | CanBeHung,
}

/// <summary>A place or a size in a room's cells; y is up.</summary>
public record struct Cells(int x, int y, int z)
{
    // Written along with a position; nobody reads them.
    public readonly float magnitude => MathF.Sqrt(sqrMagnitude);
    public readonly int sqrMagnitude => x * x + y * y + z * z;

    public static Cells operator +(Cells a, Cells b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Cells operator -(Cells a, Cells b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public readonly Vector3 ToVector() => new(x, y, z);
}

/// <summary>A box, and a second one by its offset from the first one's corner.</summary>
public struct FurnitureSize
{
    public Cells Size, AddSize, AddPosition;

    // Around both.
    public readonly Cells BoundPosition => new(Math.Min(AddPosition.x, 0), Math.Min(AddPosition.y, 0), Math.Min(AddPosition.z, 0));
    public readonly Cells BoundSize =>
        new(Bound(Size.x, AddSize.x, AddPosition.x), Bound(Size.y, AddSize.y, AddPosition.y), Bound(Size.z, AddSize.z, AddPosition.z));

    /// <summary>
    /// The far end minus the near end along one axis. Size 4 with a second box of 2 at offset -1
    /// gives max(4, 1) + 1 = 5; a box of 3 at offset 3 gives max(4, 6) - 0 = 6.
    /// </summary>
    static int Bound(int size, int added, int offset) => Math.Max(size, offset + added) - Math.Min(offset, 0);
}

/// <summary>A murmur's picture: x of the font size is the largest, the margins are pixels of the picture.</summary>
public class MutterBubbleConfig
{
    public Vector2 FontSize;
    public Vector4 margins;
    public Vector4 wsMargins;
}

public class FurnitureConf : Cfg.PrivateRoomJsonCopy
{
    const int OnWall = 1, Standing = 2, Pier = 22, Murmur = 9, Tipped = 1;

    StackType _stackType;
    MutterBubbleConfig mutterBubbleConfig;

    public List<string> ExhibitionStandPaths;

    public Cells size => new(xSize, ySize, zSize);
    public Cells addSize => new(xAddSize, yAddSize, zAddSize);
    public Cells addPosition => new(xAddPosition, yAddPosition, zAddPosition);
    public FurnitureSize allSize => new() { Size = size, AddSize = addSize, AddPosition = addPosition };

    /// <summary>
    /// A standing thing is flat when it has no height, a hanging one when it has no depth along x.
    /// A faceDirection of 3 has both bits and counts as standing here.
    /// </summary>
    public bool IsZeroThick => (faceDirection & Standing) != 0 ? ySize == 0 : xSize == 0;
    public bool IsCube => (StackType & StackType.IsCube) != 0;
    public int Direction => faceDirection;

    /// <summary>What can stand on it, hang on it or stick to it, and where it goes itself.</summary>
    public StackType StackType => _stackType != None ? _stackType : _stackType = FindStackType() is var found and not None ? found : Nothing;

    StackType FindStackType()
    {
        // Plain means without a second box. Only plain things with a tip of 1 take notes through
        // this flag.
        bool isPlain = addSize == default, takesNotes = isPlain && tip == Tipped;
        var found = None;
        // A second box costs a cube everything that others could use; it can then only stand on
        // something itself.
        if (furnitureType is "cube" or "clothing")
            found = isPlain ? CanStackBelow | CanStackUpper | CanHangSomething | CanStickNote | StackType.IsCube : CanStackUpper | StackType.IsCube;
        if (functionType == Pier)
            found |= IsPier;
        if ((faceDirection & OnWall) != 0)
        {
            found |= CanBeHung;
            bool isFlat = (faceDirection & Standing) == 0 && xSize == 0;
            if (isFlat)
                found |= IsNote;
            // A real note takes no notes, even with a tip of 1. With faceDirection 1 and xSize 0
            // it ends as CanBeHung, IsNote and IsRealNote: 4 + 64 + 512 = 580.
            if (isFlat && furnitureType == "note")
                found |= IsRealNote;
            else if (takesNotes)
                found |= CanStickNote;
        }
        if ((faceDirection & Standing) != 0)
        {
            if (takesNotes)
                found |= CanHangSomething | CanStickNote;
            // Bearing others needs a plain shape, while standing on others doesn't.
            if (isPlain && canStackBelow)
                found |= CanStackBelow;
            if (canStackUpper)
                found |= CanStackUpper;
        }
        return found;
    }

    /// <summary>Null for what shows no murmurs.</summary>
    public MutterBubbleConfig GetMutterBubbleConfig()
    {
        if (functionType != Murmur)
            return null;
        // Parsed once and handed out as the same object each time; empty functionParams give null
        // as well.
        if (mutterBubbleConfig == null && !string.IsNullOrEmpty(functionParams))
            mutterBubbleConfig = Json.Read<MutterBubbleConfig>(functionParams);
        return mutterBubbleConfig;
    }

    /// <summary>
    /// A shallow copy: lists are shared with the source, and flags already worked out come along,
    /// so changing faceDirection or sizes on the copy doesn't renew them.
    /// </summary>
    public FurnitureConf Clone() => (FurnitureConf)MemberwiseClone();
}

public class ClimateConf : Cfg.RoomClimate;
