/*
 * Sends the host a title key and a list of illustrated explanations, and can take that dialog away
 * again. It shares the service name with the question dialogs but uses its own actions, and leaves
 * IsAsking untouched.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

// Explains the props of the board game. The host resolves the keys.
public partial class NativeDialogWidget
{
    public void ShowLudoImageDialog(string titleKey, List<PropItem> propItems)
    {
        // Null and empty lists end here without a call. The count is taken before the filter
        // below: of three props, one with an empty TipsUrl, two are sent.
        if (propItems is not { Count: > 0 })
            return;
        NativeManager.SendNativeService(NaWidgetServiceName, "image_dialog_widget", new Dictionary<string, object>
        {
            ["titleKey"] = titleKey,
            ["datas"] = propItems.Where(p => p.TipsUrl != "").Select(p => new Dictionary<string, string>
            {
                ["titleKey"] = p.TitleKey, ["contentKey"] = p.ContentKey, ["url"] = p.TipsUrl,
            }).ToList(),
        });
    }

    public void HideLudoImageDialog() => NativeManager.SendNativeService(NaWidgetServiceName, "image_dialog_widget_dismiss", new Dictionary<string, object>());
}
