using System;
using System.Collections.Generic;

public class TreeViewData
{
    /// <summary>Levels divided by "/". Equal beginnings share their branches; each entry is a leaf of its own.</summary>
    public string Path;

    /// <summary>Whatever the owner wants to know of a row that is clicked.</summary>
    public string Id;
}

/// <summary>A row: a branch, or a leaf with its entry.</summary>
public class TreeViewItem
{
    public readonly string Name;
    public readonly TreeViewData Data;
    readonly List<TreeViewItem> _children = [];

    /// <summary>Its children show.</summary>
    public bool IsExpanding = true;

    public TreeViewItem(string name, TreeViewItem parent, TreeViewData data)
    {
        (Name, Data, Parent, Hierarchy) = (name, data, parent, parent == null ? 0 : parent.Hierarchy + 1);
        parent?._children.Add(this);
    }

    public TreeViewItem Parent { get; }

    /// <summary>0 for the first level.</summary>
    public int Hierarchy { get; }

    public IReadOnlyList<TreeViewItem> Children => _children;
}

/// <summary>A tree of any size, with cells for the rows in sight only.</summary>
public class TreeViewControl : Behaviour
{
    const float VerticalItemSpace = 6, HorizontalItemSpace = 25, ItemHeight = 54, Letters = 24;

    readonly List<TreeViewItem> roots = [], shown = [];
    LoopScrollList list;
    TemplateCells cells;

    /// <summary>To be shown by the next <see cref="GenerateTreeView"/>.</summary>
    public List<TreeViewData> Data = [];

    public event Action<TreeViewItem> ClickItemEvent;

    /// <summary>The rows in sight when all is scrolled through.</summary>
    public IReadOnlyList<TreeViewItem> Shown => shown;

    /// <summary>The leaf that is marked.</summary>
    public string Chosen { get; set; }

    public static TreeViewControl Create(RectTransform parent)
    {
        var view = ToolLook.Box("Tree", parent, new(1, 1, 1, 0), 0);
        view.Rect.Stretch();
        view.SceneObject.Add<RectMask>();
        var column = new SceneObject("Rows", view.Transform, ui: true).Add<VerticalLayout>();
        (column.Rect.AnchorMin, column.Rect.AnchorMax, column.Rect.Pivot, column.Rect.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), default);
        (column.Spacing, column.ControlWidth, column.ControlHeight, column.ExpandWidth) = (VerticalItemSpace, true, true, true);
        column.SceneObject.Add<ContentSizeFitter>().Vertical = FitMode.Preferred;
        var tree = view.SceneObject.Add<TreeViewControl>();
        tree.list = view.SceneObject.Add<LoopScrollList>();
        tree.list.Content = column.Rect;
        var template = tree.Template();
        tree.cells = new(_ => template, tree.Fill);
        return tree;
    }

    SceneObject Template()
    {
        var row = ToolLook.Box("Row", Transform, ToolLook.White, 16);
        row.SceneObject.Add<LayoutElement>().PreferredHeight = ItemHeight;
        row.SceneObject.Add<Button>();
        ToolLook.Word("", row.Transform, Letters);
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }

    /// <summary>Makes the rows of <see cref="Data"/>, all of them open.</summary>
    public void GenerateTreeView()
    {
        roots.Clear();
        var branches = new Dictionary<string, TreeViewItem>();
        foreach (var data in Data)
        {
            TreeViewItem parent = null;
            for (int end = data.Path.IndexOf('/'), start = 0; end >= 0; start = end + 1, end = data.Path.IndexOf('/', start))
            {
                string path = data.Path[..end];
                if (!branches.TryGetValue(path, out var branch))
                    branches[path] = branch = Add(data.Path[start..end], parent, null);
                parent = branch;
            }
            Add(data.Path[(data.Path.LastIndexOf('/') + 1)..], parent, data);
        }
    }

    TreeViewItem Add(string name, TreeViewItem parent, TreeViewData data)
    {
        var item = new TreeViewItem(name, parent, data);
        if (parent == null)
            roots.Add(item);
        return item;
    }

    public void RefreshTreeView(int first = 0)
    {
        shown.Clear();
        roots.ForEach(Show);
        cells.Fill(list, shown.Count, Math.Clamp(first, 0, Math.Max(shown.Count - 1, 0)));

        void Show(TreeViewItem item)
        {
            shown.Add(item);
            if (!item.IsExpanding)
                return;
            foreach (var child in item.Children)
                Show(child);
        }
    }

    void Fill(SceneObject row, int index)
    {
        var item = shown[index];
        row.Name = item.Name;
        var word = row.GetInChildren<Label>();
        word.Text = item.Data != null ? item.Name : $"{(item.IsExpanding ? "▾" : "▸")}  {item.Name}  {item.Children.Count}";
        word.Weight = item.Data == null ? 600 : 400;
        word.Margin = new(16 + HorizontalItemSpace * item.Hierarchy, 0, 10, 0);
        row.Get<Image>().Color = item.Data != null && item.Data.Id == Chosen ? ToolLook.Faint : ToolLook.White;
        var press = row.Get<Button>().OnClick;
        press.RemoveAll();
        press.Add(() => ClickItem(item));
    }

    /// <summary>Opens or closes a branch; a leaf is told.</summary>
    public void ClickItem(TreeViewItem item)
    {
        if (item.Data == null)
            item.IsExpanding = !item.IsExpanding;
        else
            ClickItemEvent?.Invoke(item);
        RefreshTreeView(list.FirstVisibleItem);
    }
}
