using System;
using System.Linq;
using AssetCfg;
using Framework;

namespace VoiceRooms;

// Idling, gestures and what is held up.
public partial class GeneralRoomAvatarCtrl
{
    const string Board = "DisplayBoard";
    const float UsualRatio = 1.5f;

    /// <summary>Counts what they were asked to do: what loads for an earlier wish comes too late.</summary>
    int wishes;

    CM_AvatarSequenceSkillPlayController Player => m_avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    public void PlayIdle(bool clear)
    {
        var model = GeneralRoomMdu.Model;
        model.randomIdleIndex = (model.randomIdleIndex + 1) % aryAnimIdleKey.Length;
        if (!IsThere)
            return;
        if (m_avatar.GetIsWearT0Suit())
            PlayT0SuitIdle();
        else if (model.GetAssetIdByKey(aryAnimIdleKey[model.randomIdleIndex]) is { Length: > 0 } asset)
            PlayProp(asset, "0", null, clear, false, true);
    }

    public void PlayT0SuitIdle()
    {
        if (m_avatar.GetIsWearT0Suit() && m_avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var idle))
            PlaySuit(idle.assetId, idle.nodeIds.FirstOrDefault(), -1, null);
    }

    public void PlayT0SuitAppear()
    {
        if (!IsThere || !m_avatar.GetIsWearT0Suit())
            return;
        if (m_avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var spawn))
            PlaySuit(spawn.assetId, spawn.nodeIds.FirstOrDefault(), 1, Show);
        else
            Show();

        void Show() => m_avatar.Transform.LocalScale = Vector3.One;
    }

    void PlaySuit(string asset, string node, int rounds, Action then)
    {
        int mine = ++wishes;
        m_avatar.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(asset, model =>
        {
            if (mine != wishes || !IsThere)
                return;
            if (model != null)
            {
                m_avatar.PlaySkillTimeline(asset, node, false, rounds, 0, -1, 1);
                ApplyStencil();
            }
            then?.Invoke();
        });
    }

    /// <summary>Anything that avatars do, with a picture where the thing shows one. Nothing while they dress: the seat lets them go on afterwards.</summary>
    public void PlayProp(string assetId, string nodeId, string url, bool isClear, bool isHideProp, bool isLoop, Action loadComplete = null, Action playComplete = null)
    {
        if (!IsThere || string.IsNullOrEmpty(assetId))
            return;
        if (AssetConfig<AssetConfArtItem>.Get(assetId) == null)
        {
            YLog.Warning("Nobody knows how to do " + assetId);
            return;
        }
        int mine = ++wishes;
        string user = Uid;
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new(assetId, nodeId, SequenceSkillType.Resident, 0, data: url == null ? null : new PhotoParams { UserContentImage = url, AssetId = assetId }));
        Player.PreLoad(sequence, "", _ =>
        {
            if (mine != wishes || user != Uid || !IsThere || !Dress.isDressUpComplete)
                return;
            Player.OnResidentCreateCallback = loadComplete;
            Player.OnResidentFinishCallback = playComplete;
            Player.Play(sequence, "", AudioSession.Test, false, isClear, isLoop, ShowOffLoopType.VoiceOneAndLoopPR, true, false, isHideProp, true);
            ApplyStencil();
            DealWithProp(assetId);
        }, null, 0);
    }

    public void PublishPlay(string assetId, string nodeId, string url)
    {
        PlayProp(assetId, nodeId, url, true, false, true);
        GeneralRoomMdu.CtrlGroup.NetCtrl.RequestPlayerUpdatePlacardProp(assetId, url);
    }

    public void DealWithProp(string assetId)
    {
        const int seated = 1, held = 2;
        var row = AssetConfig<AssetConfArtItem>.Get(assetId);
        m_avatar.Transform.LocalEuler = new(0, row?.State.RotationY ?? 0, 0);
        if (Player.showOffProp.entity is not ET_AnimatedThing thing)
            return;
        switch (thing.AnimatedData)
        {
            case DT_PhotoBoard { PhotoBoardParams: { } photo }:
                photo.showoffId = Uid;
                break;
            case DT_PhotoFrame { PhotoFrameParams: { } photo }:
                photo.showoffId = Uid;
                break;
            default:
                return;
        }
        thing.AnimatedData.Component.onSkinComplete += () =>
        {
            if (!IsThere)
                return;
            // Others are part of the avatar's own movement.
            if (row?.AnimType is seated or held)
            {
                (thing as ET_PhotoBoard)?.GetCom<CM_PhotoBoard>().PlayAni(m_avatar, (ET_PhotoBoard)thing, null);
                (thing as ET_PhotoFrame)?.GetCom<CM_PhotoFrame>().PlayAni(m_avatar, (ET_PhotoFrame)thing, null);
            }
            ApplyStencil();
        };
    }

    /// <summary>Somebody wants to see what they hold up from near.</summary>
    public bool OnClickProp()
    {
        var (asset, picture) = GetClickObj() switch
        {
            PhotoBoard board => (board.GetAssetId(), board.GetContent()),
            PhotoFrame frame => (frame.GetAssetId(), frame.GetContent()),
            _ => default,
        };
        if (asset == null)
            return false;
        if (!string.IsNullOrEmpty(picture))
            GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.SendPlacardPreview(picture, Uid, GetPreviewImgRatio(asset));
        return true;
    }

    public Furniture GetClickObj()
    {
        if (!IsThere || Camera.Main == null)
            return null;
        foreach (var hit in Physics.RaycastAll(Camera.Main.ScreenRay(Input.PointerPosition)))
            if (hit.Collider.SceneObject.Tag == Board && hit.Collider.GetInParents<Furniture>(true).Alive() is { } thing && thing.Transform.IsBelow(m_avatar.Transform))
                return thing;
        return null;
    }

    public float GetPreviewImgRatio(string assetId) =>
        AssetConfig<PrivateRoomItem>.Get(assetId) is { ContentHeight: > 0 } row ? row.ContentWidth / (float)row.ContentHeight : UsualRatio;
}
