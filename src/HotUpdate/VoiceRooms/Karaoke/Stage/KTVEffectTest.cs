namespace VoiceRooms;

/// <summary>Tries other colours for the beams at the greatest heat. Those that aren't given stay.</summary>
public class KTVEffectTest : Behaviour
{
    public Gradient gradient_spot_green, gradient_spot_red, gradient_spot_blue;

    void Update()
    {
        if (!KTVCore.IsRunning || KTVCore.Instance.Effects is not { } effects)
            return;
        effects.gradient_spot_green = gradient_spot_green ?? effects.gradient_spot_green;
        effects.gradient_spot_red = gradient_spot_red ?? effects.gradient_spot_red;
        effects.gradient_spot_blue = gradient_spot_blue ?? effects.gradient_spot_blue;
    }
}
