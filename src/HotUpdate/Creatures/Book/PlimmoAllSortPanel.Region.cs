/*
 * Runs the half of the panel that is about one land. InitRegion takes the levels and the cities
 * from PlimmoMgr if they are known, or asks the server and stores the answer there. The toggles
 * then write into wish.region_plimmo, which OnDone hands over with the rest. Its osm_ids are
 * joined by commas, and an empty text or null stands for the whole land.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

// Where on a land: everywhere, in up to three parts of it, or at one spot.
public partial class PlimmoAllSortPanel
{
    /// <summary>
    /// The index of a toggle in PanelChooseR1 is its level; this one opens the choice of cities.
    /// </summary>
    const int CityLevel = 2, MostCities = 3;

    readonly List<(string Id, Toggle Toggle)> cities = [];

    void InitRegion(string country)
    {
        wish.region_plimmo ??= new();
        wish.region_plimmo.country_code = country;
        // Hidden until the levels are known, as UpdateRegionMenu shows only as many as it has.
        foreach (var toggle in Of(viewRef.PanelChooseR1))
            toggle.SceneObject.SetActive(false);
        ShowCityGroup();
        if (PlimmoMgr.Instance.dictRegionSortMenu.TryGetValue(country, out var known))
            UpdateRegionMenu(known);
        else
            PlimmoNet.Instance.RequestPlimmoMenuConf(Life, country, answer =>
            {
                // Nothing is stored on failure, so the next opening asks again.
                if (!answer.IsGood)
                    return;
                PlimmoMgr.Instance.dictRegionSortMenu[country] = answer.Value.region_level ?? [];
                UpdateRegionMenu(PlimmoMgr.Instance.dictRegionSortMenu[country]);
            });
        if (PlimmoMgr.Instance.dictSortCityMenu.TryGetValue(country, out var parts))
            ShowCities(parts);
        else
            PlimmoNet.Instance.RequestGetCityList(Life, country, answer =>
            {
                if (!answer.IsGood)
                    return;
                List<PlimmoMgr.PlimmoSortCityInfo> found = [.. (answer.Value.list ?? []).Select(city => new PlimmoMgr.PlimmoSortCityInfo { nameKey = city.city_name_key, osmId = city.osm_id })];
                PlimmoMgr.Instance.dictSortCityMenu[country] = found;
                ShowCities(found);
            });
    }

    /// <summary>As many ways to live there as the land knows.</summary>
    void UpdateRegionMenu(List<PlimmoNet.PlimmoMenuConfItem> levels)
    {
        // Zip ends with the shorter side: two levels show two toggles, and the others stay hidden.
        foreach (var (toggle, level) in Of(viewRef.PanelChooseR1).Zip(levels))
        {
            toggle.SceneObject.SetActive(true);
            toggle.Transform.Find("Text").Get<Label>().Text = Text(level.key);
        }
        // A saved level outside 0 to 3 is drawn to the nearest. The change is meant to be noticed,
        // so OnLevelChanged can follow it.
        Of(viewRef.PanelChooseR1)[Math.Clamp(wish.region_plimmo.region_level, 0, 3)].IsOn = true;
    }

    void OnLevelChanged(int level, bool isOn)
    {
        // The toggle that goes off reports too, but only the one that goes on names the new level.
        if (!isOn || wish.region_plimmo == null)
            return;
        wish.region_plimmo.region_level = level;
        ShowCityGroup();
    }

    void ShowCityGroup()
    {
        bool isShown = wish.region_plimmo.region_level == CityLevel;
        viewRef.PanelChooseR2.SetActive(isShown);
        viewRef.TxtDesc2.SceneObject.SetActive(isShown);
    }

    void ShowCities(List<PlimmoMgr.PlimmoSortCityInfo> found)
    {
        string[] chosen = (wish.region_plimmo.osm_ids ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Without notice, since OnAllCities would otherwise wipe the saved cities while they are
        // being shown.
        viewRef.ToggleAll.SetWithoutNotice(chosen.Length == 0);
        foreach (var city in found)
        {
            var toggle = Instantiate(viewRef.Toggle.SceneObject, viewRef.Content.Transform).Get<Toggle>();
            toggle.SceneObject.SetActive(true);
            toggle.SceneObject.Name = city.nameKey;
            toggle.Transform.Find("Text").Get<Label>().Text = Text(city.nameKey);
            // Set quietly and before the listener is added, so showing a saved choice does not
            // count as choosing.
            toggle.SetWithoutNotice(chosen.Contains(city.osmId));
            toggle.OnValueChanged.Add(isOn => OnCityChanged(city.osmId, toggle, isOn));
            cities.Add((city.osmId, toggle));
        }
    }

    void OnCityChanged(string id, Toggle toggle, bool isOn)
    {
        var land = wish.region_plimmo;
        // The toggle just switched on is already counted, so the fourth city gives 4 and is
        // refused. It goes off without notice, and osm_ids stays as it was.
        if (isOn && cities.Count(city => city.Toggle.IsOn) > MostCities)
        {
            toggle.SetWithoutNotice(false);
            UIManager.Instance.ShowMessageWithKey("plimmo_plimmobook_search_toast_limit");
            return;
        }
        land.osm_ids = isOn ? AddChoose(land.osm_ids, id) : RemoveChoose(land.osm_ids, id);
        // When the last city is taken away the text is empty, and "all" comes on again.
        viewRef.ToggleAll.SetWithoutNotice(land.osm_ids == "");
    }

    /// <summary>All parts of the land: none in particular.</summary>
    void OnAllCities(bool isOn)
    {
        // With no city chosen, "all" cannot be switched off; it is the only sign of that choice.
        if (isOn)
            ClearToggleMask();
        else if (cities.TrueForAll(city => !city.Toggle.IsOn))
            viewRef.ToggleAll.SetWithoutNotice(true);
    }

    void ClearToggleMask()
    {
        // Without notice, or each toggle would go through OnCityChanged; the text is emptied once
        // below instead.
        foreach (var (_, toggle) in cities)
            toggle.SetWithoutNotice(false);
        wish.region_plimmo.osm_ids = "";
    }

    void ClearRegionChoose()
    {
        ClearToggleMask();
        viewRef.ToggleAll.SetWithoutNotice(true);
        // With notice, so that OnLevelChanged sets level 0 and hides the cities.
        Of(viewRef.PanelChooseR1)[0].IsOn = true;
    }
}
