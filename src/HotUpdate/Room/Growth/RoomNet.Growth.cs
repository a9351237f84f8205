/*
 * Sends the requests about a room's energy, growth and level. Collecting energy is a post whose
 * answer is handled here, errors included; the others go through Lifetime.Fetch, which gets the
 * caller's handler to pass the answer to.
 */
using System;
using System.Collections.Generic;

// What a room earns.
public partial class RoomNet
{
    /// <summary>Collects the energy of one cube. A refusal is shown here.</summary>
    public void OnPostRoomReceiveEnergy(string spaceId, int blockIndex, bool guideDrop, Action<bool, List<SeedItem>> callBack) =>
        PostDirect(Us + "energy/receive", new() { ["space_id"] = spaceId, ["block_index"] = blockIndex, ["guide_drop"] = guideDrop ? 1 : 0 },
            call =>
        {
            // Without a callback nothing below happens either: no error is shown and no flower is
            // updated.
            if (callBack == null)
                return;
            if (!call.IsValid)
            {
                ShowError(call.Error);
                // This one refusal gets a message of its own, after the general one.
                if (call.Error.code == ServiceBusCaller.ErrorCode.CollectEnergyMacLimit)
                    UIManager.Instance.ShowMessageWithKey("relationship_toast_guard_todaylimited");
                callBack(false, null);
                return;
            }
            var received = Read<PostRoomReceiveEnergyMsg>(call.Result);
            // An answer that can't be read as an object may leave this null. The caller still
            // hears true then, with a null list, so it must allow for that.
            RoomUtil.UpdateInteractionFlowerInfo(received?.space_opt_res, false);
            callBack(true, received?.AddSeedItemList);
        });

    public void GetRoomEnergyDetail(Lifetime life, string lastId, Action<Answer<RoomData.RoomEnergyDetailInfo>> then) =>
        life.Fetch(Us + "energy/record", new { last_id = lastId }, then);

    public void RequestFlowerGrowth(Lifetime life, Action<Answer<RoomFlowerGrowthModel>> then) => life.Fetch(Us + "growth/my_growth", null, then);

    public void RequestLevelInfo(Lifetime life, Action<Answer<RoomLevelModel>> then) => life.Fetch(Us + "xp/info", new { space_id = Store.SpaceId }, then);

    public void RequestFlowerGrowthDetail(Lifetime life, int type, string lastId, Action<Answer<RoomFlowerGrowthDetailModel>> then) =>
        life.Fetch(Us + "growth/history", new { type, last_id = lastId }, then, byPost: true);

    /// <summary>
    /// With a target of 0 or less no plot is named and the request goes out without parameters.
    /// </summary>
    public void RequestUpgradeExpand(Lifetime life, int upgradeToTargetNumber, Action<Answer<RoomFlowerGrowthUpgradeModel>> then) =>
        life.Fetch(Us + "growth/pay_upgrade_conf", upgradeToTargetNumber > 0 ? new { upgrade_plot = upgradeToTargetNumber } : null, then);
}
