/*
 * Swaps the materials of the renderers below an object for see-through copies while the camera is
 * near, and back when it is far. RefreshRender collects the renderers as RendererMats, which do
 * the swapping; ShowTransparent then compares the distance with the state in Visable, switches
 * when they differ, and lowers the alpha frame by frame. The outline is a separate state,
 * isOutLine, which outlasts a refresh. Until a refresh has found a renderer, ShowTransparent does
 * nothing.
 */
using System;
using System.Collections.Generic;

namespace App.Modules.Common.Player;

/// <summary>Lets a thing fade when the camera comes too close to it, and puts an outline around it. Call <see cref="ShowTransparent"/> in every frame.</summary>
public sealed class ARTransparent(Shader translucent, Material outline) : IDisposable
{
    const float Near = 0.7f, Reach = 1, FadesASecond = 2;
    const string DitherAlpha = "_DitherAlpha", NoOutline = "UnderPlane";

    readonly List<RendererMats> allSkinnedMeshRenderers = [];
    SceneObject RootGameObject;
    float _transparentPercent = 1, _faddingValue;

    public event Action<float> OnAlphaChange;
    public event Action OnTransparentChange;

    /// <summary>Objects that stay as they are.</summary>
    public event Predicate<SceneObject> Exclude;

    public bool Visable { get; private set; } = true;
    public bool isOutLine { get; private set; }

    public Shader GetTransparentShader() => translucent;
    public Material GetOutlineMat() => outline;
    public float GetTransparentPer() => _transparentPercent;
    /// <summary>
    /// The percent is only ever 1 or 0, so this turns true when the fade begins, not when it ends.
    /// </summary>
    public bool GetIsTransparent() => _transparentPercent < 0.1f;

    /// <summary>Looks anew at what is drawn below the object.</summary>
    public void RefreshRender(SceneObject root)
    {
        if (root == null)
            return;
        RootGameObject = root;
        // The old renderers get their own materials back before anything is read, since otherwise
        // copies or the outline could be taken for originals.
        Dispose();
        foreach (var renderer in root.GetAllInChildren<Renderer>(true))
        {
            // With several handlers, only the answer of the last one counts; with none, nothing is
            // excluded.
            if (Exclude?.Invoke(renderer.SceneObject) == true)
                continue;
            var mats = new RendererMats(renderer);
            allSkinnedMeshRenderers.Add(mats);
            if (Visable)
                continue;
            mats.EnableTranslucent(translucent);
            mats.SetAlpha(_faddingValue);
        }
        if (isOutLine)
            Outline();
    }

    /// <param name="disPer">How far the camera is, in parts of the distance at which it is too close.</param>
    public void ShowTransparent(float disPer)
    {
        if (allSkinnedMeshRenderers.Count == 0)
            return;
        // Far begins at 1.7: 1.8 - 0.7 is at least 1, while 1.5 - 0.7 is not.
        bool isFar = disPer - Near >= Reach;
        if (isFar != Visable)
        {
            Visable = isFar;
            _transparentPercent = isFar ? 1 : 0;
            _faddingValue = isFar ? 0 : 1;
            if (isFar)
                SetOriginalMaterial();
            else
                ShowRender();
        }
        if (_faddingValue <= 0)
            return;
        // A fade takes half a second: from 1, a frame of 0.1 seconds leaves 0.8. At 0 the check
        // above ends the work until the next switch.
        _faddingValue = MathF.Max(_faddingValue - FadesASecond * Time.Delta, 0);
        UpdateTransparentPercent(_faddingValue);
    }

    void ShowRender()
    {
        if (allSkinnedMeshRenderers.Find(r => r.Render == null) is { } lost)
        {
            YLog.Error("lost object:" + lost.Name);
            // Visable is already false here, so the refresh itself makes the new renderers
            // see-through, and the loop below changes nothing more on them.
            RefreshRender(RootGameObject);
        }
        foreach (var renderer in allSkinnedMeshRenderers)
            renderer.EnableTranslucent(translucent);
        OnTransparentChange?.Invoke();
    }

    void SetOriginalMaterial()
    {
        foreach (var renderer in allSkinnedMeshRenderers)
            renderer.DisableTranslucent();
        OnTransparentChange?.Invoke();
        UpdateTransparentPercent(1);
    }

    public void UpdateTransparentPercent(float transparentPercent)
    {
        foreach (var renderer in allSkinnedMeshRenderers)
            renderer.SetAlpha(transparentPercent);
        if (isOutLine)
            outline.SetFloat(DitherAlpha, _transparentPercent);
        OnAlphaChange?.Invoke(transparentPercent);
    }

    public void ShowOutLine()
    {
        if (isOutLine || outline == null)
            return;
        isOutLine = true;
        Outline();
        outline.SetFloat(DitherAlpha, 1);
    }

    void Outline()
    {
        foreach (var renderer in allSkinnedMeshRenderers)
            if (renderer.Render != null && renderer.Render.SceneObject.Tag != NoOutline)
                renderer.AddOutLine(outline);
    }

    public void ShowOutLineByColor(Color color)
    {
        ShowOutLine();
        outline.SetColor("_OutlineColor", color);
    }

    public void HideOutLine()
    {
        isOutLine = false;
        foreach (var renderer in allSkinnedMeshRenderers)
            renderer.RemoveOutLine();
    }

    /// <summary>
    /// Not final: the flags and the root stay, so RefreshRender can fill the list again.
    /// </summary>
    public void Dispose()
    {
        foreach (var renderer in allSkinnedMeshRenderers)
            renderer.Dispose();
        allSkinnedMeshRenderers.Clear();
    }
}
