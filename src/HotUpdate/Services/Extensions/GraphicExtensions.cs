/// <summary>
/// Chainable setters for the colour and fill of images and the colour of labels, and one that sets
/// the ambient sky from an HTML colour string. ColorHide and ColorShow are ColorAlpha with 0 and 1.
/// </summary>
public static class ImageExtension
{
    public static Image ColorAlpha(this Image image, float alpha) => image.SetColorAlpha(alpha);
    public static Image ColorHide(this Image image) => image.ColorAlpha(0);
    public static Image ColorShow(this Image image) => image.ColorAlpha(1);

    public static Image FillAmount(this Image image, float amount)
    {
        // Sets the image's own property of the same name, not this method.
        image.FillAmount = amount;
        return image;
    }

    /// <summary>Multiplies the image's own colour.</summary>
    public static Image ChangeColor(this Image image, Color color)
    {
        image.Tint = color;
        return image;
    }
}

public static class TextExtension
{
    /// <summary>
    /// Generic, so a chain keeps the label's exact type.
    /// </summary>
    public static T ChangeColor<T>(this T text, Color color) where T : Label
    {
        text.Tint = color;
        return text;
    }
}

public static class LightmapExtension
{
    public static void SetAmbientLightHTMLStringColor(this string htmlString) => RenderEnvironment.Current.AmbientSky = htmlString.HtmlStringToColor();
}
