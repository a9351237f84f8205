/*
 * Frames the page by setting the camera's position, angle and size together with the scale and
 * height of the stage before it. Messages drive it: one brings the places for half and full
 * screen, one chooses between them, and one carries the ratio of a drag. A choice goes to MoveTo,
 * which jumps or starts tweens, while a ratio is applied by LateUpdate in every frame until the
 * next choice ends the drag. Until places have arrived in _cameraParam, choices and ratios move
 * nothing.
 */
using System;
using System.Numerics;
using static PersonalHomePageCameraScreenType;

/// <summary>Moves the page's camera between half and full, by itself or with the finger that drags the phone's part of the page.</summary>
public class PersonalHomePageCameraMgr : Behaviour
{
    const float duration = 0.333f;

    [Runtime] Camera camera;
    [Runtime] PersonalHomePageCameraParam _cameraParam;
    [Runtime] PersonalHomePageCameraScreenType screenType = HalfScreen;
    [Runtime] PersonalHomePageCameraTargetType targetType;
    [Runtime] float lerpRadio;
    /// <summary>
    /// Set by a drag's ratio and cleared by a choice of screen. While it is set and there is a half
    /// place, LateUpdate kills tweens and overwrites what they did.
    /// </summary>
    [Runtime] bool canLerp;
    [Runtime] AnimationCurve curve;

    void Awake()
    {
        camera = Get<Camera>();
        camera.Orthographic = true;
        SceneObject.Tag = "MainCamera";
        curve = PersonalHomePageHelper.GetAnimCurveControlPoint(0.4f, 0, 0.1f, 1);
        this.Life.Hear<PersonalHomePageCameraScreenTypeParam>(MsgType.HomePageCameraScreenChange, OnPersonalHomePageCameraChangeFov);
        // HomePageCameraTargetChange is heard twice in this method, with different payload types:
        // this one replaces the stored places, the other only moves the camera.
        this.Life.Hear<PersonalHomePageCameraTargetTypeParam>(MsgType.HomePageCameraTargetChange, OnPersonalHomePageCameraTargetType);
        this.Life.Hear<float>(MsgType.PersonalHomePageLerpAnim, OnUpdatePersonalHomePageCameraFov);
        this.Life.Hear<PersonalHomePageCameraEchoParam>(MsgType.HomePageCameraTargetChange, OnPersonalHomePageCameraChange);
    }

    public void OnPersonalHomePageCameraTargetType(PersonalHomePageCameraTargetTypeParam param)
    {
        (targetType, _cameraParam) = (param.TargetType, param.CameraParam);
        // Has to follow the assignment, since the method called here picks its target from
        // _cameraParam.
        OnPersonalHomePageCameraChangeFov(param.ScreenTypeParam);
    }

    public void OnPersonalHomePageCameraChangeFov(PersonalHomePageCameraScreenTypeParam cameraScreenParam)
    {
        // Pages that fail before their first post have no place for the camera yet.
        if (_cameraParam == null)
            return;
        screenType = cameraScreenParam.ScreenType;
        canLerp = false;
        // Pages without a half place use the full one even when half is asked for.
        MoveTo((screenType == HalfScreen ? _cameraParam.halfScreen : null) ?? _cameraParam.fullScreen, cameraScreenParam.NeedAnim);
    }

    /// <summary>
    /// Moves to the given place but leaves _cameraParam and screenType alone, so the next choice of
    /// screen returns to the stored places.
    /// </summary>
    public void OnPersonalHomePageCameraChange(PersonalHomePageCameraEchoParam p)
    {
        if (_cameraParam != null)
            MoveTo(p.CameraParam, p.NeedAnim);
    }

    public void OnUpdatePersonalHomePageCameraFov(float ratio) => (lerpRadio, canLerp) = (ratio, true);

    void MoveTo(PersonalHomePageConst.TransformParam target, bool needAnim)
    {
        // Running tweens are ended first, even for a jump; they would otherwise go on writing
        // their own values over the new ones.
        camera.KillTweens();
        Transform.KillTweens();
        var position = target.position + PersonalHomePageConst.InitPosition;
        var stage = PersonalHomePageViewMgr.Instance.PersonalHomePagePropAdapter.Transform;
        stage.KillTweens();
        if (!needAnim)
        {
            (Transform.Position, Transform.LocalEuler, camera.OrthographicSize) = (position, target.rotation, target.GetSize());
            Place(stage, target.StageSize, target.StageDrop);
            return;
        }
        Transform.TweenPosition(position, duration).SetEase(curve);
        Transform.TweenLocalEuler(target.rotation, duration).SetEase(curve);
        // A tween built from a getter and a setter doesn't know its object. SetTarget ties it to
        // the camera, so that camera.KillTweens finds it.
        Tween.To(() => camera.OrthographicSize, size => camera.OrthographicSize = size, target.GetSize(),
            duration).SetEase(curve).SetTarget(camera);
        stage.TweenLocalPosition(new(0, -target.StageDrop, 0), duration).SetEase(curve);
        stage.TweenScale(target.StageSize, duration).SetEase(curve);
    }

    /// <summary>
    /// A positive drop lowers the stage: size 1.2 and drop 3 give a scale of 1.2 on all axes and a
    /// local position of (0, -3, 0).
    /// </summary>
    static void Place(Transform stage, float size, float drop) => (stage.LocalScale, stage.LocalPosition) = (new(size), new(0, -drop, 0));

    void LateUpdate()
    {
        if (!canLerp || _cameraParam?.halfScreen is not { } half)
            return;
        var full = _cameraParam.fullScreen;
        // 0 is half and 1 is full, and a finger that goes beyond stays at the end. With sizes 5
        // and 3, a ratio of 0.25 gives 4.5, and 1.4 gives 3.
        float t = Math.Clamp(lerpRadio, 0, 1);
        camera.KillTweens();
        Transform.KillTweens();
        Transform.Position = Vector3.Lerp(half.position, full.position, t);
        Transform.LocalEuler = Vector3.Lerp(half.rotation, full.rotation, t);
        camera.OrthographicSize = float.Lerp(half.size, full.size, t);
        var stage = PersonalHomePageViewMgr.Instance.PersonalHomePagePropAdapter.Transform;
        stage.KillTweens();
        Place(stage, float.Lerp(half.StageSize, full.StageSize, t), float.Lerp(half.StageDrop, full.StageDrop, t));
    }
}
