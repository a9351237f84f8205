/*
 * Marks the end of loading, tells the host and closes the boot timing. FirstScreenLoadComplete
 * passes straight on to HideLoading, which sets the flag, sends the messages to the host unless
 * they are switched off, and then stops the stopwatch of the boot object.
 */
using framework.common;

/// <summary>Tells the host once that the first picture of the 3D part can be seen.</summary>
public class AppLaunchMgr : Singleton<AppLaunchMgr>
{
    public const string FirstScreenLoadingCompletedEvent = "FirstScreenLoadingCompleted";

    public enum LoadingType { show, hide, progress }

    public struct LoadingParam
    {
        public int id;
        public string loading_type;
        public int progress;
        public string title_style, title, content;

        public LoadingParam(string details, float progress, LoadingType type)
        {
            id = 1;
            loading_type = type.ToString();
            // Takes a fraction and keeps whole percent, cutting off the rest: 0.5 becomes 50, and
            // the 1 that HideLoading passes becomes 100.
            this.progress = (int)(progress * 100);
            title_style = "image";
            title = "Kivoro";
            content = details;
        }
    }

    public bool IsFirstScreenLoadComplete { get; private set; }

    /// <summary>
    /// Clears the flag only; the host isn't told and the stopwatch isn't started again.
    /// </summary>
    public void Reset() => IsFirstScreenLoadComplete = false;

    public void FirstScreenLoadComplete(string context) => HideLoading(context);

    public void HideLoading(string context)
    {
        // Set before the host hears of it, so whatever runs during the calls below already reads
        // true.
        IsFirstScreenLoadComplete = true;
        // With the early hide both messages are left out, but the flag and the timing are handled
        // all the same.
        if (!AppBoot.AppBoot.EarlyHideNaLoading)
        {
            NativeManager.SendNativeEvent(FirstScreenLoadingCompletedEvent);
            // Without a service bus this request is dropped, while the event above has already
            // gone out.
            UnityNABridge.Instance.ServiceBus?.CallService("WidgetService", "loading_widget", new LoadingParam("", 1, LoadingType.hide), "");
        }
        var boot = AppBoot.AppBoot.Instance;
        // Only the timing needs the boot object; flag and messages are done by now.
        if (boot == null)
            return;
        boot.Stopwatch_Mark_Log("FirstScreenLoadComplete " + context);
        boot.Stopwatch_Stop();
    }
}
