/*
 * The common part of a room row, whose subclasses call the helpers here to fill it. Bind gives
 * both buttons one action, LoadPicture owns one web image at a time, and FillButtonText keeps the
 * caption and the tracking key in step.
 */
using System;
using App.Common.Localization;
using ImageRCResource = WebImagePool.ImageRCResource;

namespace KivoroFramework;

/// <summary>A row for a room: its picture, whose it is, what grows there, and the way in.</summary>
public abstract class RoomListItem : Component
{
    public Label TagText, ButtonText;
    public SceneObject Vip, Bff, TagRoot, SmallFlowerList;
    public SmallFlowerListItem FlowerListItem;
    public Button RoomIconBtn, BtnEnterRoom;

    [Runtime] protected string trackKey = "";
    [Runtime] ImageRCResource _imageResource;
    [Runtime] FlowerItem lastFlowerItem;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    protected void Bind(Action pressed)
    {
        foreach (var button in new[] { RoomIconBtn, BtnEnterRoom })
        {
            // Binding again must replace the old action, or one press would run both.
            button.OnClick.RemoveAll();
            button.OnClick.Add(pressed);
        }
    }

    protected void LoadPicture(string address, Image image, Action<Texture2D> show)
    {
        _imageResource?.Dispose();
        // Cleared so that a load still under way no longer matches in the callback, even when the
        // new address is empty.
        _imageResource = null;
        if (string.IsNullOrEmpty(address))
            return;
        var picture = _imageResource = ImageCache.Instance.LoadWebRCImage(address, image.Rect.Rect.Size);
        picture.completed += () =>
        {
            // A late picture is dropped if the row is gone, another load has taken its place or no
            // texture came.
            if (this != null && picture == _imageResource && picture.Result is { } texture)
                show(texture);
        };
    }

    protected void FillButtonText(bool hasEnergy)
    {
        trackKey = hasEnergy ? RoomGoFriendSpaceListPanel.Action_Collect : RoomGoFriendSpaceListPanel.Action_Go;
        ButtonText.Text = hasEnergy
            ? """<sprite name="EnergyGrey">""" + Text("mine_kzone_visitpopup_button_tocollect")
            : Text("newuser_apartment_collect_popup_button");
    }

    protected void FillFlowerList(FlowerItem flowers)
    {
        TagRoot.SetActive(false);
        FlowerListItem.SceneObject.SetActive(false);
        if (flowers == lastFlowerItem || flowers?.flower_icons is not { Count: > 0 })
            return;
        lastFlowerItem = flowers;
        TagRoot.SetActive(true);
        TagText.Text = Text("mine_kzone_visitpopup_center_planted");
        SmallFlowerListItem.Fill(flowers, SmallFlowerList, FlowerListItem);
    }

    /// <summary>
    /// An override has to call this one, or the last picture is not disposed.
    /// </summary>
    protected virtual void OnDestroy() => _imageResource?.Dispose();
}
