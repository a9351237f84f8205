/*
 * Four components that work apart and share nothing. Three write shader values: a glow that loops
 * over a curve, a stretch and angle towards a target, and an emission that dims with height. These
 * three fetch their materials once, on waking or starting, and then work from their own stored
 * state frame by frame. The last one counts time and calls back once a limit has passed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A glow that comes and goes along a curve.</summary>
public class FloatingJellyFishMatAnim : Behaviour
{
    const float Rate = 30, Gamma = 2.2f;
    const string _EmissionColorID = "_EmissionColor";

    /// <summary>Over 0 to 1: how near the glow is to its key colour.</summary>
    public AnimationCurve curve;
    public int totalFrames = 63;
    public Vector4 beginColor, keyColor;

    [Runtime] Material[] materials = [];
    [Runtime] float currentFrame;
    [Runtime] Vector4 currentColor;

    void Awake()
    {
        materials = Get<Renderer>() is { } renderer && renderer != null ? renderer.Materials : [];
        (beginColor, keyColor) = (ToLinear(beginColor), ToLinear(keyColor));
    }

    /// <summary>
    /// Raises X, Y and Z to the power 2.2 and leaves W alone. Awake overwrites both colours with
    /// the result, so it may run only once: .5 becomes about .22, and a second pass would darken it
    /// again.
    /// </summary>
    static Vector4 ToLinear(Vector4 c) => new(MathF.Pow(c.X, Gamma), MathF.Pow(c.Y, Gamma), MathF.Pow(c.Z, Gamma), c.W);

    void Update()
    {
        float part = curve?.Evaluate(currentFrame / totalFrames) ?? 0;
        currentColor = Vector4.Lerp(beginColor, keyColor, Math.Clamp(part, 0, 1));
        // The remainder wraps the frame, so 63 frames at 30 a second loop every 2.1 seconds.
        currentFrame = (currentFrame + Time.Delta * Rate) % totalFrames;
    }

    void LateUpdate()
    {
        foreach (var material in materials)
            material.SetVector(_EmissionColorID, currentColor);
    }
}

/// <summary>A circle that stretches towards what comes near.</summary>
public class MetaCircle : Behaviour
{
    const float Near = 1, Patience = 5, Growth = 8, Nothing = .00001f;

    public SceneObject target;

    [Runtime] Vector3 targetPos;
    [Runtime] float myLerp, nearTime;
    [Runtime] Material mat;

    void Start() => mat = Get<MeshRenderer>().Material;

    void Update()
    {
        if (target == null)
            return;
        targetPos = target.Transform.Position;
        float distance = Vector3.Distance(Transform.Position, targetPos);
        bool isNear = distance <= Near;
        // A delay in both directions: at 5 a second, nearTime needs about .2 seconds to reach 1 or
        // to fall to 0. Until then the next test returns, and myLerp neither grows nor shrinks.
        if (isNear ? nearTime <= 1 : nearTime > 0)
            nearTime += (isNear ? Patience : -Patience) * Time.Delta;
        if (isNear ? nearTime < 1 : myLerp <= 0 || nearTime > 0)
            return;
        myLerp = Math.Clamp(myLerp + (isNear ? Growth : -Growth) * Time.Delta, 0, distance);
        mat.SetFloat("_MyLerp", myLerp);
        mat.SetFloat("_RotRadians", AngleTo(distance));
    }

    float AngleTo(float distance)
    {
        var way = distance <= Nothing ? default : (targetPos - Transform.Position) / distance;
        // Rounding can push the product just past 1, where Acos gives NaN, hence the clamp.
        // Forward (0, 0, 1) and way (1, 0, 0) give a cross product with Y = 1, so the angle is
        // minus a quarter turn.
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(Transform.Forward, way), -1, 1));
        return Vector3.Cross(Transform.Forward, way).Y > 0 ? -angle : angle;
    }
}

/// <summary>A lantern that grows dimmer as it rises.</summary>
public class PoiSpaceLamp : Behaviour
{
    const float Least = .1f;
    const string Emission = "_EmissionColor";
    static readonly string[] shining = ["01_01_02", "01_01_03", "01_02_02", "01_02_03", "01_03_02", "01_03_03", "01_04_02", "01_04_03"];

    public Vector3 endPos, startPos;
    public float fade = .5f;

    [Runtime] List<(Material Material, Color Full)> allMaterials = [];
    [Runtime] float totalDistance, percentage;

    void Start()
    {
        totalDistance = endPos.Y - startPos.Y;
        // Keeps each full colour, since the dimming starts from it each time; starting from the
        // current colour would compound it.
        allMaterials = [.. GetAllInChildren<SkinnedRenderer>(true).SelectMany(r => r.Materials).Where(m => shining.Any(m.Name.Contains)).Select(m => (m, m.GetColor(Emission)))];
    }

    void Update() => SetMaterialEmissionFromDistance();

    /// <summary>Each has its own colour.</summary>
    public void SetMaterialEmissionFromDistance()
    {
        float height = Transform.Position.Y - startPos.Y;
        // Outside this range the last colour stays. It also keeps the division below from meeting
        // a zero totalDistance.
        if (height >= totalDistance || height <= Least)
            return;
        percentage = height / totalDistance;
        float left = 1 + (fade - 1) * percentage;
        foreach (var (material, full) in allMaterials)
            material.SetColor(Emission, new(full.R * left, full.G * left, full.B * left, 1));
    }
}

/// <summary>Says when an effect has had its time.</summary>
public class PoiSpaceVFXLoading : Behaviour
{
    /// <summary>Seconds.</summary>
    public float loadingTime;
    [Runtime] public Action loadingAnimComplete;
    [Runtime] float timer;
    [Runtime] bool isInvoke;

    void FixedUpdate()
    {
        timer += Time.Delta;
        if (timer <= loadingTime || isInvoke)
            return;
        loadingAnimComplete?.Invoke();
        isInvoke = true;
    }

    /// <summary>
    /// Clearing the timer alone would not do, as isInvoke would still block the next call.
    /// </summary>
    public void ResetTimer() => (timer, isInvoke) = (0, false);
}
