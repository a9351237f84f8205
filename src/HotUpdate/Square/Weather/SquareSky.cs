using System;

/// <summary>What falls on a square, and the light that its clouds let through. It comes and goes softly.</summary>
public class SquareSky : Behaviour
{
    const float Seconds = 1.5f;

    public MeshRenderer[] falling = [];

    /// <summary>How much of all that could fall.</summary>
    public float amount = .7f;

    /// <summary>What is left of the sun, and of the light from all around.</summary>
    public Color sun = Color.White, air = Color.White;

    /// <summary>To be copied for everybody; null when nobody needs one.</summary>
    public SceneObject umbrella;

    readonly PropertyBlock numbers = new();
    SquareMdu square;
    (SquareDaylight Light, float Share) lit;

    /// <summary>So much of it has come, from 0 to 1.</summary>
    public float Share { get; private set; }

    public bool IsLeaving { get; private set; }

    /// <summary>Umbrellas so far: each is another one.</summary>
    public int Given { get; set; }

    public void Come(SquareMdu square)
    {
        this.square = square;
        numbers.SetFloat("_Amount", amount);
        SceneObject.SetActive(true);
    }

    public void Leave() => IsLeaving = true;

    /// <summary>Whatever shows again has its own light first.</summary>
    void OnEnable() => lit = default;

    void LateUpdate()
    {
        if (square?.Camera is not { } camera || square.Root.Transform.Find("MapSquareEnv/Floor")?.SceneObject.GetInChildren<SquareDaylight>() is not { } light)
            return;
        // Its pieces place themselves around the middle of the picture.
        var (eye, way) = (camera.Transform.Position, camera.Transform.Forward);
        foreach (var one in falling)
            one.Transform.Position = eye - way * (eye.Y / way.Y);
        Share = Math.Clamp(Share + (IsLeaving ? -Time.Delta : Time.Delta) / Seconds, 0, 1);
        if (lit == (light, Share))
            return;
        lit = (light, Share);
        // One may be leaving as another comes.
        light.Shine(Transform.Parent.GetAllInChildren<SquareSky>());
        numbers.SetFloat("_Strength", Share);
        numbers.SetColor("_Hour", Color.Lerp(Color.White, light.plantsColor, .6f));
        foreach (var one in falling)
            one.SetProperties(numbers);
        if (IsLeaving && Share == 0)
            Destroy(SceneObject);
    }
}
