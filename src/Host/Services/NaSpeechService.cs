using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Speaking to the app. The screen shows how; permission is never a question on a desktop.</summary>
sealed class NaSpeechService : WidgetService
{
    public NaSpeechService(IPhoneUi ui) : base("NaSpeechService", ui) =>
        On("showOffPermission", _ => new JObject { ["hasPermission"] = true, ["hasSelectLanguage"] = false });
}
