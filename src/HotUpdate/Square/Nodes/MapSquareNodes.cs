/// <summary>
/// Holds the plain nodes at the ends of the map square's flow: an empty one, an entry that pushes
/// the waiting node once created, and an exit. The exit clears the UI in OnCreate and pops the
/// module in OnResume.
/// </summary>
public class MapSquareEmptyNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareEmptyNode;
}

/// <summary>Goes on at once.</summary>
public class MapSquareInitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Push(SquareBusinessNodeType.MapSquareWaitInputNode, null);
    }
}

/// <summary>Leaves the page.</summary>
public class MapSquareQuitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareQuitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        UIManager.Instance.Clear(0);
    }

    public override void OnResume()
    {
        base.OnResume();
        // Set before the module is popped, so that going back meanwhile is answered here.
        Front.Back(OnHandleBack);
        NAModuleMgr.Instance.PopModule(null);
    }

    public override void OnPause()
    {
        base.OnPause();
    }

    /// <summary>It is leaving already.</summary>
    static bool OnHandleBack() => true;
}
