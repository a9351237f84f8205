/*
 * Heads the script with the two role names and the story so far, and fits them to the width of the
 * sheet. SetData writes the texts once for a script, while Update watches the width and lays the
 * boxes out again when it changes.
 */
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Who is who in a play, and what has happened before it begins.</summary>
public class FloatingTexCharacterDesItem : UIItemViewRef<APP.FloatingTexCharacterDesItemRef>
{
    const string Heading = "<color=#90DFF9>{0}: </color>";
    const float BetweenNames = 14, NamePadding = 24, DescriptionPadding = 96;

    /// <summary>
    /// The width last laid out for; it starts at 0, so the first real width triggers a layout.
    /// </summary>
    float width;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public void SetData(FloatingCampaignScriptData script)
    {
        viewRef.RoleName1.Text = NameOf(script.OppositeInfo);
        viewRef.RoleName2.Text = NameOf(script.OwnInfo);
        viewRef.TxtRoleTag.Text = string.Format(Heading, Text("world_floating_matching_activity_content_persona"));
        viewRef.TxtScriptRecap.Text = $"<b>{string.Format(Heading, Text("world_floating_matching_activity_content_plot"))}</b>{Text(script.ScriptRecap)}";

        // A side without a role leaves its name empty rather than failing.
        static string NameOf(OwnInfo side) => side?.RoleInfo == null ? "" : Text(side.RoleInfo.RoleName);
    }

    void Update()
    {
        // The sheet grows and shrinks with the window.
        if (((RectTransform)Transform).Size.X is var now && now != width)
            AdaptToTheLayout(width = now);
    }

    /// <summary>
    /// At a width of 400 each name gets (400 - 14) / 2 = 193, its text up to 193 - 24 = 169, and
    /// the description up to 400 - 96 = 304.
    /// </summary>
    void AdaptToTheLayout(float width)
    {
        float name = (width - BetweenNames) / 2;
        viewRef.Tag.SetSize(0, width);
        viewRef.ImgRoleName1.SetSize(0, name);
        viewRef.ImgRoleName2.SetSize(0, name);
        viewRef.RoleName1Box.rangeWidth = viewRef.RoleName2Box.rangeWidth = new(0, name - NamePadding);
        viewRef.TxtScriptRecapBox.rangeWidth = new(0, width);
        viewRef.TxtDesBox.rangeWidth = new(0, width - DescriptionPadding);
    }
}
