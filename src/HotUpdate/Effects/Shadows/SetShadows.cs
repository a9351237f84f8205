/*
 * Chooses where the shadow camera stands and how much it covers, as the Place step of
 * SetShadowsCamera, whose LateUpdate then passes the matrices on. Place goes through the flags in
 * a fixed order and takes one way at most: two inherited ones or three of its own. The two
 * automatic ways do nothing while HasMoved finds the rendering camera as it was, so the shadow
 * camera keeps its last place. The virtual methods let a derived class change the offsets.
 */
using System;
using System.Numerics;

/// <summary>Also covers what an orthographic camera sees, whether it stands still or turns, and keeps the show-off floor in its place.</summary>
public class SetShadows : SetShadowsCamera
{
    const string Floors = "Assets/LocalShare/ExportBundle/ab_effect/ab_effect_zone/default/animPrefab/";
    public static readonly string squareShadowPath = Floors + "SquareShadowFloor.prefab", poiShadowPath = Floors + "PoiShadowFloor.prefab",
        homepageShadowPath = Floors + "HomePageShadowFloor.prefab", showoffShadowPath = Floors + "ShowOffShadowFloor.prefab";

    public bool useCustomStatic, useAutoShadowSizeStatic, useAutoShadowSizeStaticWithRot, useAutoShadowSizeDynamic;

    /// <summary>Added to the size; with rotation it becomes one of the two others.</summary>
    public float orthoOffset = 1, orthoOffset1 = 3, orthoOffset2 = 5.5f;
    public float zOffset = -Back, aspect = 1, camRotaZDay;
    public Vector3 camPosOffsetDay;
    public float orthoRotFactorY = 5, orthoRotFactorX = 5;
    public SceneObject squareShadowPlane, originalShowOffShadow, poiShadowPlane, homepageShadowPlane, showoffShadowPlane;
    public bool isInSquareScene, isInPoiScene, isInShowOffScene, isInHomePageScene;

    [Runtime] Vector3? originalCamRot;
    /// <summary>
    /// The camera as last handled. NaN makes the first comparison in HasMoved fail, so the first
    /// call counts as a move.
    /// </summary>
    [Runtime] (Vector3 Position, float Size, Vector3 Angles) seen = (new(float.NaN), 0, default);

    protected override void Place()
    {
        if (isInShowOffScene && showoffShadowPlane != null && originalShowOffShadow != null)
            showoffShadowPlane.Transform.Position = originalShowOffShadow.Transform.Position;
        // Once one of these three is set, isUsingCustomShadowSize no longer matters. Among them
        // the static way goes before the custom one, and that before the dynamic one; a static way
        // without a renderingCam falls through to the others.
        bool follows = useAutoShadowSizeStatic || useAutoShadowSizeDynamic || useCustomStatic;
        var camera = renderingCam == null ? Camera.Main : renderingCam;
        if (!follows && !isUsingCustomShadowSize)
            PlaceSimply();
        else if (!follows && renderingCam != null)
            GetCoordinate();
        else if (useAutoShadowSizeStatic && renderingCam != null)
            GetAutoShadowSizeCoordinateStatic();
        else if (useCustomStatic)
            GetCustomStatic(camera);
        else if (useAutoShadowSizeDynamic && camera != null)
            GetAutoShadowSizeCoordinateDynamic(camera);
    }

    /// <summary>
    /// Stores the new state only when it reports a move, so tiny steps add up against the old one
    /// until they pass the limit. Changed offsets alone are not noticed: they take effect with the
    /// camera's next move.
    /// </summary>
    bool HasMoved(Camera camera, bool countsAngles)
    {
        var now = (camera.Transform.Position, camera.OrthographicSize, countsAngles ? camera.Transform.Euler : default);
        const float Same = 1e-10f;
        if (Vector3.DistanceSquared(now.Position, seen.Position) < Same && now.OrthographicSize == seen.Size && Vector3.DistanceSquared(now.Item3, seen.Angles) < Same)
            return false;
        seen = now;
        return true;
    }

    /// <summary>
    /// A camera turned sideways needs a wider shadow: at a yaw of 60 degrees the cosine is 0.5, and
    /// a size of 5 becomes 10.
    /// </summary>
    static float Widened(Camera camera) => camera.OrthographicSize / MathF.Abs(MathF.Cos(camera.Transform.Euler.Y * Angles.ToRadians));

    void GetCustomStatic(Camera camera)
    {
        // Starts from the fixed place each time, so that the step of Move does not add up from
        // frame to frame.
        shadowCam.Transform.Position = avatarBirthPosition;
        Move(zOffset);
        shadowCam.Aspect = 1;
        if (camera != null)
            shadowCam.OrthographicSize = Widened(camera) + orthoOffset;
    }

