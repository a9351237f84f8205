/*
 * Turns the raw pointer into single taps, double taps and holds on things in the two boats.
 * OnUpdate lets Follow run from a press until the gesture is decided, and Follow weighs movement,
 * held time and the number of presses. What the ray met is remembered while the gesture is open,
 * and Tell hands it to the callback if it belongs to a boat. Init needs boats that are already set
 * up, since it keeps their parents for that test.
 */
using System;

/// <summary>Taps on the boats and on who sits in them: one, two, or a finger that stays.</summary>
public class FloatingInputCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <param name="tapped">What the finger met.</param>
    /// <param name="isSelf">Of one's own boat, not of the other one.</param>
    public delegate void SingleClick(Transform tapped, bool isSelf);

    /// <inheritdoc cref="SingleClick"/>
    public delegate void DoubleClick(Transform tapped, bool isSelf);

    /// <inheritdoc cref="SingleClick"/>
    public delegate void PressClick(Transform tapped, bool isSelf);

    const float Reach = 100, Patience = 0.2f;

    /// <summary>Scenery that taps go through.</summary>
    const int Ignored = 1 << 22 | 0b11111 << 25;

    SingleClick _singleClick;
    DoubleClick _doubleClick;
    PressClick _pressClick;
    float _pressTime, _clickTime;
    int _clickCount;
    System.Numerics.Vector2 pressedAt;
    Transform _clickTransform, _selfRoot, _otherRoot;

    public override void Init()
    {
        _selfRoot = FloatingMdu.FloatingBoatMgr.GetBoatParent(true);
        _otherRoot = FloatingMdu.FloatingBoatMgr.GetBoatParent(false);
    }

    /// <summary>Instead of those before; null for what nobody waits for.</summary>
    public void SetCallBack(SingleClick singleClick, DoubleClick doubleClick, PressClick pressClick) => (_singleClick, _doubleClick, _pressClick) = (singleClick, doubleClick, pressClick);

    public override void OnUpdate()
    {
        // A count above zero keeps this going after the finger is lifted, while a second tap may
        // still come. Over the UI nothing runs, so no press is counted and the timers stand still.
        if ((Input.IsPointerPressed || _clickCount > 0) && !RaycastUtility.IsPointerOverUIObject())
            Follow();
    }

    void Follow()
    {
        if (Input.IsPointerPressed)
        {
            (_pressTime, _clickTime, pressedAt) = (0, 0, Input.PointerPosition);
            _clickCount++;
        }
        // Whoever turns the view touches nobody.
        if (System.Numerics.Vector2.Distance(pressedAt, Input.PointerPosition) > Screen.Height / 80f)
        {
            // The count is zero afterwards, so the rest of the drag isn't followed. The limit
            // grows with the screen: 24 pixels at a height of 1920.
            Reset();
            return;
        }
        if (Input.IsPointerHeld)
            _pressTime += Time.Delta;
        // Must stand before the tap's branch. Held time grows before this check and click time
        // after it: with frames of 0.1 s a staying finger reaches 0.2 here while the click time is
        // 0.1, so the hold wins.
        if (_pressTime >= Patience)
        {
            // Copied because Reset clears it; resetting first lets the callback find a gesture
            // that is over.
            var held = _clickTransform;
            Reset();
            Tell(held, (tapped, isSelf) => _pressClick?.Invoke(tapped, isSelf));
        }
        else if (_clickCount == 1 && _clickTime <= Patience)
        {
            if (_clickTransform == null)
                _clickTransform = Touched();
            _clickTime += Time.Delta;
        }
        else if (_clickCount > 1)
        {
            Again(Touched());
        }
        else
        {
            var tapped = _clickTransform;
            Reset();
            Tell(tapped, (one, isSelf) => _singleClick?.Invoke(one, isSelf));
        }
        // The count stays, so a short tap waits for a second one: at 0.1 s a frame its click time
        // reads 0.1, 0.2, 0.3, and the frame after that tells a single tap.
        if (Input.IsPointerReleased)
            _pressTime = 0;
    }

    /// <summary>A second tap beside the first thing begins anew there.</summary>
    void Again(Transform touched)
    {
        var first = _clickTransform;
        Reset();
        if (touched == null)
            return;
        if (touched == first)
            Tell(touched, (one, isSelf) => _doubleClick?.Invoke(one, isSelf));
        else
            (_clickCount, _clickTransform) = (1, touched);
    }

    public void Reset() => (_clickTransform, _clickTime, _clickCount, _pressTime) = (null, 0, 0, 0);

    /// <summary>
    /// The inverted mask leaves out layers 22 and 25 to 29, so the ray can meet what lies behind
    /// them.
    /// </summary>
    Transform Touched() => Physics.Raycast(FloatingMdu.Camera.ScreenRay(Input.PointerPosition), out var hit, Reach, ~Ignored) ? hit.Collider.Transform : null;

    void Tell(Transform tapped, Action<Transform, bool> told)
    {
        if (tapped == null)
            return;
        // Anything below neither boat is dropped without a callback.
        bool isSelf = tapped.IsBelow(_selfRoot);
        if (isSelf || tapped.IsBelow(_otherRoot))
            told(tapped, isSelf);
    }
}
