/*
 * Edits a copy of the filter kept in PlimmoMgr. OnAwake connects the toggles, SetData copies the
 * filter and fills in one of two halves, general or about one land, and each toggle then changes
 * the copy, wish. OnDone stores the copy and calls the caller's action; closing in another way
 * drops it. The listeners use wish, so SetData has to come before a toggle is touched.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Which creatures are shown: by state, grade and colour, or on one land by how they live there and in which parts of it.</summary>
public partial class PlimmoAllSortPanel : UIPanelViewRef<APP.PlimmoAllSortPanelRef>
{
    /// <summary>
    /// In the order of the toggles in their rows, as a toggle finds its word by index; a row may
    /// not have more toggles than words.
    /// </summary>
    static readonly string[] aryRarityAll = ["SS", "S", "A", "B", "C", "D"], aryColorAll = ["yellow", "green", "pink"];

    /// <summary>Taken over by the page only with "Done".</summary>
    PlimmoNet.RequestGetHandBookListMsg.RequestParam wish;
    Action actionDone;
    bool isRegion;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// Hidden toggles have to be found as well: InitRegion hides a row and UpdateRegionMenu reaches
    /// it again through this.
    /// </summary>
    static Toggle[] Of(SceneObject row) => [.. row.GetAllInChildren<Toggle>(true)];

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgMask.OnClick.Add(() => Close());
        UIDraggablePanel.Watch(SceneObject, () => Close());
        viewRef.ButtonClear.OnClick.Add(OnClear);
        viewRef.ButtonDone.OnClick.Add(OnDone);
        // The getter and setter look up wish at the moment of a change, so they work on the copy
        // that the latest SetData made.
        Watch(viewRef.PanelChoose2, aryRarityAll, () => wish.rarity, text => wish.rarity = text);
        Watch(viewRef.PanelChoose3, aryColorAll, () => wish.color, text => wish.color = text);
        // Exactly one of the two on means that state; both or neither means 0, no restriction.
        foreach (var toggle in Of(viewRef.PanelChoose1))
            toggle.OnValueChanged.Add(_ => wish.owned = Of(viewRef.PanelChoose1) switch
            {
                [{ IsOn: true }, { IsOn: false }] => PlimmoNet.PlimmoInfo.Called, [{ IsOn: false }, { IsOn: true }] => PlimmoNet.PlimmoInfo.Missing, _ => 0,
            });
        foreach (var (level, toggle) in Of(viewRef.PanelChooseR1).Index())
            toggle.OnValueChanged.Add(isOn => OnLevelChanged(level, isOn));
        viewRef.ToggleAll.OnValueChanged.Add(OnAllCities);
    }

    static void Watch(SceneObject row, string[] choices, Func<string> get, Action<string> set)
    {
        foreach (var (i, toggle) in Of(row).Index())
            toggle.OnValueChanged.Add(isOn => set(isOn ? AddChoose(get(), choices[i]) : RemoveChoose(get(), choices[i])));
    }

    /// <summary>
    /// Whole entries are compared, so "S" can be added to "SS,A" and gives "SS,A,S". Adding it
    /// again changes nothing.
    /// </summary>
    public static string AddChoose(string source, string item) =>
        string.IsNullOrEmpty(source) ? item : source.Split(',').Contains(item) ? source : $"{source},{item}";

    /// <summary>
    /// Taking "S" from "SS,S,A" leaves "SS,A"; taking the last one, or starting from null, leaves
    /// an empty text.
    /// </summary>
    public static string RemoveChoose(string source, string item) => string.Join(',', (source ?? "").Split(',').Where(one => one != item));

    /// <param name="args">Whether it is about one land, which, its name, and what to do when one has chosen.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        wish = PlimmoMgr.Instance.handBookSortParam.Copy();
        // With no arguments, or something other than true in front, it is the general half.
        isRegion = args.FirstOrDefault() is true;
        actionDone = args.ElementAtOrDefault(3) as Action;
        viewRef.Panel.SetActive(!isRegion);
        viewRef.Title.SceneObject.SetActive(!isRegion);
        viewRef.PanelRegion.SetActive(isRegion);
        viewRef.TitleRegion.SceneObject.SetActive(isRegion);
        if (!isRegion)
        {
            InitPoi();
            return;
        }
        viewRef.TitleRegion.Text = Text(args.ElementAtOrDefault(2) as string);
        InitRegion(args.ElementAtOrDefault(1) as string);
    }

    void InitPoi()
    {
        // Without notice, since wish already holds these choices.
        foreach (var (row, chosen, choices) in new[] { (viewRef.PanelChoose2, wish.rarity, aryRarityAll), (viewRef.PanelChoose3, wish.color, aryColorAll) })
            foreach (var (i, toggle) in Of(row).Index())
                toggle.SetWithoutNotice((chosen ?? "").Split(',').Contains(choices[i]));
        var states = Of(viewRef.PanelChoose1);
        states[0].SetWithoutNotice(wish.owned == PlimmoNet.PlimmoInfo.Called);
        states[1].SetWithoutNotice(wish.owned == PlimmoNet.PlimmoInfo.Missing);
    }

    void OnClear()
    {
        if (isRegion)
            ClearRegionChoose();
        else
            ClearChoose();
    }

    void ClearChoose()
    {
        // With notice, so the toggles' own listeners empty rarity, colour and state in wish.
        foreach (var toggle in Of(viewRef.Panel))
            toggle.IsOn = false;
    }

    void OnDone()
    {
        // The whole land is handed over as null, not as an empty text; ShowCities reads both the
        // same way.
        if (wish.region_plimmo is { osm_ids: "" } everywhere)
            everywhere.osm_ids = null;
        // Stored before the action runs, so the action already finds the new filter there.
        PlimmoMgr.Instance.handBookSortParam = wish;
        actionDone?.Invoke();
        Close();
        // Only the general choice is reported to the statistics.
        if (isRegion)
            return;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoBook")
            .SetParam("is_called", wish.owned switch { PlimmoNet.PlimmoInfo.Missing => "uncalled", PlimmoNet.PlimmoInfo.Called => "called", _ => "all" })
            .SetParam("rarity", All(wish.rarity)).SetParam("color", All(wish.color)));

        static string All(string chosen) => string.IsNullOrEmpty(chosen) ? "all" : chosen;
    }
}
