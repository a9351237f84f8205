/*
 * Shows one voice with its name, picture, chosen mark and loading mark; SetData fills it and a
 * click passes the voice to the callback.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

/// <summary>A voice in which a post can be said.</summary>
public class ShowOffVoiceItem : UIItemViewRef<APP.ShowOffVoiceItemRef>
{
    Action<ShowOffVoiceInfoMsg, bool> _callBack;
    WebPicture picture;

    [Runtime] public ShowOffVoiceInfoMsg itemData;

    public override void Awake()
    {
        base.Awake();
        // Reads the fields at the click, so a cell filled again reports its current voice.
        viewRef.BtnDressupItem.OnClick.Add(() => _callBack?.Invoke(itemData, false));
    }

    /// <param name="isLoading">The server is still saying the post in this voice.</param>
    public void SetData(UIBasePanel _, ShowOffVoiceInfoMsg data, Action<ShowOffVoiceInfoMsg, bool> clickCallBack, bool isSelected, bool isLoading)
    {
        (itemData, _callBack) = (data, clickCallBack);
        viewRef.DressupItemDesc.Text = LanguageManager.Instance.GetStringForKey(data.name);
        // One WebPicture serves all fillings of the cell and is disposed of with it.
        picture ??= new(viewRef.DressupIcon);
        picture.Show(data.selectedIcon, viewRef.LoadingIcon);
        viewRef.Selected.SetActive(isSelected);
        viewRef.ChangingRoot.SetActive(isLoading);
    }

    void OnDestroy() => picture?.Dispose();
}
