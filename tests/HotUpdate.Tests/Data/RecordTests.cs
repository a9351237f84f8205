/*
 * Tests how records are read and written: JSON text, values in local storage, the signed-in user,
 * quality settings and start data sent by the host, room bubbles, floating tables and models
 * filled from JSON. Table data is staged with Table and takes effect through Pack before a reader
 * asks for it. Logged errors gather in Errors, where some tests examine them, while Expect
 * announces one in advance. Several tests store a value through one object and read it through a
 * new one, so that the result has to come from storage.
 */
using System;
using System.IO;
using System.Linq;
using Cfg;
using DovFramework.Utility;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Data;

public class RecordTests : DataTest
{
    /// <summary>
    /// The layout goes by single characters and pays no heed to quotes, so the comma inside "a,b"
    /// also ends its line. The closing brace in that case has no opening one, and the indentation
    /// stays at zero instead of going below it.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("{}", "{\n\t\n}\n")]
    [InlineData("[1,[2,3]]", "[\n\t1,\n\t[\n\t\t2,\n\t\t3\n\t]\n\t\n]\n")]
    [InlineData("\"a,b\"}", "\"a,\nb\"\n}\n")]
    public void Json_is_laid_out_for_readers(string json, string lines) => Assert.Equal(lines, KivoroJsonUtility.JsonStringFormat(json));

