using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>The web picture of one image or raw image. Only the newest address that was asked for is shown; the one before is let go.</summary>
public sealed class WebPicture(Graphic image)
{
    ImageRCResource shown;
    string wanted;

    /// <summary>The spinner stands in its place until it has come, or can't be had.</summary>
    public void Show(string address, SceneObject spinner)
    {
        if (address == wanted)
            return;
        image.Enabled = false;
        spinner.SetActive(!string.IsNullOrEmpty(address));
        Show(address, () =>
        {
            image.Enabled = true;
            spinner.SetActive(false);
        }, () =>
        {
            // Whoever fills it again tries again.
            wanted = null;
            spinner.SetActive(false);
            UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
        });
    }

    /// <param name="arrived">Run when the picture is on the image.</param>
    public void Show(string domain, string path, System.Action arrived = null) =>
        Show(string.IsNullOrEmpty(domain) || string.IsNullOrEmpty(path) ? null : domain + path, arrived);

    public void Show(string address, System.Action arrived, System.Action failed = null)
    {
        wanted = address;
        if (string.IsNullOrEmpty(address))
            return;
        WebImagePool.SetImage(address, address, (_, asked, picture) =>
        {
            if (asked != wanted || image == null || picture.Result == null)
            {
                picture.Dispose();
                if (asked == wanted && image != null)
                    failed?.Invoke();
                return;
            }
            shown?.Dispose();
            shown = picture;
            if (image is RawImage raw)
                raw.Texture = picture.Result;
            else
                ((Image)image).Sprite = new(picture.Result);
            arrived?.Invoke();
        });
    }

    public void Dispose()
    {
        wanted = null;
        shown?.Dispose();
        shown = null;
    }
}
