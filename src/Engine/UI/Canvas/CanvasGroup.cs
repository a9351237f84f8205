namespace Engine;

/// <summary>Fades everything below it together, and can keep the pointer off.</summary>
public sealed class CanvasGroup : Behaviour
{
    [Authored] float alpha = 1;
    [Authored] bool interactable = true;

    /// <summary>Counts up when any group lets controls react or stops them.</summary>
    internal static int Revision { get; private set; }

    /// <summary>Controls below react.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            Revision++;
        }
    }

    /// <summary>The pointer can hit what lies below.</summary>
    public bool BlocksRaycasts = true;

    /// <summary>What lies below still catches the pointer, but hears nothing of it, and looks as before: it is on its way out.</summary>
    [Runtime] public bool IsInert;

    /// <summary>Groups further up don't count for what lies below.</summary>
    public bool IgnoreParentGroups;

    public float Alpha
    {
        get => alpha;
        set => alpha = System.Math.Clamp(value, 0, 1);
    }

    void OnEnable() => Revision++;

    void OnDisable() => Revision++;

    internal static bool IsInertAt(Transform at)
    {
        for (var t = at; t is not null; t = t.Parent)
            if (t.Owner.Get<CanvasGroup>() is { IsInert: true })
                return true;
        return false;
    }

    /// <summary>Whether every group that counts here lets controls react.</summary>
    internal static bool AllowsInteraction(Transform at)
    {
        for (var t = at; t is not null; t = t.Parent)
            if (t.Owner.Get<CanvasGroup>() is { Enabled: true } group)
            {
                if (!group.Interactable)
                    return false;
                if (group.IgnoreParentGroups)
                    return true;
            }
        return true;
    }
}
