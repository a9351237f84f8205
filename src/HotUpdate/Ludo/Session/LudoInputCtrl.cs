/*
 * Sorts touches on the board into single, double and long ones and reports them through the
 * callbacks given to SetCallBack. Each frame OnUpdateClick counts presses and adds up two times,
 * then hands over to Decide for a long press, to Again for a second press, or to Once while a
 * first one waits. Decide reports only what one of the two root checks accepts. Reset ends each
 * gesture.
 */
using System;

namespace KivoroGame;

/// <summary>Tells apart a tap, two taps and a touch that stays on something of the board. The round's own pawns are asked by <see cref="LdCharacterMgr"/>.</summary>
public class LudoInputCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public delegate void SingleClick(object clicked, bool isMine);
    public delegate void DoubleClick(object clicked, bool isMine);
    public delegate void PressClick(object clicked, bool isMine);

    /// <summary>
    /// Held is both the time that makes a press long and the time a tap waits for a second one; Far
    /// is the ray's length.
    /// </summary>
    const float Held = .2f, Far = 100;
    /// <summary>
    /// A layer mask. Pointed inverts it, so the ray passes through the layers whose bits are set
    /// here.
    /// </summary>
    const int passed = 0x3E400000;

    SingleClick _singleClick;
    DoubleClick _doubleClick;
    PressClick _pressClick;
    float _pressTime, _clickTime;
    int _clickCount;
    Transform _clickTransform;

    Camera ludoMduCamera => LudoMdu.SceneMgr.Camera;

    public void SetCallBack(SingleClick single, DoubleClick twice, PressClick press) => (_singleClick, _doubleClick, _pressClick) = (single, twice, press);

    public override void OnUpdate()
    {
        try
        {
            OnUpdateClick();
        }
        catch (Exception e)
        {
            YLog.Error(e, "A tap on the board broke off");
            // Without this a half-counted tap would carry over into the next frame and could fail
            // again.
            Reset();
        }
    }

    public void Reset()
    {
        (_clickTransform, _clickCount) = (null, 0);
        _clickTime = _pressTime = 0;
    }

    public override void OnDispose() => _clickTransform = null;

    void OnUpdateClick()
    {
        // A waiting tap keeps this running after the finger has gone. Over the interface
        // everything stops, the clocks too.
        if (!Input.IsPointerPressed && !Input.IsPointerHeld && _clickCount == 0 || RaycastUtility.IsPointerOverUIObject())
            return;
        if (Input.IsPointerPressed)
        {
            _pressTime = _clickTime = 0;
            _clickCount++;
        }
        if (Input.IsPointerHeld)
            _pressTime += Time.Delta;
        // Asked before the taps, so a finger that stays down counts as a long press. Held on
        // further it reports nothing more, because Reset has cleared the transform.
        if (_pressTime >= Held)
        {
            Decide(_clickTransform, (clicked, isMine) => _pressClick?.Invoke(clicked, isMine));
            Reset();
        }
        else if (_clickCount > 1)
            Again(Pointed());
        else
            Once();
        if (Input.IsPointerReleased)
            _pressTime = 0;
    }

    void Again(Transform pointed)
    {
        // A second press on something else starts a new first tap there; the earlier one is never
        // reported.
        if (pointed != null && pointed != _clickTransform)
        {
            (_clickTransform, _clickTime, _clickCount) = (pointed, 0, 1);
            return;
        }
        if (pointed != null)
            Decide(pointed, (clicked, isMine) => _doubleClick?.Invoke(clicked, isMine));
        Reset();
    }

    void Once()
    {
        if (_clickCount == 1)
        {
            if (_clickTransform == null)
                _clickTransform = Pointed();
            _clickTime += Time.Delta;
        }
        // A tap at 0 s that is released at 0.1 s is reported just after 0.2 s, unless a second
        // press comes first.
        if (_clickTime <= Held)
            return;
        Decide(_clickTransform, (clicked, isMine) => _singleClick?.Invoke(clicked, isMine));
        Reset();
    }

    Transform Pointed() => ludoMduCamera is { IsDestroyed: false } camera && Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Far, ~passed) ? hit.Collider.Transform : null;

    void Decide(Transform clicked, Action<object, bool> tell)
    {
        bool isMine = clicked != null && _IsClickSelfRoot(clicked);
        if (isMine || clicked != null && _IsClickOtherRoot(clicked))
            tell(clicked, isMine);
    }

    /// <summary>Nothing counts yet.</summary>
    protected virtual bool _IsClickSelfRoot(Transform clicked) => false;

    protected virtual bool _IsClickOtherRoot(Transform clicked) => false;
}
