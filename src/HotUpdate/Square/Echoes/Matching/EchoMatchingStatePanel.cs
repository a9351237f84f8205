/*
 * Shows the outcome of matching an ordinary post: a title, up to three faces and a count.
 * EchoMatchingCard drives it, asking HasFound and then calling ShowFound or OnNobody, which both
 * report the result for tracking. The button hands the match to the callback through Go.
 */
using System.Linq;
using App.Common.Localization;
using Extension;
using Match = SquareModel.EchoMatchingModel;

namespace KivoroFramework;

/// <summary>How many feel the same as the user's new post, and the way to them.</summary>
public class EchoMatchingStatePanel : EchoMatchingCard<APP.EchoMatchingStatePanelRef>
{
    const int Faces = 3, MostToCount = 999;

    protected override (CanvasGroup, RectTransform) Card => (viewRef.CGBackground, viewRef.ImgBackground.Rect);
    protected override SceneObject Matching => viewRef.PanelMatching.SceneObject;
    protected override SceneObject Success => viewRef.PanelSuccess.SceneObject;
    protected override SceneObject Fail => viewRef.PanelFail.SceneObject;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.onClick = Leave;
        // These two are templates: ShowFound clones them and switches the clones on.
        viewRef.Headshot.SceneObject.SetActive(false);
        viewRef.PlimmoHead.SetActive(false);
    }

    protected override bool HasFound(Match match) => match.EchoTotal >= 1;

    protected override void OnNobody(Match match) => MapSquareBusinessTrackHelper.ViewDialogEchoMappingResult(match.ShowOffInfo?.ShowOffId, false);

    protected override void ShowFound(Match match)
    {
        MapSquareBusinessTrackHelper.ViewDialogEchoMappingResult(match.ShowOffInfo?.ShowOffId, true);
        // Leaves one listener, so a tap calls Go once and with this match.
        viewRef.BtnToEchoSquare.OnClick.RemoveAll();
        viewRef.BtnToEchoSquare.OnClick.Add(() => Go(match));
        string[] profiles = match.LatestProfileList ?? [];
        // With PlimmoHave, an EchoTotal of 1 and no profiles, this text stays hidden and the
        // plimmo title is used; with an EchoTotal of 3 and two profiles, it shows beside the
        // ordinary title.
        viewRef.TxtPlimmo.SceneObject.SetActive(match.PlimmoHave && match.EchoTotal > 1);
        viewRef.SucTxt.Text = LanguageManager.Instance.GetStringForKey(
            match.PlimmoHave && profiles.Length == 0 ? "plimmo_gain_echo_popup_result_title" : "map_echo_popup_match_resultnow");
        viewRef.TxtCount.SceneObject.SetActive(match.ShowNum >= 1);
        // 12 gets a plus in front; from 999 on it is left out.
        viewRef.TxtCount.Text = (match.ShowNum < MostToCount ? "+" : "") + FormatUtil.Instance.GetNumberFormat(match.ShowNum, true, 0, MostToCount);
        if (match.PlimmoHave)
            Instantiate(viewRef.PlimmoHead, viewRef.AvatarGroup).SetActive(true);
        // Take comes before Where, so an empty address uses up one of the three places: "", a, b,
        // c shows a and b.
        foreach (string profile in profiles.Take(Faces).Where(profile => !string.IsNullOrEmpty(profile)))
        {
            var face = Instantiate(viewRef.Headshot.SceneObject, viewRef.AvatarGroup);
            face.SetActive(true);
            _ = face.Transform.Find("Headshot")?.Get<Image>()?.LoadImageFromUrlAsync(profile);
        }
        viewRef.TxtCount.Transform.SetLast();
    }
}
