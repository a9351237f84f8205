/*
 * Checks what a caller gets when a request fails or its reply has the wrong shape, by waiting on
 * the request object until it is done.
 */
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
    public void A_failure_is_told_in_the_users_words()
    {
        // One expected error for each odd reply below, in order: null, an array, a text. They are
        // logged, and the caller just sees IsValid false.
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
