using System.Numerics;

namespace KivoroFramework;

/// <summary>An effect of the catalogue that flies out of something in a panel, once.</summary>
static class PanelBurst
{
    const float Small = 0.5f;

    public static void Play(string asset, Transform place) => AssetUtility.InstanceByAssetId(asset, made =>
    {
        if (made == null)
            return;
        if (place == null)
        {
            EngineObject.Destroy(made);
            return;
        }
        made.Transform.SetParent(place, keepWorld: false);
        made.Transform.LocalScale = new Vector3(Small);
        EngineObject.Destroy(made, made.Get<ClipPlayer>().Clip.Length);
    });
}
