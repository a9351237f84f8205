/*
 * Start chooses the font once, for a WorldLabel or a Label as Is3DText says, and keeps the text in
 * current. The first Update then copies the underlay values of mat into that text's OwnMaterial,
 * after Start has set the font and, on a Label, the shared material. If the text is missing,
 * current stays null and Update has nothing to change.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Gives the text beside it the font of the language, and the underlay of a material if one is set.</summary>
public class ChangeFontByLanguage : Behaviour
{
    static readonly string[] underlay = ["_UnderlayDilate", "_UnderlayOffsetX", "_UnderlayOffsetY", "_UnderlaySoftness"];

    public MonoUtility.TextType theType;

    /// <summary>Only its underlay is taken.</summary>
    public Material mat;

    public bool Is3DText, needIgnoreLowDeviceTMP;

    IText current;
    bool isChecked;

    void Start()
    {
        var font = MonoUtility.GetTheTMPFont(theType, Is3DText);
        if (Is3DText)
        {
            if (Get<WorldLabel>() is not { } text)
                return;
            current = text;
            text.Font = font;
            return;
        }
        if (Get<Label>() is not { } label)
            return;
        current = label;
        label.Font = font;
        // A null, from the flag or from the loader, leaves the label with the material it has.
        var material = needIgnoreLowDeviceTMP ? null : MonoUtility.LoadFontMaterial(LanguageManager.Instance.CurLanguage);
        if (material != null)
            label.SharedMaterial = material;
    }

    void Update()
    {
        if (isChecked)
            return;
        // Set before the null test, so that a component without text or mat also checks just once.
        isChecked = true;
        if (current == null || mat == null)
            return;
        var copy = current.OwnMaterial;
        copy.SetKeyword("UNDERLAY_ON", true);
        foreach (string property in underlay)
            copy.SetFloat(property, mat.GetFloat(property));
        copy.SetColor("_UnderlayColor", mat.GetColor("_UnderlayColor"));
    }
}
