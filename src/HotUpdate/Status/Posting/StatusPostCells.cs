/*
 * Shows the menus of states as groups of cells and keeps one choice across the groups. SetData
 * makes a cell for each card and hands it Choose as its callback. A tap on a ready cell reaches
 * Choose, which moves the highlight and broadcasts the chosen asset. The cell then turns its
 * loading circle until a message names its asset.
 */
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using Extension;

/// <summary>One menu of states. One state is chosen in all of them together.</summary>
public class StatusPostGroup : UIItemViewRef<APP.StatusPostGroupRef>
{
    /// <summary>
    /// Static, so that choosing in one group can clear the choice in another.
    /// </summary>
    static StatusPostItem _currentSelectedItem;

    public static StatusPostItem CurrentSelectedItem => _currentSelectedItem;

    static StatusPostGroup() => TestReset.Register(() => _currentSelectedItem = null);

    public void SetData(StatusPostMdu mdu, StatusPostMenuItem menu, StatusPostMsg msg)
    {
        viewRef.TxtTitle.Text = LanguageManager.Instance.GetStringForKey(menu.nameKey);
        var cards = msg.GetAssetListByMenuId(menu.menuId);
        // A menu without cards shows only its title.
        foreach (var card in cards?.List ?? [])
        {
            var cell = EngineObject.Instantiate(viewRef.StatusPostItem.SceneObject, viewRef.ItemArea).Get<StatusPostItem>();
            cell.SceneObject.SetActive(true);
            cell.SetData(mdu, card, cards.CdnDomain, Choose);
        }
        Layout.Rebuild(viewRef.ItemArea);
    }

    static void Choose(StatusPostItem chosen)
    {
        // A second tap on the chosen cell neither broadcasts again nor restarts its loading
        // circle.
        if (_currentSelectedItem == chosen)
            return;
        if (_currentSelectedItem != null)
            _currentSelectedItem.SetSelected(false);
        _currentSelectedItem = chosen;
        // Comes before the broadcast, so a listener that reports the asset as loaded at once can
        // still stop the circle. The other way round it would go on turning.
        chosen.SetSelected(true);
        Messenger.Broadcast(MsgType.OnStatusSelected, chosen.Data.AssetId, chosen.Data);
    }
}

/// <summary>One state.</summary>
public class StatusPostItem : UIItemViewRef<APP.StatusPostItemRef>
{
    const float RotationSpeed = 100;

    StatusPostMdu _statusPostMdu;
    System.Action<StatusPostItem> chosen;

    public StatusPostAssetListItem Data { get; private set; }

    /// <summary>Until there is somebody to act it out.</summary>
    bool IsReady => _statusPostMdu?.Model is { TheAvatarIsCreated: true, GetTheMenuDataDone: true };

    public void SetData(StatusPostMdu mdu, StatusPostAssetListItem item, string imageDomain, System.Action<StatusPostItem> onItemSelected)
    {
        (_statusPostMdu, Data, chosen) = (mdu, item, onItemSelected);
        viewRef.TxtName.Text = LanguageManager.Instance.GetStringForKey(item.showNameKey);
        _ = viewRef.ImgIcon.LoadImageFromUrlAsync(imageDomain + item.thumbPath, isShowDefaultImage: false);
        SetSelected(false);
        viewRef.FaceLoading.SetActive(!IsReady);
        viewRef.BtnItemRoot.OnClick.Add(Tapped);
        // Cells of different assets hear the same message, so each compares the id with its own.
        this.Life.Hear<string>(MsgType.StatusPostCloseAssetLoadingAnim, asset =>
        {
            if (asset == Data.AssetId)
                viewRef.Loading.SetActive(false);
        });
    }

    void Tapped()
    {
        if (IsReady)
            chosen(this);
    }

    public void SetSelected(bool isSelected)
    {
        viewRef.SelectedIcon.SetActive(isSelected);
        viewRef.Loading.SetActive(isSelected);
    }

    void Update()
    {
        if (_statusPostMdu == null)
            return;
        // The model's two flags are plain fields that announce no change, so they are looked at in
        // each frame.
        if (viewRef.FaceLoading.ActiveSelf && IsReady)
            viewRef.FaceLoading.SetActive(false);
        // Scaled by the frame time to 100 degrees a second: a frame of 0.02 seconds turns the
        // circle by 2 degrees.
        if (viewRef.Loading.ActiveSelf)
            viewRef.ImgLoadingCircle.LocalRotation *= Angles.ToRotation(0, 0, -RotationSpeed * Time.Delta);
    }
}
