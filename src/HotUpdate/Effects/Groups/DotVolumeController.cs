/// <summary>Puts a post-processing record on a scene's volume.</summary>
public static class DotVolumeController
{
    public static void Apply(PostVolume volume, GlobalVolumeConfig to)
    {
        if (to == null || volume == null || volume.Profile == null)
            return;
        volume.Profile = to.Profile;
        volume.Transform.LocalPosition = to.Position;
        volume.Transform.LocalEuler = to.Rotation;
    }
}
