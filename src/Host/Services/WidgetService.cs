using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Native views over the 3D picture. The screen knows them by the service's action.</summary>
class WidgetService : HostService
{
    readonly IPhoneUi ui;

    public WidgetService(string name, IPhoneUi ui) : base(name)
    {
        this.ui = ui;
        On("toast_widget", p => ui.Toast(p.Get("toast_content", "")));
        On("dialog_widget", async p => await ui.Dialog(p));
    }

    protected override Task<JToken> Unlisted(string action, JObject parameters, JObject options)
    {
        foreach (var (key, value) in options)
            if (!parameters.ContainsKey(key)) parameters[key] = value;
        return ui.Widget(action, parameters);
    }
}
