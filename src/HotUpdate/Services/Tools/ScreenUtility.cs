public static class ScreenUtility
{
    public static (int, int) GetScreenWidthHeight() => (Screen.Width, Screen.Height);

    /// <summary>How many times as high as wide, whole times only.</summary>
    public static float GetScreenWidthHeightRatio() => Screen.Width == 0 ? 0 : Screen.Height / Screen.Width;

    /// <summary>Where an element of the screen's width ends above what covers the screen's lower part.</summary>
    public static float GetAnchoredPositionY(RectTransform rect, float height)
    {
        var size = rect.Rect.Size;
        float onScreen = size.Y * Screen.Width / size.X;
        return size.Y * (height - (Screen.Height - onScreen)) / onScreen;
    }
}