    [Fact]
    public void Brief_texts_hold_only_what_is_said()
    {
        // Object2Json leaves out fields that hold their default, so a new status becomes {}, and
        // null gives the same text. ToJsonArray writes the zeros out, as the next assertion shows,
        // and turns null into an empty array.
        Assert.Equal(("{}", "{}", "[]"), (KivoroJsonUtility.Object2Json(new OnlineStatus()), KivoroJsonUtility.Object2Json(null), KivoroJsonUtility.ToJsonArray<OnlineStatus>(null)));
        Assert.Equal("""[{"status":1,"timestamp":0},{"status":0,"timestamp":0}]""", KivoroJsonUtility.ToJsonArray([new OnlineStatus { Status = 1 }, new()]));
        // An unknown key is ignored, and a field the text doesn't mention keeps the value its
        // class gives it, here 1024.
        Assert.Equal(1024, KivoroJsonUtility.Json2Object<DynamicQualitySettings>("""{"new":1}""").shadowResolution);
        // Three ways to be unreadable: cut short, an array where an object is wanted, and more
        // text after a complete object.
        foreach (string text in new[] { "{", "[1]", "{} and more" })
            Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => KivoroJsonUtility.Json2Object<OnlineStatus>(text));
    }

    [Fact]
    public void What_cant_be_read_back_is_the_default()
    {
        LocalStorage.SetLong("l", long.MinValue);
        LocalStorage.SetString("s", "12a");
        LocalStorage.SetObject("none", null);
        LocalStorage.SetInt("two", 2);
        // "12a" is not read as 12: a text that isn't wholly a number gives the fallback, just as a
        // missing key does.
        Assert.Equal((long.MinValue, -1L, -1L), (LocalStorage.GetLong("l"), LocalStorage.GetLong("s", -1), LocalStorage.GetLong("absent", -1)));
        var other = new OnlineStatus();
        // Text that can't be parsed returns the very object passed as the fallback, whereas a
        // stored null, checked next, counts as a value and comes back as null.
        Assert.Same(other, LocalStorage.GetObject("s", other));
        Assert.Null(LocalStorage.GetObject("none", other));
        // The key exists, so the fallback true isn't used, and the stored 2 reads as false.
        Assert.False(LocalStorage.GetBool("two", true));
        Assert.Equal("12a", LocalStorage.GetString("s"));
    }

    [Fact]
    public void The_signed_in_user_survives_a_restart_but_no_damage()
    {
        // A new MeModel at each step plays the restart. After Reset the record is still an object
        // but without a userid, while damaged text gives null, so callers have to be ready for
        // both.
        new MeModel().SetLocalUserInfoMsg(new() { userid = "7", region = "th" });
        Assert.Equal("th", new MeModel().GetLocalUserInfoMsg().region);
        new MeModel().Reset();
        Assert.Null(new MeModel().GetLocalUserInfoMsg().userid);
        LocalStorage.SetString("_localUserInfoMsg", "{\"userid\":");
        Assert.Null(new MeModel().GetLocalUserInfoMsg());
    }

    [Fact]
    public void The_host_tunes_classes_of_devices_or_one_device()
    {
        var model = new GlobalModel();
        // Sends a list of settings as the host would, for a phone that reports the given device
        // name. The model is shared by both calls, so the second runs on what the first has left.
        void Tune(string device, params DynamicQualitySettings[] list) =>
            model.UpdateQualityData(new() { global = new() { quality_settings = [.. list] } }, new() { deviceModel = device }, null);

        // The null entry and the one without a deviceModel must be passed over without an
        // exception. "x" is not this device, but its alias "medium" makes it change the medium
        // class to 2, and "IOS_high" leaves the high class at 2048.
        Tune("phone", null, new() { deviceModelAlias = "nameless" }, new() { deviceModel = "IOS_high", shadowResolution = 1 }, new() { deviceModel = "x", deviceModelAlias = "medium", shadowResolution = 2 });
        Assert.Equal((2048, 2, false, true), (model.High_QualitySettings.shadowResolution, model.Medium_QualitySettings.shadowResolution, model.specialModel, model.initFinish));
        // An entry that names the device itself goes to specialQualitySettings and sets
        // specialModel. The high class remains at 2048 although the same list offers 4 for "high".
        Tune("phone", new() { deviceModel = "phone", shadowResolution = 3 }, new() { deviceModel = "high", shadowResolution = 4 });
        Assert.Equal((2048, 3, true), (model.High_QualitySettings.shadowResolution, model.specialQualitySettings.shadowResolution, model.specialModel));
    }

    /// <summary>
    /// The cases are a JSON null, a text cut short and a value of the wrong kind. Each logs an
    /// error, writes the raw text unchanged to a file and leaves initFinish false.
    /// </summary>
    [Theory]
    [InlineData("null", "initData is null.")]
    [InlineData("{\"Global\":", "[UnityInitModel.UpdateInitData]")]
    [InlineData("[]", "[UnityInitModel.UpdateInitData]")]
    public void Unreadable_data_of_the_host_are_kept_for_a_look(string json, string error)
    {
        DataManager.Instance.UnityInitModel.UpdateInitData(json);
        Assert.Contains(error, Errors[0]);
        Assert.Equal(json, File.ReadAllText(Path.Combine(Runtime.PersistentFolder, "init_data_json.json")));
        Assert.False(DataManager.Instance.GlobalModel.initFinish);
    }

    /// <summary>
    /// Builds a push as the phone passes it on: the inner message is itself JSON text inside the
    /// outer object, so it gets parsed twice. The id is sent both as bubble_id and as mutter_id,
    /// which lets one helper serve both kinds of change.
    /// </summary>
    static object Push(string space, string name, int operation, string id) => new
    {
        objectName = "QV:ServerToUnityStatusIMMessage",
        content = new { content = Json.Write(new { msgName = name, data = new { operate_type = operation, space_id = space, bubble_id = id, mutter_id = id, content = "new" } }) },
    };

    [Fact]
    public void Bubbles_of_the_room_come_and_go()
    {
        Expect("JsonReaderException: RoomMessageBubbleModel : Error reading JObject");
        var told = new System.Collections.Generic.List<string>();
        Messenger.AddListener<int, RoomMessageBubbleItem>(MsgType.RoomMessageBubbleChange, (operation, b) => told.Add(operation + b?.BubbleId));
        Messenger.AddListener<int, RoomMutterItemData>(MsgType.RoomMutterChange, (operation, m) => told.Add(operation + m?.MutterId));
        NativeIMManager.Instance.Init();
        var reply = new RoomMessageMsg { BubbleItems = [new() { BubbleId = "a" }, new() { BubbleId = "b" }] };
        var model = new RoomMessageBubbleModel();
        // Initialising twice must neither double the lists nor the listeners; otherwise the single
        // items and the list of events checked below would come out differently.
        model.InitRoomMessageData("here", reply);
        model.InitRoomMessageData("here", reply);

        // One push is malformed and stands before the last two, whose arrival proves that it
        // doesn't stop the handling of later ones. The frames after each push give it time to be
        // handled before the next.
        foreach (object push in new[]
        {
            Push("here", "BubbleChange", 1, "a"), Push("there", "BubbleChange", 1, "c"), Push("here", "BubbleChange", 3, "c"), Push("here", "MurmurChange", 2, "ghost"), new { objectName = "QV:ServerToUnityStatusIMMessage", content = new { content = "{" } },
            Push("here", "MurmurChange", 1, "m"), Push("here", "BubbleChange", 2, "b"),
        })
        {
            Host.Call("UnityIM", "AllType", push);
            Frame(4);
        }

        // The push for "there" and the one with operation 3 tell nobody. Removing the unknown
        // "ghost" is told without an item, hence the bare "2". Operation 1 on the known "a"
        // replaces its content instead of adding a second bubble, and operation 2 takes "b" away.
        Assert.Equal(["1a", "2", "1m", "2b"], told);
        Assert.Equal(("new", true), (Assert.Single(model.MessageBubbleItems).Content, Assert.Single(model.MutterItemDatas).isIM));
        model.Clear();
        // The model removed "b" and was then cleared, yet the reply still has both bubbles, so the
        // model must keep a list of its own.
        Assert.Equal(2, reply.BubbleItems.Count);
    }

    [Fact]
    public void The_boats_numbers_come_from_their_tables()
    {
        Table(new TbFloatingConfigData { DataList = { new FloatingConfigData { Key = "BoatSpeed", FloatValue = 1.5f }, new FloatingConfigData { Key = "BoatRandRange", ListValue = { 5, 9 } } } });
        Table(new TbFloatingAniData { DataList = { new FloatingAniData { Id = 1, AniType = 1, Weight = 9 }, new FloatingAniData { Id = 2, AniType = 2, Weight = 3 }, new FloatingAniData { Id = 3, AniType = 2, Weight = 1 } } });
        Pack();
        // Two of the five keys have rows. The others fall back to 0, except the scenery count,
        // which falls back to 1.
        Assert.Equal((1.5f, 0f, (5, 9), 0, 1), (FloatingConf.GetFloatingBoatSpeed(), FloatingConf.GetFloatingBoatSpeedScenary(), FloatingConf.GetFloatingBoatRandRange(), FloatingConf.GetFloatingRandomAniCold(), FloatingConf.GetFloatingLocalScenaryCount()));
        // Fifty draws, because a single one could be right by chance. Row 1 has the greatest
        // weight but another AniType, and row 3 shares type 2 with a smaller weight; neither may
        // come up.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(2, FloatingConf.GetRandomFloatingAniData().Id));
        Assert.Null(FloatingConf.GetFloatingSceneryData(null));
    }

    /// <summary>
    /// Year 0 stands for the current year. Month 13 doesn't exist, so that key is treated like a
    /// word, and a null key makes an empty plan.
    /// </summary>
    [Theory]
    [InlineData("2023-10-01", 2023)]
    [InlineData("2023-13-01", 0)]
    [InlineData("soon", 0)]
    [InlineData(null, 0)]
    public void A_plan_of_no_date_is_todays(string key, int year) =>
        Assert.Equal(year == 0 ? DateTime.Now.Year : year, new FloatingWeatherInfo { weathers = key == null ? [] : new() { [key] = default } }.GetDateTime().Year);

    [Fact]
    public void Records_with_keys_that_differ_in_case_are_read()
    {
        // The reader has to match names by exact case first, or "ID" would overwrite "id".
        var group = Json.Read<KivComponentGroupModel>("""{"id":"small","ID":"large","DataType":102}""");
        Assert.Equal(("small", "large", KivDataType.KivDataTypeComponentGroup), (group.Id, group.ID, group.DataType));
        Assert.Equal("x", Json.Read<KivIdeaModel>("""{"ID":"x"}""").ID);
        var state = new KivStateInfoModel { PropId = "p", PropObjectId = "o" };
        // Check fills the lists from the single PropId and PropObjectId, and logs one error that
        // names the prop.
        state.Check();
        Assert.Equal(["p", "o"], state.AssetIdList.Concat(state.ObjectIdList));
        Assert.Equal("KivStateInfoModel ObjectIdList is missing, PropId : p", Assert.Single(Errors));
    }
}
