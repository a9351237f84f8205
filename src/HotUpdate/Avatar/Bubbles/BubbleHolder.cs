/*
 * Keeps the bubbles of one avatar on a shared canvas and drives them every frame. The constructor
 * builds the objects below the avatar's root and registers OnUpdate; UpdateContent then matches
 * the bubbles to the wanted list, reusing, making or hiding them. On each update the canvas is
 * scaled first, then each bubble places itself by asking this class, as its provider, for pivot
 * and camera. Subclasses decide which class serves a type and where the pivot lies. Dispose ends
 * the registration, and OnUpdate calls it once the objects are gone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.Modules.Common.Player.Bubble;

namespace App.Modules.Common.Player;

/// <summary>The bubbles above one avatar, one of each kind. Those not wanted now are kept, hidden.</summary>
public abstract class BubbleHolder : IBubbleProvider, IDisposable
{
    protected readonly List<IBubble> _bubbles = [];
    protected SceneObject m_GameObjet, m_BubbleCanvas;

    const float Smallest = 0.75f, Largest = 1.1f;

    readonly SceneObject root;
    /// <summary>
    /// The canvas template's own scale, read once; StayReadable starts from it each time, so its
    /// corrections don't add up.
    /// </summary>
    readonly float usualScale;

    public Camera CurrCamera { get; set; }

    protected BubbleHolder(SceneObject root)
    {
        this.root = root;
        m_GameObjet = new SceneObject("bubble");
        m_GameObjet.Transform.SetParent(root.Transform, keepWorld: false);
        m_BubbleCanvas = ResourcesMgr.InstantiateSync(BubbleConfig.PlayerBubblePath);
        m_BubbleCanvas.Transform.SetParent(m_GameObjet.Transform, keepWorld: false);
        usualScale = m_BubbleCanvas.Transform.LocalScale.X;
        // Comes last, so that the first update finds the objects made. The registration lasts
        // until Dispose.
        AppEntry.RegisterUpdate(OnUpdate);
    }

    public void UpdateContent(List<BubbleInfo> bubbleData)
    {
        // Bubbles that a subclass reports through Stays are left as they are, even when the new
        // list doesn't name them.
        foreach (var bubble in _bubbles)
            if (!Stays(bubble) && !bubbleData.Exists(d => d.BubbleType == bubble.BubbleType))
                bubble.Hide(true);
        foreach (var info in bubbleData)
        {
            // Two entries of one type share a bubble, and the later one's content remains. A type
            // without a bubble here is skipped, and asked for again at the next update.
            var bubble = _bubbles.Find(b => b.BubbleType == info.BubbleType) ?? Add(info.BubbleType);
            bubble?.UpdateContent(info);
            bubble?.Show(true);
        }
    }

    IBubble Add(BubbleType type)
    {
        var bubble = CreateBubbleByType(type);
        if (bubble == null)
            return null;
        // Runs Init before the type is set, so a bubble can't read BubbleType there; Made sees it
        // complete.
        bubble.Create(this);
        bubble.BubbleType = type;
        Made(bubble);
        _bubbles.Add(bubble);
        return bubble;
    }

    /// <summary>Null for kinds that don't appear here.</summary>
    protected abstract BaseBubble CreateBubbleByType(BubbleType type);

    protected virtual void Made(BaseBubble bubble) { }

    protected virtual bool Stays(IBubble bubble) => false;

    void OnUpdate()
    {
        // They went with their avatar.
        if (m_GameObjet == null)
        {
            // Also takes this method off the update list, so it isn't called again.
            Dispose();
            return;
        }
        StayReadable();
        foreach (var bubble in _bubbles)
            bubble.OnUpdate();
    }

    /// <summary>The bubbles grow and shrink with their avatar only within limits.</summary>
    void StayReadable()
    {
        var camera = CurrCamera == null ? Camera.Main : CurrCamera;
        if (camera == null)
            return;
        float unit = ScreenScale.UnitAt(camera, ScreenScale.Depth(camera, root.Transform.Position) - 1);
        // With a unit of 2 the limits are 1.5 and 2.2, so a usual scale of 1 is raised to 1.5 and
        // one of 2 is left alone.
        m_BubbleCanvas.Transform.LocalScale = new(Math.Clamp(usualScale, Smallest * unit, Largest * unit));
    }

    public SceneObject GetRoot() => root;
    public SceneObject GetBubbleRoot() => m_GameObjet;
    public SceneObject GetBubbleCanvas() => m_BubbleCanvas;
    public abstract Vector3 GetBubblePivot();
    public Camera GetCurrCamera() => CurrCamera;

    public void Dispose()
    {
        // Stops the updates before the bubbles go. A second call finds an empty list and no
        // object, and the canvas goes with its parent.
        AppEntry.UnRegisterUpdate(OnUpdate);
        foreach (var bubble in _bubbles)
            bubble.Dispose();
        _bubbles.Clear();
        if (m_GameObjet != null)
            EngineObject.Destroy(m_GameObjet);
        m_GameObjet = null;
    }
}
