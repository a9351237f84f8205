using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Asks what is wrong with a person or a post.</summary>
static class ReportSheet
{
    static readonly (string Code, string Text)[] reasons =
    [
        ("spam", "Spam or advertising"), ("rude", "Rude or hateful"), ("nude", "Not for children"), ("harm", "Someone may get hurt"), ("fake", "Pretends to be someone else"), ("other", "Something else"),
    ];

    public static async Task<JToken> Show(PhoneScreen screen, JObject request)
    {
        var who = request.Get<string>("reportedUserName");
        var chosen = await screen.Choose(string.IsNullOrEmpty(who) ? "What’s wrong with this?" : $"What’s wrong with {who}?", [.. reasons.Select(r => (r.Text, (string)null, Theme.Ink))]);
        if (chosen < 0) return null;
        var answer = await screen.Ask("phone/report", new JObject { ["request"] = request, ["reason"] = reasons[chosen].Code });
        screen.Toast(answer == null ? "That didn’t reach us. Try again?" : "Thank you. We’ll look at it");
        return answer;
    }

    public static async Task<JToken> Choose(PhoneScreen screen, JObject request)
    {
        var items = (request["multi_report_items"] as JArray ?? []).OfType<JObject>().ToList();
        var chosen = await screen.Choose("Report", [.. items.Select(i => (screen.Localize(i.Get<string>("report_title") ?? ""), "flag", Theme.Ink))]);
        return chosen < 0 ? null : await Show(screen, items[chosen]["report_params"] as JObject ?? []);
    }
}
