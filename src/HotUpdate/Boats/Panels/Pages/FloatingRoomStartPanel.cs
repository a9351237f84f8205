/*
 * Fills the wait before a meeting: SetData picks a list of tips by whether the partner is a
 * machine, shows the first at once and the next ones every five seconds. For a partner who is a
 * person it also plans ShowReasons, which uncovers the circles hidden until then.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>While the other boat comes: three tips, and what both have in common.</summary>
public class FloatingRoomStartPanel : FloatingBasePanel<APP.FloatingRoomStartPanelRef, FloatingRoomStartSubNode>
{
    const float TipSeconds = 5;

    static readonly string[]
        ofPeople = ["world_floating_searching_content_reason_explain", "world_floating_searching_content_08", "world_floating_searching_content_06"],
        ofMachines = ["world_floating_searching_content_07", "world_floating_searching_content_ai", "world_floating_searching_content_08"];

    string[] _tipKeysList;
    int _tipIndex;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.QuitRoom());
        viewRef.FloatingTagCircles.SetActive(false);
        var meeting = FloatingMdu.Model.CurrentFloatingStateInfo;
        bool isMachine = meeting.OtherInfo.FiveFlag;
        _tipKeysList = isMachine ? ofMachines : ofPeople;
        // The meeting is held in a local, so the reasons shown are of the one that was current at
        // the start, even if the model has moved on.
        if (!isMachine)
            Life.After(meeting.CopywritingLatestSeconds, () => ShowReasons(meeting.FloatingId, meeting.MySelfInfo.DefaultMatchReasons ?? []));
        _UpdateTips();
        Life.Every(TipSeconds, _UpdateTips);
    }

    /// <summary>The last one stays.</summary>
    void _UpdateTips()
    {
        viewRef.TipText.Text = Text(_tipKeysList[_tipIndex]);
        // Stops at the last index: tip 0 at once, tip 1 after 5 seconds, tip 2 after 10, and tip 2
        // again from then on.
        _tipIndex = Math.Min(_tipIndex + 1, _tipKeysList.Length - 1);
    }

    void ShowReasons(string floatingId, List<string> reasons)
    {
        Label[] labels = [viewRef.TxtMatchReason1, viewRef.TxtMatchReason2, viewRef.TxtMatchReason3];
        for (int i = 0; i < labels.Length; i++)
        {
            // Two reasons fill two labels and hide the third with its parent. A fourth isn't
            // shown, but is still logged below with the full list.
            labels[i].Text = i < reasons.Count ? LanguageManager.Instance.GetX7FLanguage(reasons[i]) : "";
            labels[i].Transform.Parent.SceneObject.SetActive(i < reasons.Count);
        }
        viewRef.FloatingTagCircles.SetActive(true);
        FloatingBusinessTrackHelper.ShowMatchingReason(floatingId, reasons);
    }
}
