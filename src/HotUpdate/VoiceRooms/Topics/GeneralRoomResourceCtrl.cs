/*
 * Loads and holds what seats are built from: three prefabs and a row of mask materials.
 * LoadResourceAsync and LoadResource fill the same fields, the first by awaiting one asset after
 * another, the second without yielding; one of them must have run before the seat controller
 * creates seats. Avatar frames are fetched on demand and handed to a callback. It all goes through
 * one pool, which OnDispose destroys.
 */
using System;
using System.IO;
using System.Threading.Tasks;

namespace VoiceRooms;

/// <summary>What all seats are made of. It goes with the room.</summary>
public class GeneralRoomResourceCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    const string Effects = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_voiceRoom/",
        HeadMask = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_voiceRoom/prefab/VoiceRoomHeadMask.prefab",
        SeatName = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/generalVoiceRoom/GeneralRoomSeatNameUI.prefab",
        SeatEmpty = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/generalVoiceRoom/GeneralRoomSeatEmptyUI.prefab";

    /// <summary>
    /// The materials are numbered from 100 to 110: order 0 takes Eff_M_StencilMask100 and order 10
    /// takes Eff_M_StencilMask110. Raising Masks needs a material file for the added number.
    /// </summary>
    const int FirstMask = 100, Masks = 11;

    readonly AssetHandleWrapperPool ahwp = new();

    public SceneObject goVoiceRoomHeadMask, SeatNameAsset, SeatEmptyAsset;

    /// <summary>By the seat's place on the screen.</summary>
    public Material[] aryHeadMat = [];

    public override void Init() { }

    public async Task LoadResourceAsync()
    {
        goVoiceRoomHeadMask = await Load<SceneObject>(HeadMask);
        SeatNameAsset = await Load<SceneObject>(SeatName);
        SeatEmptyAsset = await Load<SceneObject>(SeatEmpty);
        // Filled in a local array and handed over whole, so nobody sees a half-filled row while
        // the loads are still awaited.
        var masks = new Material[Masks];
        for (int i = 0; i < Masks; i++)
            masks[i] = await Load<Material>(MaskPath(i));
        aryHeadMat = masks;
    }

    /// <summary>
    /// Gives back an asset or throws with its path. A missing file therefore ends LoadResourceAsync
    /// at that point, with the fields before it already set.
    /// </summary>
    async Task<T> Load<T>(string path) where T : EngineObject => await ahwp.LoadUniAsset<T>(path) is { } found && found != null ? found : throw new FileNotFoundException(path);

    static string MaskPath(int order) => $"{Effects}mat/Eff_M_StencilMask{FirstMask + order}.mat";

    public void LoadResource()
    {
        (goVoiceRoomHeadMask, SeatNameAsset, SeatEmptyAsset) = (ahwp.LoadAssetSync<SceneObject>(HeadMask), ahwp.LoadAssetSync<SceneObject>(SeatName), ahwp.LoadAssetSync<SceneObject>(SeatEmpty));
        aryHeadMat = new Material[Masks];
        for (int i = 0; i < Masks; i++)
            aryHeadMat[i] = ahwp.LoadAssetSync<Material>(MaskPath(i));
    }

    /// <summary>
    /// For an id without a path the callback gets null before this method returns, so callers must
    /// have their own state ready before they call.
    /// </summary>
    public void LoadAvatarFrameAsync(string assetId, Action<SceneObject> callback)
    {
        if (AssetUtility.LoadAssetItemResourcePath(assetId) is { Length: > 0 } path)
            ahwp.LoadAssetAsync(path, callback);
        else
            callback(null);
    }

    public override void OnDispose() => ahwp.Destroy();
}
