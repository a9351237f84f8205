using System.Collections.Generic;
using System.IO;
using System.Linq;

/// <summary>All squares that there are. Pages make them under ids of their own, and take them away.</summary>
public class SquareClusterMgr : Singleton<SquareClusterMgr>
{
    readonly Dictionary<string, SquareMdu> _mapSquareMduDic = [];
    readonly Dictionary<string, SkinGamePrefab> _mapSquareRootDic = [];
    readonly Dictionary<SquareMduType, int> _cacheCountDic = [];

    /// <summary>The one that has the id, else a new one, which runs when the call returns. Null when its scene can't be had.</summary>
    public SquareMdu CreateSquareMdu(string uniqueId, SquareMduType type, object parameters)
    {
        if (GetSquareMduById(uniqueId) is { } existing)
            return existing;
        _cacheCountDic[type] = GetCount(type) + 1;
        SkinGamePrefabMgr.Instance.Create<SkinGamePrefab>(0, SquareConstant.PrefabPath, default, root =>
        {
            if (root == null)
            {
                YLog.Error($"The square {uniqueId} has no scene");
                return;
            }
            root.SceneObject.Name = $"{Path.GetFileNameWithoutExtension(SquareConstant.PrefabPath)}_{uniqueId}";
            root.isUsePool = false;
            Game.MapSquareWorld.SetWorldParent(root.SceneObject);
            _mapSquareRootDic.TryAdd(uniqueId, root);
            var mdu = new SquareMdu(uniqueId, type);
            _mapSquareMduDic.TryAdd(uniqueId, mdu);
            mdu.Init(parameters?.ToSquareDataModel());
        }, E_ResLoadType.Sync, 0);
        return GetSquareMduById(uniqueId);
    }

    public SquareMdu GetSquareMduById(string uniqueId) => uniqueId == null ? null : _mapSquareMduDic.GetValueOrDefault(uniqueId);

    public SkinGamePrefab GetSquareRootById(string uniqueId) => uniqueId == null ? null : _mapSquareRootDic.GetValueOrDefault(uniqueId);

    /// <summary>How many of the kind were ever made.</summary>
    public int GetCount(SquareMduType type) => _cacheCountDic.GetValueOrDefault(type);

    public int GetAllActiveCount() => _mapSquareMduDic.Values.Count(mdu => mdu.MduRunning);

    public int GetActiveCount(SquareMduType type) => _mapSquareMduDic.Values.Count(mdu => mdu.MduRunning && mdu.MduType == type);

    public void DisposeSquareMdu(string uniqueId)
    {
        if (string.IsNullOrEmpty(uniqueId) || !_mapSquareMduDic.Remove(uniqueId, out var mdu))
            return;
        try
        {
            mdu.Dispose();
        }
        finally
        {
            if (_mapSquareRootDic.Remove(uniqueId, out var root) && root != null)
                root.SetDead(0, 0);
        }
    }

    /// <summary>The one that runs, else any; null without one.</summary>
    internal SquareMdu Main => _mapSquareMduDic.Values.Where(mdu => mdu.MduType == SquareMduType.MapSquare).MaxBy(mdu => mdu.MduRunning);
}

public static class SquareClusterMgrExtension
{
    /// <summary>The map square; null without one.</summary>
    public static SquareMdu GetMainMapSquareMdu(this SquareClusterMgr manager) => manager.Main;

    /// <summary>Knows where the user is, for all squares; null without one.</summary>
    public static SquareMdu GetAmusementParkMdu(this SquareClusterMgr manager) => manager.GetSquareMduById(SquareConstant.AmusementParkModuleFlag);
}

public partial class UpdateResLoadModel
{
    partial void AskSquare(ref bool isShown) => isShown = SquareClusterMgr.Instance.GetMainMapSquareMdu() is { MduRunning: true };
}
