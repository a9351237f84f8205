/*
 * Uses up a firework and a weather stick in a loaded room and checks what they show and that they
 * clean up after themselves. The factory creates the entity, the components load and run over the
 * following frames, and the tests shorten the wait by setting the firework's duration or the
 * server time by hand.
 */
using System.Collections.Generic;
using Xunit;
using Vector3 = System.Numerics.Vector3;

namespace HotUpdate.Tests;

/// <summary>What is used up in a room: fireworks, and sticks that change its weather.</summary>
public class RoomConsumableTests : FurnishedRoomTest
{
    /// <summary>
    /// Components are looked up under their type's name, so T must be the concrete type.
    /// </summary>
    bool Has<T>(string id) where T : RoomBaseComponent => room.GetFurnitureComponent<T>(id, Home, typeof(T).Name) != null;

    [Fact]
    public void A_firework_goes_up_in_the_middle_of_the_room_and_is_gone_afterwards()
    {
        Open();
        UntilLoaded();
        RoomEntityFactory.CreateFireworkEntity("f1", Home, false);
        var firework = room.GetFurnitureComponent<CFireworkAnim>("f1", Home, nameof(CFireworkAnim));
        firework.FireWorkAssetID = "firework_willow";
        Until(() => firework.fireworks != null);
        Assert.Equal(new Vector3(2, 0, 2), firework.fireworks.Transform.LocalPosition);
        Assert.Equal("firework_willow_show", firework.fireworks.Name.Replace("(Clone)", ""));
        Until(() => firework.duration > 1.6f);
        Look("consumable firework", 6);
        // Skips the rest of the show: the end is reached once duration has caught up with
        // animationTime.
        firework.duration = firework.animationTime;
        Until(() => !Has<CFireworkAnim>("f1") && firework.fireworks == null);

        // What is no firework plays nothing and leaves nothing behind.
        RoomEntityFactory.CreateFireworkEntity("f2", Home, false);
        room.GetFurnitureComponent<CFireworkAnim>("f2", Home, nameof(CFireworkAnim)).FireWorkAssetID = "bed_cloud";
        Until(() => !Has<CFireworkAnim>("f2"));
    }

    [Fact]
    public void A_stick_changes_sky_and_light_until_its_time_is_up()
    {
        Open(Thing("lamp_moon", 0, 12));
        UntilLoaded();
        var data = DataManager.Instance.RoomDataModule.PersonalRoomData;
        data.current_server_time = 1_000_000;
        Info.Light = [new() { object_id = "light", asset_id = "roomlightDaylight" }];
        Info.weather_stick = new() { object_id = "s1", asset_id = "stick_snow", expire_time = 1_600_000 };
        RoomEntityFactory.CreateWeatherStickEntity("s1", Home, false);
        var stick = room.GetCWeatherStickView("s1", Home);
        Until(stick.IsComplete);
        string ground = Info.BackGround.object_id;
        // While the stick is in force, the room's own background and light are taken out; the
        // stick brings its own light, whose id is the stick's id with an ending.
        Assert.False(Has<CBackgroundView>(ground) || Has<CLightView>("light"));
        Assert.Equal("roomlightSnow", room.GetCLightView("s1" + RoomConst.WeatherStickLightKeyEnd, Home).AssetId);
        Assert.Equal((false, true), (stick.Go.Transform.FindDeep("preview").SceneObject.IsActive, stick.Go.Transform.FindDeep("ground").SceneObject.IsActive));
        Frame(3);
        Look("consumable snow", 6);

        // Pictures that the room keeps of itself are taken without it.
        List<bool> shown = [];
        bool isTaken = false;
        // Notes whether the stick is visible at each message, not the message's own value. It must
        // be hidden for the picture and back afterwards.
        Messenger.AddListener<bool>(MsgType.SetFlowerFullScreenEffectVisible, _ => shown.Add(stick.Go.ActiveSelf));
        InnerSnapshotMgr.Instance.Init();
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.RoomSave, ImageRequest.RoomSaveTemplate, _ => isTaken = true);
        UntilPictured(() => isTaken);
        Assert.Equal([false, true], shown);

        // Another stick of the kind makes it last longer.
        (data.current_server_time, Info.weather_stick.expire_time) = (1_590_000, 5_200_000);
        Frame(3);
        Assert.NotNull(Info.weather_stick);
        int told = 0;
        Messenger.AddListener(MsgType.WeatherStickIsOutTime, () => told++);
        // Exactly the expiry time, which already counts as over.
        data.current_server_time = 5_200_000;
        Until(() => Info.weather_stick == null);
        // A few more frames, so that a repeated message would be counted too.
        Frame(3);
        Assert.Equal(1, told);
        // What the stick had replaced must be back, and both the stick and its light gone.
        Assert.True(Has<CBackgroundView>(ground) && Has<CLightView>("light"));
        Assert.False(Has<CWeatherStickView>("s1") || Has<CLightView>("s1" + RoomConst.WeatherStickLightKeyEnd));
    }
}
