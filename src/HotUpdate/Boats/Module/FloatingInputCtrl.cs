using System;

/// <summary>Taps on the boats and on who sits in them.</summary>
public class FloatingInputCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const float Reach = 100, LongestTap = 0.4f;

    /// <summary>Scenery that taps go through.</summary>
    const int Ignored = 1 << 22 | 0b11111 << 25;

    Transform _selfRoot, _otherRoot;
    Action<bool> singleClick;
    double pressed;
    System.Numerics.Vector2 place;

    public override void Init()
    {
        _selfRoot = FloatingMdu.FloatingBoatMgr.GetBoatParent(true);
        _otherRoot = FloatingMdu.FloatingBoatMgr.GetBoatParent(false);
    }

    /// <param name="tapped">Told whether it was the user's own boat.</param>
    public void SetCallBack(Lifetime life, Action<bool> tapped) => life.Pair(() => singleClick = tapped, () => singleClick = null);

    public override void OnUpdate()
    {
        if (singleClick == null)
            return;
        if (Input.IsPointerPressed)
            (pressed, place) = (RaycastUtility.IsPointerOverUIObject() ? double.NegativeInfinity : Time.Now, Input.PointerPosition);
        if (!Input.IsPointerReleased || Time.Now - pressed > LongestTap || System.Numerics.Vector2.Distance(place, Input.PointerPosition) > Screen.Height / 80f)
            return;
        if (!Physics.Raycast(FloatingMdu.Camera.ScreenRay(Input.PointerPosition), out var hit, Reach, ~Ignored))
            return;
        var touched = hit.Collider.Transform;
        if (touched.IsBelow(_selfRoot) || touched.IsBelow(_otherRoot))
            singleClick(touched.IsBelow(_selfRoot));
    }
}
