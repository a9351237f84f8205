/*
 * Starts the animation of creatures once their models are shown, and turns presses on them into
 * reactions. OnUpdate hands unfinished creatures to Begin, then reads the pointer twice: for a
 * second quick press and for one that is held. Both find the creature with GetClickBeanSingle and
 * keep what they saw between updates in the fields. A held press charges a resting creature until
 * release; a double press is answered by its current state and, through the body's UID, by the
 * components of its entity.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;
using static BeanManager;

/// <summary>Moves the bodies of the creatures in and on the house, and lets them answer when they are touched.</summary>
public class SPlimmoAnim(WorldBase world) : RoomSystemBase(world)
{
    /// <summary>
    /// Animation ids; the first three of a queue get 104001, 104002 and 104003.
    /// </summary>
    const long PokedInWater = 103002, FirstInQueue = 104001;
    const int MostInQueue = 3;
    const float doubleClickThreshold = .3f, longPressDuration = .4f, Far = 1000;

    static readonly List<RaycastHit> hits = [];

    /// <summary>
    /// MinValue puts the first press far too late to count as a second one.
    /// </summary>
    double lastClickTime = double.MinValue, pressStartTime;
    /// <summary>
    /// isPressing means a press that can still turn long; isPressLongStart holds from the long
    /// press until release and bars double clicks.
    /// </summary>
    bool isPressing, isPressLongStart;
    Vector2 pressPlace;
    /// <summary>
    /// The creature of the last press, of this press, and of the long press that must be ended.
    /// </summary>
    BeanAnimationController lastClickBean, curBeanAnimCtrl, curBeanAnimCtrlLongPress;

    static BeanManager Kit => BeanManager.Instance;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoAnim), nameof(CPlimmoView), nameof(CPlimmoData)];

    public override void OnUpdate(ComponentGroup group)
    {
        // Asked again at each update until Begin sets Done, so model and Kit may be ready in any
        // order.
        ECSUtil.ForEach<CPlimmoAnim, CPlimmoView, CPlimmoData>(group.MetaGroupIndex, Componenttypes, _worldBase, static (uid, anim, view, data) =>
        {
            if (!anim.IsComplete() && view.IsComplete() && Kit.IsReady && view.Go is { } shown)
                Begin(uid, anim, shown, data.isPlayAudio);
        });
        UpdateDoubleClick();
        UpdateLongPress();
    }

    static void Begin(string uid, CPlimmoAnim anim, SceneObject shown, bool isHeard)
    {
        shown.GetOrAdd<BoxCollider>().IsTrigger = true;
        // Not marked Done, so the next update tries again.
        if (shown.Transform.ChildCount == 0)
            return;
        var body = shown.Transform.GetChild(0).SceneObject.GetOrAdd<BeanAnimationController>();
        // The handlers find the creature's other components by this.
        body.UID = uid;
        body.Init(anim.aniState, isHeard);
        anim.beanAnimationController = body;
        anim.CurComState = COMPONENTSTATE.Done;
    }

    static BeanAnimationController GetClickBeanSingle()
    {
        if (Camera.Main is not { } camera || camera == null || RaycastUtility.IsPointerOverUIObject())
            return null;
        Physics.RaycastAll(camera.ScreenRay(Input.PointerPosition), hits, Far);
        BeanAnimationController found = null;
        // The body is sought below the collider's object, where Begin put it; a hit without one is
        // passed over.
        foreach (var hit in hits)
            if (hit.Collider.Get<Plimmo>() != null && (found = hit.Collider.SceneObject.GetInChildren<BeanAnimationController>()) != null)
                break;
        hits.Clear();
        return found;
    }

    void UpdateDoubleClick()
    {
        if (!Input.IsPointerPressed)
            return;
        var picked = GetClickBeanSingle();
        // Two presses on nothing also match, as null equals null; OnDoubleClick turns null away.
        if (picked == lastClickBean && Time.Now - lastClickTime < doubleClickThreshold)
            OnDoubleClick(picked);
        // Kept after a double click too: presses at 1.0, 1.2 and 1.4 on one creature pass the test
        // twice.
        lastClickBean = picked;
        lastClickTime = Time.Now;
    }

    void UpdateLongPress()
    {
        if (Input.IsPointerPressed)
            (isPressing, pressStartTime, pressPlace, curBeanAnimCtrl) = (true, Time.Now, Input.PointerPosition, GetClickBeanSingle());
        if (Input.IsPointerReleased)
        {
            isPressing = false;
            OnLongPressEnd(curBeanAnimCtrlLongPress);
            curBeanAnimCtrl = null;
        }
        // Who turns the room around means no creature.
        isPressing &= Vector2.Distance(pressPlace, Input.PointerPosition) <= BaseSceneController.MaxTapMove;
        // Pressed at 2.0, it counts as long from about 2.4 on.
        if (!isPressing || Time.Now - pressStartTime < longPressDuration)
            return;
        // Fires once; only a new press sets it again.
        isPressing = false;
        if (curBeanAnimCtrl != null)
            OnLongPressStart(curBeanAnimCtrlLongPress = curBeanAnimCtrl);
    }

    public void OnLongPressStart(BeanAnimationController body)
    {
        // Set before the checks, so even a creature that doesn't charge takes no double click
        // until release.
        isPressLongStart = true;
        if (body == null || body.currentState != AniState.Idle || body.baseState == AniState.PropInlay)
            return;
        // ChargeStart leads on to ChargeLoop by its callback, and chargeTime begins at 0 there.
        body.SwitchStateByID_CallBack(Kit.GetRandomIDByState(AniState.ChargeStart), null, () =>
            body.SwitchStateByID_CallBack(Kit.GetRandomIDByState(AniState.ChargeLoop), () => body.chargeTime = 0, null, false), false);
    }

    public void OnLongPressEnd(BeanAnimationController body)
    {
        if (isPressLongStart)
        {
            curBeanAnimCtrlLongPress = null;
            // The or belongs to the pattern, so both states come under the null check.
            if (body != null && body.currentState is AniState.ChargeStart or AniState.ChargeLoop)
                body.SwitchStateByID_CallBack(Kit.GetRandomIDByState(AniState.ChargeEnd), body.SetPositionScaleByChargeTime, () =>
                {
                    body.ReSetPositionScale();
                    Play(body, AniState.Idle);
                }, false);
        }
        isPressLongStart = false;
    }

    static void Play(BeanAnimationController body, AniState state) => body.SwitchStateByID(Kit.GetRandomIDByState(state), false);

    static void ShowPoked(BeanAnimationController body)
    {
        Kit.PlayVFX_Poke(body.Transform.Parent != null ? body.Transform.Parent : body.Transform);
        body.PlayMusic();
    }

    public void OnDoubleClick(BeanAnimationController body)
    {
        if (isPressLongStart || body == null || body.inRVOClick || body.isInGroupMove)
            return;
        // States not listed here ignore the touch.
        switch (body.currentState)
        {
            case AniState.Idle or AniState.PropFollow or AniState.PropJump or AniState.PropAround or AniState.PropSelfRotaion or AniState.PropDance:
                if (body.baseState == AniState.Move)
                    return;
                body.SwitchStateByID_CallBack(BeanRVOManager.Poked, null, () => GoOn(body), false);
                ShowPoked(body);
                break;
            case AniState.Move:
                PokeQueue(body);
                break;
            case AniState.PropLight:
                body.SwitchStateByIDAndStashEvents(BeanRVOManager.Poked, false);
                ShowPoked(body);
                break;
            case AniState.PropWater:
                body.SwitchStateByIDAndStashEvents(PokedInWater, false);
                break;
            case AniState.PropInlay:
                ClimbOut(body);
                break;
        }
    }

    CPlimmoInteractFurniture SeatOf(BeanAnimationController body) => World.GetComponent<CPlimmoInteractFurniture>(body.UID, nameof(CPlimmoInteractFurniture));

    /// <summary>
    /// Without a seat, or an animation for its furniture, the last case switches nothing.
    /// </summary>
    void GoOn(BeanAnimationController body)
    {
        if (body.baseState == AniState.PropInlay)
            body.SwitchToBaseIdle();
        else if (body.previousState == AniState.Idle)
            Play(body, AniState.Idle);
        else if (SeatOf(body) is { } seat && SPlimmoInteractFurniture.AnimationOf(World.GetCFurnitureView(seat.GetFurnitureUid(), seat.SpaceId)) is { } id)
            body.SwitchStateByID(id, false);
    }

    void PokeQueue(BeanAnimationController body)
    {
        if (World.GetComponent<CPlimmoOnWall>(body.UID, nameof(CPlimmoOnWall)) is not { AllPlimmoInfos: { } queue } tapped)
            return;
        body.PlayMusic();
        if (queue.Count == 1)
        {
            // Alone it stands still while poked, then goes on the other way.
            tapped.isPause = true;
            body.SwitchStateByID_CallBack(BeanRVOManager.Poked, null, () =>
            {
                Play(body, body.previousState);
                (tapped.isPause, tapped.needTurnAround) = (false, true);
            }, false);
            Kit.PlayVFX_Poke(body.Transform.Parent != null ? body.Transform.Parent : body.Transform);
            return;
        }
        // Members without a walker or a body are left out, so places count only those present.
        var members = queue.Select(c => (Walker: World.GetCPlimmoOnWall(c.object_id, tapped.SpaceId), World.GetCPlimmoAnim(c.object_id, tapped.SpaceId)?.beanAnimationController))
            .Where(m => m.Walker != null && m.beanAnimationController != null).ToArray();
        // One member still tumbling or crashing holds the whole queue back.
        if (members.Length == 0 || members.Any(m => m.beanAnimationController.currentState is AniState.Tumble or AniState.Crash))
            return;
        // The head must come first, as place picks the animation.
        if (!members[0].Walker.IsHead)
            System.Array.Reverse(members);
        // With five members the head and the two next to it stop and play; the other two aren't
        // paused here.
        for (int place = 0; place < members.Length && place < MostInQueue; place++)
        {
            var (walker, member) = members[place];
            walker.isPause = true;
            member.SwitchStateByID_CallBack(FirstInQueue + place, null, () =>
            {
                walker.isPause = false;
                // Only the head is told to turn; |= keeps a turn already asked for.
                walker.needTurnAround |= walker.IsHead;
            }, false);
        }
    }

    void ClimbOut(BeanAnimationController body)
    {
        if (World.GetComponent<CPlimmoAnim>(body.UID, nameof(CPlimmoAnim)) is not { isAtEnd: false, transStart: { } start, transEnd: { } end } anim || start == null || end == null
            || World.GetComponent<CPlimmoView>(body.UID, nameof(CPlimmoView))?.Go is not { } shown)
            return;
        // Set before the climb, so a second double click can't start it again.
        anim.isAtEnd = true;
        body.StopAnimation();
        body.InlayAppear(shown, start.Position, end.Position, () =>
        {
            // end may have gone while the climb ran.
            if (end != null)
                shown.Transform.SetParent(end);
            body.SwitchToBaseIdle();
        });
    }
}
