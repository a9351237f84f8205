/*
 * Swings the image's alpha between 0.8 and 0.2 while enabled; disabling must kill the tween, since
 * it loops without end.
 */
namespace VoiceRooms;

/// <summary>Pulses behind the microphone of whoever speaks.</summary>
public class MedMicWaveAnimation : Behaviour
{
    const float Bright = 0.8f, Faint = 0.2f, Fading = 0.5f;

    void OnEnable()
    {
        var wave = Get<Image>();
        wave.Color = wave.Color.WithAlpha(Bright);
        wave.TweenAlpha(Faint, Fading).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth).SetTarget(wave);
    }

    void OnDisable() => Tween.KillAll(Get<Image>());
}
