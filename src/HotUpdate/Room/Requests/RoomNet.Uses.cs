using System;

// How one can be in a room: a menu of states.
public partial class RoomNet
{
    ServiceBusCaller.AsyncService statusPage;

    public void GetStatusCategoryList(string spaceUserid, Action<RoomStatusMsg.RoomStatusMenuMsg> onSuccess, Action<string> onFailed) =>
        GetOf(Assets + "getspacestatemenu", new() { ["space_userid"] = spaceUserid }, onSuccess, onFailed);

    /// <summary>Only the newest question is answered.</summary>
    public void GetStatusCategoryDetailList(
        int menuId, long menuUnitVersion, string category, long lastId, int data_flag, Action<RoomStatusMsg.RoomStatusMenuDetailMsg> onSuccess, Action<string> onFailed)
    {
        statusPage = null;
        if (lastId == NoMorePages)
            return;
        ServiceBusCaller.AsyncService asked = null;
        asked = statusPage = GetOf<RoomStatusMsg.RoomStatusMenuDetailMsg>(
            Assets + "getspacestateasset",
            new() { ["menu_id"] = (long)menuId, ["menu_unit_version"] = menuUnitVersion, ["category"] = category ?? "", ["last_id"] = lastId, ["data_flag"] = data_flag },
            page => Tell(onSuccess, page), why => Tell(onFailed, why));

        void Tell<T>(Action<T> whom, T what)
        {
            if (statusPage == asked)
                whom(what);
        }
    }
}
