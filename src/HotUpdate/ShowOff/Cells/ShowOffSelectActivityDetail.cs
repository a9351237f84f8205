/*
 * Shows the chosen activity in the post editor and hands the button's click back to the panel's
 * SetUnSelectItem. SetSelectItemData fills texts, icon and ground each time another activity is
 * chosen. The derived class adds a check in LateUpdate that limits the content text once it has
 * been laid out.
 */
using App.Common.Localization;
using App.Data.Models;

/// <summary>The activity that a new post joins, with a button that takes the choice back.</summary>
public class ShowOffSelectActivityDetailV2 : Behaviour
{
    const int Played = 6;

    public Image Bg, Icon;
    public Label Title, Content, DescribeText;
    public Button SelectButton;

    readonly ImageLoader _imageLoader = new(), _bgImageLoader = new();
    KivoroFramework.ShowOffMainPanel _showOffMainPanel;
    Sprite _defaultBgSprite;

    public bool Active
    {
        get => SceneObject.ActiveSelf;
        set => SceneObject.SetActive(value);
    }

    protected virtual void Awake()
    {
        SelectButton.OnClick.Add(OnClickSelectButton);
        // Kept before an activity's own ground replaces it. The panel makes this active before it
        // calls SetSelectItemData, which falls back on this sprite.
        _defaultBgSprite = Bg.Sprite;
        // Activity texts are shown letter for letter, so tags in them have no effect.
        Title.Markup = Content.Markup = DescribeText.Markup = false;
    }

    public virtual void SetSelectItemData(KivoroFramework.ShowOffMainPanel showOffMainPanel, ShowOffActivityInfo data)
    {
        _showOffMainPanel = showOffMainPanel;
        var content = data.activityContent;
        bool isPlayed = data.activityType == Played;
        // Type 6 brings its own title and description. Others put the name in place of %s in a
        // translated sentence and describe the prize.
        Title.Text = isPlayed ? content?.playTypeText : LanguageManager.Instance.GetStringForKey("map_showoff_topic_join").Replace("%s", data.nameText);
        DescribeText.Text = isPlayed ? data.participateContentText : content?.PrizeDescText;
        Content.Text = content?.PlayDescText;
        _imageLoader.SetImage(Icon, content?.activityElemtnt?.IconUrl, failed: () => Icon.SceneObject.SetActive(false));
        Bg.Sprite = _defaultBgSprite;
        // Also without one of its own: that of another activity may still be on its way.
        _bgImageLoader.SetImage(Bg, content?.activityElemtnt?.SelectBoxURL, needHide: false);
    }

    public void OnClickSelectButton()
    {
        if (_showOffMainPanel != null)
            _showOffMainPanel.SetUnSelectItem();
    }

    void OnDestroy()
    {
        _imageLoader.Dispose();
        _bgImageLoader.Dispose();
    }
}

/// <summary>Cuts what is to be done to three lines.</summary>
public class ShowOffSelectActivityDetail : ShowOffSelectActivityDetailV2
{
    const int MostLines = 3;
    const float ThreeLines = 108.6f;

    /// <summary>
    /// True once the current text has reached three lines; it stops the measuring until another
    /// activity is set.
    /// </summary>
    bool isLine3;
    LayoutElement _layoutElement;

    protected override void Awake()
    {
        base.Awake();
        _layoutElement = Content.SceneObject.GetOrAdd<LayoutElement>();
        _layoutElement.Enabled = false;
    }

    public override void SetSelectItemData(KivoroFramework.ShowOffMainPanel showOffMainPanel, ShowOffActivityInfo data)
    {
        // Reset before the base sets the new text, so that LateUpdate measures again.
        isLine3 = false;
        base.SetSelectItemData(showOffMainPanel, data);
    }

    void LateUpdate()
    {
        if (isLine3)
            return;
        // Lines are known only after layout, so this is asked each frame until there are enough.
        // Two lines leave the height free and the check running; three or more fix the height at
        // 108.6 and end overflowing text with an ellipsis.
        isLine3 = Content.Layout.Lines.Count >= MostLines;
        _layoutElement.Enabled = isLine3;
        Content.Overflow = isLine3 ? TextOverflow.Ellipsis : TextOverflow.Overflow;
        if (isLine3)
            _layoutElement.PreferredHeight = ThreeLines;
    }
}
