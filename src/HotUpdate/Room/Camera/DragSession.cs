using System;
using System.Numerics;
using static RoomCameraController;

/// <summary>While a thing is dragged through the room: the view follows a finger near the edge, and returns to its mode afterwards.</summary>
public class DragSession : IDisposable
{
    const float moveFactor = 0.01f, moveTh = 0.05f;

    // The thing is held above the finger, where one can see it.
    const float Lift = 0.07f;

    readonly RoomCameraComponent _component;
    readonly Rect _viewport;
    readonly State _lastState;
    bool _isOver;

    public DragSession(RoomCameraComponent component)
    {
        _component = component;
        _component.Interupt();
        _lastState = component.Controller.Current;
        component.ToDraggingState();
        _viewport = FreeScreen();
    }

    public Rect Viewport => _viewport;

    // Above the furniture's shelf, as far as that can be seen.
    static Rect FreeScreen()
    {
        float low = 0;
        if (UIManager.Instance.GetUI(UIType.RoomEditPanel).Alive()?.Transform.FindDeep("downArea").Alive() is RectTransform shelf)
            low = Math.Clamp(shelf.LocalToScreen(new(shelf.Rect.X, shelf.Rect.Y + shelf.Rect.Height)).Y, 0, Screen.Height);
        return new(0, low, Screen.Width, Screen.Height - low);
    }

    public bool TryGetRay(out Ray ray, bool moveScreen)
    {
        ray = default;
        if (!Input.IsPointerHeld)
        {
            if (moveScreen)
                _component.DragMove = default;
            return false;
        }
        var finger = Input.PointerPosition;
        if (moveScreen)
            UpdateMoveVector(finger.X, finger.Y);
        ray = _component.Camera.ScreenRay(finger + new Vector2(0, Lift * Screen.Height));
        return true;
    }

    public void UpdateMoveVector(float x, float y)
    {
        var sides = new Vector2(Side(x, _viewport.X, _viewport.Width), Side(y, _viewport.Y, _viewport.Height));
        _component.DragMove = sides * (moveFactor * _viewport.Height);

        static int Side(float at, float start, float length) =>
            at < start + moveTh * length ? -1 : at > start + length - moveTh * length ? 1 : 0;
    }

    public void Dispose()
    {
        if (_isOver)
            return;
        _isOver = true;
        switch (_lastState)
        {
            case State.Normal or State.NormalFocus:
                _component.ToNormalState(false);
                break;
            case State.FullScreen:
                _component.ToFullScreenState();
                break;
            case State.Decoration or State.DecorationFocus:
                _component.ToDecorationState(false);
                break;
            default:
                _component.ToHomePagelState();
                break;
        }
    }
}
