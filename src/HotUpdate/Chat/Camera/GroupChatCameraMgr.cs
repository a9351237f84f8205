/*
 * Moves a camera between places listed on the component itself. ChangeCamera tweens position and
 * size and stores the type that Refresh applies again. Size changes go through Resize, which stops
 * the camera's earlier tween, so the latest request wins while a position tween on the transform
 * carries on.
 */
using System;
using System.Collections.Generic;

/// <summary>A camera with places of its own, whose picture can spring a little.</summary>
public class GroupChatCameraMgr : Behaviour
{
    public Camera controlCamera;
    public float duration = 0.5f;
    public List<CameraParam> _cameraParamList = [];

    ChatCameraType _currentChatCameraType;

    public ChatCameraType CurrentChatCameraType => _currentChatCameraType;

    CameraParam Find(ChatCameraType type) => _cameraParamList.Find(p => p?.cameraType == type);

    /// <summary>
    /// Going back to the current type's configured size also ends a spring or a security size.
    /// </summary>
    public void Refresh() => ChangeCamera(_currentChatCameraType, null);

    public void ChangeCamera(ChatCameraType type, Action onComplete)
    {
        if (controlCamera == null)
        {
            PrivateChatUtilities.Log("Camera is null, please set it first with ChangeCameraToChatSpace(Camera camera)!!");
            return;
        }
        if (Find(type) is not { } param)
            return;
        _currentChatCameraType = type;
        controlCamera.Transform.KillTweens();
        controlCamera.Transform.TweenPosition(param.position, duration).OnComplete(onComplete);
        Resize(param.size, duration);
    }

    public float GetNativePercent(ChatCameraType type) => Find(type)?.nativePercent ?? 0;

    /// <summary>
    /// Without a Normal entry the size is null, and Resize does nothing.
    /// </summary>
    public void EnterSecuritySizeMax() => Resize(Find(ChatCameraType.Normal)?.securitySizeMax, duration);
    public void ExitSecuritySizeMax() => Resize(Find(ChatCameraType.Normal)?.size, duration);

    public void CameraSpringUp(float offset) => CameraSpringBack(offset);
    public void CameraSpringDown(float offset) => CameraSpringBack(offset);

    public void CameraSpringBack(float offset)
    {
        // The offset is added to the configured history size, not to the present one, so calls
        // don't add up: size 6 with offset 0.5 goes to 6.5 however often it is called.
        if (Find(ChatCameraType.ViewChatRecords) is { } param)
            Resize(param.size + offset, duration / 2);
        else
            PrivateChatUtilities.LogError("CameraSpringBack  GetCameraParam  is null ");
    }

    void Resize(float? size, float seconds)
    {
        if (size is not { } target || controlCamera == null)
            return;
        controlCamera.KillTweens();
        Tween.To(() => controlCamera.OrthographicSize, s => controlCamera.OrthographicSize = s, target, seconds).SetTarget(controlCamera);
    }
}
