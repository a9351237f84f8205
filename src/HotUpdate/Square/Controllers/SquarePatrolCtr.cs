/*
 * Keeps the register of the square's actors and their places on a grid. A GridManager chosen by
 * the kind of square gives out the positions, AllSquareActors holds the actors by item id, and
 * SquareAgentCtr holds the agents made for them, so an actor can be there without an agent.
 * InitSquareActors places a whole list; TryRegisterOneActor, TryReplaceSquareItem and
 * RemoveSquareActor change single places and tell the camera the new scope. Init has to run first,
 * because it creates the grid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Modules.DovSpace.Grid;
using SquareLayouts = App.Modules.DovSpace.Grid.GridHelper;

/// <summary>Gives everybody a place of their own, and lets them stroll.</summary>
public class SquarePatrolCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    GridManager _gridManager;

    /// <summary>All of the square, whether they are seen or not, by the ids of their items.</summary>
    public Dictionary<string, SquareAgentActor> AllSquareActors { get; } = [];

    SquareAgentCtr SquareAgentCtr => SquareMdu.ControllerGroup.SquareAgentCtr;
    SquareCameraController Camera => SquareMdu.ControllerGroup.SquareCameraCtrl;

    public override void Init()
    {
        (_gridManager, int buffer) = SquareMdu.MduType switch
        {
            SquareMduType.ShowOffSquare => (new GridManager(Vector2.One, SquareLayouts.GetInitListEcho), 2),
            SquareMduType.AmusementPark => (new GridManager(new(0.8f, 0.4f), SquareLayouts.GetInitAmusementPark), 0),
            _ => (new GridManager(Vector2.One, null), 1),
        };
        Camera.SetBufferUnit(buffer);
    }

    public override void OnDispose()
    {
        AllSquareActors.Clear();
        _gridManager?.Dispose();
        _gridManager = null;
    }

    /// <summary>How many cells people keep from each other, beside their own size.</summary>
    float GetActorRadius() => SquareMdu.MduType == SquareMduType.ShowOffSquare
        ? SquareConstant.EchoSquareAgentActorRadiusBuffer
        : SquareConstant.SquareAgentActorRadiusBuffer;

    /// <summary>
    /// The grid is given this padded radius, while actor.Radius stays bare. Registering and
    /// resizing must both use it, or neighbours would be spaced by different rules.
    /// </summary>
    float RadiusOf(SquareAgentActor actor) => actor.Radius + GetActorRadius();

    static SquareAgentActor ActorOf(ISquareItemBase item) => new(item.UniqueId, item.Size.ToVector());

    /// <summary>
    /// Sets the position before OnConfiguration and then marks the actor as placed.
    /// TryRegisterOneActor refuses a marked actor until UnregisterActor clears the mark.
    /// </summary>
    static void ConfigActor(SquareAgentActor actor, Vector3 position)
    {
        actor.SetPosition(position);
        actor.OnConfiguration();
        actor.IsRegistered = true;
    }

    /// <summary>People keep before what stands at the back of a place.</summary>
    public void KeepBefore(int row) => _gridManager.LastRow = row;

    /// <summary>
    /// Starts over with this list. The order matters: the places give the scope, the camera needs
    /// the scope, and the bounds checks below come after the camera has moved.
    /// </summary>
    public void InitSquareActors(List<ISquareItemBase> items, bool focusToFirstItem)
    {
        AllSquareActors.Clear();
        foreach (var item in items)
            AllSquareActors.TryAdd(item.UniqueId, ActorOf(item));
        // Takes the actors from the dictionary and not from the items, so items that share an id
        // get one actor and one place, those of the first.
        RegisterActors([.. AllSquareActors.Values]);
        CheckScope();
        // Before anybody is made: it decides who is in sight.
        if (focusToFirstItem)
            CameraFocusToFirstItem();
        var bounds = SquareMdu.ControllerGroup.SquareAgentActorBoundsCtrl;
        // False sorts before true, so those in the picture get their agents first and the limit on
        // the number falls on the others. OrderBy is stable, so the list's own order holds within
        // both groups.
        foreach (var item in items.OrderBy(item => !bounds.IsInPicture(AllSquareActors[item.UniqueId])))
            if (SquareAgentCtr.GetSquareAgent(item.UniqueId) == null && bounds.GetTargetActorsIsInBounds(AllSquareActors[item.UniqueId])
                && SquareAgentCtr.Count <= SquareAgentActorBoundsCtrl.MaxNumberInSquare)
                RegisterAgentByItem(item, AllSquareActors[item.UniqueId]);
    }

    /// <summary>
    /// Radii go in and positions come back in the order of the actors, so actors[2] gets
    /// positions[2]. The caller adds the actors to AllSquareActors and calls CheckScope.
    /// </summary>
    public void RegisterActors(List<SquareAgentActor> actors)
    {
        _gridManager.RefreshGrid();
        var positions = _gridManager.RegisterGridActors([.. actors], [.. actors.Select(RadiusOf)]);
        for (int i = 0; i < positions.Count; i++)
            ConfigActor(actors[i], positions[i]);
    }

    public void RegisterAgentByItem(ISquareItemBase item, SquareAgentActor actor) => SquareAgentCtr.RegisterAgentByItemAndActor(item, actor);

    /// <summary>Near a cell; false when they have a place already.</summary>
    public bool TryRegisterOneActor(SquareAgentActor actor, (int x, int y) cell)
    {
        if (actor.IsRegistered)
            return false;
        var position = _gridManager.RegisterGridActor(actor, true, cell, RadiusOf(actor));
        CheckScope();
        ConfigActor(actor, position);
        AllSquareActors[actor.UniqueId] = actor;
        return true;
    }

    /// <summary>Where the old one stood, or in the middle without one.</summary>
    public bool TryReplaceSquareItem(string oldUniqueId, ISquareItemBase item)
    {
        var place = Vector3.Zero;
        if (FindSquareAgentByUid(oldUniqueId) is { } old)
        {
            place = old.GetPosition();
            // The old one has to go before the new one is registered: that frees its place for the
            // newcomer, and it keeps the removal from hitting the new entry when both have the
            // same id.
            RemoveSquareActor(old);
            SquareAgentCtr.UnRegisterAgent(oldUniqueId);
        }
        var actor = ActorOf(item);
        // The grid wants a whole cell, so X and Z are rounded: a place at X 2.6 and Z -1.2 asks
        // for the cell (3, -1).
        if (!TryRegisterOneActor(actor, ((int)MathF.Round(place.X), (int)MathF.Round(place.Z))))
            return false;
        RegisterAgentByItem(item, actor);
        return true;
    }

    /// <summary>
    /// Gives up the place and the entry but leaves the agent with SquareAgentCtr;
    /// RemoveSquareActorByUniqueId removes both. An unknown id arrives here as null and is ignored.
    /// </summary>
    public void RemoveSquareActor(SquareAgentActor actor)
    {
        if (actor == null)
            return;
        UnregisterActor(actor);
        CheckScope();
    }

    public void RemoveSquareActor(string uniqueId) => RemoveSquareActor(FindSquareAgentByUid(uniqueId));

    public void RemoveSquareActorByUniqueId(string uniqueId)
    {
        RemoveSquareActor(uniqueId);
        SquareAgentCtr.UnRegisterAgent(uniqueId);
    }

    /// <summary>
    /// Looks the user id up as a unique id, so it finds only items whose unique id is the user's.
    /// </summary>
    public void RemoveSquareActorByUserId(string userId) => RemoveSquareActorByUniqueId(userId);

    /// <summary>
    /// Leaves the camera's scope as it was, unlike RemoveSquareActor, so a caller that wants it
    /// adjusted calls CheckScope. Clearing the mark lets the same actor be registered again.
    /// </summary>
    public void UnregisterActor(SquareAgentActor actor)
    {
        _gridManager.UnregisterGridActor(actor);
        AllSquareActors.Remove(actor.UniqueId);
        actor.IsRegistered = false;
    }

    public void UnregisterActor(string uniqueId)
    {
        if (FindSquareAgentByUid(uniqueId) is { } actor)
            UnregisterActor(actor);
    }

    public void ClearAllSquareActors()
    {
        SquareAgentCtr.ClearAllSquareAgent();
        AllSquareActors.Clear();
        _gridManager.RefreshGrid();
    }

    public Dictionary<string, SquareAgentActor> GetAllSquareActors() => AllSquareActors;

    /// <summary>
    /// A null id gives null like an unknown one; the dictionary itself would throw on it.
    /// </summary>
    public SquareAgentActor FindSquareAgentByUid(string uniqueId) => uniqueId == null ? null : AllSquareActors.GetValueOrDefault(uniqueId);

    /// <summary>Tells the camera how far people stand.</summary>
    public void CheckScope()
    {
        var (min, max) = _gridManager.GetScope();
        Camera.SetScope(min, max);
    }

    public void CameraFocusToFirstItem() => Camera.FocusToFirstItem(CameraZoomGear.Far, true, Vector2.Zero);

    public void CameraFocusToEchoAvatar() => Camera.FocusToFirstItem(CameraZoomGear.Middle, true, Vector2.Zero);

    /// <summary>For something that has changed and still has room; false when it needs more.</summary>
    public bool TryUpdateGridActorSize(ISquareItemBase item, out Vector3 position)
    {
        position = default;
        // Half the longer side of the item must not exceed the actor's radius. At radius 1 a size
        // of 2 by 1 still fits, while 3 by 1 needs 1.5 and is refused. On refusal position stays
        // zero and nothing is changed.
        if (SquareAgentCtr.GetSquareAgent(item.UniqueId) is not { } agent || FindSquareAgentByUid(item.UniqueId) is not { } actor
            || actor.Radius < Math.Max(item.Size.x, item.Size.z) / 2f)
            return false;
        _gridManager.TryChangeActorSize(actor, RadiusOf(actor), out position);
        agent.UpdateSquareItemBase(item);
        return true;
    }

    /// <summary>A free place next to where they stand, which is theirs from now on; see <see cref="OnReachTarget"/>.</summary>
    /// <param name="direction">Of the step before, then of this one.</param>
    public bool TryMoveActor(SquareAgentActor actor, out Vector3 target, ref (int x, int y) direction) =>
        _gridManager.PeekTargetGrid(actor, out target, ref direction);

    /// <summary>
    /// A walk that ends after OnDispose finds no grid and is ignored.
    /// </summary>
    public void OnReachTarget(SquareAgentActor actor) => _gridManager?.EndMove(actor);
}
