using System;
using App.Common.Localization;

/// <summary>What lies over the stage while a ready-made post is chosen.</summary>
public class QuicklyShowOffPanel : Behaviour
{
    const string Tip = "map_showoff_prompt_quickboop";

    public SceneObject uiEventBlocker, blockAllUIEvent, btnRoot, publishingIcon, publishText;
    public QuicklyShowOffBubbleMgr bubbleMgr;
    public Button publishBtn, cancelBtn;
    public Label tipsText;

    Action cancelled, published;

    void Awake()
    {
        tipsText.Text = LanguageManager.Instance.GetStringForKey(Tip);
        cancelBtn.OnClick.Add(() => cancelled?.Invoke());
        publishBtn.OnClick.Add(() => published?.Invoke());
        SetPublish(false);
    }

    public void Init(Action<bool> cancel, Action publish) => (cancelled, published) = (() => cancel(true), publish);

    /// <summary>While the post is on its way nothing else can be touched.</summary>
    public void SetPublish(bool isPublishing)
    {
        blockAllUIEvent.SetActive(isPublishing);
        publishingIcon.SetActive(isPublishing);
        publishingIcon.Transform.Spin(isPublishing);
        publishText.SetActive(!isPublishing);
    }
}
