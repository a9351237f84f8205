using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>The tree of a decoration menu.</summary>
public class DecorationMenuMsg
{
    public string cdn_domain;
    public List<ListItem> list;
}

/// <summary>A menu that knows the one above it.</summary>
public class ListItem : MenuBaseItem
{
    [JsonIgnore] public ListItem parent;

    List<ListItem> children;

    /// <summary>This menu, or one below it, is the one to select first.</summary>
    public bool isDefaultSelect { get; set; }

    public List<ListItem> child_list
    {
        get => children;
        set
        {
            children = value;
            foreach (var child in value ?? [])
                child.parent = this;
        }
    }

    /// <summary>Marks the way from the top down to here.</summary>
    public void SetIsDefaultSelected(bool isSelected)
    {
        for (var menu = this; menu != null; menu = menu.parent)
            menu.isDefaultSelect = isSelected;
    }
}
