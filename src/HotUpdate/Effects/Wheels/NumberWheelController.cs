/*
 * Joins a year, a month and a day wheel into one date and passes on its changes. Start hooks the
 * wheels' value events: any change is reported, and a change of year or month also resizes the day
 * wheel, which raises its own event and so a second report. Update turns mouse notches and arrow
 * keys into steps of a wheel, while dragging is left to the wheels themselves. Input stays locked
 * after Start until SetCanTouch(true) is called.
 */
using System;
using System.Numerics;

/// <summary>Three wheels that make a date. The day stays within its month.</summary>
public class NumberWheelController : Behaviour
{
    public NumberWheelYear wheelYear;
    public NumberWheelMonth wheelMonth;
    public NumberWheelDay wheelDay;

    /// <summary>Year, month, day. After a turn of the month first with a day that it may not have, then with the right one.</summary>
    [Runtime] public Action<int, int, int> OnBirthdaySelectionChanged;

    /// <summary>Which the arrow keys turn.</summary>
    [Runtime] NumberWheelBase last;
    [Runtime] float notches;

    bool IsWhole => wheelYear != null && wheelMonth != null && wheelDay != null;

    void Start()
    {
        // Report is hooked before RefreshDayRange, and this order decides which of the two reports
        // comes first.
        foreach (var wheel in (ReadOnlySpan<NumberWheelBase>)[wheelYear, wheelMonth, wheelDay])
            wheel.OnValueChanged += _ => Report();
        wheelYear.OnValueChanged += _ => RefreshDayRange();
        wheelMonth.OnValueChanged += _ => RefreshDayRange();
        RefreshDayRange();
        SetCanTouch(false);
    }

    void Report()
    {
        var (year, month, day) = GetCurrentDate();
        YLog.Debug($"当前的日期为{year}年{month}月{day}日");
        OnBirthdaySelectionChanged?.Invoke(year, month, day);
    }

    /// <summary>
    /// DaysInMonth throws for a month outside 1 to 12, so the wheels must have set their first
    /// numbers before this runs.
    /// </summary>
    void RefreshDayRange() => wheelDay.SetMonth(DateTime.DaysInMonth(wheelYear.number, wheelMonth.number));

    /// <summary>Makes the date the one that shows, also while a wheel still turns.</summary>
    public void Rest()
    {
        // The day snaps first; when the month or year then snaps to another value, its event trims
        // the day, as from 31 to 30 for April.
        wheelDay.Rest();
        wheelMonth.Rest();
        wheelYear.Rest();
    }

    /// <summary>
    /// Arrow keys are claimed through a setting shared beyond this object, which is why OnDisable
    /// gives them back.
    /// </summary>
    public void SetCanTouch(bool canTouch) => Input.TakesArrows = wheelYear.canTouch = wheelMonth.canTouch = wheelDay.canTouch = canTouch;

    void OnDisable() => Input.TakesArrows = false;

    public void SetupSFX(Action playSfx) => wheelYear.PlaySfx = wheelMonth.PlaySfx = wheelDay.PlaySfx = playSfx;

    public void SetDate(int year, int month, int day, bool animate)
    {
        if (!IsWhole)
            return;
        // The day must come last. On a wheel of 30 days the number 31 would wrap round to 1, and a
        // later month event would put the day at rest and cut its turn short.
        foreach (var (wheel, value) in (ReadOnlySpan<(NumberWheelBase, int)>)[(wheelYear, year), (wheelMonth, month), (wheelDay, day)])
            if (animate)
                wheel.SetNumber(value);
            else
                wheel.SetNumberImmediately(value);
    }

    public void SetDateWithEnterAnim(int year, int month, int day)
    {
        if (!IsWhole)
            return;
        wheelYear.SetNumberWithEnterAnim(year);
        wheelMonth.SetNumberWithEnterAnim(month);
        wheelDay.SetNumberWithEnterAnim(day);
    }

    /// <summary>The wheels stand day before month; 0 exchanges the two.</summary>
    public void SetBirthdayOrder(int order)
    {
        var (day, month) = (wheelDay.Transform, wheelMonth.Transform);
        // The exchange is relative to where the wheels stand now, so a second call with 0 puts
        // them back.
        if (order < 1)
            (day.LocalPosition, month.LocalPosition) = (month.LocalPosition, day.LocalPosition);
    }

    /// <summary>
    /// Gives (0, 0, 0) when a wheel is missing, which is no valid date.
    /// </summary>
    public (int Year, int Month, int Day) GetCurrentDate() => IsWhole ? (wheelYear.number, wheelMonth.number, wheelDay.number) : default;

    void Update()
    {
        if (!IsWhole || !wheelYear.canTouch)
            return;
        // Fractions of a notch add up: three of 0.4 make 1.2, which gives one step and leaves 0.2
        // for later.
        notches += Input.Wheel.Y;
        bool isPressed = Input.IsPointerPressed;
        if (isPressed || MathF.Abs(notches) >= 1)
            last = Under(Input.PointerPosition) ?? last;
        if ((int)notches is not 0 and var steps)
        {
            // A positive notch lowers the number. Whole notches are used up even when no wheel is
            // under the pointer.
            Under(Input.PointerPosition)?.Step(-steps);
            notches -= steps;
        }
        if (last == null)
            last = wheelYear;
        // Down counts up and Up counts down; both together cancel out.
        if (Arrows(Key.Up, Key.Down) is not 0 and var numbers)
            last.Step(numbers);
        if (Arrows(Key.Left, Key.Right) is not 0 and var side)
            last = Beside(last, side);
    }

    static int Arrows(Key less, Key more) => (Input.IsPressed(more) ? 1 : 0) - (Input.IsPressed(less) ? 1 : 0);

    /// <summary>The next wheel on that side, wherever the date's order has put it.</summary>
    NumberWheelBase Beside(NumberWheelBase from, int side)
    {
        // Multiplying by side makes distances on the wanted side positive. From x = 4 to the left,
        // wheels at 0 and 2 are 4 and 2 away, so the one at 2 wins. With none on that side the
        // current wheel stays.
        float Away(NumberWheelBase wheel) => (wheel.Transform.LocalPosition.X - from.Transform.LocalPosition.X) * side;
        var nearest = from;
        foreach (var wheel in (ReadOnlySpan<NumberWheelBase>)[wheelYear, wheelMonth, wheelDay])
            if (Away(wheel) > 0 && (nearest == from || Away(wheel) < Away(nearest)))
                nearest = wheel;
        return nearest;
    }

    NumberWheelBase Under(Vector2 pointer)
    {
        foreach (var wheel in (ReadOnlySpan<NumberWheelBase>)[wheelYear, wheelMonth, wheelDay])
            if (wheel.IsUnder(pointer))
                return wheel;
        return null;
    }
}
