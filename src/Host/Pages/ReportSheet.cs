/*
 * Lets the user pick a reason and sends the report to the server. Choose comes first when several
 * things could be meant: it asks which, then hands that item's parameters to Show. Show asks for
 * the reason, sends it with the untouched request, and returns the server's answer, or null.
 */
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Asks what is wrong with a person or a post.</summary>
static class ReportSheet
{
    /// <summary>
    /// Each word is sent to the server and also ends the key of its text, as in
    /// "phone_report_spam". The sheet returns a position, so the choices must keep this order.
    /// </summary>
    static readonly string[] reasons = ["spam", "rude", "nude", "harm", "fake", "other"];

    public static async Task<JToken> Show(PhoneScreen screen, JObject request)
    {
        var who = request.Get<string>("reportedUserName");
        var chosen = await screen.Choose(string.IsNullOrEmpty(who) ? Say.Of("phone_report_what") : Say.Of("phone_report_who", who), [.. reasons.Select(r => (Say.Of("phone_report_" + r), (string)null, Theme.Ink))]);
        // A negative position means that nothing was picked; nothing is sent and no toast appears.
        if (chosen < 0) return null;
        var answer = await screen.Ask("phone/report", new JObject { ["request"] = request, ["reason"] = reasons[chosen] });
        // The 3D part hears of the report only once the server has answered; the toast comes
        // either way.
        if (answer != null) screen.Tell("ReportNotification", new JObject { ["status"] = true });
        screen.Toast(answer == null ? Say.Of("phone_report_lost") : Say.Of("phone_report_thanks"));
        return answer;
    }

    public static async Task<JToken> Choose(PhoneScreen screen, JObject request)
    {
        // Made a list after filtering, so that the position picked below finds the same item
        // again.
        var items = (request["multi_report_items"] as JArray ?? []).OfType<JObject>().ToList();
        var chosen = await screen.Choose(Say.Of("phone_report"), [.. items.Select(i => (screen.Localize(i.Get<string>("report_title") ?? ""), "flag", Theme.Ink))]);
        // An item without parameters goes on as an empty object, and Show then asks its question
        // without a name.
        return chosen < 0 ? null : await Show(screen, items[chosen]["report_params"] as JObject ?? []);
    }
}
