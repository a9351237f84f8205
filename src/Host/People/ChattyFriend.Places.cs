using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.People;

// At the town's places: whoever is there meets whoever comes in, and most have never seen each other. Nobody speaks there as they do at home.
sealed partial class ChattyFriend
{
    const int Tries = 6;

    bool isWithGuest;

    /// <summary>Somebody comes in where they are. One of those who are there says hello, and all go on until the guest has gone.</summary>
    public void Notice(string guest, string place)
    {
        if (isWithGuest) return;
        isWithGuest = true;
        var greets = company.Greets(guest, me.Now);
        me.Act(async () =>
        {
            try
            {
                await me.LeaveRoom();
                await me.Wait(2 + 2 * random.NextDouble());
                if (greets)
                {
                    await SayAloud(place, "[newcomer]");
                    await Feel(place, "hello");
                }
                while ((await Look(place)).People.Exists(person => person.Get("userid", "") == guest))
                {
                    await Mingle(place);
                    await me.Wait(9 + random.Next(26));
                }
            }
            finally { isWithGuest = false; }
        });
    }

    /// <summary>They come by themselves, stay for some minutes and go on.</summary>
    async Task HangOut(string place)
    {
        await Pause(1.5);
        await SayAloud(place, "[joins]");
        await Feel(place, "hello");
        await SitDown(place);
        for (var i = 0; i < 7; i++)
        {
            await Pause(14);
            await Mingle(place);
        }
        await SayAloud(place, "[moves on]");
        await Pause(2);
    }

    async Task Mingle(string place)
    {
        var isParty = Json.Object(Json.Object(await me.Post(Mile + "get_space_data", new JObject { ["target_user_id"] = place, ["from_space_id"] = place }))["owned_space_info"])
            .Get("current_space_type", 0) == Server.Rooms.Room.Party;
        switch (random.Next(isParty ? 4 : 5))
        {
            case 0: await SayAloud(place, isParty && random.Next(2) == 0 ? "[party]" : "[hanging out]"); break;
            case 4: await SitDown(place, elsewhere: true); break;
            default: await Feel(place, isParty ? "cheer" : pastimes[random.Next(pastimes.Length)]); break;
        }
    }
}
