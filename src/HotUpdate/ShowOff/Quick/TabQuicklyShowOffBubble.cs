/*
 * Shows and hides an invitation, looking its text up by key again each time it is shown.
 */
using App.Common.Localization;

/// <summary>Invites to a ready-made post.</summary>
public class TabQuicklyShowOffBubble : Behaviour
{
    public Label contontText;

    public void ShowBubble()
    {
        SceneObject.SetActive(true);
        contontText.Text = LanguageManager.Instance.GetStringForKey("map_showoff_bubble_quickboop");
    }

    public void HideBubble() => SceneObject.SetActive(false);
}
