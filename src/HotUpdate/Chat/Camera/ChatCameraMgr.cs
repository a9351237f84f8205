/*
 * Tweens the chat camera to the position and size configured for a camera type, and remembers that
 * type as current. ChangeCamera is the animated way; SetSize jumps, and serves ChatAutoAdjust
 * after it has compared its result with GetCurrentConfSize. Both write the orthographic size, so
 * the running size tween is kept for SetSize to stop.
 */
using System;
using System.Collections.Generic;

/// <summary>Moves the chat's camera to the place that the host's page asks for.</summary>
public class ChatCameraMgr : Behaviour
{
    /// <summary>
    /// As the last animation size this means there is none, and ChangeCamera keeps the configured
    /// size.
    /// </summary>
    public const float NoSize = -9999;

    public static ChatCameraMgr Ins { get; private set; }

    public Camera controlCamera;
    public ChatCameraConfig chatCameraConfig;
    public float duration = 0.5f;

    List<CameraParam> _cameraParamList;
    Tween _sizing;

    public ChatCameraType CurrentChatCameraType { get; private set; }

    void Awake() => Ins = this;

    public CameraParam GetCameraParam(ChatCameraType type)
    {
        if (_cameraParamList == null)
        {
            PrivateChatUtilities.Log("_cameraParamList init");
            // Taken once and then reused. A null result is looked up again on the next call.
            _cameraParamList = chatCameraConfig == null || chatCameraConfig.DeviceList.Count == 0 ? null : chatCameraConfig.DeviceList[0].cameraList;
        }
        var found = _cameraParamList?.Find(p => p != null && p.cameraType == type);
        if (found == null)
            PrivateChatUtilities.LogError($"Can not find CameraParam for {type}. {_cameraParamList?.Count}");
        return found;
    }

    public float GetNativePercent(ChatCameraType type)
    {
        if (GetCameraParam(type) is { } param)
            return param.nativePercent;
        PrivateChatUtilities.LogError("cameraParam is null");
        return 0;
    }

    public float GetCurrentConfSize() => GetCameraParam(CurrentChatCameraType)?.size ?? 0;

    public void ChangeCamera(ChatCameraType type, Action onComplete, bool isStart)
    {
        if (controlCamera == null)
        {
            PrivateChatUtilities.Log("Camera is null, please set it first with ChangeCameraToChatSpace(Camera camera)!!");
            return;
        }
        // An unknown type leaves the current type and running tweens alone, and onComplete isn't
        // called.
        if (GetCameraParam(type) is not { } param)
            return;
        float size = param.size, ofAnim = PrivateChatMgr.Instance.LastCameraSizeOfAnim;
        // With 5 configured and 5.6 needed by the animation, the camera goes to 5.6; at the start
        // or in the history view it goes to 5.
        if (type != ChatCameraType.ViewChatRecords && !isStart && ofAnim != NoSize)
            size = Math.Max(size, ofAnim);
        CurrentChatCameraType = type;
        // The size tween belongs to the camera and the position tween to its transform, so both
        // need stopping.
        controlCamera.KillTweens();
        controlCamera.Transform.KillTweens();
        controlCamera.Transform.TweenPosition(param.position, duration).OnComplete(onComplete);
        _sizing = Tween.To(() => controlCamera.OrthographicSize, s => controlCamera.OrthographicSize = s, size, duration).SetTarget(controlCamera);
    }

    /// <summary>At once; a change that is still under way would undo it.</summary>
    public void SetSize(float size)
    {
        _sizing?.Kill();
        _sizing = null;
        controlCamera.OrthographicSize = size;
    }
}
