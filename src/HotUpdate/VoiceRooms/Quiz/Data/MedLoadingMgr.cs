namespace VoiceRooms;

/// <summary>What one sees from the moment that the quiz is opened until its stage is there.</summary>
public class MedLoadingMgr(MedCore core) : MedBaseMgr(core)
{
    const string Template = "Assets/GameRes/Prefab/Scene/Kivshow/KivshowLoadingPrefab.prefab";
    const float Fading = 0.35f;

    SceneObject view;

    /// <summary>What is fetched meanwhile.</summary>
    public GameLoading Files => field ??= new(MedCore.CurMedMdu?.Model, Core.Life);

    public void ShowLoading()
    {
        if (view == null)
            view = ResourcesMgr.InstantiateSync(Template);
        Files.Show();
    }

    public void HideLoading()
    {
        Files.Hide(true);
        FadeOut();
    }

    /// <summary>In so many seconds, and without a word about how long it has taken.</summary>
    public void HideLoadingAsync(float delayTime) => Core.Life.After(delayTime, () =>
    {
        Files.Forget();
        FadeOut();
    });

    void FadeOut()
    {
        if (view == null)
            return;
        var gone = view;
        view = null;
        gone.GetOrAdd<CanvasGroup>().TweenAlpha(0, Fading).OnComplete(() => EngineObject.Destroy(gone));
    }

    /// <summary>One has left before the stage was there.</summary>
    public void Dispose()
    {
        Files.Hide(false);
        if (view != null)
            EngineObject.Destroy(view);
    }
}
