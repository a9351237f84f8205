using System;
using System.Collections.Generic;
using DovFramework;

// What a room earns.
public partial class RoomNet
{
    static ICallbackWaitResult<T> Ask<T>(string path, Dictionary<string, object> query = null) =>
        HttpUtility.CommonHttpGetRequest<T>(Us + path, query ?? []);

    static ICallbackWaitResult<T> Send<T>(string path, Dictionary<string, object> body) =>
        HttpUtility.CommonHttpPostRequest<T>(Us + path, body);

    /// <summary>Collects the energy of one cube. A refusal is shown here.</summary>
    public void OnPostRoomReceiveEnergy(string spaceId, int blockIndex, bool guideDrop, Action<bool, List<SeedItem>> callBack) =>
        PostDirect(Us + "energy/receive", new() { ["space_id"] = spaceId, ["block_index"] = blockIndex, ["guide_drop"] = guideDrop },
            call =>
        {
            if (callBack == null)
                return;
            if (!call.IsValid)
            {
                ShowError(call.Error);
                if (call.Error.code == ServiceBusCaller.ErrorCode.CollectEnergyMacLimit)
                    UIManager.Instance.ShowMessageWithKey("relationship_toast_guard_todaylimited");
                callBack(false, null);
                return;
            }
            var received = Read<PostRoomReceiveEnergyMsg>(call.Result);
            RoomUtil.UpdateInteractionFlowerInfo(received?.space_opt_res, false);
            callBack(true, received?.AddSeedItemList);
        });

    public void GetRoomEnergyDetail(string lastId, Action<bool, RoomData.RoomEnergyDetailInfo> action) =>
        Get(Us + "energy/record", new() { ["last_id"] = lastId }, reply =>
        {
            var page = reply.Success ? Read<RoomData.RoomEnergyDetailInfo>(reply.ResultStr) : null;
            if (page == null)
                YLog.Error("no energy record: " + reply.Async.Error.msg);
            action?.Invoke(page != null, page);
            ShowError(reply.Async.Error);
        });

    public void RequestFlowerGrowth(Action<RoomFlowerGrowthModel> onSuccess, Action onFail) =>
        Tell(Ask<RoomFlowerGrowthModel>("growth/my_growth"), onSuccess, onFail);

    public void RequestLevelInfo(Action<RoomLevelModel> onSuccess, Action onFail) =>
        Tell(Ask<RoomLevelModel>("xp/info", new() { ["space_id"] = Store.SpaceId }), onSuccess, onFail);

    static void Tell<T>(ICallbackWaitResult<T> wait, Action<T> onSuccess, Action onFail) => wait.completedResult += done =>
    {
        if (done.IsValid)
        {
            onSuccess?.Invoke(done.Result);
            return;
        }
        YLog.Error($"no {typeof(T).Name}: {done.Error}");
        onFail?.Invoke();
    };

    public ICallbackWaitResult<RoomFlowerGrowthDetailModel> RequestFlowerGrowthDetail(int type, string lastId) =>
        Send<RoomFlowerGrowthDetailModel>("growth/history", new() { ["type"] = type, ["last_id"] = lastId });

    public ICallbackWaitResult<RoomFlowerGrowthUpgradeModel> RequestUpgradeExpand(int upgradeToTargetNumber) =>
        Ask<RoomFlowerGrowthUpgradeModel>("growth/pay_upgrade_conf",
            upgradeToTargetNumber > 0 ? new() { ["upgrade_plot"] = upgradeToTargetNumber } : null);
}
