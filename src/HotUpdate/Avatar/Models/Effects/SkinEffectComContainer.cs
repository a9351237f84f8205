/*
 * Lists the parts of an effect by kind, so that SkinEffect can run through them without searching
 * each frame. GetCom empties the lists and walks the tree below its own transform; SkinEffect
 * calls it only when the effect came without this component.
 */
using System.Collections.Generic;

/// <summary>The moving parts of an effect, listed in its template.</summary>
public class SkinEffectComContainer : Behaviour
{
    public List<ParticleSystem> particleSystemList = [];
    public List<Animator> animatorList = [];
    public List<TrailRenderer> trailRenderers = [];
    public List<Renderer> renderers = [];

    public void GetCom()
    {
        // Emptied first, so that a repeated call doesn't list parts twice.
        particleSystemList.Clear();
        animatorList.Clear();
        trailRenderers.Clear();
        renderers.Clear();
        RecusionParticleSystemObject(Transform);
    }

    public void RecusionParticleSystemObject(Transform transform)
    {
        // Begins with the children: parts on the starting object itself aren't listed.
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i);
            Take(particleSystemList);
            Take(animatorList);
            Take(trailRenderers);
            Take(renderers);
            RecusionParticleSystemObject(child);

            void Take<T>(List<T> list) where T : Component
            {
                if (child.Get<T>() is { } part)
                    list.Add(part);
            }
        }
    }
}
