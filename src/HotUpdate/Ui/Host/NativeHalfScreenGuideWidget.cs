public struct NativeHalfScreenGuideWidgetParam(string title, string summary, string imageSource, string conformButton)
{
    public string title = title, summary = summary;

    /// <summary>A picture that the host has.</summary>
    public string imageSource = imageSource;

    public string conformButton = conformButton;
}

/// <summary>A sheet of the host's that introduces something, with one button.</summary>
public class NativeHalfScreenGuideWidget : Singleton<NativeHalfScreenGuideWidget>
{
    public const string NaWidgetServiceName = "WidgetService", NaWidgetAction = "half_screen_guide_widget";

    public ServiceBusCaller.AsyncService ShowWidget(NativeHalfScreenGuideWidgetParam param) =>
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, param);
}
