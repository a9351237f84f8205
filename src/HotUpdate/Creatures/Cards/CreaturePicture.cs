/// <summary>A creature's picture on a card, with a spinner until it is there.</summary>
public sealed class CreaturePicture(Image image, SceneObject waiting)
{
    readonly WebPicture picture = new(image);
    string shown;

    /// <param name="failed">It can't be had; the next time it is tried again.</param>
    public void Show(string address, System.Action failed = null)
    {
        if (address != null && address == shown)
            return;
        shown = address;
        image.SceneObject.SetActive(false);
        waiting.SetActive(true);
        picture.Show(address, () =>
        {
            image.SceneObject.SetActive(true);
            waiting.SetActive(false);
        }, Fail);
        if (string.IsNullOrEmpty(address))
            Fail();

        void Fail()
        {
            shown = null;
            failed?.Invoke();
        }
    }

    /// <summary>A picture that is still on its way doesn't show any more; the next one is loaded anew, also if it is the same.</summary>
    public void Hide()
    {
        shown = null;
        picture.Show(null, (System.Action)null);
        image.SceneObject.SetActive(false);
        waiting.SetActive(false);
    }

    public void Dispose() => picture.Dispose();
}
