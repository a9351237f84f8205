/// <summary>
/// Passes touches from the camera controller on to the callbacks that were set last. Between
/// OnResume and OnPause the handlers are subscribed to the camera's events; each looks for a
/// SquareViewDataComponent from the touched transform up through its parents and hands the view and
/// item found there to the matching callback. SetCallBack replaces all three callbacks at once, so
/// there is one set of them in force at a time.
/// </summary>
public delegate void SingleClick(Transform touched, ISquareView view, ISquareItemBase item);
public delegate void DoubleClick(Transform touched, ISquareView view, ISquareItemBase item);
public delegate void PressClick(Transform touched, ISquareView view, ISquareItemBase item);

/// <summary>Tells the node on top which item was touched.</summary>
public class SquareInputCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    SingleClick _singleClick;
    DoubleClick _doubleClick;
    PressClick _pressClick;

    SquareCameraController Touches => SquareMdu.ControllerGroup.SquareCameraCtrl;

    public override void Init() { }

    public override void OnResume()
    {
        base.OnResume();
        Touches.PressClick += _PressClickDelegate;
        Touches.SingleClick += _SingleClickDelegate;
        Touches.DoubleClick += _DoubleClickDelegate;
    }

    public override void OnPause()
    {
        base.OnPause();
        // Without a camera controller there are no events to leave, so the pause ends here instead
        // of failing on null.
        if (Touches == null)
            return;
        Touches.PressClick -= _PressClickDelegate;
        Touches.SingleClick -= _SingleClickDelegate;
        Touches.DoubleClick -= _DoubleClickDelegate;
    }

    public override void OnDispose() => SetCallBack(null, null, null);

    public void SetCallBack(SingleClick single, DoubleClick twice, PressClick press) => (_singleClick, _doubleClick, _pressClick) = (single, twice, press);

    public void _SingleClickDelegate(Transform touched)
    {
        // The callback is checked first, so Answer is called only for a tap on an item that
        // somebody is waiting for.
        if (_singleClick == null || _GetSquareViewDataComponent(touched) is not { } data)
            return;
        EventSystem.Answer();
        _singleClick(touched, data.SquareView, data.SquareItem);
    }

    public void _DoubleClickDelegate(Transform touched)
    {
        if (_GetSquareViewDataComponent(touched) is { } data)
            _doubleClick?.Invoke(touched, data.SquareView, data.SquareItem);
    }

    public void _PressClickDelegate(Transform touched)
    {
        if (_GetSquareViewDataComponent(touched) is { } data)
            _pressClick?.Invoke(touched, data.SquareView, data.SquareItem);
    }

    /// <summary>
    /// Null for a touch on nothing and for one with no such component above it; the handlers then
    /// drop the touch.
    /// </summary>
    static SquareViewDataComponent _GetSquareViewDataComponent(Transform touched) =>
        touched == null ? null : touched.GetInParents<SquareViewDataComponent>(true).Alive();
}
