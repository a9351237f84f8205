/*
 * Fetches the kinds of status a user can take on in a room, and page by page the entries of one
 * kind, both through `GetOf`.
 */
using System;

// How one can be in a room: a menu of states.
public partial class RoomNet
{
    public void GetStatusCategoryList(Lifetime life, string spaceUserid, Action<Answer<RoomStatusMsg.RoomStatusMenuMsg>> then) =>
        GetOf(life, Assets + "getspacestatemenu", new() { ["space_userid"] = spaceUserid }, then);

    public void GetStatusCategoryDetailList(
        Lifetime life, int menuId, long menuUnitVersion, string category, long lastId, int data_flag, Action<Answer<RoomStatusMsg.RoomStatusMenuDetailMsg>> then)
    {
        // After the last page nothing is sent and `then` isn't called, so a caller mustn't wait
        // for it.
        if (lastId != NoMorePages)
            GetOf(life, Assets + "getspacestateasset",
                new() { ["menu_id"] = (long)menuId, ["menu_unit_version"] = menuUnitVersion, ["category"] = category ?? "", ["last_id"] = lastId, ["data_flag"] = data_flag,
                    [EconomicSwitch] = GlobalNet.EconomicSwitch }, then);
    }
}
