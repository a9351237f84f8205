/*
 * Fills the cards of nearby people and takes turns with the lines about the boats. Follow calls
 * ShowNearby and Introduce when their data is done, and TurnIntroduction in each frame. Introduce
 * stores finished lines in _introduceList; a line with a countdown also leaves its index, key and
 * minutes in the _dynamic fields, from which TurnIntroduction words it anew at its turn.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

// Who is near, and lines about the boats that take turns.
public partial class AmusementParkMainPanel
{
    const float IntervalTime = 4, _moveDuration = 1, FirstNearbySeconds = 5;
    const int MostNearby = 999, Plain = 1, Key = 2, Seconds = 3, Number = 4;

    readonly List<string> _introduceList = [];
    /// <summary>
    /// A _dynamicIndex of -1 matches no line, so nothing counts down until CountDown stores an
    /// index.
    /// </summary>
    int _tipIndex, _dynamicIndex = -1, _dynamicValue;
    string _dynamicKey;
    double? _dynamicStartTime;
    float _intervalTime;

    static string Words(string key) => LanguageManager.Instance.GetStringForKey(key);

    void ShowNearby()
    {
        var park = _squareModel.AmusementParkSquareMsg;
        AmusementParkBusinessTrackHelper.AmusementParkNearbyPeopleExposure(park?.RecommendInfo?.UserId ?? "");
        if (park?.RecommendInfo is { } one)
        {
            if (!string.IsNullOrEmpty(one.Profile))
                pictures.SetImage(viewRef.Avatar, one.Profile);
            viewRef.TxtNearbyName.Text = one.NickName;
            Show(true, viewRef.FirstNearby.SceneObject);
            Layout.Rebuild(viewRef.FirstNearby);
        }
        if (park?.HintInfo is { } all)
        {
            Image[] places = [viewRef.Avatar1, viewRef.Avatar2, viewRef.Avatar3];
            // Zip stops at the shorter list: five faces fill three places, two leave the third as
            // it was. Empty faces are dropped after pairing, so the others keep their places.
            foreach (var (face, place) in (all.Porfiles ?? []).Zip(places).Where(pair => !string.IsNullOrEmpty(pair.First)))
                pictures.SetImage(place, face);
            viewRef.TxtNearbyCount.Text = Words("map_square_content_number").Replace("%s", FormatUtil.Instance.GetNumberFormat(all.Num, limit: MostNearby));
            // While the card of one is on screen, this card is filled but stays hidden until
            // FromOneToAll brings it in.
            Show(!viewRef.FirstNearby.SceneObject.ActiveSelf, viewRef.Nearby.SceneObject);
            Layout.Rebuild(viewRef.Nearby);
        }
        if (viewRef.FirstNearby.SceneObject.ActiveSelf)
            Life.After(FirstNearbySeconds, FromOneToAll);
    }

    /// <summary>The card of one makes room for that of all.</summary>
    void FromOneToAll()
    {
        var (one, all) = (viewRef.FirstNearby, viewRef.Nearby);
        var (place, up) = (one.AnchoredPosition, new System.Numerics.Vector2(0, one.Rect.Height));
        CanvasGroup leaving = one.SceneObject.GetOrAdd<CanvasGroup>(), coming = all.SceneObject.GetOrAdd<CanvasGroup>();
        // The coming card starts one card height below, and both then rise by that height. With a
        // height of 100, halfway through the old card is 50 above its place, the new one 50 below
        // it, each at alpha 0.5.
        all.AnchoredPosition = place - up;
        // Transparent before it is shown, or it could flash at full strength.
        coming.Alpha = 0;
        Show(true, all.SceneObject);
        Layout.Rebuild(all);
        Tween.Between(0f, 1f, _moveDuration, part =>
        {
            (one.AnchoredPosition, all.AnchoredPosition) = (place + up * part, place - up * (1 - part));
            (leaving.Alpha, coming.Alpha) = (1 - part, part);
        }).SetTarget(this).OnComplete(() => Show(false, one.SceneObject));
    }

    void CountFloating()
    {
        AmusementParkBusinessTrackHelper.ClickFloatingBtn();
        // The first call counts each click that gets here; the activity click counts only once the
        // boats' data has been taken in and holds an activity.
        if (_isSetFloatingData && _squareModel.SquareFloatingActivityMsg != null)
            FloatingBusinessTrackHelper.ClickFloatingActivityIcon();
    }

    void Introduce(SquareFloatingActivityMsg boats)
    {
        // The turning state is reset along with the list, since an old index or key would point at
        // the wrong line.
        _introduceList.Clear();
        (_tipIndex, _dynamicIndex, _dynamicKey, _dynamicStartTime) = (0, -1, null, null);
        // The badge appears and its showing is counted in the callback of SetImage, so neither
        // happens without an icon.
        if (!string.IsNullOrEmpty(boats?.BadgeIcon))
            pictures.SetImage(viewRef.ImgFloatingAct, boats.BadgeIcon, _ =>
            {
                Show(true, viewRef.ImgFloatingActBg);
                FloatingBusinessTrackHelper.ShowFloatingActivityIcon();
            });
        if (boats?.DisplayTexts == null)
            return;
        // Select passes each text's position, which is also its index in the freshly cleared list;
        // CountDown relies on that.
        _introduceList.AddRange(boats.DisplayTexts.Select(LineOf));
        viewRef.TxtFloatingDes.Text = _introduceList.FirstOrDefault() ?? "";
        Show(true, viewRef.TxtFloatingDes.SceneObject);
    }

    string LineOf(DisplayText text, int index)
    {
        string line = Words(text.Text);
        if (text.Params is not { Count: > 0 } all)
            return line;
        // More than a conversion: a Seconds value also makes CountDown remember this line as the
        // one to word anew.
        string[] values = [.. all.Select(p => p.Type switch
        {
            Plain => p.Value,
            Key => Words(p.Value),
            Seconds => CountDown(text.Text, index, p.Value),
            Number => FormatUtil.Instance.GetNumberFormat(p.Value, false),
            _ => "",
        })];
        // With a Key value among them, the values go into numbered slots by hand: the second
        // replaces %2$s. Other lines go through StringFormat.
        if (!all.Exists(p => p.Type == Key))
            return TimeUtils.StringFormat(line, values);
        for (int i = 0; i < values.Length; i++)
            line = line.Replace($"%{i + 1}$s", values[i]);
        return line;
    }

    /// <returns>Minutes, a begun one counts.</returns>
    string CountDown(string key, int index, string seconds)
    {
        // Rounds up: 60 seconds give 119 / 60 = 1, 61 give 120 / 60 = 2. Text that isn't a number
        // gives 0.
        _dynamicValue = int.TryParse(seconds, CultureInfo.InvariantCulture, out int left) ? (left + 59) / 60 : 0;
        (_dynamicIndex, _dynamicKey) = (index, key);
        return _dynamicValue.ToString(CultureInfo.InvariantCulture);
    }

    void TurnIntroduction()
    {
        // Time is added only when the first two checks let it through, so the interval stands
        // still while there are no lines or they are hidden.
        if (_introduceList.Count == 0 || !viewRef.TxtFloatingDes.SceneObject.ActiveSelf || (_intervalTime += Time.Delta) <= IntervalTime)
            return;
        _intervalTime = 0;
        // Wraps around: of three lines, index 2 is followed by 0. A single line follows itself,
        // which still refreshes a countdown.
        _tipIndex = (_tipIndex + 1) % _introduceList.Count;
        string line = _introduceList[_tipIndex];
        if (_tipIndex == _dynamicIndex)
        {
            _dynamicStartTime ??= Time.Now;
            // Whole minutes since the line's first turn are taken off: 5 minutes with 130 seconds
            // gone leave 5 - 2 = 3. Max stops it at 0.
            int left = Math.Max(0, _dynamicValue - (int)((Time.Now - _dynamicStartTime.Value) / 60));
            line = TimeUtils.StringFormat(Words(_dynamicKey), left.ToString(CultureInfo.InvariantCulture));
        }
        viewRef.TxtFloatingDes.Text = line;
    }
}
