/*
 * Shows one text twice: in the front label and in one of two labels behind it that carries the rim
 * colour. SetData writes the front, and GetActiveText picks the one behind by the current
 * language.
 */
using App.Common.Localization;

public class OutlineTextCellParams
{
    public string Txt;
}

/// <summary>A text with a rim, in the letters of the user's language.</summary>
public class OutlineTextCell : UIComponentRef<APP.OutlineTextCellRef>
{
    static readonly Color rim = new(0, 1, 1);

    protected override void Awake()
    {
        base.Awake();
        // Both stay hidden until SetData has chosen one.
        viewRef.OutlineNoto.SceneObject.SetActive(false);
        viewRef.OutlineKanit.SceneObject.SetActive(false);
    }

    public void SetData(OutlineTextCellParams param)
    {
        viewRef.Text.Text = param.Txt;
        var behind = GetActiveText();
        behind.Text = param.Txt;
        behind.OwnMaterial.SetColor("_OutlineColor", rim);
    }

    Label GetActiveText()
    {
        // Korean, Japanese and both Chinese forms take OutlineNoto, other languages OutlineKanit.
        // Both objects are switched each time, so a language change between two calls leaves just
        // one visible.
        bool isNoto = LanguageManager.Instance.CurLanguage is Language.ko or Language.ja or Language.zh_hans or Language.zh_hant;
        viewRef.OutlineNoto.SceneObject.SetActive(isNoto);
        viewRef.OutlineKanit.SceneObject.SetActive(!isNoto);
        return isNoto ? viewRef.OutlineNoto : viewRef.OutlineKanit;
    }
}
