/*
 * Seats two to eleven made-up people on a grid in a voice room and needs no server for it. Each
 * change of the number or the place runs Show, which closes the old room, builds a new one from a
 * template, waits for its resources and only then puts the people in. The field room holds the
 * current one: Show compares with it after the wait, the buttons act on it, and Update drives it
 * in each frame.
 */
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using Google.Protobuf;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;
using Kivoro.Liveroom.Protobuf;
using VoiceRooms;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;

/// <summary>The stage of a room to talk in: people in their circles, one of them pointed at.</summary>
[Description("People in their circles, as in a voice room")]
public class sc_test_general_voice_room : Bench
{
    /// <summary>
    /// Three seats to a row: X is 1, 7 or 13, and the eleventh person has Y 18. Counted on from
    /// there, sides of 5 end at 18 of 19 columns and 23 of 24 rows, so more people or a larger step
    /// need a larger grid.
    /// </summary>
    const int Rows = 24, Columns = 19, Side = 5, Step = 6, Most = 11;
    static readonly string[] places = ["fire", "tea", "roof", "sea", "party"];

    readonly List<string> acts = ["card_laugh", "card_wave", "home_tea", "photo_held_up"];
    GeneralRoomMdu room;
    int people = 7, place;

    /// <summary>
    /// All is true of no seats at all, so the count must match too, or a room still loading would
    /// pass as settled.
    /// </summary>
    public override bool IsSettled => room?.CtrlGroup.SeatCtrl.GetAllSeatObj().Values.All(static s => s.AvatarCtrl.Avatar is { } who && who.IsSkinComplete() && who.Transform.LocalScale.X == 1) == true && room.CtrlGroup.SeatCtrl.GetAllSeatObj().Count == people;

    protected override void Build()
    {
        Panel.Slider("People", 2, Most, people, value =>
        {
            people = (int)value;
            Show();
        });
        Panel.Choice("Place", places, 0, chosen =>
        {
            place = chosen;
            Show();
        });
        Panel.Button("They change seats", () => room.CtrlGroup.SeatCtrl.HandlePlayerChangeSeat(0, 1));
        Panel.Button("Point at somebody", () => room.CtrlGroup.GameCtrl.OnUpdateSelectPlayer(["1"]));
        foreach (string act in acts)
            Panel.Button(act, () => room.CtrlGroup.SeatCtrl.GetSeatById(0).AvatarCtrl.PlayProp(act, "0", null, true, false, true));
        this.Life.OnEnd(Close);
        Show();
    }

    void Close()
    {
        room?.Dispose();
        room = null;
    }

    async void Show()
    {
        Close();
        // The local name stays with this room while the field may move on to a newer one during
        // the wait.
        var shown = room = new GeneralRoomMdu { VoiceRoomMdu = new() };
        var seats = new TemplatePlayerSeat { LengthTotal = Rows, WidthTotal = Columns };
        for (int i = 0; i < people; i++)
            seats.PlayerSeats.Add(new TemplatePlayerSeatItem { Seat = (uint)i, Length = Side, Width = Side, X = 1 + i % 3 * Step, Y = i / 3 * Step });
        // Template id 1 comes again in the scenes below, which tie this template to the picture of
        // the place.
        var template = new TopicTemplateInfo { TopicTemplate = new() { Seats = seats, TopicTemplateId = 1 } };
        shown.VoiceRoomMdu.Model.Take(VoiceRoomEnterParams.Of(new RoomBaseInfo { RoomExt = new() { TempBytes = template.ToByteString() } }));
        shown.Model = new();
        shown.CtrlGroup = new(shown);
        shown.Model.Init(shown);
        shown.Model.SetConfigData(new()
        {
            TopicTemplateScenes = { new TopicTemplateScene { TopicTemplateId = 1, AssetId = "voice_place_" + places[place], NameCardType = place is 1 or 3 ? 2u : 1u } },
            GameAssetInfos = { new GameAssetInfo { AssetKey = "anim_kivchat_idle01", AssetId = "22092816275001010000012" } },
        });
        shown.CtrlGroup.SeatCtrl.Init();
        shown.CtrlGroup.GameCtrl.CreateGameEnvironment();
        await shown.CtrlGroup.ResourceCtrl.LoadResourceAsync();
        // Another Show or the end of the bench has disposed this room while it loaded; its people
        // must not be filled in any more.
        if (shown != room)
            return;
        var told = new RoomInfo.Message { PanoramicInfo = new() { RoomBaseInfo = new() { HostUid = "0" } } };
        for (int i = 0; i < people; i++)
        {
            // The seat number is also the uid, so the host "0" sits on seat 0 and "Point at
            // somebody" means seat 1.
            told.PanoramicInfo.PlayerInfos.Add(new Kivoro.Kivchat.Protobuf.GamePanoramic.PlayerInfo { PlayerSeat = i, PlayerUid = $"{i}" });
            told.UserInfo.Add(new Kivoro.Base.Protobuf.UserInfo { Uid = $"{i}", NickName = i % 2 == 0 ? $"Friend {i}" : $"Somebody with a long name {i}", AvatarFrame = i == 0 ? new() { Id = "voice_frame_leaves" } : null });
        }
        shown.Model.SetRoomInfo(told);
        shown.CtrlGroup.GameCtrl.InitGame();
        shown.CtrlGroup.SeatCtrl.CreateMicroSeat();
        shown.CtrlGroup.SeatCtrl.RefreshSeat();
        shown.CtrlGroup.GameCtrl.DisplayUIElement(true);
    }

    void Update()
    {
        room?.CtrlGroup.OnUpdate();
    }
}
