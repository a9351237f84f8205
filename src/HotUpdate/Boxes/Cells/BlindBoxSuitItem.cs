/*
 * Two small cells: an entry in the row of series, and the bubble of text that goes with it.
 * BlindBoxGotchaCtrl fills an entry with InitData, then tells it the selected index and the
 * animation state. A tap goes back through the stored callback with the entry's index.
 */
using System;
using Extension;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

namespace KivoroFramework;

/// <summary>One series in the row.</summary>
public class BlindBoxSuitItem : UIItemViewRef<APP.BlindBoxSuitItemRef>
{
    int index;
    Action<int> actionClick;
    string suitName = "";

    public override void Awake()
    {
        base.Awake();
        // Added once; the handler reads the callback last stored, so a reused cell needs no new
        // listener.
        viewRef.BlindBoxSuitItem.OnClick.Add(OnClick);
    }

    public void InitData(int index, BlindBoxSeries series, Action<int> click, BlindBoxMdu mdu)
    {
        (this.index, actionClick, suitName) = (index, click, series.NameKey);
        viewRef.ImageLimit.SetActive(series.CategoryId == BlindBoxConst.CATEGORY_LIMIT);
        _ = viewRef.ImageIcon.LoadImageFromPathAsync(series.IconUrl, isShowDefaultImage: false);
        _ = viewRef.ImageIconSel.LoadImageFromPathAsync(series.IconSelectUrl, isShowDefaultImage: false);
    }

    void OnClick() => actionClick?.Invoke(index);

    /// <summary>
    /// Takes the index selected in the whole row and compares it with its own, so InitData must
    /// have run before.
    /// </summary>
    public void SetSelect(int selected)
    {
        bool isMe = selected == index;
        viewRef.ImageIconSel.SceneObject.SetActive(isMe);
        viewRef.ImageIcon.SceneObject.SetActive(!isMe);
        if (isMe)
            viewRef.NoticeBubbleItem.Show(BlindBoxConst.GetOOTDString(BlindBoxConst._(suitName)));
        else
            viewRef.NoticeBubbleItem.OnClose();
    }

    /// <summary>
    /// BlindBoxGotchaCtrl passes 0 to 3; 0 falls to the default, the start of a drag.
    /// </summary>
    public void PlayAnim(int state) => viewRef.GoAnimator.Play(state switch
    {
        1 => "sel_suit_drag_ing",
        2 => "sel_suit_drag_end",
        3 => "sel_suit_toggle",
        _ => "sel_suit_drag_begin",
    });

    /// <summary>
    /// A tap that still comes after this finds null and does nothing.
    /// </summary>
    void OnDestroy() => actionClick = null;
}

/// <summary>A few words that go with a tap.</summary>
public class BlindBoxBubbleItem : UIItemViewRef<APP.BlindBoxBubbleItemRef>
{
    public void Init()
    {
        // Removing first leaves a single listener when Init is called again.
        viewRef.ButtonBg.OnClick.Remove(OnClose);
        viewRef.ButtonBg.OnClick.Add(OnClose);
    }

    public void Show(string text)
    {
        viewRef.TheContent.Text = text;
        SceneObject.SetActive(true);
    }

    public void OnClose() => SceneObject.SetActive(false);

    public void Dispose() => viewRef.ButtonBg.OnClick.RemoveAll();
}
