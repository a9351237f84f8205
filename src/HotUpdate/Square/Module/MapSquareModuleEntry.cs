/*
 * Ties the life of the map square's page to one square in SquareClusterMgr. OnEnter makes the id
 * and the square, and OnExit disposes of it by that id. While there is no square, resume and pause
 * pass it over.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>Serves the page of the map square. Each has a square of its own.</summary>
public class MapSquareModuleEntry : NABaseModuleEntry
{
    readonly EnterMapSquareParameters _enterMapSquareParameters;
    SquareMdu _mapSquareMdu;
    string _SquareUniqueId;

    /// <summary>
    /// Empty JSON, or JSON that reads as null, gives default parameters, so the field isn't null
    /// afterwards.
    /// </summary>
    public MapSquareModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId) =>
        _enterMapSquareParameters = (string.IsNullOrEmpty(jsonParams) ? null : Json.Read<EnterMapSquareParameters>(jsonParams)) ?? new();

    protected override string[] Templates => [SquareConstant.PrefabPath];

    public override void OnEnter()
    {
        // GetCount doesn't fall when a square goes, so ids aren't used twice: MainSquareModule_0,
        // then MainSquareModule_1.
        _SquareUniqueId = $"{SquareConstant.MainSquareModuleFlag}_{SquareClusterMgr.Instance.GetCount(SquareMduType.MapSquare)}";
        _mapSquareMdu = SquareClusterMgr.Instance.CreateSquareMdu(_SquareUniqueId, SquareMduType.MapSquare, _enterMapSquareParameters);
        if (_mapSquareMdu != null)
            _mapSquareMdu.Model.EnterMapSquareParameters = _enterMapSquareParameters;
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
    }

    public override void OnResume() => _mapSquareMdu?.OnResume();

    public override void OnPause()
    {
        _mapSquareMdu?.OnPause();
        _enterMapSquareParameters.UserId = null;
    }

    public override void OnExit()
    {
        SquareClusterMgr.Instance.DisposeSquareMdu(_SquareUniqueId);
        _mapSquareMdu = null;
    }
}
