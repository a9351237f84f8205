/*
 * Keeps lists of targets, each with a value for the light look and one for the dark, and writes
 * the one that fits isDark. A change through IsDark is stored, applied to the lists and then
 * announced by OnThemeChanged; SetLight, SetDark and Toggle take the same way. Start applies the
 * stored look without announcing it, unless applyOnStart is off.
 */
using System;
using System.Collections.Generic;

/// <summary>Switches what a template lists between a light and a dark look.</summary>
public class ThemedComponent : Behaviour
{
    /// <summary>
    /// Apply chooses the value and Put writes it. A new kind of target needs a subclass with its
    /// own Put, a list, and a line in the component's Apply.
    /// </summary>
    [Serializable]
    public abstract class Themed<TTarget, TValue>(TValue light, TValue dark) where TTarget : EngineObject
    {
        public TTarget Target;
        public TValue Light = light, Dark = dark;

        protected abstract void Put(TValue value);

        public void Apply(bool isDark)
        {
            // An entry without a target is skipped, so Put can use Target unchecked.
            if (Target != null)
                Put(isDark ? Dark : Light);
        }
    }

    [Serializable]
    public class ImageConfig() : Themed<Image, Sprite>(null, null)
    {
        protected override void Put(Sprite value) => Target.Sprite = value;
    }

    [Serializable]
    public class RawImageConfig() : Themed<RawImage, Texture>(null, null)
    {
        protected override void Put(Texture value) => Target.Texture = value;
    }

    /// <summary>
    /// The defaults are the reverse of those in TMPColorConfig, so new entries of both kinds
    /// contrast in either look.
    /// </summary>
    [Serializable]
    public class ColorConfig() : Themed<Graphic, Color>(Color.White, Color.Black)
    {
        protected override void Put(Color value) => Target.Color = value;
    }

    [Serializable]
    public class TMPColorConfig() : Themed<Label, Color>(Color.Black, Color.White)
    {
        protected override void Put(Color value) => Target.Color = value;
    }

    [Serializable]
    public class ActiveConfig() : Themed<SceneObject, bool>(true, false)
    {
        protected override void Put(bool value) => Target.SetActive(value);
    }

    [Serializable]
    public class AlphaConfig() : Themed<CanvasGroup, float>(1, 1)
    {
        protected override void Put(float value) => Target.Alpha = value;
    }

    [Authored] bool isDark;
    public bool applyOnStart = true;
    public List<ImageConfig> images = [];
    public List<RawImageConfig> rawImages = [];
    public List<ColorConfig> colors = [];
    public List<TMPColorConfig> tmpColors = [];
    public List<ActiveConfig> actives = [];
    public List<AlphaConfig> alphas = [];

    [Runtime] public Action<bool> OnThemeChanged;

    public bool IsDark
    {
        get => isDark;
        set
        {
            // Setting the same look again neither writes nor announces anything; after a change to
            // the lists, call Apply directly.
            if (isDark == value)
                return;
            // Apply reads the field, so it is set first; listeners run last and find the targets
            // already switched.
            isDark = value;
            Apply();
            OnThemeChanged?.Invoke(value);
        }
    }

    public void SetLight() => IsDark = false;

    public void SetDark() => IsDark = true;

    public void Toggle() => IsDark = !IsDark;

    public void Apply()
    {
        images.ForEach(c => c.Apply(isDark));
        rawImages.ForEach(c => c.Apply(isDark));
        colors.ForEach(c => c.Apply(isDark));
        tmpColors.ForEach(c => c.Apply(isDark));
        actives.ForEach(c => c.Apply(isDark));
        alphas.ForEach(c => c.Apply(isDark));
    }

    void Start()
    {
        if (applyOnStart)
            Apply();
    }
}
