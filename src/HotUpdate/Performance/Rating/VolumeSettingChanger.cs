namespace Script.Benchmark;

/// <summary>What a scene's volume does in each quality: colours always, glow from the upper half on.</summary>
public static class VolumeSettingChanger
{
    /// <param name="volume">Null for the scene's own.</param>
    public static void ModifyVolumeSettings(int level, PostVolume volume = null)
    {
        volume = volume.Alive() ?? Scene.FindFirst<PostVolume>();
        if (volume != null && volume.Profile != null)
            volume.Profile.Glows = level > 1;
    }
}
