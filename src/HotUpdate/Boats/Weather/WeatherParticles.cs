/// <summary>Things in the air or on the water, all moved by their shader.</summary>
[Requires(typeof(MeshRenderer))]
public class WeatherParticles : Behaviour
{
    readonly PropertyBlock numbers = new();

    /// <param name="amount">Of all that there are, 0 to 1.</param>
    /// <param name="strength">0 for none.</param>
    public void Show(float amount, float strength)
    {
        var drawn = Get<MeshRenderer>();
        drawn.Enabled = strength > 0.01f;
        if (!drawn.Enabled || numbers.GetFloat("_Strength") == strength && numbers.GetFloat("_Amount") == amount)
            return;
        numbers.SetFloat("_Amount", amount);
        numbers.SetFloat("_Strength", strength);
        drawn.SetProperties(numbers);
    }
}
