/*
 * Shows one guide card from a GuidData, whose texts are already translated and whose actions come
 * from the panel. The card remembers its page so that the panel can scroll to it.
 */
using System;

namespace KivoroFramework;

public class GuidText
{
    public string GuideOneText, GuideTwoText, NextBtnText;
}

public class GuidData : GuidText
{
    public Action NextBtnAction, CloseBtnAction;
}

/// <summary>One card of the decoration guide.</summary>
public class RoomEditGuideItem : UIItemViewRef<APP.RoomEditGuideItemRef>
{
    /// <summary>
    /// It is -1 until the panel has given the card a page.
    /// </summary>
    [Runtime] int _index = -1;

    public int Index => _index;

    public void SetIndex(int index) => _index = index;

    public void SetData(GuidData data)
    {
        viewRef.GuideOneText.Text = data.GuideOneText;
        viewRef.GuidetwoText.Text = data.GuideTwoText;
        viewRef.NextBtnText.Text = data.NextBtnText;
        Bind(viewRef.NextBtn, data.NextBtnAction);
        Bind(viewRef.CloseBtn, data.CloseBtnAction);
    }

    static void Bind(Button button, Action action)
    {
        // A card can be filled more than once. Without the removal the actions of an earlier page
        // would run along with the new one.
        button.OnClick.RemoveAll();
        button.OnClick.Add(action);
    }
}
