/*
 * Seats creatures on furniture and takes them off again. OnUpdate first visits the entities: once
 * views, animations and furniture are complete, the model is hung on the seat point, and the seat
 * component is remembered in a list. A second pass then releases the remembered seats whose stop
 * flag is set and sends their creatures elsewhere. Visit raises that flag when a person holds the
 * furniture or its model failed, and so does the furniture view's delete callback. As the list
 * outlives the visit, a seat can still be released after its entity has stopped being visited.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using KivoroFramework.RoomECS;
using static BeanManager;

/// <summary>Lets creatures use the furniture, until a person wants it.</summary>
public class SPlimmoInteractFurniture(WorldBase world) : RoomSystemBase(world)
{
    /// <summary>
    /// Seats to release are gathered in gone first, because current can't be changed while it is
    /// being enumerated. Both lists hold the component itself, not its id, so an old and a new seat
    /// of one creature stay apart.
    /// </summary>
    readonly List<CPlimmoInteractFurniture> current = [], gone = [];
    /// <summary>
    /// Made on first use and kept, so that an update doesn't create a new delegate.
    /// </summary>
    Action<string, CPlimmoInteractFurniture, CPlimmoView, CPlimmoData, CPlimmoAnim> visit;

    public override void InitComponnentTypes() =>
        _componenttypes = [nameof(CPlimmoInteractFurniture), nameof(CPlimmoView), nameof(CPlimmoData), nameof(CPlimmoAnim)];

    public override void OnUpdate(ComponentGroup group)
    {
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, visit ??= Visit);
        foreach (var seat in current)
            if (seat.GetNeedStop())
                gone.Add(seat);
        foreach (var seat in gone)
        {
            StopInteractFurniture(seat);
            current.Remove(seat);
            // The creature is sent away only if this is still its seat component. If another has
            // taken its place, the old one is released and the creature keeps its new seat.
            if (World.GetCPlimmoInteractFurniture(seat.BussinessId, seat.SpaceId) == seat
                && World.GetCPlimmoData(seat.BussinessId, seat.SpaceId)?.GetPlimmoInfo() is { } creature)
                RoomUtil.GoElsewhere(creature, seat.SpaceId);
        }
        gone.Clear();
    }

    void Visit(string uid, CPlimmoInteractFurniture seat, CPlimmoView view, CPlimmoData data, CPlimmoAnim anim)
    {
        // An empty uid means that no furniture was chosen, so there is nothing to sit on or to
        // release.
        if (seat.GetFurnitureUid() == "")
            return;
        var furniture = World.GetCFurnitureView(seat.GetFurnitureUid(), seat.SpaceId);
        var moves = World.GetCFurnitureAnim(seat.GetFurnitureUid(), seat.SpaceId);
        if (furniture?.IsComplete() == true && view.IsComplete() && seat.IsRefresh() && anim.IsComplete() && moves?.IsComplete() == true)
            OnInteractFurniture(seat, view, furniture, data, anim, moves);
        // Remembered even while the furniture is still loading, so that a person or a failed model
        // can end the wait too.
        if (!current.Contains(seat))
            current.Add(seat);
        if (furniture?.Info?.hold_with is { Count: > 0 } || furniture?.HasFailed == true)
            seat.SetNeedStop(true);
    }

    /// <summary>What a creature does there; null when it does nothing of its own.</summary>
    public static long? AnimationOf(CFurnitureView furniture) =>
        long.TryParse(furniture?.Conf?.beansAnimType, NumberStyles.Integer, CultureInfo.InvariantCulture, out long id) ? id : null;

    /// <summary>
    /// Hangs the model on the seat point, enters the creature in the furniture's record, then
    /// starts the animation that the furniture asks for. Without a seat point or a model it returns
    /// before changing anything, so the state stays as it was for a later update.
    /// </summary>
    public void OnInteractFurniture(CPlimmoInteractFurniture seat, CPlimmoView view, CFurnitureView furniture, CPlimmoData data, CPlimmoAnim anim, CFurnitureAnim moves)
    {
        if (RoomAnimHelper.GetPlimmoTrap(furniture, seat.GetSetIndex(), true) is not { } start || view.Go is not { } shown)
            return;
        view.IsSetPositon = true;
        shown.Transform.SetParent(start, false);
        (shown.Transform.LocalPosition, shown.Transform.LocalEuler, shown.Transform.LocalScale) = (default, default, new(1));
        // Needs the parent set and the local angles cleared first, since on a seat the turn is
        // worked out from the model's resulting yaw.
        SPlimmoPlaceOnFloor.TurnBody(shown, true);
        // The furniture's model is used again: nobody may still sit on it then.
        furniture.OnFurnitureViewDeleteCallBack += () =>
        {
            // Only a model that still hangs on this very seat point is moved to the root; one that
            // has gone elsewhere meanwhile is left alone.
            if (shown != null && start != null && shown.Transform.Parent == start)
                RoomUtil.SetFurnitureToRoot(shown.Transform, seat.SpaceId);
            seat.SetNeedStop(true);
        };
        if (furniture.Info is { } record)
            (record.hold_plimmo_with ??= []).TryAdd(seat.BussinessId, new());
        data.SetFurnitureId(seat.GetFurnitureUid());
        seat.CurComState = COMPONENTSTATE.Done;
        // The seat is already Done here: furniture without a number for an animation still keeps
        // its creature.
        if (AnimationOf(furniture) is not { } id)
            return;
        var body = anim.beanAnimationController;
        body.Init(id);
        switch (body.GetAniState(id))
        {
            // This state needs both points of the seat, the start and the one that the same lookup
            // gives for false.
            case AniState.PropInlay:
                (anim.transStart, anim.transEnd) = (start, RoomAnimHelper.GetPlimmoTrap(furniture, seat.GetSetIndex(), false));
                break;
            case AniState.PropLight:
                // Once: then it plays on, and the light is its owner's again.
                body.SwitchStateByID_CallBack(id, null, () =>
                {
                    SwitchLight(furniture);
                    body.SwitchStateByID(id, false);
                }, false);
                break;
            case AniState.PropFollow:
                moves.PlaySeatAnim();
                break;
        }
    }

    /// <summary>
    /// Takes the last switch whose own mesh renderer is enabled; if there is none, nothing is
    /// clicked.
    /// </summary>
    static void SwitchLight(CFurnitureView furniture) =>
        furniture.Go?.GetAllInChildren<SpacePropLightSwitch>(true).LastOrDefault(s => s.Get<MeshRenderer>() is { Enabled: true })?.ClickSwitch();

    /// <summary>
    /// Undoes what sitting down changed in the furniture: the entry in its record, its lamp and its
    /// animation. The model isn't moved here. If the furniture's data is gone there is nothing to
    /// undo, and the state stays as it is.
    /// </summary>
    public void StopInteractFurniture(CPlimmoInteractFurniture seat)
    {
        string furniture = seat.GetFurnitureUid(), creature = seat.BussinessId;
        if (World.GetCFurnitureData(furniture, seat.SpaceId)?.FurnitureInfo is not { } record)
            return;
        // It may have come back to the same place meanwhile.
        if (World.GetCPlimmoInteractFurniture(creature, seat.SpaceId) is not { } now || now == seat || now.GetFurnitureUid() != furniture)
            record.hold_plimmo_with?.Remove(creature);
        seat.CurComState = COMPONENTSTATE.None;
        // Sitting down may have clicked the light, so the lamp's own state is applied again.
        World.GetFurnitureComponent<CLampState>(furniture, seat.SpaceId, nameof(CLampState))?.Apply();
        // While a person holds the furniture its animation goes on for them.
        if (record.hold_with is not { Count: > 0 })
            World.GetCFurnitureAnim(furniture, seat.SpaceId)?.PauseDefaultAnim(-1);
    }
}
