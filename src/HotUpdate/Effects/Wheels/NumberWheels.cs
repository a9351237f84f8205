/*
 * Gives the abstract number wheel its three concrete forms: month, day and year. They differ in
 * how an offset becomes a number: month and day wrap round through Around, while the year stops at
 * both ends through its own Confine. SetUp sets the range and first number and fetches the digit
 * materials, and SetMaterialParam then hands these the current offset place by place. The day
 * wheel's range also changes later, through SetMonth.
 */
using System;

/// <summary>1 to 12, round and round.</summary>
public class NumberWheelMonth : NumberWheelBase
{
    const int Months = 12;

    public SceneObject DigitOneGo, DigitTenGo;
    [Runtime] public Material digitOneMat, digitTenMat;

    public override NumberType CurrenNumberType => NumberType.Month;
    protected override int Highest => Months;

    protected override void SetUp()
    {
        number = 1;
        maxNumber = Months;
        SetNumberLocal(0);
        (digitOneMat, digitTenMat) = (DigitOf(DigitOneGo), DigitOf(DigitTenGo));
    }

    public override int GetNumber(float offset) => Around(offset, Months);

    public override void SetMaterialParam()
    {
        Draw(digitOneMat, Ones);
        Draw(digitTenMat, Tens);
    }

    /// <summary>
    /// The remainder keeps the sign of the offset in C#, so count is added before the second
    /// modulo: with 12, offset -1 gives 11 and thus number 12, and offset 12 gives 1.
    /// </summary>
    internal static int Around(float offset, int count) => ((int)MathF.Round(offset) % count + count) % count + 1;
}

/// <summary>1 to the end of the month, round and round.</summary>
public class NumberWheelDay : NumberWheelBase
{
    public SceneObject DigitOneGo, DigitTenGo;
    [Runtime] public Material digitOneMat, digitTenMat;
    [Runtime] public int days = 30;

    public override NumberType CurrenNumberType => NumberType.Day;
    protected override int Highest => days;

    protected override void SetUp()
    {
        number = 1;
        SetDays(30);
        SetNumberLocal(0);
        (digitOneMat, digitTenMat) = (DigitOf(DigitOneGo), DigitOf(DigitTenGo));
    }

    public void SetDays(int count) => maxNumber = days = count;

    /// <summary>The last days may be missing in another month. A wheel that turns just now goes on from what it shows.</summary>
    public void SetMonth(int count)
    {
        // Must be reckoned before SetDays, while the old length still tells which day shows.
        // Offset 35.2 on 31 days shows 5; the shift of -31 makes it 4.2, which shows 5 on 30 days
        // too, where 35.2 would show 6.
        float shift = Math.Min(GetNumber(currentOffset), count) - 1 - MathF.Round(currentOffset);
        SetDays(count);
        if (!IsTurning)
        {
            // Moves offset and target together, so a wheel still gliding to its target jumps
            // there. The change event is raised even if the day stays the same.
            SetNumberImmediately(Math.Min(number, count));
            return;
        }
        currentOffset += shift;
        // A drag is measured from startOffset, so without this the next move of the finger would
        // undo the shift.
        startOffset.Y += shift;
        SetValue(Math.Min(number, count));
    }

    public override int GetNumber(float offset) => NumberWheelMonth.Around(offset, days);

    public override void SetMaterialParam()
    {
        Draw(digitOneMat, Ones);
        Draw(digitTenMat, Tens);
    }
}

/// <summary>From 1900 to this year.</summary>
public class NumberWheelYear : NumberWheelBase
{
    const int First = 1900;
    const float Give = .49f;

    public SceneObject DigitOneGo, DigitTenGo, DigitHundredGo, DigitThousandGo;
    [Runtime] public Material digitOneMat, digitTenMat, digitHundredMat, digitThousandMat;

    public override NumberType CurrenNumberType => NumberType.Year;
    protected override int Highest => maxNumber;

    protected override void SetUp()
    {
        minNumber = First;
        // GetNumber clamps to the range, so both limits must be set before SetNumberLocal is
        // called.
        number = maxNumber = Time.Local.Year;
        SetNumberLocal(number - 1);
        (digitOneMat, digitTenMat) = (DigitOf(DigitOneGo), DigitOf(DigitTenGo));
        (digitHundredMat, digitThousandMat) = (DigitOf(DigitHundredGo), DigitOf(DigitThousandGo));
    }

    public override int GetNumber(float offset) => Math.Clamp((int)MathF.Round(offset) + 1, minNumber, maxNumber);

    protected override float Confine(float offset, out float? rest)
    {
        float low = minNumber - 1, high = maxNumber - 1;
        // An offset past the give also names the end as resting place, which stops a swing. With
        // 1900 at offset 1899, 1898.2 is held at 1898.51 and rests at 1899.
        rest = offset < low - Give ? low : offset > high + Give ? high : null;
        // The give is under one half, so an offset held at the edge still rounds to the first or
        // last year.
        return Math.Clamp(offset, low - Give, high + Give);
    }

    public override void SetMaterialParam()
    {
        // The lower limit is set here because Draw passes on only the upper one.
        foreach (var digit in (ReadOnlySpan<Material>)[digitOneMat, digitTenMat, digitHundredMat, digitThousandMat])
            digit?.SetFloat("_NumberMin", minNumber);
        Draw(digitOneMat, Ones);
        Draw(digitTenMat, Tens);
        Draw(digitHundredMat, Hundreds);
        Draw(digitThousandMat, Thousands);
    }
}
