/*
 * Lets the user leaf through the outfits that the model's DataFactory holds ready, shown on one
 * avatar item. SetData takes over the list and the starting index, and the buttons move the index
 * and refresh the item. Two things hold the buttons back: a dress-up that is still running, and a
 * short pause between steps.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>Outfits to leaf through, worn by somebody who looks like the user.</summary>
public class BlindBoxAvatarPreviewPanel : BlindBoxBasePanel<APP.BlindBoxAvatarPreviewPanelRef, BlindBoxPreviewNode>
{
    /// <summary>
    /// Least time in seconds between two steps.
    /// </summary>
    const float interval = 0.2f;

    List<BlindBoxModel.BlindBoxAvatarPreviewData> previewDataList;
    int previewIndex;
    float elapsedTime;
    /// <summary>
    /// Switched by the item's two callbacks. While it is true all three buttons do nothing, closing
    /// included.
    /// </summary>
    bool isWaitingDressUp;

    BlindBoxAvatarPreviewItem Item => viewRef.BonusItem;

    public override void OnAwake()
    {
        base.OnAwake();
        On(viewRef.BtnClose, () => CurrentNode?.Pop());
        On(viewRef.BtnLast, () => Step(-1));
        On(viewRef.BtnNext, () => Step(1));
    }

    void On(Button button, Action action) => button.OnClick.Add(() =>
    {
        if (!isWaitingDressUp)
            action();
    });

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var factory = BlindBoxMdu.Model.DataFactory;
        (previewDataList, previewIndex) = (factory.PreviewDataList, factory.PreviewIndex);
        // The callbacks have to be in place before the refresh, which may start the first
        // dress-up.
        Item.Init(BlindBoxMdu, () => isWaitingDressUp = true, () => isWaitingDressUp = false);
        RefreshPreviewAvatar();
    }

    /// <summary>
    /// Stops counting at the interval. It begins at 0, so steps in the first 0.2 seconds are
    /// ignored too.
    /// </summary>
    void Update() => elapsedTime = Math.Clamp(elapsedTime + Time.Delta, 0, interval);

    void Step(int by)
    {
        if (elapsedTime < interval)
            return;
        elapsedTime = 0;
        previewIndex = Math.Clamp(previewIndex + by, 0, previewDataList.Count - 1);
        RefreshPreviewAvatar();
    }

    /// <summary>
    /// The arrows are hidden when there is nothing to leaf through, and otherwise disabled at the
    /// ends: the first of 3 is shown as number 1, with only the next button active.
    /// </summary>
    void RefreshPreviewAvatar()
    {
        int count = previewDataList.Count;
        viewRef.BtnLast.SceneObject.SetActive(count > 1);
        viewRef.BtnNext.SceneObject.SetActive(count > 1);
        viewRef.BtnLast.Interactable = previewIndex > 0;
        viewRef.BtnNext.Interactable = previewIndex < count - 1;
        if (count < 2)
            Item.AdjustElementsAnchoredPos();
        Item.SetOrder(previewIndex + 1, count);
        // With an empty list there is no outfit to give to the item.
        if (previewIndex < count)
            Item.UpdateData(previewDataList[previewIndex]);
    }
}
