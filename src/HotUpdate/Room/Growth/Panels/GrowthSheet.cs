/*
 * Gives growth panels shared helpers for texts, dialogs, rows and pictures, and gives scroll lists
 * cells made from templates. FillRows makes a row for each item and hides the spare ones, whereas
 * TemplateCells lends cells to a LoopScrollList and takes them back into a pile kept for each
 * template. A sheet owns its picture loader and disposes it on closing.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using BoundPicture = ImageLoader;

namespace KivoroFramework;

/// <summary>A panel about what a room earns. Its pictures go with it.</summary>
public abstract class GrowthSheet<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    protected readonly BoundPicture Pictures = new();

    protected static LanguageManager Words => LanguageManager.Instance;
    protected static RoomNet Net => NetManager.Instance.RoomNet;
    protected static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    protected static string Text(string key) => Words.GetStringForKey(key);

    protected static string Number(double number) => FormatUtil.Instance.GetNumberFormat(number);

    /// <summary>
    /// Null parts are skipped. A part is either a scene object itself or a component, whose scene
    /// object is switched instead; another kind would fail the cast.
    /// </summary>
    protected static void Show(bool isShown, params ReadOnlySpan<EngineObject> parts)
    {
        foreach (var part in parts)
            if (part != null)
                (part as SceneObject ?? ((Component)part).SceneObject).SetActiveIfNeed(isShown);
    }

    protected static void OpenHtml(string address, string from, int type = 0) => NativeUtil.OpenHtmlPage(address, from, "", true, type);

    protected static void Explain(string title, string content) =>
        UIManager.Instance.CreateCommonDialog().SetTitle(title).SetContent(content)
        .SetPositiveTextKey("global_popupbutton_general_center_known").SetShowCancel(false).SetContentTextAlignment(ChildAlignment.MiddleLeft).Show();

    /// <summary>One row for each item below a parent. Rows that are there already are used again, and what is too many is hidden.</summary>
    protected static void FillRows<TRow, TItem>(Transform parent, SceneObject template, IReadOnlyList<TItem> items,
        Action<TRow, TItem> fill) where TRow : Behaviour, new()
    {
        // i walks the children and used counts the rows given out; they drift apart where a child
        // is skipped. With children template, A, B, C and 2 items, A and B are filled and C is
        // hidden. With 5 items, two copies are added after C.
        int count = items?.Count ?? 0, used = 0;
        for (int i = 0; i < parent.ChildCount || used < count; i++)
        {
            var row = i < parent.ChildCount ? parent.GetChild(i).SceneObject : SceneObject.Instantiate(template, parent);
            // The template and children outside the layout aren't rows: they keep their state and
            // use up no item.
            if (row == template || row.Get<LayoutElement>() is { IgnoreLayout: true })
                continue;
            row.SetActive(used < count);
            if (used < count)
                fill(row.GetOrAdd<TRow>(), items[used]);
            used++;
        }
        Layout.Rebuild((RectTransform)parent);
    }

    public override void OnClose()
    {
        base.OnClose();
        Pictures.Dispose();
    }
}

/// <summary>Gives a list cells that are copies of templates beside it.</summary>
public sealed class TemplateCells(Func<int, SceneObject> templateOf, Action<SceneObject, int> fill) : ICellProvider, ICellSource
{
    /// <summary>
    /// Returned cells, piled up by the template they were copied from, so that an index doesn't get
    /// a cell of another kind.
    /// </summary>
    readonly Dictionary<SceneObject, Stack<SceneObject>> waiting = [];
    /// <summary>
    /// Leads from a cell to its template, since the list hands back nothing but the cell's
    /// transform.
    /// </summary>
    readonly Dictionary<SceneObject, SceneObject> templates = [];

    public void Fill(LoopScrollList list, int count, int first = 0)
    {
        (list.CellProvider, list.DataSource, list.TotalCount) = (this, this, count);
        // Comes last, as refilling relies on the provider, source and count set above.
        list.RefillCells(first);
    }

    public SceneObject GetObject(int index)
    {
        var template = templateOf(index);
        // The first request for a template starts its empty pile, which ReturnObject later relies
        // on.
        if (!waiting.TryGetValue(template, out var free))
            waiting[template] = free = new();
        var cell = free.Count > 0 ? free.Pop() : SceneObject.Instantiate(template, template.Transform.Parent);
        templates[cell] = template;
        cell.SetActive(true);
        return cell;
    }

    public void ReturnObject(Transform cell)
    {
        // Takes back cells that came from GetObject; a strange one has no entry here and throws.
        var template = templates[cell.SceneObject];
        cell.SceneObject.SetActive(false);
        // Goes back beside the template and out of the list, where it stays hidden until GetObject
        // hands it out again.
        cell.SetParent(template.Transform.Parent, keepWorld: false);
        waiting[template].Push(cell.SceneObject);
    }

    public void ProvideData(Transform cell, int index) => fill(cell.SceneObject, index);
}
