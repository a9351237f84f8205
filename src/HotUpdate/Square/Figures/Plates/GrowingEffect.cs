/// <summary>An effect that grows to its size whenever it shows.</summary>
public class GrowingEffect : Behaviour
{
    const float Seconds = .5f;

    void OnEnable() => Transform.TweenScale(1, Seconds).SetEase(Ease.OutBack);
}
