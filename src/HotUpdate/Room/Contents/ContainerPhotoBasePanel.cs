/*
 * Lays out one photo in its frame for the panels derived from it. A panel calls SetBoardBg first,
 * which takes the conf, frame and mask and calls Fit, and then SetPhotoImage, which needs that
 * conf for the frame's shape. OnAwake hides three buttons for the derived panels to show, and the
 * chat stays covered until OnClose.
 */
using System.Numerics;

namespace KivoroFramework;

/// <summary>A photo within the frame of a thing, as it hangs in the room.</summary>
public abstract class ContainerPhotoBasePanel : UIPanelViewRef<APP.ContainerPhotoPreviewPanelRef>
{
    const float Margin = 96, HighestPart = .56f;

    protected FurnitureConf _assetConf;

    public override void OnAwake()
    {
        base.OnAwake();
        // A material of its own, so that mask, photo and crop don't end up on the one it was made
        // from.
        viewRef.PhotoImage.Material = new Material(viewRef.PhotoImage.Material);
        foreach (var button in new[] { viewRef.MoreBtn, viewRef.PostButton, viewRef.SelectPictureBtn })
            button.SceneObject.SetActive(false);
        ChatCover.Add(this);
    }

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }

    protected void SetBoardBg(string assetId, Texture2D border, Texture2D mask)
    {
        _assetConf = RoomNewDataUtil.GetConf(assetId);
        viewRef.PhotoImage.Material.SetTexture("_MaskTex", mask != null ? mask : Texture2D.White);
        viewRef.BoardBorder.Texture = border;
        viewRef.BoardBorder.SceneObject.SetActive(border != null);
        Fit();
    }

    /// <summary>It has its size only after its first data.</summary>
    public override void OnStart()
    {
        base.OnStart();
        Fit();
    }

    /// <summary>Without a frame the photo fills the width, or the height.</summary>
    void Fit()
    {
        // SetBoardBg and OnStart both call this, as either may come before the other's part is
        // ready.
        if (Transform.Parent == null || _assetConf is not { contentWidth: > 0, contentHeight: > 0 } conf)
            return;
        var border = viewRef.BoardBorder.Texture;
        var whole = border != null ? new Vector2(border.Width, border.Height) : new(conf.contentWidth, conf.contentHeight);
        var room = SceneObject.Rect.Rect;
        // The tighter side decides. In a room of 1176 by 2000, a frame of 540 by 1120 could grow
        // by (1176 - 96) / 540 = 2 in width, but by 2000 * .56 / 1120 = 1 in height, so the scale
        // is 1.
        float scale = System.MathF.Min((room.Width - Margin) / whole.X, room.Height * HighestPart / whole.Y);
        viewRef.Body.SizeDelta = viewRef.BoardBorder.SceneObject.Rect.SizeDelta = whole * scale;
        var photo = viewRef.PhotoImage.SceneObject.Rect;
        photo.SizeDelta = new Vector2(conf.contentWidth, conf.contentHeight) * scale;
        photo.AnchoredPosition = border != null ? new Vector2(conf.contentPositionX, -conf.contentPositionY) * scale : default;
    }

    protected void SetPhotoImage(Texture2D texture)
    {
        var shown = texture != null ? texture : Texture2D.White;
        float shape = _assetConf is { contentWidth: > 0, contentHeight: > 0 } conf ? conf.contentWidth / (float)conf.contentHeight : 1;
        // Above 1 the photo is wider than the frame. A 2000 by 1000 photo in a square frame gives
        // 2, and _Part becomes (.5, 1), the share of its width and height that has the frame's
        // shape; 500 by 1000 gives .5 and (1, .5).
        float wider = shown.Width / (float)shown.Height / shape;
        viewRef.PhotoImage.Material.SetVector("_Part", wider > 1 ? new(1 / wider, 1, 0, 0) : new(1, wider, 0, 0));
        viewRef.PhotoImage.Material.SetTexture("_PhotoTex", shown);
    }
}
