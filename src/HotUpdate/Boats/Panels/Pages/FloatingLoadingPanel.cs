/*
 * Shows one of three tips, drawn at random when the panel awakes, and lets the return button log
 * the tap and pop the current node.
 */
using System;

namespace KivoroFramework;

public class FloatingLoadingPanel : FloatingBasePanel<APP.FloatingLoadingPanelRef, FloatingInitNode>
{
    static readonly string[] _loadingTips = ["map_square_floating_entrance_guide_01", "map_square_floating_entrance_guide_02", "map_square_floating_entrance_guide_03"];

    public override void OnAwake()
    {
        base.OnAwake();
        // Next leaves out its upper bound, so the index runs from 0 to 2.
        viewRef.IntroduceText.Text = Text(_loadingTips[Random.Shared.Next(_loadingTips.Length)]);
        viewRef.BtnReturn.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickFloatingLoadingPageCloseBtn();
            CurrentNode?.Pop();
        });
    }
}
