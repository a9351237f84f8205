public static class RoomHelper
{
    public static bool IsChinese(char c) => c is >= '\u4E00' and <= '\u9FFF';

    /// <summary>By width: a Chinese character counts two. Never cuts one in halves.</summary>
    public static string TrimText(string text, int maximumCharacter)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        int width = 0;
        for (int i = 0; i < text.Length; i++)
        {
            width += IsChinese(text[i]) ? 2 : 1;
            if (width > maximumCharacter)
                return text[..(i > 0 && char.IsLowSurrogate(text[i]) ? i - 1 : i)] + "...";
        }
        return text;
    }
}
