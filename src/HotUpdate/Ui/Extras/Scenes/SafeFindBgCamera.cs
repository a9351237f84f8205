/// <summary>Switches the camera that clears the picture before all others.</summary>
public static class SafeFindBgCamera
{
    const string Name = "BgCamera";

    public static bool TryFindAndActivate(out SceneObject found) => TrySet(true, out found);

    public static bool TryFindAndDeactivate(out SceneObject found) => TrySet(false, out found);

    static bool TrySet(bool active, out SceneObject found)
    {
        // Inactive cameras are searched too, as the one to activate may be switched off, while
        // hidden objects of that name are passed over. Without a match the result is null.
        found = Scene.FindAll<Camera>(includeInactive: true).Find(c => c.Name == Name && (c.SceneObject.Flags & ObjectFlags.Hidden) == 0)?.SceneObject;
        if (found == null)
        {
            YLog.Warning($"[SafeFindBgCamera] Could not find {Name} in current scene.");
            return false;
        }
        // The message compares the wish with the present state, so it has to come before
        // SetActive. The result is true even if nothing changes.
        YLog.Debug("[SafeFindBgCamera] Found " + (active == found.ActiveSelf
            ? $"{Name} already {(active ? "active" : "inactive")}."
            : active ? $"inactive {Name}, activating..." : $"active {Name}, deactivating..."));
        found.SetActive(active);
        return true;
    }
}
