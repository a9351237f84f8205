/*
 * Presents the one person matched to a quick post: reason, picture, gender, tags and distance.
 * EchoMatchingCard asks HasFound and, on a match, calls ShowFound, which fills the views and ties
 * the button to Go. Distance turns the coordinates into a localized text, or into an empty one
 * that hides its label.
 */
using System;
using System.Globalization;
using App.Common.Localization;
using Extension;
using Match = SquareModel.EchoMatchingModel;

namespace KivoroFramework;

/// <summary>Who feels the same as the user's quick post, and the way to a chat with them.</summary>
public class QuickShowoffEchoMatchingPanel : EchoMatchingCard<APP.QuickShowoffEchoMatchingPanelRef>
{
    const int Male = 1, Unsaid = 3, Kilometre = 1000, Near = 100;

    static readonly string[] _defaultReason = ["map_echo_quickshowoff_tag_resonance", "map_echo_quickshowoff_tag_fit", "map_echo_quickshowoff_tag_similar"];

    protected override (CanvasGroup, RectTransform) Card => (viewRef.CGBackground, viewRef.ImgBackground.Rect);
    protected override SceneObject Matching => viewRef.PanelMatching.SceneObject;
    protected override SceneObject Success => viewRef.PanelSuccess.SceneObject;
    protected override SceneObject Fail => viewRef.PanelFail.SceneObject;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.onClick = Leave;
        viewRef.BoxTag.SceneObject.SetActive(false);
    }

    /// <summary>
    /// The EchoId decides here; EchoTotal isn't asked.
    /// </summary>
    protected override bool HasFound(Match match) => !string.IsNullOrEmpty(match.EchoId);

    protected override void ShowFound(Match match)
    {
        MapSquareBusinessTrackHelper.ViewPageFastShowOff(match);
        viewRef.BtnToEchoSquare.OnClick.RemoveAll();
        viewRef.BtnToEchoSquare.OnClick.Add(() => Go(match));
        // Off before the text is set, so that markup signs in the reason appear as written instead
        // of styling it.
        viewRef.TxtReason.Markup = false;
        viewRef.TxtReason.Text = string.IsNullOrEmpty(match.MatchReason) ? Text(_defaultReason[Random.Shared.Next(_defaultReason.Length)]) : match.MatchReason;
        // Not awaited: the card goes on at once and the picture follows.
        _ = viewRef.Headshot.Transform.Find("Headshot")?.Get<Image>()?.LoadImageFromUrlAsync(match.Aposepart);
        // 3 hides the toggle, 1 switches it on, and other values show it switched off.
        viewRef.TogGender.SceneObject.SetActive(match.Gender != Unsaid);
        viewRef.TogGender.IsOn = match.Gender == Male;
        viewRef.ImgOnline.SceneObject.SetActive(match.IsOnline);
        foreach (string tag in match.TagNames ?? [])
        {
            // OnAwake hid the template, so each clone has to be switched on.
            var box = Instantiate(viewRef.BoxTag.SceneObject, viewRef.BoxTag.Transform.Parent);
            box.SetActive(true);
            var text = box.GetInChildren<Label>();
            (text.Markup, text.Text) = (false, tag.Trim());
        }
        string distance = Distance(match.LocationInfo);
        viewRef.TxtDistance.Text = distance;
        viewRef.TxtDistance.SceneObject.SetActive(distance != "");
    }

    /// <summary>Empty when they don't tell where they are, or the phone doesn't know.</summary>
    static string Distance(EchoLocationInfo from)
    {
        // The numbers are parsed just as a check; the strings themselves go on to the helper.
        if (from == null || !double.TryParse(from.Lat, CultureInfo.InvariantCulture, out _) || !double.TryParse(from.Lon, CultureInfo.InvariantCulture, out _))
            return "";
        SquareLocationStringHelper.GetDistanceStr(from.Lat, from.Lon, out double metres);
        if (double.IsInfinity(metres) || double.IsNaN(metres))
            return "";
        // The unit is chosen before rounding: 1540 becomes 1.5 kilometres, 640.4 becomes 640
        // metres, 42 becomes "<100", and 999.7 stays in metres as 1000.
        bool isFar = metres >= Kilometre;
        double value = isFar ? Math.Round(metres / Kilometre, 1) : Math.Round(metres);
        string number = !isFar && value < Near ? "<" + Near : FormatUtil.Instance.GetNumberFormat(value, true, isFar ? 1 : 0);
        return Text(isFar ? "global_distance_sent_kilometer" : "global_distance_sent_meter").Replace("%s", number);
    }
}
