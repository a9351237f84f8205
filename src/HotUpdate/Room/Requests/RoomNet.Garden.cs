using System;
using System.Linq;
using DovFramework;

// The garden and what the room earns.
public partial class RoomNet
{
    public void PostSaveFlowerMsg(Action<bool> action, bool isFromGuide)
    {
        var flowers = CloneUtility.DeepCopyWithJsonConvert(Store.GetRoomInfo<RoomInfoNew>())?.Flowers ?? [];
        var body = new FlowerInfoSendMsg
        {
            flowers = [.. flowers.Select(f => new SaveFlowerMsg(f))], space_id = Store.SpaceId, guide_mature = isFromGuide ? 1 : 0,
        };
        Post(Us + "flower/save", body, reply =>
        {
            if (!reply.Success)
            {
                ShowError(reply.Async.Error);
                action?.Invoke(false);
                return;
            }
            var saved = Read<FlowerInfoReceiveMsg>(reply.ResultStr);
            if (saved != null && saved.space_id == Store.SpaceId)
                TakeGarden(saved);
            action?.Invoke(saved != null);
        });
    }

    static void TakeGarden(FlowerInfoReceiveMsg saved)
    {
        if (Store.PersonalRoomData is { } room)
        {
            room.flower_score_upgrade_tip = saved.flower_score_upgrade_tip;
            Messenger.Broadcast(MsgType.RefreshFlowerScoreUpTip);
            if (room.get_space_timestamp < saved.get_space_timestamp)
            {
                (room.FlowerInfos ??= new()).flower_detail_new = saved.change_flower;
                if (saved.add_seed_list is { Count: > 0 })
                    UIManager.Instance.ShowMessageWithKey("mine_kzone_flowers_toast_flowerstoseeds");
            }
        }
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
    }

    public ICallbackWaitResult<FlowerConfigResponse> GetFlowerConfig() =>
        HttpUtility.CommonHttpGetRequest<FlowerConfigResponse>(Us + "flower/config", []);

    public ICallbackWaitResult<CoupleSpaceConfigResponse> GetCoupleSpaceConfig() =>
        HttpUtility.CommonHttpGetRequest<CoupleSpaceConfigResponse>(Us + "mile/couple_space_guide_config", []);

    public void GetRoomBuffInfo(string spaceId, Action<bool, RoomData.GetBuffInfo> action) =>
        Get(Us + "buff/get", new() { ["space_id"] = spaceId }, reply =>
    {
        var (buff, error) = (reply.Success ? Read<RoomData.GetBuffInfo>(reply.ResultStr) : null, reply.Async.Error);
        action?.Invoke(buff != null, buff);
        ShowError(error);
    });
}
