/// <summary>A line on a little sign: one that fits stands still, a longer one glides through.</summary>
public class TMPScrollScreenCtrl : Behaviour
{
    /// <summary>Widths of the sign that a line goes in a second.</summary>
    const float Pace = .22f;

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
        OnDestroy();
        (strMat, emojiMat) = isLong ? (Gliding(0), Gliding(1)) : (null, null);
        Words.SharedMaterial = strMat;
        Words.Refresh();
        foreach (var part in Words.Parts)
            part.SharedMaterial = part.Source is SpriteAsset ? emojiMat : null;
    }

    Material Gliding(float picture)
    {
        var sign = Words.Rect.Rect;
        var made = new Material(Shader.Find("World/Text Screen"));
        made.SetFloat("_VertexStartOffsetX", sign.Width);
        made.SetFloat("_VertexEndOffsetX", -Words.PreferredWidth);
        made.SetFloat("_ScrollSpeed", sign.Width * Pace);
        made.SetVector("_Window", new(sign.X, sign.X + sign.Width, 0, 0));
        made.SetFloat("_IsPicture", picture);
        return made;
    }

    void OnDestroy()
    {
        Destroy(strMat);
        Destroy(emojiMat);
    }
}
