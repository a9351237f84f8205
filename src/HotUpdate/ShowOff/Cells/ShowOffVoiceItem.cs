using System;
using App.Common.Localization;
using App.Data.Models;

/// <summary>A voice in which a post can be said.</summary>
public class ShowOffVoiceItem : UIItemViewRef<APP.ShowOffVoiceItemRef>
{
    Action<ShowOffVoiceInfoMsg, bool> _callBack;
    WebPicture picture;
    bool isWaiting;

    [Runtime] public ShowOffVoiceInfoMsg itemData;

    public override void Awake()
    {
        base.Awake();
        viewRef.BtnDressupItem.OnClick.Add(() => _callBack?.Invoke(itemData, false));
        this.Life.Hear<bool, AIMatchResult>(MsgType.ShowOffVoiceChange, ChangeVoiceFinish);
    }

    public void SetData(UIBasePanel _, ShowOffVoiceInfoMsg data, Action<ShowOffVoiceInfoMsg, bool> clickCallBack, bool isSelected, bool isLoading)
    {
        (itemData, _callBack) = (data, clickCallBack);
        viewRef.DressupItemDesc.Text = LanguageManager.Instance.GetStringForKey(data.name);
        bool hasPicture = !string.IsNullOrEmpty(data.selectedIcon);
        viewRef.LoadingIcon.SetActive(hasPicture);
        if (hasPicture)
        {
            picture ??= new(viewRef.DressupIcon);
            picture.Show(data.selectedIcon, () => viewRef.LoadingIcon.SetActive(false));
        }
        SetSelected(isSelected);
        SetLoading(isLoading);
    }

    public void SetSelected(bool isSelected) => viewRef.Selected.SetActive(isSelected);
    public void SetLoading(bool isLoading) => viewRef.DressingTip.SetActive(isLoading);

    /// <summary>Until the server has said the post in this voice, or couldn't.</summary>
    public void ShowLoading()
    {
        isWaiting = true;
        viewRef.ChangingRoot.SetActive(true);
    }

    void ChangeVoiceFinish(bool success, AIMatchResult result)
    {
        if (!isWaiting)
            return;
        isWaiting = false;
        viewRef.ChangingRoot.SetActive(false);
    }

    void OnDestroy() => picture?.Dispose();
}
