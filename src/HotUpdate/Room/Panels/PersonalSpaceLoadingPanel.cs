/*
 * Shows a bar that eases towards the progress last broadcast, either in the centre with a loaded
 * effect or in the upper half with a picture. SetData resets the panel and picks the layout from
 * the ScreenType; MoveToCenter and MoveToTop may switch it later. Update moves the bar and closes
 * the panel when the target reaches 1 or the time is up, telling others by RoomLoadingOutTime in
 * both cases.
 */
using System;

namespace KivoroFramework;

/// <summary>Over a room that is loading. Leaves when all is there, or after a while.</summary>
public class PersonalSpaceLoadingPanel : UIPanelViewRef<APP.PersonalSpaceLoadingPanelRef>
{
    const string LoadingEffect = "Assets/ExportRemote/9_zone/Flower/Effect/vfx_Kzone_flower_loading.prefab";
    const float LongestSeconds = 5, loadingSpeed = 1, InCenter = 6, InUpperHalf = 290;

    bool isInCenter;
    float targetValue, _timeCount;
    SceneObject _newLoadingEffect;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.SceneObject.SetActive(false);
        viewRef.BackBtn.OnClick.Add(BtnCloseClick);
        Life.Hear<float>(MsgType.RoomLoadingProgressChanged, RoomLoadingProgressChanged);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // A target of 1 left from before would close the panel in its next Update.
        _timeCount = targetValue = 0;
        if (args is [ScreenType type, ..])
        {
            if (type == ScreenType.Center_BackBtn)
                viewRef.BackBtn.SceneObject.SetActive(true);
            if (type is ScreenType.Center or ScreenType.Center_BackBtn)
                MoveToCenter();
            else if (type == ScreenType.Top)
                MoveToTop();
        }
        viewRef.LoadingBar.Value = 0;
    }

    public void RoomLoadingProgressChanged(float progress) => targetValue = progress;

    public void MoveToCenter()
    {
        viewRef.LoadingFaceUGUI.SceneObject.SetActive(false);
        viewRef.LoadingNew.SetActive(true);
        PlaceBar(InCenter);
        // The effect is loaded once and kept; later moves only show or hide its parent.
        if (!isInCenter && _newLoadingEffect == null)
            ResourcesMgr.Instantiate(LoadingEffect, Take);
        isInCenter = true;
    }

    void PlaceBar(float y) => viewRef.BarContent.Rect.AnchoredPosition = new(0, y);

    void Take(SceneObject effect)
    {
        if (effect == null)
            return;
        // The load ends later. By then the panel may be destroyed, or going to the top and back
        // may have started a second load that came first; the surplus effect is destroyed.
        if (this == null || _newLoadingEffect != null)
        {
            SceneObject.Destroy(effect);
            return;
        }
        _newLoadingEffect = effect;
        effect.Transform.SetParent(viewRef.LoadingNew.Transform, keepWorld: false);
        effect.Transform.LocalPosition = default;
        effect.Transform.LocalRotation = System.Numerics.Quaternion.Identity;
        effect.Transform.LocalScale = new(1);
    }

    public void MoveToTop()
    {
        viewRef.LoadingNew.SetActive(false);
        PlaceBar(InUpperHalf);
        var picture = viewRef.LoadingFaceUGUI;
        picture.SceneObject.SetActive(true);
        (picture.AnchorMin, picture.AnchorMax, picture.SizeDelta, picture.AnchoredPosition) = (new(0, 0.5f), new(1), default, new(0, -255));
        // The server is told only when the panel really leaves the centre; one that opens at the
        // top sends nothing.
        if (!isInCenter)
            return;
        isInCenter = false;
        NetManager.Instance.RoomNet.BackRoomAtHome();
    }

    void Update()
    {
        // While it leaves, the end condition still holds, so without this it could broadcast and
        // close again.
        if (IsLeaving)
            return;
        float value = viewRef.LoadingBar.Value;
        if (value != targetValue)
        {
            // Goes a part of the remaining way: from 0 towards 0.5, a frame of 0.1 seconds gives
            // 0.05. The clamp keeps a frame longer than a second from overshooting, and the last
            // 0.01 is jumped, as easing alone would hardly arrive.
            value += (targetValue - value) * Math.Clamp(Time.Delta * loadingSpeed, 0, 1);
            viewRef.LoadingBar.Value = MathF.Abs(targetValue - value) <= 0.01f ? targetValue : value;
        }
        // Looks at the target, not at the bar, so the panel closes without waiting for the bar to
        // fill.
        if (targetValue >= 1 || _timeCount >= LongestSeconds)
        {
            Messenger.Broadcast(MsgType.RoomLoadingOutTime);
            Close();
            return;
        }
        // Until the server has answered there is nothing to show instead.
        if (targetValue > 0)
            _timeCount += Time.Delta;
    }

    public void CheckNetwork()
    {
        bool isReachable = NetUtility.IsNetworkReachability();
        viewRef.BarContent.SetActive(isReachable);
        viewRef.LoadingFailGo.SetActive(!isReachable);
    }

    public void ShowLoadingFail()
    {
        viewRef.BarContent.Alive()?.SetActive(false);
        viewRef.LoadingFailGo.Alive()?.SetActive(true);
    }

    public void BtnCloseClick()
    {
        // Leaving by the button broadcasts no RoomLoadingOutTime here, unlike the end in Update.
        UIManager.Instance.CloseUI(this);
        NAModuleMgr.Instance.PopModule(null);
    }
}
