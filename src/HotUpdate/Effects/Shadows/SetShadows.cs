using System;
using System.Numerics;

/// <summary>Also covers what an orthographic camera sees, whether it stands still or turns, and brings the scene's shadow floor.</summary>
public class SetShadows : SetShadowsCamera
{
    const string Floors = "Assets/LocalShare/ExportBundle/ab_effect/ab_effect_zone/default/animPrefab/";
    public static readonly string squareShadowPath = Floors + "SquareShadowFloor.prefab", homepageShadowPath = Floors + "HomePageShadowFloor.prefab", showoffShadowPath = Floors + "ShowOffShadowFloor.prefab";

    public bool useCustomStatic, useAutoShadowSizeStatic, useAutoShadowSizeStaticWithRot, useAutoShadowSizeDynamic;

    /// <summary>Added to the size; with rotation it becomes one of the two others.</summary>
    public float orthoOffset = 1, orthoOffset1 = 3, orthoOffset2 = 5.5f;
    public float zOffset = -Back, aspect = 1, camRotaZDay;
    public Vector3 camPosOffsetDay;
    public float orthoRotFactorY = 5, orthoRotFactorX = 5, upFactor = 1, forwardFactor = 1;
    public bool isInSquareScene, isInShowOffScene, isInHomePageScene;

    [Runtime] public SceneObject squareShadowPlane, homepageShadowPlane, showoffShadowPlane, originalShowOffShadow;
    [Runtime] Vector3? originalCamRot;
    [Runtime] (Vector3 Position, float Size, Vector3 Angles) seen = (new(float.NaN), 0, default);

    void Start()
    {
        if (isInSquareScene && squareShadowPlane == null)
            LoadFloor(squareShadowPath, .1f, 1, floor => squareShadowPlane = floor);
        if (isInHomePageScene && homepageShadowPlane == null)
            LoadFloor(homepageShadowPath, .1f, 20, floor => homepageShadowPlane = floor);
        if (isInShowOffScene && showoffShadowPlane == null)
            LoadFloor(showoffShadowPath, 0, 1, floor => showoffShadowPlane = floor);
        originalShowOffShadow = SceneObject.Find("ShowOffShadow");
    }

    void LoadFloor(string path, float height, float scale, Action<SceneObject> keep) => ResourcesMgr.Instantiate(path, floor =>
    {
        if (floor == null)
            return;
        if (this == null)
        {
            Destroy(floor);
            return;
        }
        var grandparent = Transform.Parent == null ? null : Transform.Parent.Parent;
        floor.Transform.SetParent(grandparent);
        floor.Transform.Position = new(0, height, 0);
        floor.Transform.Rotation = Quaternion.Identity;
        floor.Transform.LocalScale = new(scale);
        keep(floor);
    });

    void Update()
    {
        if (squareShadowPlane != null && squareShadowPlane.Transform.Parent == null)
            Destroy(squareShadowPlane);
        if (isInShowOffScene && showoffShadowPlane != null && originalShowOffShadow != null)
            showoffShadowPlane.Transform.Position = originalShowOffShadow.Transform.Position;
    }

    void OnDestroy() => Destroy(squareShadowPlane);

    protected override void Place()
    {
        bool follows = useAutoShadowSizeStatic || useAutoShadowSizeDynamic || useCustomStatic;
        var camera = renderingCam == null ? Camera.Main : renderingCam;
        if (!follows && !isUsingCustomShadowSize)
            PlaceSimply();
        else if (!follows && renderingCam != null)
            CoverGround();
        else if (useAutoShadowSizeStatic && renderingCam != null)
            FollowStanding();
        else if (useCustomStatic)
            StandAtAnchor(camera);
        else if (useAutoShadowSizeDynamic && camera != null)
            FollowTurning(camera);
    }

    bool HasMoved(Camera camera, bool countsAngles)
    {
        var now = (camera.Transform.Position, camera.OrthographicSize, countsAngles ? camera.Transform.Euler : default);
        const float Same = 1e-10f;
        if (Vector3.DistanceSquared(now.Position, seen.Position) < Same && now.OrthographicSize == seen.Size && Vector3.DistanceSquared(now.Item3, seen.Angles) < Same)
            return false;
        seen = now;
        return true;
    }

    static float Widened(Camera camera) => camera.OrthographicSize / MathF.Abs(MathF.Cos(camera.Transform.Euler.Y * Angles.ToRadians));

    void StandAtAnchor(Camera camera)
    {
        shadowCam.Transform.Position = avatarBirthPosition;
        Move(zOffset);
        shadowCam.Aspect = 1;
        if (camera != null)
            shadowCam.OrthographicSize = Widened(camera) + orthoOffset;
    }

    void FollowStanding()
    {
        if (!HasMoved(renderingCam, useAutoShadowSizeStaticWithRot))
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        var near = Corners(renderingCam, renderingCam.Near, corners);
        avatarBirthPosition = camPosOffsetDay;
        shadowCam.Transform.LocalEuler = new(0, 0, camRotaZDay);
        Transform own = shadowCam.Transform, seeing = renderingCam.Transform;
        float Along(Vector3 axis) => Vector3.Dot(seeing.Position, axis);
        float extra = 0;
        var place = avatarBirthPosition + near - own.Right * Along(seeing.Right);
        if (useAutoShadowSizeStaticWithRot)
        {
            place += own.Forward * Along(seeing.Forward) * forwardFactor - own.Up * Along(seeing.Up) * upFactor;
            extra = ExtraForTurn();
        }
        else
        {
            place -= own.Up * Along(seeing.Up);
        }
        own.Position = place;
        shadowCam.Aspect = aspect = Screen.Width / (float)Screen.Height;
        shadowCam.OrthographicSize = extra + Widened(renderingCam) + orthoOffset;
        Move(zOffset);
    }

    float ExtraForTurn()
    {
        var (pitch, yaw) = (Positive(renderingCam.Transform.Euler.X), Positive(renderingCam.Transform.Euler.Y));
        if (yaw >= 0.001f)
            return (yaw < 180 ? yaw : 360 - yaw) / orthoRotFactorY + MathF.Abs(pitch - 20) / orthoRotFactorX;
        orthoOffset = pitch < 19.001f && renderingCam.OrthographicSize < 2.71f ? orthoOffset2 : orthoOffset1;
        return 0;
    }

    static float Positive(float degrees) => degrees < 0 ? degrees + 360 : degrees;

    void FollowTurning(Camera camera)
    {
        originalCamRot ??= camera.Transform.Euler;
        if (!HasMoved(camera, true))
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        var middle = (Corners(camera, camera.Far, corners) + Corners(camera, camera.Near, corners)) / 2;
        shadowCam.Transform.Position = middle + avatarBirthPosition;
        shadowCam.Transform.LocalEuler = new(0, 0, Angles.FromRotation(Angles.ToRotation(originalCamRot.Value - camera.Transform.Euler)).Y);
        shadowCam.Aspect = aspect;
        shadowCam.OrthographicSize = camera.OrthographicSize + orthoOffset;
        Move(zOffset);
    }
}
