/*
 * Turns taps and presses on the creatures around the house into what they do. Update calls
 * UpdateDoubleClick and then UpdateLongPress, and both find the creature under the pointer with
 * GetClickBeanSingle. A double tap goes to OnClickSingle or OnClickGroup by the creature's
 * groupId; a long press charges a creature until the pointer is let go. One that strolls has its
 * type set to idle meanwhile, and its preType tells the callbacks to let it stroll again.
 */
using System;
using System.Numerics;
using static BeanManager;

// What the creatures around the house do when they are touched.
public partial class BeanRVOManager
{
    public const long Poked = 103001;

    const float doubleClickThreshold = .3f, longPressDuration = .4f, Far = 1000;

    /// <summary>
    /// So far back that the first press can't count as the second of two.
    /// </summary>
    double lastClickTime = double.MinValue, pressStartTime;
    bool isPressing, isPressLongStart;
    Vector2 pressPlace;
    BeanSingle _beanSingle, _beanSingleLongPress;

    void UpdateDoubleClick()
    {
        if (!Input.IsPointerPressed)
            return;
        if (Time.Now - lastClickTime < doubleClickThreshold)
            OnDoubleClick();
        // Noted at each press, double or not, so three quick ones make two double taps.
        lastClickTime = Time.Now;
    }

    void UpdateLongPress()
    {
        if (Input.IsPointerPressed)
            (isPressing, pressStartTime, pressPlace, _beanSingle) = (true, Time.Now, Input.PointerPosition, GetClickBeanSingle());
        // Once a charge has begun, only the release ends it: isPressing is false by then, so
        // moving the pointer changes nothing.
        if (Input.IsPointerReleased)
        {
            isPressing = false;
            OnLongPressEnd();
            _beanSingle = null;
        }
        // Who turns the room around means no creature.
        isPressing &= Vector2.Distance(pressPlace, Input.PointerPosition) <= BaseSceneController.MaxTapMove;
        if (!isPressing || Time.Now - pressStartTime < longPressDuration)
            return;
        isPressing = false;
        OnLongPressStart();
    }

    static BeanSingle GetClickBeanSingle() =>
        Camera.Main is { } camera && camera != null && !RaycastUtility.IsPointerOverUIObject()
        && Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Far) && hit.Collider.Get<BeanSingle>() is { } bean ? bean : null;

    void OnDoubleClick()
    {
        if (isPressLongStart || GetClickBeanSingle() is not { } bean)
            return;
        if (bean.groupId < 0)
            OnClickSingle(bean);
        else
            OnClickGroup(bean);
    }

    public void OnClickGroup(BeanSingle bean)
    {
        // The null check on g is needed because listGroupAgent keeps null where a group has died
        // out.
        if (bean == null || bean.Body == null || listGroupAgent.Find(g => g?.groupId == bean.groupId) is not { } group)
            return;
        // A ring that isn't complete just now answers as single ones do.
        if (group.type == BeanGroupType.idle && (group.Count < 3 || !group.IsTogether))
        {
            // Reached by a ring of two, or by one that is just scattering; in the second case
            // isInGroupMove is set and the tap does nothing.
            if (!bean.Body.isInGroupMove)
                OnClickSingle(bean);
        }
        else
        {
            group.OnClickGroup(bean);
        }
    }

    public void OnClickSingle(BeanSingle bean)
    {
        if (bean == null || bean.Body is not { } body || body.currentState == AniState.Poke)
            return;
        bean.agent.isPause = true;
        // One that leaps has already been stopped, and still knows that it strolled.
        if (bean.type == BeanSingleType.auto)
            (bean.preType, bean.type) = (BeanSingleType.auto, BeanSingleType.idle);
        body.SwitchStateByID_CallBack(Poked, () =>
        {
            body.inRVOClick = true;
            BeanManager.Instance.PlayVFX_Poke(body.Transform.Parent != null ? body.Transform.Parent : body.Transform);
            body.PlayMusic();
        }, () =>
        {
            // nextDurationAuto becomes 60 to 99, as the upper bound is left out. With autoState 1
            // the last step below gives the creature a new way from the block where it stands.
            if (bean.preType == BeanSingleType.auto)
                (bean.type, bean.durationAuto, bean.nextDurationAuto, bean.autoState) = (BeanSingleType.auto, 0, Random.Shared.Next(60, 100), 1);
            // A ring member whose base state is Together must go back to it, or IsTogether would
            // stay false and the ring would no longer scatter.
            bean.Play(bean.type == BeanSingleType.idleGroup && body.baseState == AniState.Together ? AniState.Together : AniState.Idle);
            if (bean is { type: BeanSingleType.auto, autoState: 1 })
            {
                var (points, blocks) = GetRandomPath(bean.GetCurBlock());
                bean.ReTarget(points, blocks);
            }
            body.inRVOClick = false;
        }, false);
    }

    void OnLongPressStart()
    {
        isPressLongStart = true;
        if (_beanSingle != null)
            OnLongPressStartSingle(_beanSingleLongPress = _beanSingle);
    }

    public void OnLongPressStartSingle(BeanSingle bean)
    {
        // Only one that stands idle is charged: one still being poked, one in a gathered ring and
        // one that walks in a line are left alone.
        if (bean == null || bean.Body is not { currentState: AniState.Idle } body || bean.type is not (BeanSingleType.auto or BeanSingleType.idleGroup))
            return;
        if (bean.type == BeanSingleType.auto)
        {
            (bean.preType, bean.type) = (BeanSingleType.auto, BeanSingleType.idle);
            bean.agent.isPause = true;
        }
        body.SwitchStateByID_CallBack(BeanManager.Instance.GetRandomIDByState(AniState.ChargeStart), null, () =>
            body.SwitchStateByID_CallBack(BeanManager.Instance.GetRandomIDByState(AniState.ChargeLoop), () => body.chargeTime = 0, null, false), false);
        // OnLongPressEndSingle does nothing without this, so a press that was turned down above
        // has no effect at release either.
        bean.isInCharging = true;
    }

    void OnLongPressEnd()
    {
        if (isPressLongStart)
            OnLongPressEndSingle(_beanSingleLongPress);
        (_beanSingleLongPress, isPressLongStart) = (null, false);
    }

    public void OnLongPressEndSingle(BeanSingle bean)
    {
        if (bean == null || bean.Body is not { } body || !bean.isInCharging)
            return;
        body.SwitchStateByID_CallBack(BeanManager.Instance.GetRandomIDByState(AniState.ChargeEnd), body.SetPositionScaleByChargeTime, () =>
        {
            if (bean.preType == BeanSingleType.auto)
            {
                bean.agent.isPause = false;
                bean.type = BeanSingleType.auto;
            }
            body.ReSetPositionScale();
            bean.Play(AniState.Idle);
        }, false);
        bean.isInCharging = false;
    }
}
