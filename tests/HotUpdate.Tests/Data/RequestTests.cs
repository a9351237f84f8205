using static DovFramework.HttpUtility;

namespace HotUpdate.Tests.Data;

public class RequestTests : FeatureTest
{
    public class Room
    {
        public string name;
        public int size = 3;
    }

    T Ended<T>(T wait) where T : ICallbackWait
    {
        Until(() => wait.IsDone);
        return wait;
    }

    [Fact]
    public void A_reply_is_kept_once_and_apart_from_the_callers()
    {
        int asked = 0;
        OnServer("room", p => new { name = (string)p["of"] + ++asked, other = 1 });
        var keep = new DovFramework.CacheMsgParams<Room> { isCache = true, theKey = "k" };

        var first = Ended(CommonHttpGetRequest("room", new() { ["of"] = "mia" }, keep)).Result;
        first.name = "changed";
        Ended(CommonHttpPostRequest("room", new() { ["of"] = "mia" }, keep));

        Assert.Equal(3, first.size);
        Assert.True(IsAlreadyCache(CacheMsgMod.RoomContent, "k", out Room kept) && kept.name == "mia1");
        Assert.Equal("mia3", Ended(CommonHttpGetRequest("room", new() { ["of"] = "mia" }, new DovFramework.CacheMsgParams<Room> { isCache = true })).Result.name);
        ClearTheCacheMsg(CacheMsgMod.RoomContent, "other");
        ClearTheCacheMsg(CacheMsgMod.RoomContent);
        Assert.False(IsAlreadyCache(CacheMsgMod.RoomContent, "k", out kept));
    }

    [Fact]
    public void A_failure_is_told_in_the_users_words()
    {
        Expect("FormatException: a reply without a result", "JsonSerializationException: Cannot deserialize the current JSON array");
        Expect("JsonSerializationException: Error converting value \"text\" to type");
        Assert.Equal("global_networkerrorpage_network_popup_error", Ended(CommonHttpGetRequest<Room>("gone", null)).Error);
        Assert.Equal(404, (int)Ended(CommonHttpPostRequestWithError<Room>("gone", null)).Error.code);
        foreach (object reply in new object[] { null, new[] { 1 }, "text" })
        {
            OnServer("odd", reply);
            Assert.False(Ended(CommonHttpGetRequest<Room>("odd", null)).IsValid);
        }
    }
}
