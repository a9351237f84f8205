/*
 * Keeps two places for a post: the current one, built from the phone's position, the map match and
 * any activity, and a picked one, which wins when both exist. A match, a pick, an activity and a
 * removal each change these fields and then go through RefreshLocationInfo, which draws the row
 * from them. _isShowLocation decides whether the row shows a place or the invitation to add one. A
 * tap on the row sends both places as JSON to the native search page.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

// Where a post was made, or says that it was.
public partial class ShowOffMainPanel
{
    const float PlaceHeight = -80;

    CurrentOSMLocationInfo _curLocationInfo;
    SelectOSMLocationInfo _selectLocationInfo;
    bool _isShowLocation, _isActionLocationBtn = true;
    OSMMsg _osmMsg;

    public bool IsShowLocation => _isShowLocation;
    public SelectOSMLocationInfo SelectLocationInfo => _selectLocationInfo;

    public void OnShowOffOSMResult(OSMMsg match, bool isTween, bool isUp)
    {
        // Kept so that ResetLocation can replay the match once an activity has been dropped.
        _osmMsg = match;
        var (here, phone) = (_curLocationInfo ??= new(), World.GetLocationInfo());
        (here.osm_id, here.osm_name, here.osm_show_type) = (match?.osmId, match?.osmName, match?.osmShowType);
        // While an activity holds the current place its alias stays, and as NameOf prefers the
        // alias, a new match doesn't rename it.
        if (!here.is_activity)
            (here.alias_id, here.alias_name) = (match?.aliasId, match?.aliasName);
        (here.lat, here.lon, here.country_code, here.lon_lat) =
            (phone?.lat, phone?.lon, phone?.country_code, phone == null ? null : Coordinates(phone.lon, phone.lat));
        // With an activity chosen the data is updated but the row is left alone; the next line
        // would otherwise hide the activity's place.
        if (_curSelectActivityInfo != null)
            return;
        // A match alone isn't shown, only a picked place is; the match is merely passed on to the
        // search page.
        _isShowLocation = _selectLocationInfo != null;
        RefreshLocationInfo(isTween, isUp);
    }

    public void RefreshLocationInfo(bool isTween, bool isUp)
    {
        var row = viewRef.LocationRoot;
        row.CurIndex++;
        row.SceneObject.Rect.AnchoredPosition = new(0, PlaceHeight);
        row.SetRemoveEditBtn(_isShowLocation);
        // This is null before the first match, but only while _isShowLocation is false: whatever
        // sets that flag has a picked place or creates the current one.
        var place = _selectLocationInfo ?? _curLocationInfo;
        bool isActivity = _isShowLocation && place is { is_activity: true, avatar: { Length: > 0 } };
        row.SetActiveEventIcon(isActivity);
        if (isActivity)
            row.SetEventIcon(place.avatar);
        row.SetOsmName(_isShowLocation ? NameOf(place) : LanguageManager.Instance.GetStringForKey("mine_profile_map_center_addposition"), isTween, isUp);
    }

    /// <summary>
    /// user_input_name is used unless it is null. After it the first name that isn't empty counts:
    /// alias, map name, stored coordinates, and last the coordinates formatted anew.
    /// </summary>
    static string NameOf(SelectOSMLocationInfo place) =>
        place.user_input_name ?? First(place.alias_name, place.osm_name, (place as CurrentOSMLocationInfo)?.lon_lat, Coordinates(place.lon, place.lat));

    static string First(params string[] names) => Array.Find(names, name => !string.IsNullOrEmpty(name)) ?? "";

    /// <summary>
    /// The invariant culture reads a dot as the decimal sign whatever the device's language. If
    /// either number is null or unreadable the result is empty.
    /// </summary>
    static string Coordinates(string lon, string lat) =>
        float.TryParse(lon, CultureInfo.InvariantCulture, out float x) && float.TryParse(lat, CultureInfo.InvariantCulture, out float y)
            ? $"{FormatLongitude(x)}  {FormatLatitude(y)}"
            : "";

    public static string FormatLongitude(float degrees) => Format(degrees, degrees < 0 ? "W" : "E");
    public static string FormatLatitude(float degrees) => Format(degrees, degrees < 0 ? "S" : "N");

    /// <summary>
    /// Cuts down to whole minutes instead of rounding. For -73.25 the caller picks W, the sign is
    /// dropped, and 0.25 * 60 gives 73°15’ W. Zero counts as E or N.
    /// </summary>
    static string Format(float degrees, string side)
    {
        degrees = Math.Abs(degrees);
        return $"{(int)degrees}°{(int)((degrees - (int)degrees) * 60)}’ {side}";
    }

    /// <summary>
    /// A null place works like a removal, and the row then changes without a tween.
    /// </summary>
    public void OnRrefreshLocationInfo(SelectOSMLocationInfo place, bool _)
    {
        _isShowLocation = place != null;
        _selectLocationInfo = place;
        RefreshLocationInfo(place != null, true);
    }

    public void OnClickLocationBtn()
    {
        var here = _curLocationInfo ??= new();
        var known = new Dictionary<string, object> { ["isShow"] = here.isShow, ["isEmpty"] = here.isEmpty, ["is_activity"] = here.is_activity };
        // Null values are left out, whereas the three flags above are always sent.
        foreach (var (key, value) in new[]
        {
            ("country_code", here.country_code), ("lon_lat", here.lon_lat), ("alias_id", here.alias_id), ("alias_name", here.alias_name),
            ("avatar", here.avatar), ("lat", here.lat), ("lon", here.lon), ("osm_id", here.osm_id), ("osm_name", here.osm_name),
            ("osm_show_type", here.osm_show_type), ("user_input_name", here.user_input_name),
        })
            if (value != null)
                known[key] = value;
        var parameters = new Dictionary<string, object> { ["current_location"] = Json.Write(known) };
        if (_selectLocationInfo != null)
            parameters["select_location"] = Json.Write(_selectLocationInfo);
        NativeManager.SendNativeService("PageRouterService", "openPage", new PageRouterObjParams { routePath = "show_off_search_page", @params = parameters });
    }

    /// <summary>
    /// Only the picked place goes. The current one stays and is still sent when the search page is
    /// opened.
    /// </summary>
    public void OnClickRemoveLocationBtn()
    {
        _isShowLocation = false;
        _selectLocationInfo = null;
        RefreshLocationInfo(false, true);
    }

    /// <summary>
    /// The field starts as true, so a first call with true does nothing.
    /// </summary>
    public void ShowHideLocationBtn(bool isAction)
    {
        if (isAction == _isActionLocationBtn)
            return;
        _isActionLocationBtn = isAction;
        foreach (var button in new[] { viewRef.LocationBtn, viewRef.LocationBtn2, viewRef.LocationRemoveBtn, viewRef.LocationRemoveBtn2 })
            button.Interactable = isAction;
        viewRef.LocationRoot.SetActiveEditState(isAction);
    }

    /// <summary>An activity has a place of its own.</summary>
    public void SetActivityData(string icon, string name, string id, bool isTween)
    {
        _isShowLocation = true;
        // A picked place would win over the activity in RefreshLocationInfo.
        _selectLocationInfo = null;
        SetActivity(icon, name, id, true);
        RefreshLocationInfo(isTween, true);
    }

    /// <summary>
    /// Without a name there is no icon either, though id and flag are still stored. Without a phone
    /// position the former coordinates stay.
    /// </summary>
    void SetActivity(string icon, string name, string id, bool isActivity)
    {
        var here = _curLocationInfo ??= new();
        (here.alias_name, here.avatar) = string.IsNullOrEmpty(name) ? ("", null) : (name, icon);
        (here.alias_id, here.is_activity) = (id, isActivity);
        if (World.GetLocationInfo() is { } phone)
            (here.lat, here.lon) = (phone.lat, phone.lon);
    }

    /// <summary>
    /// The activity has to be cleared before the match is replayed, or the alias of the match
    /// wouldn't be copied back. The row is redrawn only if _curSelectActivityInfo is null by then.
    /// </summary>
    public void ResetLocation()
    {
        _selectLocationInfo = null;
        SetActivity(null, null, null, false);
        OnShowOffOSMResult(_osmMsg, true, false);
    }
}
