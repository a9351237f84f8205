/// <summary>Goes on at once.</summary>
public class AmusementParkInitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // The push happens inside OnCreate, after the base setup, so the waiting node is asked for
        // without any input here.
        Push(SquareBusinessNodeType.AmusementParkWaitInputNode, null);
    }
}

/// <summary>
/// Its own work ends on creation: it has the UI manager clear and pushes no further node.
/// </summary>
public class AmusementParkQuitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkQuitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        UIManager.Instance.Clear(0);
    }
}
