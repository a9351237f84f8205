/// <summary>A creature's picture on a card, with a spinner until it is there.</summary>
public sealed class CreaturePicture(Image image, SceneObject waiting)
{
    readonly WebPicture picture = new(image);
    string shown;

    public bool IsThere { get; private set; }

    public void Show(string address)
    {
        if (address == shown)
            return;
        (shown, IsThere) = (address, false);
        image.SceneObject.SetActive(false);
        waiting.SetActive(true);
        picture.Show(address, () =>
        {
            IsThere = true;
            image.SceneObject.SetActive(true);
            waiting.SetActive(false);
        }, () => shown = null);
    }

    /// <summary>A picture that is still on its way doesn't show any more; the next one is loaded anew, also if it is the same.</summary>
    public void Hide()
    {
        (shown, IsThere) = (null, false);
        picture.Show(null, (System.Action)null);
        image.SceneObject.SetActive(false);
        waiting.SetActive(false);
    }

    public void Dispose() => picture.Dispose();
}
