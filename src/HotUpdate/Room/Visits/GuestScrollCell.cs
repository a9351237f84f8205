/*
 * Shows a visit as a row with portrait, name, age and a strip of photos that scrolls sideways.
 * GuestScrollCell fills the row and hands its visit to a GuestImageScrollCell for each photo that
 * the strip asks for. Both hold the same GuestScrollItem, so its unread number is shared.
 * Scrolling to the end or clicking a photo goes through Seen, which clears that number and tells
 * the server.
 */
using System.Globalization;
using System.Numerics;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>One visit and the photos from it.</summary>
public class GuestScrollCell : UIItemViewRef<APP.GuestScrollCellRef>
{
    const float BesideName = 350;

    [Runtime] GuestScrollItem _item;
    [Runtime] readonly ImageLoader pictures = new();

    public override void Awake()
    {
        base.Awake();
        viewRef.Image.SceneObject.GetOrAdd<Button>().OnClick.Add(OpenGuest);
        viewRef.NameText.SceneObject.GetOrAdd<Button>().OnClick.Add(OpenGuest);
        viewRef.ScrollView.OnValueChanged.Add(OnScrollRectValueChange);
        // Has to be set before SetData calls EnsureSize, which makes the strip ask for its cells.
        viewRef.ScrollView.provideData = ProvideData;
    }

    public void SetData(GuestScrollItem row, Sprite defaultPortrait)
    {
        _item = row;
        var name = viewRef.NameText.Rect;
        // Screen pixels become canvas units, less what stands beside the name: 1080 pixels at
        // scale 1.5 give 720 - 350 = 370.
        name.Size = name.Size with { X = Screen.Width / UIManager.Instance.UICanvas.ScaleFactor - BesideName };
        viewRef.NameText.Text = row.ShownName;
        // Ago rounds up: 5400 seconds are shown as 2 hours, 90 seconds as 2 minutes.
        var (ago, isHours) = row.Ago();
        viewRef.TimeText.Text = LanguageManager.Instance.GetStringForKey(isHours ? "room_photos_hours" : "room_photos_minutes")
            .Replace("%1", ago.ToString(CultureInfo.InvariantCulture)).Replace("%2", row.MomentsNum.ToString(CultureInfo.InvariantCulture));
        viewRef.NumBgImage.SetActive(row.UnreadNum > 0);
        viewRef.NumText.Text = row.UnreadNum > 0 ? "+" + row.UnreadNum.ToString(CultureInfo.InvariantCulture) : "";
        // Put in before loading starts, as the row may still show the portrait of another visit.
        if (defaultPortrait != null)
            viewRef.Image.Sprite = defaultPortrait;
        pictures.SetImage(viewRef.Image, row.PortraitUrl, needHide: false);
        viewRef.ScrollView.EnsureSize<GuestImageScrollCell>(row.Photos.Count, false);
    }

    void ProvideData(Transform cell, int index) => cell.Get<GuestImageScrollCell>().SetData(_item, index);

    void OpenGuest()
    {
        if (string.IsNullOrEmpty(_item?.UserId))
            return;
        UIManager.Instance.CloseUI(UIType.RoomGuestListPanel);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageVisitors").SetCard("space_card").SetFriendId(_item.UserId));
    }

    /// <summary>
    /// The first visible photo must be past index 0, so a strip that hasn't been moved doesn't
    /// count as seen. Repeated calls at the end do no harm, as Seen posts only while something is
    /// unread.
    /// </summary>
    void OnScrollRectValueChange(Vector2 place)
    {
        // What fits is at its end from the beginning.
        if (place.X >= 1 && viewRef.ScrollView.LastVisibleItem > 0 && viewRef.ScrollView.FirstVisibleItem > 0)
            GuestImageScrollCell.Seen(_item);
    }

    void OnDestroy() => pictures.Dispose();
}

/// <summary>A photo in the row of its visit.</summary>
public class GuestImageScrollCell : UIItemViewRef<APP.GuestImageScrollCellRef>
{
    [Runtime] GuestScrollItem GuestScrollItem;
    [Runtime] int Index;
    [Runtime] readonly ImageLoader pictures = new();

    public override void Awake()
    {
        base.Awake();
        viewRef.Image.SceneObject.GetOrAdd<Button>().OnClick.Add(ImageClick);
    }

    public void SetData(GuestScrollItem row, int index)
    {
        (GuestScrollItem, Index) = (row, index);
        // The photo's path needs the panel's domain in front, so that has to be known before rows
        // are filled.
        pictures.SetImage(viewRef.Image, RoomGuestListPanel.CdnDomain + row.Photos[index].Pic);
    }

    /// <returns>False when there was nothing new.</returns>
    public static bool Seen(GuestScrollItem visit)
    {
        if (visit is not { UnreadNum: > 0 })
            return false;
        // Cleared before the post, so that another call finds nothing new. No callback is given,
        // so the number stays 0 whatever the server answers.
        visit.UnreadNum = 0;
        NetManager.Instance.GuestNet.MomentResetnum(visit.VisitId, null);
        return true;
    }

    void ImageClick()
    {
        UIManager.Instance.ShowUI(UIType.RoomGuestGalleryPanel, GuestScrollItem, Index);
        // Lists are refreshed only if the click changed the unread number.
        if (Seen(GuestScrollItem))
            Messenger.Broadcast(MsgType.RoomGuestListPanelRefresh);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageGuestMoments").SetCard("guest_screenshot"));
    }

    void OnDestroy() => pictures.Dispose();
}
