using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Which creatures are shown: by state, grade and colour, and on a land by how they live there and in which parts of it.</summary>
public class PlimmoAllSortPanel : UIPanelViewRef<APP.PlimmoAllSortPanelRef>
{
    const int CityLevel = 2, MostCities = 3;

    static readonly string[] aryRarityAll = ["SS", "S", "A", "B", "C", "D"], aryColorAll = ["yellow", "green", "pink"];

    /// <summary>Taken over by the page only with "Done".</summary>
    PlimmoNet.RequestGetHandBookListMsg.RequestParam wish;
    Action actionDone;
    readonly List<(string Id, Toggle Toggle)> cities = [];

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    static Toggle[] Of(SceneObject row) => [.. row.GetAllInChildren<Toggle>(true)];

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgMask.OnClick.Add(() => Close());
        viewRef.ButtonClear.OnClick.Add(() =>
        {
            foreach (var toggle in Of(viewRef.Panel).Concat(cities.Select(city => city.Toggle)))
                toggle.IsOn = false;
            Of(viewRef.PanelChooseR1)[0].IsOn = true;
        });
        viewRef.ButtonDone.OnClick.Add(() =>
        {
            PlimmoMgr.Instance.handBookSortParam = wish;
            actionDone?.Invoke();
            Close();
        });
        Watch(viewRef.PanelChoose2, aryRarityAll, () => wish.rarity, text => wish.rarity = text);
        Watch(viewRef.PanelChoose3, aryColorAll, () => wish.color, text => wish.color = text);
        foreach (var toggle in Of(viewRef.PanelChoose1))
            toggle.OnValueChanged.Add(_ => wish.owned = Of(viewRef.PanelChoose1) switch
            {
                [{ IsOn: true }, { IsOn: false }] => PlimmoNet.PlimmoInfo.Called, [{ IsOn: false }, { IsOn: true }] => PlimmoNet.PlimmoInfo.Missing, _ => 0,
            });
        foreach (var (level, toggle) in Of(viewRef.PanelChooseR1).Index())
            toggle.OnValueChanged.Add(isOn =>
            {
                if (!isOn || wish.region_plimmo == null)
                    return;
                wish.region_plimmo.region_level = level;
                viewRef.PanelChooseR2.SetActive(level == CityLevel);
            });
    }

    static void Watch(SceneObject row, string[] choices, Func<string> get, Action<string> set)
    {
        foreach (var (i, toggle) in Of(row).Index())
            toggle.OnValueChanged.Add(isOn => set(isOn ? AddChoose(get(), choices[i]) : RemoveChoose(get(), choices[i])));
    }

    public static string AddChoose(string source, string item) =>
        string.IsNullOrEmpty(source) ? item : source.Split(',').Contains(item) ? source : $"{source},{item}";

    public static string RemoveChoose(string source, string item) => string.Join(',', (source ?? "").Split(',').Where(one => one != item));

    /// <param name="args">Whether parts of a land are chosen, which land, its name, and what to do then.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        wish = PlimmoMgr.Instance.handBookSortParam.Copy();
        actionDone = args.ElementAtOrDefault(3) as Action;
        bool isRegion = args.FirstOrDefault() is true || wish.region_plimmo != null;
        viewRef.PanelRegion.SetActive(isRegion);
        foreach (var (row, chosen, choices) in new[] { (viewRef.PanelChoose2, wish.rarity, aryRarityAll), (viewRef.PanelChoose3, wish.color, aryColorAll) })
            foreach (var (i, toggle) in Of(row).Index())
                toggle.SetWithoutNotice((chosen ?? "").Split(',').Contains(choices[i]));
        var states = Of(viewRef.PanelChoose1);
        states[0].SetWithoutNotice(wish.owned == PlimmoNet.PlimmoInfo.Called);
        states[1].SetWithoutNotice(wish.owned == PlimmoNet.PlimmoInfo.Missing);
        if (isRegion)
            InitRegion();
    }

    void InitRegion()
    {
        var land = wish.region_plimmo;
        Of(viewRef.PanelChooseR1)[Math.Clamp(land.region_level, 0, 3)].IsOn = true;
        viewRef.PanelChooseR2.SetActive(land.region_level == CityLevel);
        if (PlimmoMgr.Instance.dictSortCityMenu.TryGetValue(land.country_code, out var known))
        {
            ShowCities(known);
            return;
        }
        Life.Fetch<PlimmoNet.RequestGetCityListMsg>(PlimmoNet.Creatures + "city_list", new { land.country_code }, answer =>
        {
            if (!answer.IsGood)
                return;
            List<PlimmoMgr.PlimmoSortCityInfo> found = [.. (answer.Value.list ?? []).Select(city => new PlimmoMgr.PlimmoSortCityInfo { nameKey = city.city_name_key, osmId = city.osm_id })];
            PlimmoMgr.Instance.dictSortCityMenu[land.country_code] = found;
            ShowCities(found);
        }, byPost: true);
    }

    void ShowCities(List<PlimmoMgr.PlimmoSortCityInfo> found)
    {
        var land = wish.region_plimmo;
        foreach (var city in found)
        {
            var toggle = Instantiate(viewRef.Toggle.SceneObject, viewRef.Content.Transform).Get<Toggle>();
            toggle.SceneObject.SetActive(true);
            toggle.SceneObject.Name = city.nameKey;
            toggle.Transform.Find("Text").Get<Label>().Text = Text(city.nameKey);
            toggle.SetWithoutNotice((land.osm_ids ?? "").Split(',').Contains(city.osmId));
            toggle.OnValueChanged.Add(isOn => Choose(city.osmId, toggle, isOn));
            cities.Add((city.osmId, toggle));
        }
    }

    void Choose(string id, Toggle toggle, bool isOn)
    {
        var land = wish.region_plimmo;
        if (isOn && cities.Count(city => city.Toggle.IsOn) > MostCities)
        {
            toggle.SetWithoutNotice(false);
            UIManager.Instance.ShowMessageWithKey("plimmo_plimmobook_search_toast_limit");
            return;
        }
        land.osm_ids = isOn ? AddChoose(land.osm_ids, id) : RemoveChoose(land.osm_ids, id);
    }
}
