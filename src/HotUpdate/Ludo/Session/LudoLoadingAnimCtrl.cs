/*
 * Builds the animated logo under the scene's LogoRoot on first need and replays it on later calls.
 * InitLoadingAnim calls Make only while there is no logo; HideLoadingAnim switches the outer
 * object off and keeps both for the next time.
 */
namespace KivoroGame;

/// <summary>The game's sign on its home page. It plays whenever one comes there.</summary>
public class LudoLoadingAnimCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string LoadingAnimPath = "Assets/GameRes/Prefab/Scene/Ludo/LudoLoadingPrefab.prefab", LogoName = "LudoLoadingAnim", PlayBack = "PlayBack";

    SceneObject _ludoLoadingObj, _ludoLogoObj;

    public void InitLoadingAnim()
    {
        var root = LudoMdu.SceneMgr.LogoRoot;
        if (root == null)
            return;
        if (_ludoLogoObj == null)
        {
            // An earlier attempt may have left the outer object without a logo; it goes before a
            // new one is made.
            Utility.SafeDestroy(_ludoLoadingObj);
            Make(root.Transform);
        }
        if (_ludoLogoObj == null)
            return;
        _ludoLoadingObj.SetActive(true);
        _ludoLogoObj.SetActive(true);
        _ludoLogoObj.Get<Animator>().Alive()?.SetTrigger(PlayBack);
    }

    /// <summary>
    /// May stop halfway, so InitLoadingAnim checks the logo again afterwards. The logo hangs under
    /// the node "Camera" of the outer prefab, and its own prefab is found through the asset id
    /// "map_logo".
    /// </summary>
    void Make(Transform root)
    {
        _ludoLoadingObj = ResourcesMgr.InstantiateSync(LoadingAnimPath);
        var place = _ludoLoadingObj.Alive()?.Transform.FindDeep("Camera");
        string path = LudoMdu.CtrlGroup.LudoDataCtrl.GetAssetId("map_logo") is { Length: > 0 } asset ? AssetUtility.LoadAssetItemResourcePath(asset) : "";
        if (place == null || string.IsNullOrEmpty(path))
        {
            YLog.Error("LudoLoadingAnimCtrl InitLoadingAnim failed, assetId or assetPath is null");
            return;
        }
        _ludoLoadingObj.Transform.SetParent(root, false);
        _ludoLogoObj = ResourcesMgr.InstantiateSync(path);
        if (_ludoLogoObj == null)
            return;
        _ludoLogoObj.Name = LogoName;
        _ludoLogoObj.Transform.SetParent(place, false);
    }

    /// <summary>
    /// Hides the logo too, as it is a child; nothing happens before the first build.
    /// </summary>
    public void HideLoadingAnim() => _ludoLoadingObj.Alive()?.SetActive(false);

    /// <summary>The logo goes with it.</summary>
    public override void OnDispose() => Utility.SafeDestroy(_ludoLoadingObj);
}
