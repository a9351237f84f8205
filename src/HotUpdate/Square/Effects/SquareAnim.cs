/// <summary>How places and weather take turns on the square's main panel.</summary>
public class SquareAnim : Behaviour
{
    public AnimationCurve customCurve = new(), weatherCurve = new();
}
