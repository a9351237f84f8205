/*
 * Reports taps on the dress-up card of the result and preview pages, both through Track.
 */
using System.Globalization;

public class BlindBoxBusinessTrackCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    public override void Init() { }

    public override void OnDispose() { }

    public void PageDressUp4ResultClickWidgetTrack(string assetId) => Track("PageBlindBoxResult", assetId);

    public void PageDressUp4PreviewClickWidgetTrack(string assetId, int isHas) => Track("PageBlindBoxPreview", assetId, isHas);

    /// <summary>
    /// A null isHas leaves the parameter is_has out, as on the result page; 0 is still sent, as
    /// "0".
    /// </summary>
    static void Track(string page, string assetId, int? isHas = null)
    {
        var click = new BusinessTrackHelper.Builder().SetPage(page).SetCard("change_dress_card").SetAssetId(assetId);
        BusinessTrackHelper.ClickWidget(isHas is { } has ? click.SetParam("is_has", has.ToString(CultureInfo.InvariantCulture)) : click);
    }
}
