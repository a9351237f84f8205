/// <summary>Turns what says that one has to wait.</summary>
public static class Spinning
{
    public static void Spin(this Transform icon, bool isSpinning)
    {
        icon.KillTweens();
        icon.LocalEuler = default;
        if (isSpinning)
            Tween.Between(0f, -360f, 1, angle => icon.LocalEuler = new(0, 0, angle)).SetEase(Ease.Linear).SetLoops(-1).SetTarget(icon);
    }
}
