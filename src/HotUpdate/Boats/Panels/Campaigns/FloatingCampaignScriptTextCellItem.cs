using System;
using App.Common.Localization;
using App.KivoroFramework.Extension;

namespace KivoroFramework;

/// <summary>A line of a play: one's own on the right, of which the next is said at a tap, the other's on the left.</summary>
public class FloatingCampaignScriptTextCellItem : UIItemViewRef<APP.FloatingCampaignScriptTextCellItemRef>
{
    /// <summary>Until it has come back, so that two quick taps say it once.</summary>
    const int Throttle = 1000;

    const float Said = 0.45f;

    static readonly Color own = Color.Parse("#F2776B"), theirs = Color.Parse("#FFFFFF"), ink = Color.Parse("#3B2A3A");

    public string Words { get; private set; }
    public bool IsOwn { get; private set; }
    public bool IsSaid { get; private set; }

    public event Action<string> OnTapped;

    public override void Awake()
    {
        base.Awake();
        viewRef.BtnSay.OnClick.AddThrottleListener(() => OnTapped?.Invoke(Words), Throttle);
    }

    public void SetData(string key, bool isOwn)
    {
        (Words, IsOwn) = (LanguageManager.Instance.GetStringForKey(key), isOwn);
        viewRef.VLayoutGroup.Alignment = isOwn ? ChildAlignment.UpperRight : ChildAlignment.UpperLeft;
        viewRef.ImgBG.Color = isOwn ? own : theirs;
        viewRef.TxtMessage.Color = isOwn ? Color.White : ink;
        viewRef.TxtMessage.Text = Words;
    }

    public void ShowIsNext(bool isNext) => viewRef.BtnSay.SceneObject.SetActive(isNext);

    public void ShowSaid()
    {
        IsSaid = true;
        this.SetIsShowByCanvasGroup(true, Said);
    }
}
