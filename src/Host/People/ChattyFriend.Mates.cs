using System.Threading.Tasks;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

// Whose guest one is, and with whom one lives.
sealed partial class ChattyFriend
{
    const string Mates = "api/proxy/userspace/roommate/", MoveIn = "movein";

    /// <summary>Seen out of the room where they are.</summary>
    bool hasToGo;

    /// <summary>Some like to live alone.</summary>
    bool LikesCompany => me.Profile.Temper != "calm";

    /// <summary>Somebody at the door, or an answer from behind one.</summary>
    public void Ring(string other, string sign)
    {
        if (sign == Push.Doorbell.SeenOut) hasToGo = true;
        me.Act(() => sign switch
        {
            Push.Doorbell.AsksToMoveIn => Decide(other),
            Push.Doorbell.AsksToBelong => SayYes(other),
            Push.Doorbell.AsksToBeFriends => Befriend(other),
            Push.Doorbell.IsFriend => Task.CompletedTask,
            _ => React(other, sign, 2),
        });
    }

    async Task Decide(string other)
    {
        await me.Wait(4 + 5 * random.NextDouble());
        var agrees = LikesCompany;
        try
        {
            await me.Post(Mates + "apply_handle", new JObject { ["apply_userid"] = other, ["operation"] = agrees ? 1 : 0, ["space_id"] = me.Profile.Id });
        }
        catch (ServerError e) when (e.Message == "room_conflict_full") { agrees = false; }
        await React(other, agrees ? "[lives together]" : "[lives alone]", 1);
    }

    /// <summary>Who is asked by a friend is glad.</summary>
    async Task SayYes(string other)
    {
        await me.Wait(2 + 2 * random.NextDouble());
        await me.Post("phone/couple/answer", new JObject { ["user_id"] = other, ["agree"] = 1 });
        await React(other, "i love you", 1);
    }

    /// <summary>Nobody in town minds one friend more. They look at who it is first.</summary>
    async Task Befriend(string other)
    {
        await me.Wait(5 + 15 * random.NextDouble());
        await me.Post("phone/follow", new JObject { ["user_id"] = other });
        await React(other, "hello", 2);
    }

    async Task AskToMoveIn(string space)
    {
        if (space != me.Profile.Id) await me.Post(Mates + "apply", new JObject { ["space_id"] = space });
    }
}
