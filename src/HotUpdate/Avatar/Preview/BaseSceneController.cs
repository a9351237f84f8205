/*
 * Turns touches into clicks on scene objects, and lets a drag keep one finger out of the gestures.
 * HandleInput ticks the base class, chooses the fingers that count and ends with OnUpdate. Pick
 * takes a finished tap, casts a ray and calls the handler for a click, a double click or a miss.
 * Reserving or freeing a finger interrupts the gesture under way, since the fingers that count
 * change.
 */
using System.Numerics;

/// <summary>Gestures on a scene. A drag may reserve one finger for itself.</summary>
public abstract class BaseSceneController : TouchGestures
{
    public Camera targetCamera;
    [Runtime] int _occupiedTouchId = -1;
    [Runtime] bool _occupiedTouch;

    protected abstract bool IsOverUI(int fingerId, Vector2 position);

    public void EnableOccupiedTouch(int touchId)
    {
        // Asking again for the same finger must not interrupt the gesture of the other one.
        if (_occupiedTouch && _occupiedTouchId == touchId)
            return;
        (_occupiedTouch, _occupiedTouchId) = (true, touchId);
        Interupt();
    }

    public void DisableOccupiedTouch()
    {
        if (!_occupiedTouch)
            return;
        (_occupiedTouch, _occupiedTouchId) = (false, -1);
        Interupt();
    }

    public virtual void HandleInput(float deltaTime)
    {
        Tick(deltaTime);
        if (Input.TouchCount == 0)
        {
            Idel();
        }
        else if (Input.TouchCount == 1)
        {
            // While a finger is reserved, a lone touch is taken for it without comparing ids.
            if (!_occupiedTouch)
                One(Input.GetTouch(0));
        }
        else
        {
            Touch first = Input.GetTouch(0), second = Input.GetTouch(1);
            // Only the first two touches are looked at. With finger 0 reserved, touches 0 and 1
            // leave finger 1 to act as a single one.
            if (_occupiedTouch)
                One(first.FingerId == _occupiedTouchId ? second : first);
            else
                TowFinger(first.Position, second.Position, IsOverUI(first.FingerId, first.Position) || IsOverUI(second.FingerId, second.Position));
        }
        OnUpdate();
    }

    void One(Touch finger) => OneFinger(finger.Position, IsOverUI(finger.FingerId, finger.Position));

    protected override void Pick(Vector2 position, bool isDouble)
    {
        // A hit without a collider is neither a click nor a miss.
        if (!ProcessRaycast(MainCamera.ScreenRay(position), out var hit))
            HandheldSceneClickNothing();
        else if (hit.Collider == null)
            return;
        else if (isDouble)
            HandleSceneDoubleClickEvent(hit.Collider.SceneObject);
        else
            HandleSceneClickEvent(hit.Collider.SceneObject);
    }

    public virtual bool ProcessRaycast(Ray ray, out RaycastHit hit) => Physics.Raycast(ray, out hit);

    public virtual bool HandleSceneClickEvent(SceneObject picked) => false;

    public virtual bool HandleSceneDoubleClickEvent(SceneObject picked)
    {
        YLog.Debug("=====double clicked");
        return false;
    }

    public virtual void HandheldSceneClickNothing() { }

    protected virtual void OnUpdate() { }
}
