using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

/// <summary>A row of a list, with the cells that it holds.</summary>
public class BaseItemList : Component
{
    public List<UIBasePanel> itemList = [];

    /// <summary>Once for each row.</summary>
    public virtual void Init() { }

    public int ItemCount() => itemList.Count;

    /// <summary>Null when it is of another kind.</summary>
    public T GetItemByIndex<T>(int index) where T : UIBasePanel => itemList[index] as T;

    public void AddItem<T>(T item) where T : UIBasePanel => itemList.Add(item);
    public void RemoveItem<T>(T item) where T : UIBasePanel => itemList.Remove(item);
    public List<T> GetAllItem<T>() where T : UIBasePanel => itemList as List<T>;

    public virtual void SetData(params object[] args)
    {
        foreach (var item in itemList.ToList())
            item.SetData(args);
    }
}
