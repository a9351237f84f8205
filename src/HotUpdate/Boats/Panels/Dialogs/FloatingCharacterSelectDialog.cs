/*
 * Shows the parts of a play as bubbles with name and picture, and tells the caller which one was
 * chosen. InitUI sets the names and starts loading the pictures; the bubbles call Confirm, which
 * only keeps the part and closes. OnClose alone calls _onSelect, so a dialog closed without a
 * choice passes null.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Whoever proposes a play says who they would like to be in it. Whoever closes it leaves that to the draw.</summary>
public class FloatingCharacterSelectDialog : UIPanelViewRef<APP.FloatingCharacterSelectDialogRef>
{
    /// <summary>
    /// Kept by address: two parts with the same picture share one load, and OnClose disposes of it
    /// once.
    /// </summary>
    readonly Dictionary<string, WebImagePool.ImageRCResource> _imageRcResourceCache = [];

    RoleInfo[] _curRoleInfos = [];
    Action<RoleInfo> _onSelect;
    RoleInfo _curSelectRoleInfo;

    FloatingDramaAvatarBubbleAnim Bubbles => viewRef.FloatingDramaAvatars;

    /// <summary>The parts, and who is told which one it is, or null.</summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is [RoleInfo[] parts, Action<RoleInfo> then, ..])
            (_curRoleInfos, _onSelect) = (parts, then);
        InitUI();
    }

    void InitUI()
    {
        Bubbles.OnConfirm = Confirm;
        for (int i = 0; i < _curRoleInfos.Length; i++)
        {
            Bubbles.SetBubbleText(LanguageManager.Instance.GetStringForKey(_curRoleInfos[i].RoleName), i);
            ShowPicture(_curRoleInfos[i].RoleIcon, i);
        }
    }

    void ShowPicture(string address, int index)
    {
        if (!_imageRcResourceCache.TryGetValue(address, out var picture))
            _imageRcResourceCache.Add(address, picture = ImageCache.Instance.LoadWebRCImage(address, "png", ImageCutLevel.High));
        picture.completed += Life.Guard(() =>
        {
            if (picture.Result is not { } texture)
                return;
            Bubbles.SetBubbleAvatar(new(texture), index);
            // The bubbles start to move when the last part's picture is there: of three parts, the
            // one at index 2.
            if (index == _curRoleInfos.Length - 1)
                Bubbles.PlayStartAnim();
        });
    }

    void Confirm(int index)
    {
        // Only 0 to Length - 1 name a part. Any other index is logged, and the dialog stays open
        // with nothing chosen.
        if (index < 0 || index >= _curRoleInfos.Length)
        {
            YLog.Error($"The selection of the persona fails, and the index is out of bounds: {index}");
            return;
        }
        _curSelectRoleInfo = _curRoleInfos[index];
        Close();
    }

    public override void OnClose()
    {
        base.OnClose();
        foreach (var picture in _imageRcResourceCache.Values)
            picture.Dispose();
        _imageRcResourceCache.Clear();
        _onSelect?.Invoke(_curSelectRoleInfo);
    }
}
