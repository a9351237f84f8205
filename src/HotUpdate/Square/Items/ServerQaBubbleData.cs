/// <summary>The bubbles over the home tab.</summary>
public partial class TabActivityOrSystemBubbleMgr
{
    /// <summary>A question that new users are asked.</summary>
    public class ServerQaBubbleData
    {
        public string bubble_id, bubble_text, icon_url, style_url, activity_id;
        public bool IsActivity;
        public string bubble_title, bubble_content;
        public int activity_type;
    }
}
