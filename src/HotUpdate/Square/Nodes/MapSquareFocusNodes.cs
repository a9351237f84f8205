public enum GestureType { click, swipe }

public class MapSquareFocusNodeCreateData
{
    public SquareShowOffInfo SquareShowOffInfo;
    public GestureType GestureType;
    public bool NeedOpenEchoDetailPanel;
}

public class MapSquareUserFocusNodeCreateData
{
    public SquareUserInfo SquareUserInfo;
    public GestureType GestureType;
}

/// <summary>Near a post. To come.</summary>
public class MapSquareFocusNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareFocusNode;
}

/// <summary>Near somebody without a post. To come.</summary>
public class MapSquareUserFocusNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareUserFocusNode;
}
