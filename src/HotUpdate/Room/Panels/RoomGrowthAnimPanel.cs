/*
 * Makes a copy of a template item for each value, lets the copies play side by side, and closes
 * when the last one has finished. SetData brings the first value; more can follow through
 * CreateGrowthAnimItem while others still play.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>Numbers that rise over the room when it grows, as many at once as there are.</summary>
public class RoomGrowthAnimPanel : UIPanelViewRef<APP.RoomGrowthAnimPanelRef>
{
    readonly List<RoomGrowthAnimItem> _activeItems = [];

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is [int value, ..])
            CreateGrowthAnimItem(value);
    }

    public void CreateGrowthAnimItem(int value)
    {
        if (viewRef.RoomGrowthAnimItem == null)
            return;
        var item = EngineObject.Instantiate(viewRef.RoomGrowthAnimItem, viewRef.AnimArea);
        item.Transform.LocalScale = new(1);
        item.SceneObject.SetActive(true);
        // Listed before it plays, so that another item ending meanwhile doesn't find the list
        // empty and close the panel.
        _activeItems.Add(item);
        item.SetData(value, () => TheAnimIsComplete(item));
    }

    void TheAnimIsComplete(RoomGrowthAnimItem item)
    {
        _activeItems.Remove(item);
        SceneObject.Destroy(item.SceneObject);
        if (_activeItems.Count == 0)
            Close();
    }

    public override void OnClose()
    {
        _activeItems.Clear();
        base.OnClose();
    }
}
