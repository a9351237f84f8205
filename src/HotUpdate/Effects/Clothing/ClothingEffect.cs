/*
 * Puts a RenderTag on each mesh below the avatar and registers with ClothingPass, which draws what
 * is tagged. Show starts this, LateUpdate repeats Follow while something is shown, and Hide undoes
 * both.
 */
using System.Collections.Generic;

/// <summary>Keeps an effect on all that its avatar wears, whatever it puts on or takes off meanwhile.</summary>
public class ClothingEffect : Behaviour
{
    readonly List<RenderTag> tags = [];

    /// <summary>Null for none.</summary>
    public string Shown { get; private set; }

    public void Show(string tagName)
    {
        // Takes off tags with the former name and ends the registration, which would otherwise be
        // held twice.
        Hide();
        Shown = tagName;
        ClothingPass.Begin(this);
        Follow();
    }

    public void Hide()
    {
        if (Shown == null)
            return;
        Shown = null;
        ClothingPass.End(this);
        foreach (var tag in tags)
            TakeOff(tag);
        tags.Clear();
    }

    void Follow()
    {
        // Clothes that have left the avatar lose their tag, so they don't carry the effect along.
        tags.RemoveAll(tag =>
        {
            if (tag != null && tag.Transform.IsBelow(Transform))
                return false;
            TakeOff(tag);
            return true;
        });
        foreach (var renderer in GetAllInChildren<Renderer>(true))
        {
            if (renderer is not (SkinnedRenderer or MeshRenderer) || renderer.Get<RenderTag>() != null)
                continue;
            var tag = renderer.SceneObject.Add<RenderTag>();
            tag.tagName = Shown;
            // The tag holds its default name until the line above, so the layer is written again
            // for the new one.
            tag.Refresh();
            tags.Add(tag);
        }
    }

    static void TakeOff(RenderTag tag)
    {
        if (tag == null)
            return;
        // A hidden one isn't told that it ends.
        tag.Clear();
        DestroyNow(tag);
    }

    void LateUpdate()
    {
        if (Shown != null)
            Follow();
    }

    void OnDestroy() => Hide();
}
