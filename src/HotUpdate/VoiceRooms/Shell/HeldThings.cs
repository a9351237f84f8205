using System;
using System.Linq;
using AssetCfg;

namespace VoiceRooms;

/// <summary>What people in a voice room do for as long as they like, and the photos that they hold up.</summary>
static class HeldThings
{
    const string Board = "DisplayBoard";
    const float UsualRatio = 1.5f;
    const int Seated = 1, Held = 2;

    /// <param name="url">Of the picture on it, where it shows one.</param>
    public static ShowOffSequence Sequence(string assetId, string nodeId, string url)
    {
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new(assetId, nodeId, SequenceSkillType.Resident, 0, data: url == null ? null : new PhotoParams { UserContentImage = url, AssetId = assetId }));
        return sequence;
    }

    /// <summary>Others pass.</summary>
    public static bool Lasts(string assetId) => AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType is Seated or Held;

    /// <summary>Turns whoever begins with it as it wants, and lets a photo's frame move along.</summary>
    /// <param name="loaded">When the thing has come.</param>
    public static void DealWithProp(ET_Avatar avatar, string assetId, string uid, Action loaded)
    {
        avatar.Transform.LocalEuler = new(0, AssetConfig<AssetConfArtItem>.Get(assetId)?.State.RotationY ?? 0, 0);
        if (avatar.RequireCom<CM_AvatarSequenceSkillPlayController>().showOffProp.entity is not ET_AnimatedThing thing)
            return;
        switch (thing.AnimatedData)
        {
            case DT_PhotoBoard { PhotoBoardParams: { } photo }:
                photo.showoffId = uid;
                break;
            case DT_PhotoFrame { PhotoFrameParams: { } photo }:
                photo.showoffId = uid;
                break;
            default:
                return;
        }
        thing.AnimatedData.Component.onSkinComplete += () =>
        {
            if (avatar.data.isDestroy)
                return;
            // Others are part of the avatar's own movement.
            if (Lasts(assetId))
            {
                (thing as ET_PhotoBoard)?.GetCom<CM_PhotoBoard>().PlayAni(avatar, (ET_PhotoBoard)thing, null);
                (thing as ET_PhotoFrame)?.GetCom<CM_PhotoFrame>().PlayAni(avatar, (ET_PhotoFrame)thing, null);
            }
            loaded?.Invoke();
        };
    }

    /// <summary>The photo under the finger, if that is in somebody's hands.</summary>
    public static Furniture GetClickObj(ET_Avatar avatar) => Camera.Main is { } camera
        ? Physics.RaycastAll(camera.ScreenRay(Input.PointerPosition)).Where(static hit => hit.Collider.SceneObject.Tag == Board).Select(static hit => hit.Collider.GetInParents<Furniture>(true))
            .FirstOrDefault(thing => thing != null && thing.Transform.IsBelow(avatar.Transform))
        : null;

    /// <summary>Somebody wants to see it from near.</summary>
    public static bool Preview(Furniture touched, string uid, VoiceRoomManager room)
    {
        var (asset, picture) = touched switch
        {
            PhotoBoard board => (board.GetAssetId(), board.GetContent()),
            PhotoFrame frame => (frame.GetAssetId(), frame.GetContent()),
            _ => default,
        };
        if (asset == null)
            return false;
        if (!string.IsNullOrEmpty(picture))
            room?.SendPlacardPreview(picture, uid, GetPreviewImgRatio(asset));
        return true;
    }

    public static float GetPreviewImgRatio(string assetId) => AssetConfig<PrivateRoomItem>.Get(assetId) is { ContentHeight: > 0 } row ? row.ContentWidth / (float)row.ContentHeight : UsualRatio;
}
