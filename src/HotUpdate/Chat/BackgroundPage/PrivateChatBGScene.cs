/*
 * Previews a chat background with two avatars in front of it. Init records the world, switches the
 * background and starts the avatars' animations, while ChangeBg swaps only the background. A
 * custom background is instantiated under one shared parent and kept in a dictionary until
 * OnDestroy, so showing it again only toggles active flags. Each switch to another id has its own
 * cancellation token, linked to the one that OnDestroy cancels, and reports its outcome through
 * PrivateChatBgChangeFinished.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using ImPreviewData = Cfg.ImPreviewData;

/// <summary>Shows what a chat would look like: the user on the right, the other on the left, and the background behind them.</summary>
public partial class PrivateChatBGScene : Behaviour
{
    public const string Idle = "22092816275001010000012";
    const float CameraHeight = 5.6f, CameraTime = 0.5f;

    public Camera cam;
    public ChatCameraConfig chatCameraConfig;
    public Transform avatarParentLeft, avatarParentRight;
    public SceneObject bgDefault, bgCustomParent, customBgShadow;

    readonly CancellationTokenSource _destroyed = new();
    /// <summary>
    /// Only successful loads enter here. The wrapper stays beside its instance so that OnDestroy
    /// can cancel it.
    /// </summary>
    readonly Dictionary<string, (SceneObject Shown, AssetWrapper<SceneObject> Kept)> _customBgs = [];
    /// <summary>
    /// An empty string stands for the default background. Null, set after a failed load, equals no
    /// request, because ChangeBg turns null into an empty string.
    /// </summary>
    string _currentBgAssetId = "";
    CancellationTokenSource _loadingBgTokenSource;

    void Awake()
    {
        this.Life.Hear<ImPreviewData>(MsgType.ImBackgroundChangeWithAnim, OnReceiveImBackgroundChangeWithAnim);
        // The last Normal entry of the first device is used; without one the camera stays where it
        // is.
        if (chatCameraConfig.DeviceList.FirstOrDefault()?.cameraList.LastOrDefault(c => c.cameraType == ChatCameraType.Normal) is not { } view)
            return;
        cam.Transform.TweenPosition(view.position with { Y = CameraHeight }, CameraTime);
        Tween.To(() => cam.OrthographicSize, size => cam.OrthographicSize = size, view.size, CameraTime).SetTarget(cam);
    }

    void OnDestroy()
    {
        // Cancelled first, so that a load completing later cancels its own wrapper instead of
        // adding to the cleared dictionary.
        _destroyed.Cancel();
        cam.KillTweens();
        TryRelease();
        foreach (var (_, kept) in _customBgs.Values)
            kept.Cancel();
        _customBgs.Clear();
    }

    public void Init(LogicWorld world, string selfUid, string otherUid, string targetBgAssetId, ImBackgroundMainCtrl ctrl)
    {
        if (world == null)
            YLog.Error("PrivateChatBGScene.Init world is null");
        if (string.IsNullOrEmpty(selfUid) || string.IsNullOrEmpty(otherUid))
            YLog.Error($"PrivateChatBGScene.Init selfUid is {selfUid} otherUid is {otherUid}");
        (_world, CurrentBgId) = (world, targetBgAssetId ?? "");
        ChangeBg(targetBgAssetId);
        if (IsDefaultBg(targetBgAssetId))
        {
            LoadIdle(selfUid, otherUid);
            return;
        }
        ImBackgroundMainCtrl.PlayAvatarAnimationWithBgId(targetBgAssetId, false, row =>
        {
            if (row == null)
            {
                YLog.Debug("PlayAvatarAnimationWithBgId ImPreviewData is null,Replace LoadIdle ,BgId=>" + targetBgAssetId);
                LoadIdle(selfUid, otherUid);
                return;
            }
            _ = BoundInCenter(
                LoadAvatarAndPlayAnim(selfUid, false, _destroyed.Token, row.AssetlDRight, CheckNodeId(row.NodeIdRight)),
                LoadAvatarAndPlayAnim(otherUid, true, _destroyed.Token, row.AssetlDLeft, CheckNodeId(row.NodeIdLeft)));
        });
    }

    public static bool IsDefaultBg(string targetBgAssetId) => string.IsNullOrEmpty(targetBgAssetId);

    /// <summary>
    /// Asking for the current id again does nothing and broadcasts nothing. On a fresh scene that
    /// includes the default background, since the current id starts out empty.
    /// </summary>
    public void ChangeBg(string targetBgAssetId)
    {
        targetBgAssetId ??= "";
        if (targetBgAssetId == _currentBgAssetId)
            return;
        // A load that finishes late finds its token cancelled and can't cover the newer choice.
        _loadingBgTokenSource?.Cancel();
        _currentBgAssetId = targetBgAssetId;
        _loadingBgTokenSource = CancellationTokenSource.CreateLinkedTokenSource(_destroyed.Token);
        LoadBgWork(targetBgAssetId, _loadingBgTokenSource.Token);
    }

    void LoadBgWork(string id, CancellationToken token)
    {
        if (id == "" || _customBgs.ContainsKey(id))
        {
            ShowBg(id);
            return;
        }
        var wrapper = AssetWrapper<SceneObject>.StartLoadAsset(id);
        wrapper.Completed += template =>
        {
            if (token.IsCancellationRequested || template == null)
            {
                // Only a load that is still wanted may reset the current id; a cancelled one would
                // wipe out the id of its successor.
                if (!token.IsCancellationRequested)
                {
                    YLog.Error("LoadBgWork Failed. targetBgAssetId: " + id);
                    // So that it can be tried again.
                    _currentBgAssetId = null;
                }
                wrapper.Cancel();
                Messenger.Broadcast(MsgType.PrivateChatBgChangeFinished, id, false);
                return;
            }
            var parent = bgCustomParent.Transform;
            var made = Instantiate(template, parent);
            made.Transform.LocalScale = Vector3.One;
            _customBgs[id] = (made, wrapper);
            // LookAt sets the rotation afresh on each load, so the half turn after it doesn't add
            // up. That turn leaves the parent's forward axis pointing away from the camera.
            parent.LookAt(cam.Transform.Position);
            parent.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
            ShowBg(id);
        };
    }

    void ShowBg(string id)
    {
        bgDefault.SetActive(id == "");
        bgCustomParent.SetActive(id != "");
        customBgShadow.SetActive(id != "");
        foreach (var (key, (shown, _)) in _customBgs)
            shown.SetActive(key == id);
        Messenger.Broadcast(MsgType.PrivateChatBgChangeFinished, id, true);
    }
}
