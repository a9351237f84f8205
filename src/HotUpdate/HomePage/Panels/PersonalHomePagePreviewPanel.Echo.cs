namespace KivoroFramework;

// Answers to posts come with their feature; until then nothing offers them.
public partial class PersonalHomePagePreviewPanel
{
    void EchoOnAwake()
    {
        viewRef.EchoBar.SetActive(false);
        viewRef.AddEchoTxtImg.SetActive(false);
        SetActiveEchoEntryBtn(false);
    }

    void SetActiveEchoEntryBtn(bool active) => viewRef.EchoEntryBtn.SceneObject.SetActive(false);
}
