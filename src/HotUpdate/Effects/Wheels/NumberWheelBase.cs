using System;
using System.Numerics;

/// <summary>
/// A wheel of numbers that a finger, the mouse wheel or the arrow keys turn. Number n stands at offset n - 1. Its digits are drawn
/// from the offset by their shader.
/// </summary>
public abstract class NumberWheelBase : Behaviour
{
    public enum NumberType { Day, Month, Year }

    /// <summary>Places that the digit shader knows.</summary>
    protected const int Ones = 0, Tens = 1, Hundreds = 2, Thousands = 3;

    /// <summary>The screen that <see cref="swipeSensitivity"/> is meant for.</summary>
    const float ScreenHeight = 2400;

    const float Reach = 999, Still = .01f, BetweenClicks = 1 / 15f;

    /// <summary>Numbers for each pixel of the finger's way.</summary>
    public float swipeSensitivity = .005f;
    public float snapSpeed = 10, snapThreshold = .2f, inertiaDamp = 5;
    public bool invertSwipe;

    [Runtime] public int number = -1, minNumber = -1, maxNumber = -1;
    [Runtime] public float currentOffset, targetOffsetY, velocity, lastFrameY;
    [Runtime] public Vector2 startPos, startOffset;
    [Runtime] public bool isDragging, hasInertia, canPlaySFX, canTouch = true;
    [Runtime] double clicked;
    [Runtime] int under;
    [Runtime] public Action PlaySfx;
    [Runtime] public Action<int> OnValueChanged;

    public abstract NumberType CurrenNumberType { get; }

    /// <summary>The highest number that the shader draws.</summary>
    protected abstract int Highest { get; }

    /// <summary>Sets the first number and finds the digits.</summary>
    protected abstract void SetUp();

    public abstract int GetNumber(float offset);

    public abstract void SetMaterialParam();

    void Awake() => SetUp();

    /// <summary>Turns there.</summary>
    public void SetNumberLocal(float offset)
    {
        targetOffsetY = offset;
        SetValue(GetNumber(offset));
    }

    /// <summary>Stands there at once.</summary>
    public void SetNumberImmediatelyLocal(float offset)
    {
        currentOffset = offset;
        SetNumberLocal(offset);
    }

    public void SetNumber(int n) => SetNumberLocal(n - 1);

    public void SetNumberImmediately(int n) => SetNumberImmediatelyLocal(n - 1);

    public void SetNumberWithEnterAnim(int n)
    {
        SetNumberImmediatelyLocal(n - 10);
        SetNumberLocal(n - 1);
    }

    public void SetOffset(float offset) => currentOffset = targetOffsetY = offset;

    public void SetTargetOffset(float offset) => targetOffsetY = offset;

    public void SetValue(int value)
    {
        number = value;
        OnValueChanged?.Invoke(value);
    }

    protected bool IsTurning => isDragging || hasInertia;

    /// <summary>Takes the number that shows, though the wheel may still turn.</summary>
    public void Rest()
    {
        if (!IsTurning)
            return;
        isDragging = hasInertia = canPlaySFX = false;
        SnapToNearestNumber();
    }

    public void SnapToNearestNumber() => SetNumberLocal(MathF.Round(currentOffset));

    /// <summary>So many numbers on, as a notch of the mouse wheel or an arrow key does.</summary>
    public void Step(int by)
    {
        hasInertia = false;
        PlaySfx?.Invoke();
        float to = Confine(MathF.Round(targetOffsetY) + by, out var rest);
        SetNumberLocal(rest ?? to);
    }

    /// <summary>The nearest offset that the wheel can be turned to, and where it rests when it was held there.</summary>
    protected virtual float Confine(float offset, out float? rest)
    {
        rest = null;
        return offset;
    }

    public bool IsUnder(Vector2 pointer) => Camera.Main is { } camera && Physics.Raycast(camera.ScreenRay(pointer), out var hit, Reach)
        && hit.Collider.SceneObject == SceneObject;

    void Update()
    {
        if (canTouch)
            Follow();
        if (!isDragging)
            Settle();
        Click();
        SetMaterialParam();
    }

    /// <summary>With each number that comes under the mark while a finger, or its swing, turns the wheel.</summary>
    void Click()
    {
        int now = (int)MathF.Round(currentOffset);
        if (now == under)
            return;
        under = now;
        if (!canPlaySFX || !IsTurning || Time.Now - clicked < BetweenClicks)
            return;
        clicked = Time.Now;
        PlaySfx?.Invoke();
    }

    // The mouse is a touch too.
    void Follow()
    {
        if (Input.TouchCount == 0 || Input.GetTouch(0) is not { IsFromWheel: false } touch)
            return;
        switch (touch.Phase)
        {
            case TouchPhase.Began: Begin(touch.Position); break;
            case TouchPhase.Moved or TouchPhase.Stationary: Move(touch.Position); break;
            default: End(); break;
        }
    }

    void Begin(Vector2 pointer)
    {
        startPos = pointer;
        if (!IsUnder(pointer))
            return;
        velocity = lastFrameY = 0;
        isDragging = canPlaySFX = true;
        startOffset.Y = currentOffset;
        hasInertia = false;
    }

    void Move(Vector2 pointer)
    {
        if (!isDragging)
            return;
        float way = pointer.Y - startPos.Y, perPixel = swipeSensitivity * (invertSwipe ? -1 : 1) * ScreenHeight / Screen.Height;
        Turn(startOffset.Y + perPixel * way);
        if (Time.Delta > 0)
            velocity = (way - lastFrameY) / Time.Delta * perPixel;
        lastFrameY = way;
    }

    /// <summary>True when it was stopped at an end.</summary>
    bool Turn(float offset)
    {
        currentOffset = Confine(offset, out var rest);
        if (rest is { } end)
            targetOffsetY = end;
        return rest != null;
    }

    void End()
    {
        if (isDragging)
        {
            hasInertia = MathF.Abs(velocity) > Still;
            if (!hasInertia)
                SnapToNearestNumber();
        }
        isDragging = false;
        canPlaySFX = hasInertia;
    }

    void Settle()
    {
        if (!hasInertia)
        {
            currentOffset += (targetOffsetY - currentOffset) * Math.Clamp(Time.Delta * snapSpeed, 0, 1);
            return;
        }
        bool isStopped = Turn(currentOffset + velocity * Time.Delta);
        velocity -= velocity * Math.Clamp(Time.Delta * inertiaDamp, 0, 1);
        if (!isStopped && MathF.Abs(velocity) >= snapThreshold)
            return;
        hasInertia = canPlaySFX = false;
        SnapToNearestNumber();
    }

    /// <summary>The digit's own copy of the material that draws numbers, the second of its renderer.</summary>
    protected static Material DigitOf(SceneObject digit) =>
        digit == null || digit.Get<Renderer>() is not { } renderer ? null : renderer.Materials[1];

    protected void Draw(Material digit, int place)
    {
        if (digit == null)
            return;
        digit.SetFloat("_NumberMax", Highest);
        digit.SetFloat("_NumberType", (int)CurrenNumberType);
        digit.SetFloat("_DigitType", place);
        digit.SetFloat("_Offset", currentOffset);
    }
}
