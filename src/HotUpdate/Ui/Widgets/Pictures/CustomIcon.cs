/// <summary>An icon from the template or from the web. The address asked for last is the one that shows.</summary>
public class CustomIcon : Behaviour
{
    public int size = 48;
    public Image icon;
    public Sprite defaultIcon;

    WebImagePool.ImageRCResource _theIrcr;
    string wanted;

    public void SetImage(string address)
    {
        // The sprite from the template is kept before the first web picture can replace it, so
        // that an empty address can bring it back later.
        if (defaultIcon == null)
            defaultIcon = icon.Sprite;
        wanted = address;
        if (string.IsNullOrEmpty(address))
        {
            icon.Sprite = defaultIcon;
            return;
        }
        // Nothing is loaded for such an address, but wanted has already changed, so a picture
        // still on its way for an earlier one is refused below.
        if (address.StartsWith("Assets/"))
            return;
        WebImagePool.SetImage(address, address, (_, _, picture) =>
        {
            // The answer may come after this icon is destroyed or asked for something else; nobody
            // else takes the picture then, so it is released here.
            if (this == null || wanted != address || !picture.IsValid)
            {
                picture.Dispose();
                return;
            }
            _theIrcr?.Dispose();
            _theIrcr = picture;
            if (picture.Result is not { } texture)
                return;
            icon.Sprite = new(texture, new(0, 0, texture.Width, texture.Height), default);
            icon.SceneObject.SetActive(true);
        });
    }

    void OnDestroy()
    {
        _theIrcr?.Dispose();
        _theIrcr = null;
    }
}
