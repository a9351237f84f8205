using System.Collections.Generic;
using System.Linq;

/// <summary>Fetches the files of the card that is being put on, one card at a time. The card shows that it waits.</summary>
public class CurResLoaderHandle
{
    public string id;
    public PackageDownloader operation;

    public bool CheckIsDone() => operation == null || operation.IsDone;

    public bool CheckLoaderStatus() => operation is { Succeeded: true };

    /// <returns>Whether everything is here already.</returns>
    public bool LoadRes(string cardId, List<string> assetIds)
    {
        CancelLoadRes(id);
        id = cardId;
        operation = null;
        List<string> missing = [.. assetIds.Select(a => AssetUtility.LoadAssetItemResourcePath(a, 0)).Where(p => p != "" && ResourcesMgr.HasAsset(p) && !ResourcesMgr.HasLocalCache(p))];
        if (missing.Count == 0 || ResourcesMgr.CreateBundleDownloader(missing) is not { TotalCount: > 0 } begun)
            return true;
        operation = begun;
        NativeUtil.SendNaLoading(true, cardId);
        begun.Finished = _ =>
        {
            if (operation == begun)
                NativeUtil.SendNaLoading(false, cardId);
        };
        begun.Begin();
        return false;
    }

    public void CancelLoadRes(string cardId)
    {
        if (cardId != id || CheckIsDone())
            return;
        var running = operation;
        operation = null;
        running.Cancel();
        NativeUtil.SendNaLoading(false, cardId);
    }
}
