/*
 * Shortcuts for activating, placing and altering scene objects, along with small string and
 * dictionary helpers. The static constructor registers one reset for the cached assets of the
 * whole partial class, including the fonts and the photo material. Clear is the lighter release:
 * it forgets the gray material and the fonts but keeps the font materials and the photo material.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Small things that everyone does with scene objects.</summary>
public static partial class MonoUtility
{
    const string GrayMaterial = "Assets/IncludeRes/ExportBundle/ui/aba_ui_common/uiCommonMat/mat/UIGray.mat";

    static Material _uiGrayMat;

    /// <summary>
    /// Drops references without destroying anything. A new static cache in any part of the class
    /// has to be added here, or it outlives the reset.
    /// </summary>
    static MonoUtility() => TestReset.Register(static () =>
    {
        _uiGrayMat = null;
        ForgetFonts();
        _materials.Clear();
        mergeMat = null;
    });

    public static Material uiGrayMat
    {
        get
        {
            // Loaded on first use and again after Clear. Grayed graphics share this one material,
            // so a change to it shows on them all.
            if (_uiGrayMat == null)
                _uiGrayMat = AssetHandleWrapperPool.AssetHandleWrappersStaticCache.LoadAssetSync<Material>(GrayMaterial);
            return _uiGrayMat;
        }
    }

    public static void SetUIGray(SceneObject uiObj, bool isGray)
    {
        // Ungraying assigns null; a material the graphic had before being grayed isn't restored.
        foreach (var graphic in uiObj.GetAllInChildren<Graphic>())
            graphic.Material = isGray ? uiGrayMat : null;
    }

    public static void Clear()
    {
        _uiGrayMat = null;
        TMP_FontRelease();
    }

    public static string GetPlatform() => "1";

    /// <summary>
    /// "1,2,3" gives three numbers and an empty string gives null, not an empty list. An empty
    /// piece, as in "1,,2", makes int.Parse throw.
    /// </summary>
    public static List<int> ToListInt(string str) => string.IsNullOrEmpty(str) ? null : [.. str.Split(',').Select(int.Parse)];

    /// <summary>
    /// "a/b/c" split at '/' gives "c". Without a match the whole string comes back, a trailing
    /// separator gives an empty string, and passing no separators splits at white space.
    /// </summary>
    public static string GetLastSplit(string str, params char[] separator) => str.Split(separator)[^1];

    public static void SetColorTransparent(IText txtGo, Color currColor) => txtGo.Color = new(currColor.R, currColor.G, currColor.B, 0);

    public static void SetArrayObjActive(SceneObject[] gos, bool active) => SetActive(active, gos);

    public static void SetActive(bool active, params SceneObject[] gos)
    {
        foreach (var go in gos)
            go.SetActive(active);
    }

    public static void Enable(bool active, params Component[] be)
    {
        foreach (var component in be)
            component.Enabled = active;
    }

    public static void SetGoArrayItemShow(SceneObject show, SceneObject[] hides)
    {
        if (show != null && !show.IsActive)
            show.SetActive(true);
        // The shown object may itself be in the list, since the comparison spares it. A null list
        // is accepted, but its entries must not be null. With show null, the whole list is hidden.
        foreach (var go in hides ?? [])
            if (go.IsActive && go != show)
                go.SetActive(false);
    }

    /// <summary>
    /// Vector3 is a struct, so these three return a changed copy and the caller's value stays as it
    /// was until the result is assigned.
    /// </summary>
    public static Vector3 SetPosX(Vector3 tsf, float value) => new(value, tsf.Y, tsf.Z);
    public static Vector3 SetPosY(Vector3 tsf, float value) => new(tsf.X, value, tsf.Z);
    public static Vector3 SetPosZ(Vector3 tsf, float value) => new(tsf.X, tsf.Y, value);

    public static void SetLocalPosX(Transform tsf, float value) => tsf.LocalPosition = SetPosX(tsf.LocalPosition, value);
    public static void SetLocalPosY(Transform tsf, float value) => tsf.LocalPosition = SetPosY(tsf.LocalPosition, value);
    public static void SetLocalPosZ(Transform tsf, float value) => tsf.LocalPosition = SetPosZ(tsf.LocalPosition, value);

    /// <summary>
    /// Reads all three angles, replaces one and writes them back together.
    /// </summary>
    public static void SetLocalRotX(Transform tsf, float value) => tsf.LocalEuler = SetPosX(tsf.LocalEuler, value);
    public static void SetLocalRotY(Transform tsf, float value) => tsf.LocalEuler = SetPosY(tsf.LocalEuler, value);
    public static void SetLocalRotZ(Transform tsf, float value) => tsf.LocalEuler = SetPosZ(tsf.LocalEuler, value);

    /// <summary>What isn't a UI rectangle stays, and gives zero.</summary>
    public static Vector2 SetAnchoredPosition(Transform tsf, Vector2 pos) => tsf is RectTransform rect ? rect.AnchoredPosition = pos : default;

    /// <summary>
    /// The other coordinate is read back and kept. The result is the assigned position, or zero for
    /// a plain transform.
    /// </summary>
    public static Vector2 SetAnchoredPositionX(Transform tsf, float posX) =>
        tsf is RectTransform rect ? rect.AnchoredPosition = new(posX, rect.AnchoredPosition.Y) : default;

    public static Vector2 SetAnchoredPositionY(Transform tsf, float posY) =>
        tsf is RectTransform rect ? rect.AnchoredPosition = new(rect.AnchoredPosition.X, posY) : default;

    public static T EnsureComponent<T>(Transform tsf) where T : Component => tsf.SceneObject.GetOrAdd<T>();

    /// <summary>
    /// Takes the one component that Get finds, whereas RemoveComponentsInChildren goes through all
    /// it finds below.
    /// </summary>
    public static void RemoveComponent<T>(Transform tsf) where T : Component => EngineObject.Destroy(tsf.Get<T>());

    public static void RemoveComponentImmediate<T>(Transform tsf) where T : Component => EngineObject.DestroyNow(tsf.Get<T>());

    public static void RemoveComponentsInChildren<T>(Transform tsf) where T : Component
    {
        foreach (var component in tsf.GetAllInChildren<T>())
            EngineObject.Destroy(component);
    }

    public static void AddRange<TKey, TValue>(this Dictionary<TKey, TValue> dic, Dictionary<TKey, TValue> newDic)
    {
        // Writing through the indexer lets the new value win where Add would throw: {1: a, 2: b}
        // with {2: c} becomes {1: a, 2: c}.
        foreach (var (key, value) in newDic)
            dic[key] = value;
    }

    public static void DestroyImmediate(SceneObject obj) => EngineObject.DestroyNow(obj);

    /// <summary>
    /// Adds the interval component if it is missing, so a repeated call just changes the time on
    /// the existing one.
    /// </summary>
    public static void SetIntervalTime(Button btn, float intervalTime = 0.5f) => EnsureComponent<IntervalButton>(btn.Transform).IntervalTime = intervalTime;

    public static void SetIntervalTime(Toggle toggle, float intervalTime = 0.5f) => EnsureComponent<IntervalToggle>(toggle.Transform).IntervalTime = intervalTime;
}
