/*
 * Checks, on one sample, the C# classes that are written from a JSON text.
 */
using Content.Records;
using Xunit;

namespace Content.Tests.Code;

public class JsonParseTests
{
    /// <summary>
    /// The sample gathers the special cases. 1 and 2.5 together make a float, 1912345678901 is too
    /// big for int and becomes long, and a user that is null in the first seat gets its type from
    /// the second. In "../x" three characters become underscores, which gives ___x.
    /// </summary>
    [Fact]
    public void SampleBecomesClasses() => Assert.Equal("""
        public class Reply
        {
            [JsonProperty("user-id")] public int userId { get; set; }
            public string nick_name { get; set; }
            [JsonProperty("score-list")] public List<float> scoreList { get; set; }
            public List<RoomSeats> room_seats { get; set; }
            public long sent { get; set; }
            [JsonProperty("../x")] public string ___x { get; set; }
            [JsonProperty("class")] public bool @class { get; set; }
        }

        public class RoomSeats
        {
            public int seat { get; set; }
            public string user { get; set; }
        }

        """, JsonParse.Read("""
        {"user-id": 1, "nick_name": "Mia", "score-list": [1, 2.5], "room_seats": [{"seat": 1, "user": null}, {"seat": 2, "user": "20000001"}],
         "sent": 1912345678901, "../x": null, "class": true}
        """, "reply"));
}
