/*
 * Switches the pier's floor shadow, which belongs to the weather stick's view, and points it at
 * the pier's model on each update. Messages set isHidden, which Follow reads on its next pass, so
 * hiding and showing take effect with the update and not at once.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>The shade of the pier goes along with it while a stick makes the room's weather, but for while things are moved.</summary>
public class SDunZiShadow : RoomSystemBase
{
    readonly Action<string, CFurnitureView, CDunZiShadow> follow;
    bool isHidden;

    public SDunZiShadow(WorldBase world) : base(world) => follow = Follow;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(CDunZiShadow)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.HideWeatherStickShadow, Hide);
        Life.Hear<string>(MsgType.RefreshWeatherStickShadow, Show);
        Life.Hear(MsgType.DeleteDunZi, Drop);
    }

    void Hide() => isHidden = true;
    void Show(string spaceId) => isHidden = false;

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, follow);

    /// <summary>
    /// Null when the room has no weather stick, or its view or shadow isn't there; both callers
    /// then do nothing.
    /// </summary>
    LookAtCamera ShadeIn(string spaceId) => World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is RoomInfoNew { weather_stick: { } stick }
        ? World.GetCWeatherStickView(stick.object_id, spaceId)?.FloorShadowDunZi.Alive() : null;

    void Follow(string uid, CFurnitureView pier, CDunZiShadow shadow)
    {
        if (ShadeIn(pier.SpaceId) is not { } shade)
            return;
        shade.SceneObject.SetActive(!isHidden && pier.Go != null);
        shade.targetTrans = pier.Go;
    }

    /// <summary>
    /// Follow runs just for entities that have a pier view, so the deletion itself switches the
    /// shadow off.
    /// </summary>
    void Drop() => ShadeIn(DataManager.Instance.CurRoomSpaceId)?.SceneObject.SetActive(false);
}
