/*
 * Fills a label or scene text from a language key when the object awakes. LocalizedLabel looks the
 * key up, asks its subclass for the target through FindTarget, writes the text and schedules
 * FitParents, so that the boxes around it take up the new size. It also passes changes of its rect
 * on to a replaceable callback.
 */
using System;
using App.Common.Localization;

/// <summary>Writes the text of a key into the label beside it, once.</summary>
public class LanguageLocalizedText : LocalizedLabel
{
    public Label TextMeshProUGUIGo;
    public Text TextGo;

    /// <summary>
    /// An assigned TextGo goes first, then TextMeshProUGUIGo, then a label on the same object.
    /// </summary>
    protected override IText FindTarget() =>
        TextGo != null ? TextGo : TextMeshProUGUIGo != null ? TextMeshProUGUIGo : Get<Label>();
}

/// <summary>The same for texts of the scene.</summary>
public class LanguageLocalizedText_3d : LocalizedLabel
{
    public WorldLabel TextMeshProGo;

    protected override IText FindTarget() => TextMeshProGo != null ? TextMeshProGo : Get<IText>();
}

public abstract class LocalizedLabel : Behaviour, IRectListener
{
    public string LanguageKey;
    [Runtime] public Action OnRectTransformDimensionsChangeAction;

    protected bool _isFind;

    protected abstract IText FindTarget();

    void Awake()
    {
        // Without a key the label keeps its text, and nothing is scheduled.
        if (string.IsNullOrEmpty(LanguageKey))
            return;
        string text = LanguageManager.Instance.GetStringForKey(LanguageKey);
        if (FindTarget() is { } target)
        {
            target.Text = text;
            _isFind = true;
        }
        FrameSchedule.Inst?.RegisterDelayAction(eFrameActionPriority.Other, FitParents, 1, 0, false);
    }

    void FitParents()
    {
        // The call comes later, when the object may already be destroyed.
        if (this == null)
            return;
        // Goes from the inside out, so an outer box is fitted after the ones within it.
        for (var t = Transform; t is not null; t = t.Parent)
            if (t.Get<ContentSizeFitter>() is { IsLive: true })
                Layout.Rebuild((RectTransform)t);
    }

    public void OnRectChanged() => OnRectTransformDimensionsChangeAction?.Invoke();

    void OnDestroy() => OnRectTransformDimensionsChangeAction = null;
}
