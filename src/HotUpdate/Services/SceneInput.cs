/*
 * Sorts pointer events into gestures and passes them to the one handler given to Init. A press
 * starts the long tap timer, which the release stops. A click is held back until Update sees that
 * no second one came in time, or until a second one makes it a double click. Drags go straight
 * through. Update moves both timers, so long taps and single clicks are told from there.
 */
using System.Numerics;

/// <summary>Turns what a finger does on one object, usually a catcher before a 3D scene, into taps, long taps and drags.</summary>
public class SceneInput : Behaviour, IPointerClick, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag
{
    public interface ISceneInputHandler
    {
        void OnClick(PointerEvent e);
        void OnDoubleClick(PointerEvent e);
        void OnLongTap(PointerEvent e);
        void OnBeginDrag(PointerEvent e);
        void OnDrag(PointerEvent e);
        void OnEndDrag(PointerEvent e);
    }

    /// <summary>
    /// The radius is squared to match DistanceSquared: 10000 means less than 100 units apart.
    /// </summary>
    const float DoubleClickInterval = 0.5f, DoubleClickMaxRadiusSqr = 10000, LongTapDuration = 1;

    ISceneInputHandler _handler;
    PointerEvent _lastClickEventData, _longTapEventData;
    Vector2 _lastClickPosition;
    double _lastClickTime;
    float _clickAccTime, _longTapAccTime;

    /// <summary>The last press was a long tap: its release means nothing more.</summary>
    public bool LastPointerDownTriggerLongTap { get; private set; }

    public void Init(ISceneInputHandler handler) => _handler = handler;

    void Update()
    {
        if (_longTapEventData != null && (_longTapAccTime += Time.UnscaledDelta) >= LongTapDuration)
        {
            var press = _longTapEventData;
            // Forgotten before the handler is told, so holding on longer doesn't bring a second
            // long tap.
            ForgetPress();
            LastPointerDownTriggerLongTap = true;
            _handler?.OnLongTap(press);
        }
        if (_lastClickEventData != null && (_clickAccTime += Time.UnscaledDelta) > DoubleClickInterval)
            _handler?.OnClick(TakeClick());
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.IsDragging)
            return;
        if (_lastClickEventData == null)
        {
            (_lastClickEventData, _lastClickPosition, _lastClickTime, _clickAccTime) = (e, e.Position, Time.UnscaledNow, 0);
        }
        else if (Time.UnscaledNow - _lastClickTime < DoubleClickInterval && Vector2.DistanceSquared(e.Position, _lastClickPosition) < DoubleClickMaxRadiusSqr)
        {
            // A second click after 0.3 s and 60 units away (3600, below 10000) gets here, and the
            // first is dropped untold. At 120 units (14400) the second is ignored, and the first
            // still comes from Update as a single click.
            TakeClick();
            _handler?.OnDoubleClick(e);
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        (_longTapEventData, _longTapAccTime) = (e, 0);
        LastPointerDownTriggerLongTap = false;
    }

    public void OnPointerUp(PointerEvent e) => ForgetPress();
    public void OnBeginDrag(PointerEvent e) => _handler?.OnBeginDrag(e);
    public void OnDrag(PointerEvent e) => _handler?.OnDrag(e);
    public void OnEndDrag(PointerEvent e) => _handler?.OnEndDrag(e);

    void ForgetPress() => (_longTapEventData, _longTapAccTime) = (null, 0);

    PointerEvent TakeClick()
    {
        var click = _lastClickEventData;
        (_lastClickEventData, _clickAccTime) = (null, 0);
        return click;
    }
}
