using System;
using System.Numerics;

namespace Engine;

/// <summary>Shrinks a little while it is pressed and comes back.</summary>
public sealed class PressScale : Behaviour, IPointerDown, IPointerUp
{
    const float DownSeconds = 0.06f;

    public float Scale = 0.95f;

    /// <summary>How long it swings back.</summary>
    public float Seconds = 0.28f;

    Vector3 rest = Vector3.One;
    float now = 1, from, clock;
    bool isPressed, isMoving;

    public void OnPointerDown(PointerEvent e)
    {
        if (!CanReact())
            return;
        if (!isMoving && !isPressed)
            rest = Transform.LocalScale;
        Begin(true);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (isPressed)
            Begin(false);
    }

    bool CanReact() => Get<Selectable>() is not { } control || control.IsInteractable;

    void Begin(bool pressed)
    {
        isPressed = pressed;
        isMoving = true;
        from = now;
        clock = 0;
    }

    void Update()
    {
        if (!isMoving)
            return;
        clock += Time.UnscaledDelta;
        float t = Math.Clamp(clock / (isPressed ? DownSeconds : Seconds), 0, 1);
        float target = isPressed ? Scale : 1;
        now = from + (target - from) * (isPressed ? t : Swing(t));
        Transform.LocalScale = rest * now;
        isMoving = t < 1;
    }

    /// <summary>Goes a little beyond its end and settles.</summary>
    static float Swing(float t)
    {
        const float Over = 1.9f;
        t--;
        return 1 + t * t * ((Over + 1) * t + Over);
    }

    /// <summary>Whether the place lies on the object as large as it is when nobody presses it.</summary>
    internal bool Covers(Vector2 screenPosition)
    {
        var rect = (RectTransform)Transform;
        return rect.ScreenToLocal(screenPosition, out var local) && rect.Rect.Contains(local * now);
    }

    void OnDisable()
    {
        if (isMoving || isPressed)
            Transform.LocalScale = rest;
        now = 1;
        isMoving = isPressed = false;
    }
}
