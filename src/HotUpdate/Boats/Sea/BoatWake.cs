using System.Numerics;

/// <summary>What the water shows of a boat's way.</summary>
[Requires(typeof(MeshRenderer))]
public class BoatWake : Behaviour
{
    /// <summary>Metres a second that draw the whole wake, and seconds until the water knows of a change.</summary>
    const float FullSpeed = 0.5f, Settling = 1.2f;

    readonly PropertyBlock numbers = new();
    Vector3 last;
    float way, speed;

    void OnEnable()
    {
        (last, speed) = (Transform.Position, 0);
        if (Transform.Find("Mirror") is { } mirror)
            mirror.SceneObject.SetActive(FloatingWorld.IsWaterReflecting);
    }

    void Update()
    {
        if (Time.Delta <= 0)
            return;
        float step = Vector3.Dot(Transform.Position - last, Transform.Forward);
        last = Transform.Position;
        way = (way + step) % 1000;
        speed += (System.Math.Clamp(step / Time.Delta / FullSpeed, 0, 1.5f) - speed) * System.Math.Min(Time.Delta / Settling, 1);
        numbers.SetFloat("_Way", way);
        numbers.SetFloat("_Speed", speed);
        Get<MeshRenderer>().SetProperties(numbers);
    }
}
