using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>How one is. What goes out is then seen among everybody's posts.</summary>
sealed class StatusPage : ScenePage
{
    const float Glad = 1.1f;

    public StatusPage(JToken data) : base("", "StatusPostScene", data) => ClosesItself = true;

    internal override bool Told(string action, JObject request)
    {
        if (action != "operateSimilarStatusView") return false;
        if (request.Get("operation", "") is "show") Screen.Display.Motion.After(this, "posted", Glad, () => Close());
        else if (request.Get("operation", "") is "showLocalBuddy") Close();
        return true;
    }
}
