/*
 * Turns touches on a UI picture into swipes up or down and into clicks on objects of the scene it
 * shows. HandleInput is meant to run once a frame: it ticks the base class, then passes on none,
 * one or two finger positions. Flick and Pick take the finished gestures and call the Handle
 * methods, which subclasses override.
 */
using System;
using System.Numerics;
using App.Common.Avatar.Bubble;

/// <summary>Gestures on a picture of the UI that shows what a camera of its own sees.</summary>
public abstract class BaseIndependent3DSceneController : TouchGestures
{
    const float SwipeXRange = 500, SwipeYRange = 10;

    [Runtime] RectTransform _rectTransform;

    protected virtual void Awake() => _rectTransform = SceneObject.Rect;

    protected virtual bool IsOverUI() => RaycastUtility.IsPointerOverUIObject();

    public virtual void HandleInput(float deltaTime)
    {
        Tick(deltaTime);
        if (Input.TouchCount == 0)
            Idel();
        else if (Input.TouchCount == 1)
            OneFinger(Input.GetTouch(0).Position, IsOverUI());
        else
            TowFinger(Input.GetTouch(0).Position, Input.GetTouch(1).Position, IsOverUI());
    }

    protected override void Flick(Vector2 travel)
    {
        // A swipe may drift up to 500 sideways and must go more than 10 up or down: (120, -40) is
        // a swipe down, (600, 300) is nothing.
        if (MathF.Abs(travel.X) > SwipeXRange || MathF.Abs(travel.Y) <= SwipeYRange)
            return;
        if (travel.Y > 0)
            HandleSwipeUpGesture();
        else
            HandleSwipeDownGesture();
    }

    protected override void Pick(Vector2 position, bool isDouble)
    {
        var box = _rectTransform.Rect;
        var (at, scale) = (_rectTransform.Position, _rectTransform.WorldScale);
        // Turns the screen position into a share of the picture from 0 to 1. With the picture at
        // 400, a scale of 2 and a box from -100 with a width of 200, a touch at 500 gives (100 / 2
        // + 100) / 200 = 0.75.
        var ray = MainCamera.ViewportRay(new(((position.X - at.X) / scale.X - box.X) / box.Width, ((position.Y - at.Y) / scale.Y - box.Y) / box.Height));
        if (Physics.Raycast(ray, out var hit) && hit.Collider != null)
        {
            if (isDouble)
                HandleSceneDoubleClickEvent(hit.Collider.SceneObject);
            else
                HandleSceneClickEvent(hit.Collider.SceneObject);
        }
        // Runs after a single or double pick as well as after a miss.
        HandleSceneClickEvent(Physics.RaycastAll(ray));
    }

    /// <summary>Bubbles answer their taps themselves.</summary>
    public virtual bool HandleSceneClickEvent(SceneObject picked) =>
        picked.Get<IPopUpBubble>() != null || picked.Get<SwitchIconPopupText>() != null;

    public virtual bool HandleSceneDoubleClickEvent(SceneObject picked) => false;

    public virtual bool HandleSceneClickEvent(RaycastHit[] hits) => false;

    public virtual void HandleSwipeUpGesture() { }

    public virtual void HandleSwipeDownGesture() { }
}
