using System;

/// <summary>Now and then it lightens behind the roofs: once, softly, and with thunder that takes its time.</summary>
[Requires(typeof(MeshRenderer))]
public class FarLightning : Behaviour
{
    const float Behind = 12, Height = 2.6f, Rise = .18f, Fall = 1.3f, ThunderAfter = 1.6f;
    const string Thunder = "Assets/GameRes/Square/Sounds/thunder.wav";

    public float least = 7, most = 15;

    readonly PropertyBlock numbers = new();
    float age = -2;

    void Update()
    {
        float before = age;
        age += Time.Delta;
        if (before < 0 && age >= 0 && Camera.Main is { } camera)
            // To the right: on the left stands where one is.
            Transform.Position = new(camera.Transform.Position.X + camera.OrthographicSize * camera.Aspect * float.Lerp(.1f, .8f, Random.Shared.NextSingle()), Height, Behind);
        if (before < ThunderAfter && age >= ThunderAfter)
        {
            AudioPlay.Instance.PlayByPath(Thunder, false);
            age = -float.Lerp(least, most, Random.Shared.NextSingle());
        }
        float strength = age < 0 ? 0 : Math.Clamp(MathF.Min(age / Rise, 1 - (age - Rise) / Fall), 0, 1);
        Get<MeshRenderer>().Enabled = strength > 0;
        numbers.SetFloat("_Strength", strength);
        Get<MeshRenderer>().SetProperties(numbers);
    }
}
