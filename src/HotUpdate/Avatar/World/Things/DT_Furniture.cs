/*
 * Loads the model of a piece of furniture whenever its data changes. Load looks up the paths of
 * the asset and builds either one model or, through LoadParts, one put together from several
 * prefabs. Both check after waiting that the result is still of use before they call Settle.
 */
using System.Collections.Generic;
using System.Threading.Tasks;

public class DT_Furniture(int skinId, string assetId) : DT_AnimatedThing(skinId, assetId)
{
    public CM_Furniture com => (CM_Furniture)Component;

    protected override float CacheTime => com.skinCachTime;

    public override void OnChange(object param)
    {
        YLog.Debug("furniture asset id changed: " + assetId);
        Component.Run(Load);
    }

    async Task<bool> Load()
    {
        if (AssetUtility.LoadAssetItemResourcePathList(assetId) is not { Count: > 0 } paths)
        {
            YLog.Error("warning!!! asset path is empty in dt_furniture:" + assetId);
            return false;
        }
        // Parts are built only when there are several paths and the check finds them all prefabs;
        // otherwise paths[0] alone is loaded, whatever else the list holds.
        if (paths.Count > 1 && GameUtility.CheckListAllPrefab(paths))
            return await LoadParts(GameUtility.MakeAssetResPath(paths));
        var model = await SkinFurnitureModelMgr.Instance.CreateUni<SkinFurnitureModel>(skinId, paths[0], Pos, E_ResLoadType.Async, true, 0);
        if (model == null || !IsWanted(model))
            return false;
        Settle();
        await Loop.NextFrame();
        return true;
    }

    async Task<bool> LoadParts(string joined)
    {
        var model = await SkinFurnitureModelMgr.Instance.CreateUni<SkinMultiFurnitureModel>(skinId, joined, Pos, E_ResLoadType.Async, false, 0);
        if (model == null)
            return false;
        // Turns the completion callback into a task, so that Settle runs only after the parts are
        // reported done.
        var all = new TaskCompletionSource();
        model.CreateMultiModel(joined, all.SetResult);
        await all.Task;
        if (Component.IsGone)
            return false;
        Settle();
        return true;
    }
}

public class CM_Furniture : CM_FixedThing<DT_Furniture>
{
    public float skinCachTime { get; set; } = 10;
}
