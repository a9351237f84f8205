/// <summary>The page with people from nearby. There is only one: the newest.</summary>
public class AmusementParkModuleEntry : NABaseModuleEntry
{
    /// <summary>
    /// Null before OnEnter and after CloseSquare.
    /// </summary>
    SquareMdu _CurMdu;

    public static AmusementParkModuleEntry Instance { get; private set; }

    /// <summary>
    /// The former entry's square goes before this one creates its own under the same flag in
    /// OnEnter.
    /// </summary>
    public AmusementParkModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        Instance?.CloseSquare();
        Instance = this;
    }

    protected override string[] Templates => [SquareConstant.PrefabPath];

    public override void OnEnter()
    {
        AppLogger.LogModuleEntry("AmusementParkModuleEntry LifeCycle", "");
        AppBoot.AppBoot.Instance.Alive()?.SetBgCameraColor();
        HomePageInitialize.Initialize();
        _CurMdu = SquareClusterMgr.Instance.CreateSquareMdu(SquareConstant.AmusementParkModuleFlag, SquareMduType.AmusementPark, null);
    }

    public override void OnResume()
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        _CurMdu?.OnResume();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.square_page);
    }

    public override void OnPause()
    {
        _CurMdu?.OnPause();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.square_page);
    }

    public override void OnExit()
    {
        CloseSquare();
        // A newer entry may already hold Instance; clearing it then would lose the newer one.
        if (Instance == this)
            Instance = null;
    }

    void CloseSquare()
    {
        // Squares are disposed by a flag that entries share. When a replaced entry exits late, its
        // _CurMdu is already null, so it returns here and does not dispose the newer entry's
        // square.
        if (_CurMdu == null)
            return;
        _CurMdu = null;
        SquareClusterMgr.Instance.DisposeSquareMdu(SquareConstant.AmusementParkModuleFlag);
    }
}
