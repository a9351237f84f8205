/*
 * Builds the message for the host's loading cover; InitUnityContainerMgr sends one to hide it.
 */
namespace AppBoot;

public partial class AppBoot
{
    /// <summary>
    /// The names are sent as text, so renaming one changes the message.
    /// </summary>
    public enum LoadingType { show, hide, progress }

    /// <summary>What the host's loading cover is told.</summary>
    public struct LoadingParam(string details, float progress, LoadingType type)
    {
        public int id = 1;
        public string loading_type = type.ToString();
        /// <summary>
        /// Whole percent, cut and not rounded: 0.999 gives 99.
        /// </summary>
        public int progress = (int)(progress * 100);
        public string title_style = "image";
        public string title = "Kivoro";
        public string content = details;
    }
}
