using System;
using System.Numerics;

namespace KivoroFramework;

public enum ArrowHorizontalDirection { Left, Right }

/// <summary>On which side of the bubble its arrow is.</summary>
public enum ArrowVerticallDirection { Top, Buttom }

/// <summary>Where a bubble grows to from its place.</summary>
public enum TheAddType { Add2Right, Add2Left, Add2Double }

/// <summary>What a tip bubble says, and how it stands.</summary>
public class UIBubbleParam
{
    /// <summary>A key, or the text itself.</summary>
    public string theText = "";

    public ArrowHorizontalDirection HorizontalDir = ArrowHorizontalDirection.Right;
    public ArrowVerticallDirection VerticalDir = ArrowVerticallDirection.Buttom;

    /// <summary>From the edge that the bubble doesn't grow to; from the middle if it grows to both.</summary>
    public float theSpace = 105;

    public TheAddType theAddType = TheAddType.Add2Left;
    public bool isShowEffect = true;
    public Action ClickAction, DestroyAction;
    public float MaxWidth = 532;

    /// <summary>Below 1 all lines show.</summary>
    public int TxtMaxLine = -1;

    /// <summary>Shows what the bubble's template says instead; only the click action counts.</summary>
    public bool IsDefault;

    /// <summary>A place in the world that the arrow points to; zero for none.</summary>
    public Vector3 ArrowPosition;
}
