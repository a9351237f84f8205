/*
 * Follows the countdown of one creature and redraws its card when the stage changes. Begin takes
 * the creature and draws it at once; after that Update asks PlimmoHelper for stage and text, and
 * Show does the costlier work only at a new stage. A derived class adds its own part in
 * StageChanged, which Show calls last.
 */
namespace KivoroFramework;

/// <summary>A creature that waits: nobody knows it at first, then its grade shows, and at last itself.</summary>
public abstract class WaitingCreature : Behaviour
{
    public Image BG, ImageLevel, Level1ImageContent;
    public SceneObject Loading, Unknown;
    public Label AddSpeedTxt;

    CreaturePicture picture;

    protected UnlockDetail Detail { get; private set; }

    protected int Stage { get; private set; }

    protected void Begin(UnlockDetail detail)
    {
        (Detail, Stage) = (detail, 0);
        // Stage is 0 here, which is none of the helper's stages, so a new creature is drawn even
        // if it is at the same stage as the one before.
        Update();
    }

    void Update()
    {
        if (Detail == null)
            return;
        var (stage, text) = PlimmoHelper.GetCountdown(Detail.GetFutureTime(), Detail.GetReadTime());
        if (AddSpeedTxt.Text != text)
            AddSpeedTxt.Text = text;
        if (stage != Stage)
            Show(stage);
    }

    void Show(int stage)
    {
        // Set before StageChanged is called, since derived classes read it there.
        Stage = stage;
        bool isReady = stage == PlimmoHelper.Ready;
        if (stage == PlimmoHelper.Secret)
        {
            BG.Color = PlimmoConst.Unknown;
            ImageLevel.SceneObject.SetActive(false);
        }
        else
        {
            PlimmoConst.Dress(Detail.rarity, BG, ImageLevel);
        }
        Unknown.SetActive(!isReady);
        picture ??= new(Level1ImageContent, Loading);
        if (isReady)
            picture.Show(Detail.image, () => Loading.SetActive(false));
        else
            picture.Hide();
        StageChanged(isReady);
    }

    /// <param name="isReady">It can be called.</param>
    protected abstract void StageChanged(bool isReady);

    void OnDestroy() => picture?.Dispose();
}
