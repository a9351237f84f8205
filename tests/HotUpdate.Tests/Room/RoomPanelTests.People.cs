using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace HotUpdate.Tests;

// Lists of who is here, who was, and who wants to be.
public partial class RoomPanelTests
{
    const string Mates = "api/proxy/userspace/roommate/";

    static readonly Dictionary<string, Action<RoomPanelTests>> peoplePages = new()
    {
        ["people"] = t =>
        {
            t.Fill();
            t.OnServer(Mates + "new_apply_count", new { count = 2 });
            t.Open(UIType.RoomVisitorListPanel);
            Until(() => t.Visitors.viewRef.RequestNumRoot.ActiveSelf);
            t.WaitForFaces();
        },
        ["nobody"] = t =>
        {
            t.Room.GetRoomInfo<RoomInfoNew>().UserAvatarInfos.RemoveAt(1);
            t.OnServer(Mates + "new_apply_count", new { count = 0 });
            t.Open(UIType.RoomVisitorListPanel);
        },
        ["seeing out"] = t =>
        {
            t.OnServer(Mates + "new_apply_count", new { count = 0 });
            t.Open(UIType.RoomVisitorListPanel);
            t.Tap(t.RowOf("leo").BtnRemove);
            Frame(15);
        },
    };

    RoomVisitorListPanel Visitors => Panels.GetUI<RoomVisitorListPanel>(UIType.RoomVisitorListPanel);

    RoomVisitorPanel_Item RowOf(string user) => Visitors.GetAllInChildren<RoomVisitorPanel_Item>().Find(row => row.uid == user);

    /// <summary>Two live here, two visit.</summary>
    void Fill()
    {
        var room = Room.GetRoomInfo<RoomInfoNew>();
        foreach (var (id, name, picture, livesHere) in new[] { ("ivy", "Ivy", "hat_beret.png", 1), ("theo", "Theodora-Maximiliane of Hill", "hair_buns.png", 0), ("yu", "小雨", "hair_buns.png", 1) })
        {
            room.UserAvatarInfos.Add(new() { userid = id, IsRoommate = livesHere });
            Room.RoomData.GetUserInfos().Add(new() { userid = id, nickname = name, profile = pictures.Address + picture, is_bff = livesHere, vip_type = 1 - livesHere });
        }
    }

    void WaitForFaces() => Until(() => Panels.CommonLayer.GetAllInChildren<RoomVisitorPanel_Item>().All(row => row.iconImg.Sprite != null));
}
