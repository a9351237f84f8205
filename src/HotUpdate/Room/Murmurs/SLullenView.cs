/*
 * Starts the load of a murmur's picture and, in the same pass, looks for the highest body at rest.
 * OnUpdate then puts that height into the static Height, which SRoomLullen hands to the camera,
 * while SRoomLullen's queues wait for the Texture set here.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Fetches the murmurs' pictures, and sees how high they are piled.</summary>
public class SLullenView : RoomSystemBase
{
    const string Pictures = "Assets/GameRes/Room/Murmurs/";
    const float Resting = 1, Floor = 1.8f;

    readonly Action<string, CLullen, CLullenView> look;
    float highest;

    public SLullenView(WorldBase world) : base(world) => look = Look;

    static SLullenView() => TestReset.Register(static () => Height = 0);

    /// <summary>Of the pile; 0 for one that needs no scrolling.</summary>
    public static float Height { get; private set; }

    public override void InitComponnentTypes() => _componenttypes = [nameof(CLullen), nameof(CLullenView)];

    public override void OnUpdate(ComponentGroup group)
    {
        highest = 0;
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, look);
        // A highest body at 2.5 gives 0.7; up to 1.8 it stays 0.
        Height = MathF.Max(highest - Floor, 0);
    }

    void Look(string uid, CLullen lullen, CLullenView view)
    {
        if (view.AssetId == null && lullen.Data?.AssetId is { Length: > 0 } asset)
        {
            // Set before the load begins, so the next frames don't ask for the same picture again.
            view.AssetId = asset;
            ResourcesMgr.LoadAssetInCurrentModule<Texture2D>(Pictures + asset + ".png", picture => view.Texture = picture);
        }
        // One that still falls or bounces would make the height jump.
        if (view.MonoItem != null && MathF.Abs(view.MonoItem.Body.Velocity.Y) < Resting)
            highest = MathF.Max(highest, view.MonoItem.Body.Position.Y);
    }
}
