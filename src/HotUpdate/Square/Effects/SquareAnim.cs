/// <summary>How places and weather take turns on the square's main panel.</summary>
public class SquareAnim : Behaviour
{
    public AnimationCurve customCurve = AnimationCurve.EaseInOut(0, 0, 1, 1), weatherCurve = AnimationCurve.EaseInOut(0, 0, 1, 1);
}
