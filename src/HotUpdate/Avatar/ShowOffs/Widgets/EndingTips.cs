using App.Common.Localization;

/// <summary>Stands at the end of a list: more is coming, or nothing more.</summary>
public class EndingTips : Behaviour
{
    const string End = "global_content_bottom_end";

    public Label text;
    public Image loadingImage;

    public void ShowNoMoreTips()
    {
        loadingImage.SceneObject.SetActive(false);
        text.SceneObject.SetActive(true);
        text.Text = LanguageManager.Instance.GetStringForKey(End);
    }

    public void ShowLoadingTips()
    {
        loadingImage.SceneObject.SetActive(true);
        text.SceneObject.SetActive(false);
        var icon = loadingImage.Transform;
        icon.KillTweens();
        icon.LocalEuler = default;
        Tween.Between(0f, -360f, 1, angle => icon.LocalEuler = new(0, 0, angle)).SetEase(Ease.Linear).SetLoops(-1).SetTarget(icon);
    }

    // In the middle of the list, whatever column its cell is in.
    void OnEnable() => Center();
    void LateUpdate() => Center();

    void Center()
    {
        if (Transform.Parent is { Parent: { } list })
            Transform.Position = Transform.Position with { X = list.Position.X };
    }
}
