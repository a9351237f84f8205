/// <summary>A line on a little sign: one that fits stands still, a longer one glides through.</summary>
public class TMPScrollScreenCtrl : Behaviour
{
    /// <summary>Widths of the sign that a line goes in a second.</summary>
    const float Pace = .22f;

    /// <summary>How much higher the line stands.</summary>
    public float verticalOffset;

    [Runtime] WorldLabel m_emojiText;
    [Runtime] Material strMat, emojiMat;

    WorldLabel Words => m_emojiText == null ? m_emojiText = GetInChildren<WorldLabel>(true) : m_emojiText;

    public string Text { get => Words.Text; set => Words.Text = value; }

    public void TMPSetText(string inStr) => Text = inStr;

    public void TMPScrollInput(string inStr)
    {
        Text = inStr ?? "";
        bool isLong = Words.PreferredWidth > Words.Rect.Size.X;
        Words.Align = isLong ? TextAlign.Left : TextAlign.Center;
        Wear(isLong || verticalOffset != 0, isLong ? 0 : 1);
    }

    /// <summary>It stands still, however long it is, and is cut at the sign's edges.</summary>
    public void TMPVerticalScrollInput(string inStr)
    {
        Text = inStr ?? "";
        Wear(true, 1);
    }

    void Wear(bool isCut, float isStill)
    {
        OnDestroy();
        (strMat, emojiMat) = isCut ? (Gliding(0, isStill), Gliding(1, isStill)) : (null, null);
        Words.SharedMaterial = strMat;
        Words.Refresh();
        foreach (var part in Words.Parts)
            part.SharedMaterial = part.Source is SpriteAsset ? emojiMat : null;
    }

    Material Gliding(float picture, float isStill)
    {
        var sign = Words.Rect.Rect;
        var made = new Material(Shader.Find("World/Text Screen"));
        made.SetFloat("_VertexStartOffsetX", sign.Width);
        made.SetFloat("_VertexEndOffsetX", -Words.PreferredWidth);
        made.SetFloat("_ScrollSpeed", sign.Width * Pace);
        made.SetVector("_Window", new(sign.X, sign.X + sign.Width, 0, 0));
        made.SetFloat("_IsPicture", picture);
        made.SetFloat("_DebugSwitch", isStill);
        made.SetFloat("_VertexOffsetY", verticalOffset);
        return made;
    }

    void OnDestroy()
    {
        Destroy(strMat);
        Destroy(emojiMat);
    }
}
