public enum SquareItemType
{
    None, SquareShowOff, SquareUser, SquareFloating, SquareEmptyItem, SquarePlimmo, SquareStatePost, IntimateUserFocus,
}

/// <summary>Something that stands on the square.</summary>
public interface ISquareItemBase
{
    SquareItemType ItemType { get; }

    /// <summary>Under which the square keeps it.</summary>
    string UniqueId { get; }

    /// <summary>Its place in the order of the square.</summary>
    int SlotsIndex { get; }

    /// <summary>How much ground it takes, in cells.</summary>
    Cells Size { get; }
}
