/// <summary>A list to try lists with, whose first cell is of another kind.</summary>
public class MutiLoopVerticalScrollRect : MultiTypeVerticalScrollRect, MultiTypeScrollPrefabTypeSource
{
    /// <summary>
    /// Head is both the path of the template and the name it is registered under; Cell is a name
    /// alone.
    /// </summary>
    const string Head = "floating/prefab/Item/FloatingBottlesListItem_Big", Cell = "Cell";

    SceneObject _loopPrefabTemplate, _specialHeadGo;

    public void Init(int totalCount, bool isRefresh)
    {
        // The templates are made and registered on the first call; later calls just set the size
        // again.
        if (_loopPrefabTemplate == null)
        {
            RegisterPrefab(_loopPrefabTemplate = Make(UITypeConst.GetPrefabUrl(typeof(KivoroFramework.Test1ScrollItem))), Cell);
            RegisterPrefab(_specialHeadGo = Make(Head), Head);
            PrefabTypeSource = this;
        }
        EnsureSize(totalCount, isRefresh);
    }

    /// <summary>
    /// The names must be those registered in Init: index 0 gives Head, 1 and up give Cell.
    /// </summary>
    public string GetPrefabName(int index) => index == 0 ? Head : Cell;

    /// <summary>What has no template is an empty cell.</summary>
    SceneObject Make(string path)
    {
        var made = path == null ? null : ResourcesMgr.InstantiateSync(UITypeConst.Folder + path + ".prefab");
        if (made == null)
            made = new("Cell", ui: true);
        // A template stays hidden, as it is there to be copied and is no row itself.
        made.SetActive(false);
        made.Transform.SetParent(Transform, keepWorld: false);
        return made;
    }
}
