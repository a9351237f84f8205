/*
 * Picks, loads and caches the fonts for the current language. GetTheTMPFont fills a flat or a 3D
 * cache on first use and links the other family as fallback; GetSpecialFont builds a changed copy
 * from the 3D font. These caches aren't keyed by language, so TMP_FontRelease must run when the
 * language changes, or the old fonts stay in use.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

// Two font families stand in for each other: one for Chinese, Japanese and Korean, one for everything else.
public static partial class MonoUtility
{
    public enum TextType { Content }

    public enum SpecialMatType { Polariod }

    const string FontFolder = "Assets/IncludeRes/ExportBundle/ui/aba_ui_common/uiCommonFont/Fonts & Materials/KivoroFont/";

    static readonly Dictionary<TextType, FontAsset> _CurTmpFont = [], _CurTmpFont_3D = [];
    static readonly Dictionary<SpecialMatType, FontAsset> _CurSpecialMats = [];
    static readonly Dictionary<Language, Material> _materials = [];

    /// <summary>
    /// A template still to be filled: {0} takes the weight and {1} the 3D suffix. Korean in 3D ends
    /// as "Noto Sans CJK Regular SDF 3D.asset".
    /// </summary>
    public static string GetTheTmpFontPath(Language theLg) => FontFolder + (IsCjk(theLg) ? "Noto Sans CJK {0} SDF{1}.asset" : "Kanit-{0} SDF{1}.asset");

    public static string GetTheTmpFontMaterialPath(Language theLg) =>
        FontFolder + (IsCjk(theLg) ? "Noto Sans CJK Regular" : "Kanit-Regular") + " Atlas Material LowDeviceBackUp.mat";

    public static string GetTheTargetTypePath(string basePath, TextType theType, bool Is3D = false) => string.Format(basePath, "Regular", Is3D ? " 3D" : "");

    /// <summary>Of the language at the first call.</summary>
    public static FontAsset GetTheTMPFont(TextType theType, bool Is3D = false)
    {
        var fonts = Is3D ? _CurTmpFont_3D : _CurTmpFont;
        // A failed load is stored as null too, so the cache is no longer empty and isn't tried
        // again until a release.
        if (fonts.Count == 0)
        {
            string template = GetTheTmpFontPath(LanguageManager.Instance.CurLanguage);
            foreach (var type in Enum.GetValues<TextType>())
            {
                // The font must be stored before the next call, which looks it up in the same
                // cache.
                fonts[type] = LoadFont(GetTheTargetTypePath(template, type, Is3D));
                SetTMPFontFallCallBack(type, Is3D);
            }
        }
        var font = fonts.GetValueOrDefault(theType);
        if (font == null)
            YLog.Error("TMP_Font Init Error!!!");
        // Gives a plain null for whatever == treats as null, because the "is { }" patterns of
        // callers bypass an overloaded operator.
        return font == null ? null : font;
    }

    public static void SetTMPFontFallCallBack(TextType theType, bool is3D = false)
    {
        var font = (is3D ? _CurTmpFont_3D : _CurTmpFont).GetValueOrDefault(theType);
        if (font == null)
            return;
        foreach (string path in GetFallBackPath(TextType.Content, is3D))
            if (LoadFont(path) is { } fallback && !font.Fallbacks.Contains(fallback))
                font.Fallbacks.Add(fallback);
    }

    public static List<string> GetFallBackPath(TextType theType, bool is3D = false)
    {
        string own = GetTheTmpFontPath(LanguageManager.Instance.CurLanguage);
        // Compares unfilled templates, so languages sharing the current family drop out and the
        // rest collapse into one path. With Korean current, the Kanit path remains.
        return [.. Enum.GetValues<Language>().Select(GetTheTmpFontPath).Where(t => t != own).Distinct().Select(t => GetTheTargetTypePath(t, TextType.Content, is3D))];
    }

    /// <summary>Drawn only inside photo frames; null for other kinds.</summary>
    public static FontAsset GetSpecialFont(SpecialMatType smt = SpecialMatType.Polariod)
    {
        if (_CurSpecialMats.TryGetValue(smt, out var known) && known != null)
            return known;
        if (smt != SpecialMatType.Polariod || GetTheTMPFont(TextType.Content, true) is not { } font)
            return null;
        // Font and material are both copied before the stencil values change, so ordinary text
        // sharing the default font is unaffected.
        var copy = EngineObject.Instantiate(font);
        copy.Material = new Material(font.Material);
        copy.Material.SetFloat("_Stencil", 201);
        copy.Material.SetFloat("_StencilComp", 5);
        return _CurSpecialMats[smt] = copy;
    }

    public static Material LoadFontMaterial(Language lang)
    {
        // Keyed by language, so these entries stay valid through a change of language and
        // TMP_FontRelease leaves them alone.
        if (!_materials.TryGetValue(lang, out var material))
            _materials[lang] = material = AssetHandleWrapperPool.AssetHandleWrappersStaticCache.LoadAssetSync<Material>(GetTheTmpFontMaterialPath(lang));
        return material;
    }

    /// <summary>For a change of language: the next text loads its fonts anew.</summary>
    public static void TMP_FontRelease()
    {
        // The others are shared: every text draws with the default one.
        foreach (var copy in _CurSpecialMats.Values)
            EngineObject.Destroy(copy);
        // Must follow the loop above, since clearing the cache loses the references to the copies
        // that need destroying.
        ForgetFonts();
    }

    static void ForgetFonts()
    {
        _CurTmpFont.Clear();
        _CurTmpFont_3D.Clear();
        _CurSpecialMats.Clear();
    }

    static FontAsset LoadFont(string path) => AssetHandleWrapperPool.AssetHandleWrappersStaticCache.LoadAssetSync<FontAsset>(path);

    static bool IsCjk(Language language) => language is Language.ko or Language.ja or Language.zh_hans or Language.zh_hant;
}
