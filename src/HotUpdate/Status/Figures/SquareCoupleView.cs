/// <summary>Two people who belong together.</summary>
public class SquareCoupleView(SquareStatePostInfo item, Transform parent, SquareMdu squareMdu) : SquareStatePostView(item, parent, squareMdu)
{
    /// <summary>Playing now: the user's, the partner's, and what they do together.</summary>
    public (string Mine, string Others, string Together) CurrentAnimAssetInfo { get; private set; }

    public (ET_Avatar Mine, ET_Avatar Others) AvatarGroup { get; private set; }
    public (SquareBoundsInfo Mine, SquareBoundsInfo Others) BoundsGroup { get; private set; }

    /// <summary>They have no plate.</summary>
    public void SetNameBubbleActive(bool isShow) { }
}

public class SquareStatePostCoupleState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared);