    /// <summary>The camera may walk, and zoom.</summary>
    void GetAutoShadowSizeCoordinateStatic()
    {
        if (!HasMoved(renderingCam, useAutoShadowSizeStaticWithRot))
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        var near = Corners(renderingCam, renderingCam.Near, corners);
        // Replaces the inherited place, so a value set there from elsewhere lasts only until this
        // runs.
        avatarBirthPosition = camPosOffsetDay;
        // Has to be turned before Carried, which reads the shadow camera's axes.
        shadowCam.Transform.LocalEuler = new(0, 0, camRotaZDay);
        var (right, up, forward) = Carried(renderingCam);
        // Has to run before the size is set below, because it may also change orthoOffset.
        float extra = useAutoShadowSizeStaticWithRot ? ExtraForTurn() : 0;
        shadowCam.Transform.Position = avatarBirthPosition + near - right - (useAutoShadowSizeStaticWithRot ? WhenTurned(up, forward) : up);
        shadowCam.Aspect = aspect = Screen.Width / (float)Screen.Height;
        shadowCam.OrthographicSize = extra + Widened(renderingCam) + orthoOffset;
        Move(zOffset);
    }

    /// <summary>The camera's place along each of its own axes, laid along the shadow camera's.</summary>
    (Vector3 Right, Vector3 Up, Vector3 Forward) Carried(Camera camera)
    {
        // A camera 3 units along its own right gives 3 units along the shadow camera's right, and
        // likewise for up and forward.
        Transform own = shadowCam.Transform, seeing = camera.Transform;
        var p = seeing.Position;
        return (own.Right * Vector3.Dot(p, seeing.Right), own.Up * Vector3.Dot(p, seeing.Up), own.Forward * Vector3.Dot(p, seeing.Forward));
    }

    /// <summary>
    /// The caller subtracts the result from the anchor; here it is twice the way up, and forward is
    /// not used.
    /// </summary>
    protected virtual Vector3 WhenTurned(Vector3 up, Vector3 forward) => up * 2;

    /// <summary>Whether the view is so flat that the shadow has to reach far.</summary>
    protected virtual bool IsFlat(float pitch) => pitch < 20.001f;

    /// <summary>From the middle of the view, seen from its camera, to the shadow camera's anchor.</summary>
    protected virtual Vector3 WhenTurning(Vector3 carried) => carried;

    /// <summary>
    /// Gives the extra size for a turned camera. With a yaw of 350 and a pitch of 30, and both
    /// factors 5, it is 10 / 5 + 10 / 5 = 4. Without yaw it gives 0 and picks orthoOffset by the
    /// pitch instead; that choice stays in force when the camera turns later.
    /// </summary>
    float ExtraForTurn()
    {
        var (pitch, yaw) = (Positive(renderingCam.Transform.Euler.X), Positive(renderingCam.Transform.Euler.Y));
        if (yaw >= 0.001f)
            return (yaw < 180 ? yaw : 360 - yaw) / orthoRotFactorY + MathF.Abs(pitch - 20) / orthoRotFactorX;
        orthoOffset = IsFlat(pitch) ? orthoOffset2 : orthoOffset1;
        return 0;
    }

    /// <summary>
    /// Adds one full turn at most: -10 becomes 350.
    /// </summary>
    static float Positive(float degrees) => degrees < 0 ? degrees + 360 : degrees;

    /// <summary>The camera may turn, too.</summary>
    void GetAutoShadowSizeCoordinateDynamic(Camera camera)
    {
        // Taken at the first call and then kept; later turns are measured from it.
        originalCamRot ??= camera.Transform.Euler;
        if (!HasMoved(camera, true))
            return;
        // Working space only: both calls of Corners overwrite it, and just the middles they return
        // are used.
        Span<Vector3> corners = stackalloc Vector3[4];
        var middle = GetOrthographicCameraCenter(camera, corners);
        var (right, up, forward) = Carried(camera);
        shadowCam.Transform.Position = middle + avatarBirthPosition + WhenTurning(right + up + forward);
        // Only the Y part of the turn since the start is used, laid on as roll. If the yaw went
        // from 30 to 50 with the pitch unchanged, the difference is -20 degrees.
        shadowCam.Transform.LocalEuler = new(0, 0, Angles.FromRotation(Angles.ToRotation(originalCamRot.Value - camera.Transform.Euler)).Y);
        shadowCam.Aspect = aspect;
        shadowCam.OrthographicSize = camera.OrthographicSize + orthoOffset;
        Move(zOffset);
    }

    /// <summary>Seen from the camera.</summary>
    static Vector3 GetOrthographicCameraCenter(Camera camera, Span<Vector3> corners) =>
        (Corners(camera, camera.Far, corners) + Corners(camera, camera.Near, corners)) / 2;
}
