/*
 * Chooses which actors of the square have an agent, and hides the agents that stand in invisible
 * areas. A range from the camera comes in through OnChangeRange; HandleSquareRangeChange sorts the
 * actors into an in list and an out list, and SquareAgentCtr then registers the first and
 * unregisters the second. Between range changes, OnUpdate hides newcomers in the areas and asks
 * the camera to look again when somebody in the picture has no agent. The camera's range event is
 * heard from OnResume until OnPause.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Script.Benchmark;

/// <summary>Decides who is near enough to be made, and keeps areas free of people.</summary>
public class SquareAgentActorBoundsCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const int IntervalFrameCount = 30;
    /// <summary>
    /// LowTierPart shrinks the range on weak devices. Edge is a share of the picture's width and
    /// height: with 0.08, a viewport X between -0.08 and 1.08 still counts as in the picture.
    /// </summary>
    const float LowTierPart = 0.4f, Edge = 0.08f;

    readonly Dictionary<string, Bounds> _invisibleAreaBounds = [];
    readonly List<(SquareAgentActor Actor, ISquareItemBase Item)> _inBoundsSquareAgentActors = [], _outBoundsSquareAgentActors = [];
    bool _enable = true;
    int _maxNumberInSquare = 30, _frameCount;

    /// <summary>
    /// Looked up at each use and not kept: the group makes this controller before its camera
    /// controller, so the constructor would find none.
    /// </summary>
    SquareAgentCtr SquareAgentCtr => SquareMdu.ControllerGroup.SquareAgentCtr;
    SquareCameraController Camera => SquareMdu.ControllerGroup.SquareCameraCtrl;
    Dictionary<string, SquareAgentActor> AllSquareActors => SquareMdu.ControllerGroup.SquarePatrolCtr.AllSquareActors;

    /// <summary>One more may be there.</summary>
    public static int MaxNumberInSquare => DynamicPerformanceUtility.GetValueByKey("max_number_in_square", 0);

    public override void Init() => _maxNumberInSquare = MaxNumberInSquare;

    public override void OnResume()
    {
        base.OnResume();
        // Each OnResume needs an OnPause before the next one, or a range change would be handled
        // twice.
        Camera.OnBoundsRangeChange += OnChangeRange;
    }

    public override void OnPause()
    {
        base.OnPause();
        if (Camera != null)
            Camera.OnBoundsRangeChange -= OnChangeRange;
    }

    public override void OnDispose()
    {
        _inBoundsSquareAgentActors.Clear();
        _outBoundsSquareAgentActors.Clear();
    }

    /// <summary>People who have come into a free area since go too, and nobody in sight is missing for the sake of somebody who isn't.</summary>
    public override void OnUpdate()
    {
        // With 30, thirty calls return here and the thirty-first does the work, so the walks over
        // the actors below are not paid for in each frame.
        if (++_frameCount <= IntervalFrameCount)
            return;
        _frameCount = 0;
        foreach (var area in _invisibleAreaBounds.Values)
            _CloakItemsInBounds(true, area);
        // A look is worth it if it can change something: somebody in the picture lacks an agent,
        // and there is room or an agent outside the picture can give up its place. Without the
        // second test a full picture would ask the camera again at each interval.
        if (_enable && AllSquareActors.Values.Any(actor => !HasAgent(actor) && IsInPicture(actor))
            && (SquareAgentCtr.Count <= _maxNumberInSquare || AllSquareActors.Values.Any(actor => HasAgent(actor) && !IsInPicture(actor))))
            Camera.LookAgain();
    }

    bool HasAgent(SquareAgentActor actor) => SquareAgentCtr.GetSquareAgent(actor.UniqueId) != null;

    /// <summary>With as much around it as somebody at its edge needs.</summary>
    public bool IsInPicture(SquareAgentActor actor) =>
        Camera.GetCurrentCamera().WorldToViewport(actor.GetPosition() + Vector3.UnitY) is { X: > -Edge and < 1 + Edge, Y: > -Edge and < 1 + Edge };

    /// <summary>
    /// False freezes the choice of agents: ranges are ignored and the camera isn't asked again,
    /// while invisible areas go on working.
    /// </summary>
    public void SetIsEnable(bool enable) => _enable = enable;

    public void OnChangeRange(Bounds range)
    {
        if (!_enable)
            return;
        if (DynamicPerformanceUtility.GetCurrentDeviceLevel() == DeviceLevel.Low)
            range.Extents *= LowTierPart;
        HandleSquareRangeChange(range);
    }

    /// <summary>First those in sight, as far as possible the same as before; then the nearest.</summary>
    public void HandleSquareRangeChange(Bounds range)
    {
        if (AllSquareActors is not { Count: > 0 } actors)
            return;
        var cached = new Bounds(range.Center, range.Size * SquareConstant.SquareBoundsMultiplier);
        _inBoundsSquareAgentActors.Clear();
        _outBoundsSquareAgentActors.Clear();
        // The rank is 0 in the picture with an agent, 1 in the picture without one, 2 outside.
        // When places run short, somebody visible keeps their agent even against a nearer one who
        // has none, so agents don't swap back and forth in sight.
        var sorted = actors.Values.OrderBy(actor => !IsInPicture(actor) ? 2 : HasAgent(actor) ? 0 : 1)
            .ThenBy(actor => Vector3.DistanceSquared(actor.GetPosition(), range.Center));
        // An actor without an item gets into neither list, so an agent it may have is left as it
        // is.
        foreach (var actor in sorted)
            if (SquareMdu.Model.GetSquareItemByKey(actor.UniqueId) is { } item)
            {
                // The count is read before adding, so a maximum of 30 lets 31 in. Whoever comes
                // after that goes to the out list, however near.
                bool isIn = (cached.Contains(actor.GetPosition()) || IsInPicture(actor)) && _inBoundsSquareAgentActors.Count <= _maxNumberInSquare;
                (isIn ? _inBoundsSquareAgentActors : _outBoundsSquareAgentActors).Add((actor, item));
            }
        HandleVisibleActors();
        HandleInvisibleActors();
    }

    public void HandleVisibleActors()
    {
        // Those who have an agent are passed over, since registering again would dispose of it and
        // make a new one.
        foreach (var (actor, item) in _inBoundsSquareAgentActors)
            if (SquareAgentCtr.GetSquareAgent(actor.UniqueId) == null)
                SquareAgentCtr.RegisterAgentByItemAndActor(item, actor);
    }

    public void HandleInvisibleActors()
    {
        foreach (var (actor, _) in _outBoundsSquareAgentActors)
            SquareAgentCtr.UnRegisterAgent(actor.UniqueId);
    }

    /// <summary>In the picture, or almost.</summary>
    public bool GetTargetActorsIsInBounds(SquareAgentActor actor) => Camera.GetCurrentBoundsRange().Contains(actor.GetPosition());

    public string CreateInvisibleArea(string areaId, Bounds area)
    {
        _invisibleAreaBounds.TryAdd(areaId, area);
        _CloakItemsInBounds(true, area);
        return areaId;
    }

    public void UpdateInvisibleArea(string areaId, Bounds area)
    {
        if (!_invisibleAreaBounds.TryGetValue(areaId, out var before) || (before.Center, before.Extents) == (area.Center, area.Extents))
            return;
        // Stored before anybody is shown: ShowWhoIsFree asks the current areas, and the old bounds
        // would keep everybody in them hidden. Whoever the new bounds take in is hidden by the
        // next round of OnUpdate.
        _invisibleAreaBounds[areaId] = area;
        ShowWhoIsFree(before);
    }

    public void DeleteInvisibleArea(string areaId)
    {
        if (_invisibleAreaBounds.Remove(areaId, out var area))
            ShowWhoIsFree(area);
    }

    /// <summary>An area has gone, or has become smaller.</summary>
    void ShowWhoIsFree(Bounds before)
    {
        // Somebody who leaves one area may still stand in another that overlaps it, so having been
        // inside the old bounds isn't enough to be shown.
        foreach (var actor in AllSquareActors.Values)
            if (before.Contains(actor.GetPosition()) && !IsInInvisibleArea(actor))
                SquareAgentCtr.GetSquareAgent(actor.UniqueId)?.CloakSelf(false);
    }

    public bool InInvisibleArea(string uniqueId) =>
        SquareMdu.ControllerGroup.SquarePatrolCtr.FindSquareAgentByUid(uniqueId) is { } actor && IsInInvisibleArea(actor);

    bool IsInInvisibleArea(SquareAgentActor actor) => _invisibleAreaBounds.Values.Any(area => area.Contains(actor.GetPosition()));

    /// <summary>
    /// Actors without an agent are skipped; an agent made later is caught by OnUpdate. With false
    /// this also shows people whom another area covers; ShowWhoIsFree is the one that checks for
    /// that.
    /// </summary>
    public void _CloakItemsInBounds(bool enable, Bounds area)
    {
        foreach (var actor in AllSquareActors.Values)
            if (area.Contains(actor.GetPosition()))
                SquareAgentCtr.GetSquareAgent(actor.UniqueId)?.CloakSelf(enable);
    }
}
