/*
 * Shows the bonus outfits in a carousel, the one in the middle worn by an avatar on a stage, and
 * the progress towards a bonus. SetData fills the progress and the list, which OnStart needs to
 * build the carousel and choose where it begins. The stage opens half a second later. From then on
 * a new nearest item changes boxData, CreateAvatar dresses the hidden avatar, and
 * OnDressUpComplete brings it into view. Dragging broadcasts that scrolling is going on and stops
 * the avatar from being turned.
 */
using System.Collections.Generic;
using Extension;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

/// <summary>Outfits that are in no box: luck buys them.</summary>
public class BlindBoxBonusPanel : BlindBoxBasePanel<APP.BlindBoxBonusPanelRef, BlindBoxEasterEggNode>
{
    const float Size = 1.8f, Height = 1.8f;

    BlindBoxModel model;
    List<BlindBoxGoods> listBonus = [];
    /// <summary>
    /// The outfit that is chosen now. It can change before the stage exists, and the stage then
    /// starts with the latest one.
    /// </summary>
    BlindBoxGoods boxData;
    BlindBoxCarousel carousel;
    BlindBoxStage stage;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonClose.OnClick.Add(GoBack);
    }

    /// <summary>
    /// Loading can lead straight to this screen with no main screen below it, so the way back is a
    /// push and not a pop.
    /// </summary>
    void GoBack() => CurrentNode?.Push(BlindBoxBusinessNodeType.BlindBoxMainNode, null);

    public override bool OnEscape()
    {
        GoBack();
        return true;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        model = BlindBoxMdu.Model;
        UpdateBonus();
        ProcessImageTitle();
    }

    void UpdateBonus()
    {
        // A needed amount of 0 gives an empty bar instead of a division by zero. The cast keeps
        // the fraction: 30 of 120 gives 0.25.
        viewRef.Slider.Value = model.bonusNeedNum == 0 ? 0 : (float)((double)model.bonusCurNum / model.bonusNeedNum);
        viewRef.TextProgress.Text = $"{BlindBoxConst.GetI18Num(model.bonusCurNum)}/{BlindBoxConst.GetI18Num(model.bonusNeedNum)}";
    }

    async void ProcessImageTitle()
    {
        // Taken before the first await, so the list is already there when SetData returns.
        listBonus = model.GetBonusList();
        var title = viewRef.ImageTitle;
        if (listBonus is [var first, ..])
            await title.LoadImageFromUrlAsync(first.EasterEggImgUrl, isShowDefaultImage: false);
        // The title may be gone once the image has loaded. Without a sprite it is made
        // transparent, so no blank rectangle shows.
        if (title != null)
            title.Color = title.Color with { A = title.Sprite == null ? 0 : 1 };
    }

    public override void OnStart()
    {
        base.OnStart();
        viewRef.RawImage.SceneObject.SetActive(false);
        carousel = BlindBoxCarousel.Of(viewRef.ScrollViewLeftToRight);
        carousel.DragBegan = () => UpdateScrollState(false);
        carousel.DragEnded = _ => UpdateScrollState(true);
        // The callbacks are attached before Show and JumpTo, which may already move the carousel.
        carousel.NearestChanged = OnSnapNearestChanged;
        carousel.Show("BlindBoxBonusItem", listBonus.Count, OnGetListViewItemByIndex);
        if (listBonus.Count == 0)
            return;
        // An index that isn't in the list falls back to the first outfit: with 4 outfits 3 is
        // kept, while -1 and 4 give 0. It is then set to -1, so it counts for one opening only.
        int start = model.enterBonusIndex >= 1 && model.enterBonusIndex < listBonus.Count ? model.enterBonusIndex : 0;
        model.enterBonusIndex = -1;
        carousel.JumpTo(start);
        boxData = listBonus[start];
        ProcessBoxPlayer();
    }

    void OnGetListViewItemByIndex(SceneObject cell, int index)
    {
        // The cell may have been used before and have its component already; the data is therefore
        // set each time.
        var item = cell.GetOrAdd<BlindBoxBonusItem>();
        item.Init(index, listBonus[index], BlindBoxMdu);
        item.UpdateData(index, listBonus[index]);
    }

    void OnSnapNearestChanged(int index)
    {
        // The carousel may report the item that is chosen already, and the avatar isn't dressed
        // again for that.
        if (index >= listBonus.Count || boxData == listBonus[index])
            return;
        boxData = listBonus[index];
        CreateAvatar();
    }

    void UpdateScrollState(bool canOperate)
    {
        Messenger.Broadcast(MsgType.UpdateScrollState, canOperate);
        stage?.EnableRotate(canOperate);
    }

    async void ProcessBoxPlayer()
    {
        viewRef.RawImage.SceneObject.GetOrAdd<BlindBoxBonusItem.ImageDrag>();
        await BlindBoxWaits.Seconds(0.5f);
        // The panel may have been closed during the half second, and a stage opened then would
        // have nobody to close it.
        if (this == null || Life.HasEnded)
            return;
        viewRef.RawImage.SceneObject.SetActive(true);
        // Active but transparent: the picture only becomes visible when the avatar is dressed.
        viewRef.RawImage.Color = viewRef.RawImage.Color with { A = 0 };
        stage = new(BlindBoxMdu);
        stage.Open(viewRef.RawImage, Size, Height, 0, CreateAvatar, OnDressUpComplete);
    }

    void CreateAvatar()
    {
        // Before the stage has its avatar there is nothing to dress. Opening it calls this method
        // too, so a choice made earlier isn't lost.
        if (stage?.Avatar == null)
            return;
        // Hidden while the clothes change; OnDressUpComplete shows it again.
        stage.Hide();
        stage.Wear(boxData.GoodsAsset);
    }

    void OnDressUpComplete()
    {
        // Dressing can finish after OnClose, which has set the stage to null by then.
        if (this == null || stage == null)
            return;
        viewRef.RawImage.Color = viewRef.RawImage.Color with { A = 1 };
        stage.Appear();
    }

    public override void OnClose()
    {
        stage?.Close();
        stage = null;
        base.OnClose();
    }
}
