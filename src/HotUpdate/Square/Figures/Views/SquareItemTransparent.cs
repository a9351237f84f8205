/*
 * Drives the dither alpha of an avatar's renderers through their property blocks and switches
 * effect renderers off outright. RefreshRender has to run once with a root that isn't null before
 * ShowTransparent does anything, since it builds the list that hiding and restoring both walk.
 * ShowTransparent flips the state and starts a tween, whose Step stores each value, applies it
 * while the avatar is transparent and passes it to OnAlphaChange. Restore only works while
 * _isTransparent is true, so the flag has to be cleared after it.
 */
using System;
using System.Collections.Generic;

/// <summary>Fades an avatar out and in. Its materials stay as they are.</summary>
public sealed class SquareItemTransparent : IDisposable
{
    const float Seconds = .5f, Gone = .1f;
    const string DitherAlpha = "_DitherAlpha";

    /// <summary>
    /// Matched as parts of a shader's name, case included, so "Custom/CommonEffect_Add" would count
    /// too.
    /// </summary>
    static readonly string[] effectShaders = ["CommonEffect", "VFX_particles_blend", "VFX_particles_add"];

    /// <param name="IsEffect">Hidden rather than faded.</param>
    readonly record struct Part(Renderer Renderer, bool IsEffect);

    public SceneObject RootObject;

    /// <summary>
    /// Holds renderers of all kinds, whatever its name says; null until the first RefreshRender.
    /// </summary>
    List<Part> allSkinnedMeshRenderers;
    bool _isTransparent;
    float _transparentPercent;
    Tween _tweener;

    /// <summary>1: all to be seen, 0: nothing.</summary>
    public event Action<float> OnAlphaChange;
    public event Action OnTransparentChange;

    public float GetTransparentPer() => _transparentPercent;
    public bool GetIsTransparent() => _transparentPercent < Gone;
    public void Init() => _transparentPercent = 0;

    /// <summary>Looks anew at what is drawn below the object.</summary>
    public void RefreshRender(SceneObject root)
    {
        if (root == null)
            return;
        // Walks the old list before it is replaced: a renderer that has left the object since
        // would otherwise keep its low alpha or stay switched off.
        Restore();
        allSkinnedMeshRenderers = [];
        foreach (var renderer in root.GetAllInChildren<Renderer>(true))
            allSkinnedMeshRenderers.Add(new(renderer, IsEffect(renderer)));
        if (_isTransparent)
            Hide(_transparentPercent);
    }

    static bool IsEffect(Renderer renderer)
    {
        // One matching material is enough to hide the whole renderer; missing materials and
        // shaders are passed over.
        foreach (var material in renderer.SharedMaterials)
            if (material != null && material.Shader != null && Array.Exists(effectShaders, material.Shader.Name.Contains))
                return true;
        return false;
    }

    void Hide(float alpha)
    {
        foreach (var (renderer, isEffect) in allSkinnedMeshRenderers)
            if (renderer == null)
                continue;
            else if (isEffect)
                renderer.SceneObject.SetActive(false);
            else
                SetAlpha(renderer, alpha);
    }

    /// <summary>Animated values of the renderer stay.</summary>
    static void SetAlpha(Renderer renderer, float alpha)
    {
        var block = renderer.GetProperties() ?? new();
        block.SetFloat(DitherAlpha, alpha);
        renderer.SetProperties(block);
    }

    void Restore()
    {
        if (!_isTransparent || allSkinnedMeshRenderers == null)
            return;
        foreach (var (renderer, isEffect) in allSkinnedMeshRenderers)
            if (renderer == null)
                continue;
            else if (isEffect)
                renderer.SceneObject.SetActive(true);
            else
                SetAlpha(renderer, 1);
    }

    public void ShowTransparent(bool enable)
    {
        if (allSkinnedMeshRenderers == null || enable == _isTransparent)
            return;
        if (enable)
        {
            // Things in their hands may have come since.
            RefreshRender(RootObject);
            // Set after RefreshRender, which would otherwise call Hide with the percent left over
            // from before.
            _isTransparent = true;
            Hide(_transparentPercent = 1);
        }
        else
        {
            // Restore needs _isTransparent still true. Once it is false, Step leaves the renderers
            // alone: they are back at alpha 1 at once, while the percent climbs from 0 to 1 for
            // the listeners.
            Restore();
            _isTransparent = false;
            foreach (var part in allSkinnedMeshRenderers)
                if (part.Renderer != null)
                    part.Renderer.CastsShadow = true;
        }
        OnTransparentChange?.Invoke();
        _tweener?.Kill();
        // Each run starts from a fixed end: turned back at .4, the percent still runs from 0 to 1.
        _tweener = Tween.Between(enable ? 1f : 0, enable ? 0f : 1, Seconds, Step);
    }

    void Step(float alpha)
    {
        _transparentPercent = alpha;
        if (_isTransparent)
            Hide(alpha);
        OnAlphaChange?.Invoke(alpha);
    }

    public void Dispose()
    {
        _tweener?.Kill();
        _tweener = null;
        // Comes before the flag is cleared and the list emptied, as it depends on both.
        Restore();
        _isTransparent = false;
        allSkinnedMeshRenderers?.Clear();
    }
}
