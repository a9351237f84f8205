/*
 * Shows the photos of one visit, with a strip of indicator cells that marks the current one.
 * SetData takes the visit and a start index, and Fill, run a tenth of a second later, sizes both
 * scroll views, whose callbacks fill the cells. IndexParam is the shared position: Show moves it
 * as a photo is centred, and the highlight, the menu and the deletion read it. A delete request
 * arrives as a host message, passes a confirm panel and reaches Delete, which edits the visit
 * object it was handed. OnClose then tells RoomGuestListPanel to refresh.
 */
using System;
using System.Globalization;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The photos from one visit, one at a time.</summary>
public class RoomGuestGalleryPanel : UIPanelViewRef<APP.PersonalRoomGuestGalleryPanelRef>
{
    /// <summary>
    /// The message name is the enum member's own name, so renaming that member changes what is
    /// listened for.
    /// </summary>
    const string DeleteAsked = nameof(ShareEnum.NotificationType.kGuestMomentDeleteNotification);

    [Runtime] GuestScrollItem GuestScrollItem;
    int IndexParam;
    bool NeedRefresh;

    int Count => GuestScrollItem?.Photos.Count ?? 0;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ImageBackBtn.Get<Button>().OnClick.Add(() => Close());
        viewRef.ImageMenuBtn.Get<Button>().OnClick.Add(OnMenuClick);
        viewRef.ScrollView.provideData = ProvideData;
        viewRef.ScrollView.Centred = Show;
        viewRef.Indicator.provideData = IndicatorProvideData;
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.HearHost(DeleteAsked, OnDeleteClickNotification);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        GuestScrollItem = args.ElementAtOrDefault(0) as GuestScrollItem;
        // With 3 photos an index of 7 becomes 2. With none, the inner Max keeps the upper bound at
        // 0, as Clamp throws when it lies below the lower one.
        IndexParam = args.ElementAtOrDefault(1) is int index ? Math.Clamp(index, 0, Math.Max(0, Count - 1)) : 0;
        viewRef.Title.Text = GuestScrollItem?.ShownName ?? "";
        // Once the list has its size.
        Life.After(.1f, Fill);
    }

    void Fill()
    {
        viewRef.ScrollView.EnsureSize<GuestGalleryCell>(Count, false);
        viewRef.ScrollView.ScrollToCenterCell(IndexParam);
        viewRef.Indicator.EnsureSize<GuestGalleryIndicatorCell>(Count, false);
    }

    void ProvideData(Transform cell, int index)
    {
        cell.Get<GuestGalleryCell>().SetData(GuestScrollItem.Photos[index], index);
        viewRef.TextContent.Text = "";
    }

    void IndicatorProvideData(Transform cell, int index) => cell.Get<GuestGalleryIndicatorCell>().SetData(Count, index == IndexParam);

    void Show(int index)
    {
        IndexParam = index;
        viewRef.Indicator.RefreshCells();
    }

    void OnMenuClick()
    {
        // The local path is filled in by GuestGalleryCell once the picture has loaded; until then
        // the menu does nothing.
        if (GuestScrollItem?.Photos.ElementAtOrDefault(IndexParam) is not { PicLocalFilePath.Length: > 0 } photo)
            return;
        ShareModule.SendMsgToNative(GlobalShareData.CreateGuestGallery(RoomGuestListPanel.CdnDomain + photo.Pic, photo.PicLocalFilePath, photo.AssetName));
    }

    void OnDeleteClickNotification(object body)
    {
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel,
            LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletepicture"), (Action)Delete);
        BusinessTrackHelper.SendTrackMessage("deleteScreenshot", new BusinessTrackHelper.Builder().SetPage("PageGuestMoments"));
    }

    void Delete()
    {
        // The answer may come after the panel is gone or the photos have changed, so both are
        // checked again here.
        if (this == null || GuestScrollItem?.Photos.ElementAtOrDefault(IndexParam) is not { } photo)
            return;
        // Without a callback nothing waits for the server: the photo leaves the list at once.
        NetManager.Instance.GuestNet.MomentDelete(photo.MomentId, null);
        NeedRefresh = true;
        GuestScrollItem.Photos.RemoveAt(IndexParam);
        GuestScrollItem.MomentsNum = Count;
        // Deleting index 2 of 3 moves to 1, while deleting index 0 stays at 0 and shows the photo
        // that followed.
        IndexParam = Math.Min(IndexParam, Count - 1);
        if (Count == 0)
            Close();
        else
            Fill();
    }

    public override void OnClose()
    {
        if (NeedRefresh)
            Messenger.Broadcast(MsgType.RoomGuestListPanelRefresh);
        base.OnClose();
    }
}

/// <summary>A photo over the whole width, and when it was taken.</summary>
public class GuestGalleryCell : UIItemViewRef<APP.GuestGalleryCellRef>
{
    [Runtime] GuestImageScrollItem Item;
    [Runtime] readonly ImageLoader pictures = new();

    public void SetData(GuestImageScrollItem photo, int index)
    {
        Item = photo;
        // The callback holds this photo, not the cell's current one, so a reused cell still writes
        // the path to the right photo.
        pictures.SetImage(viewRef.Image, RoomGuestListPanel.CdnDomain + photo.Pic, shown =>
            photo.PicLocalFilePath = shown.ImageRcResource?.ImageLocalFilePath);
        var taken = TimerUtility.GetDateTime(photo.Timestamp);
        // A twelve-hour clock, completed by the AM or PM below: 13:05 gives "01:05" and "PM".
        viewRef.TextTime.Text = taken.ToString("hh:mm", CultureInfo.InvariantCulture);
        viewRef.TextDate.Text = taken.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        viewRef.TextAP.Text = taken.ToString("tt", CultureInfo.InvariantCulture);
    }

    void OnDestroy() => pictures.Dispose();
}

/// <summary>Which of the photos it is.</summary>
public class GuestGalleryIndicatorCell : UIItemViewRef<APP.GuestGalleryIndicatorCellRef>
{
    const float CanvasWidth = 750, OtherAlpha = .6f;

    public void SetData(int count, bool isHighlight)
    {
        var rect = (RectTransform)Transform;
        // The cells share the width equally: 5 photos give 150 each. Max avoids a division by
        // zero.
        rect.Size = rect.Size with { X = CanvasWidth / Math.Max(1, count) };
        SetHighlight(isHighlight);
    }

    public void SetHighlight(bool isHighlight) => viewRef.Button.Get<Image>().Color = Color.White.WithAlpha(isHighlight ? 1 : OtherAlpha);
}
