/*
 * Asks short questions with a list of choices and sends the answer to the server. Both methods
 * return null whatever was chosen, and a negative index from Choose means that nothing is sent.
 */
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Small questions around the boats.</summary>
static class BoatSheets
{
    /// <summary>
    /// Each entry serves both as the end of a text key and as the reason sent.
    /// </summary>
    static readonly string[] complaints = ["quiet", "dull", "rude", "language"];

    /// <summary>Whom one would like to meet.</summary>
    public static async Task<JToken> Filter(PhoneScreen screen, JObject request)
    {
        // No answer counts as 0, which marks the first row. A row's index is also the gender value
        // that is sent: the third row sends 2.
        var now = (await screen.Ask("phone/boats/wish", null) as JObject)?.Get("gender", 0) ?? 0;
        var chosen = await screen.Choose(Say.Of("phone_boats_whom"), [.. Enumerable.Range(0, 3).Select(i => (Say.Of("phone_boats_whom_" + i), i == now ? PhoneScreen.Chosen : null, Theme.Ink))]);
        if (chosen >= 0) await screen.Ask("phone/boats/wish", new JObject { ["gender"] = chosen });
        return null;
    }

    /// <summary>What was wrong with a talk. It ends however it is closed.</summary>
    public static async Task<JToken> Rate(PhoneScreen screen, JObject request)
    {
        var chosen = await screen.Choose(Say.Of("phone_boats_rate"), [.. complaints.Select(one => (Say.Of("phone_boats_rate_" + one), (string)null, Theme.Ink))]);
        if (chosen >= 0) await screen.Ask("matching/api/v1/floating/feedback/submit", new JObject { ["floatingId"] = request["floatingId"], ["feedbackType"] = 2, ["reason"] = complaints[chosen] });
        return null;
    }
}
