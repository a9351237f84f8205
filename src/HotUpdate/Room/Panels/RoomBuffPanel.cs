/*
 * Lists the boosts of the current room. SetData reads them from the room data, and Add makes a
 * RoomBuffItem for each, the props before the extras; only props get a use button. Without boost
 * data no rows are made.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>What lets the room grow faster just now.</summary>
public class RoomBuffPanel : UIPanelViewRef<APP.RoomBuffPanelRef>
{
    SpaceBuffInfo _spaceBuffInfo;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _spaceBuffInfo = DataManager.Instance.RoomDataModule.PersonalRoomData?.SpaceBuffInfo;
        if (_spaceBuffInfo != null)
            InitUI();
    }

    void InitUI()
    {
        Add(_spaceBuffInfo.PropList, true);
        Add(_spaceBuffInfo.ExtraList, false);
    }

    void Add(List<BuffItemInfo> boosts, bool isProp)
    {
        // A missing list counts as an empty one.
        foreach (var boost in boosts ?? [])
        {
            var cell = EngineObject.Instantiate(viewRef.RoomBuffItem, viewRef.Content.Transform);
            // A copy takes over the active state of its template, so it is switched on in case the
            // template is off.
            cell.SceneObject.SetActive(true);
            cell.Transform.LocalScale = new(1);
            cell.SetData(boost, isProp);
        }
    }
}
