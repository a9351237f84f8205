using System.Collections.Generic;

/// <summary>One kind of thing that an avatar does in a room.</summary>
public abstract class CAbsRoomAnim(string uid) : RoomBaseComponent(uid)
{
    protected CRoomAvatarView _avatarView;
    protected CRoomAvatarData _avatarData;
    protected CRoomAvatarAnim _avatarAnim;
    protected CRoomAvatar _avatar;
    protected CAvatarTransform _avatarTransform;

    /// <summary>What others began, with its asset: its sound is heard for one round.</summary>
    protected readonly Dictionary<string, string> _syncAssetList = [];

    /// <summary>What is used or played now.</summary>
    protected string _curUid = "";

    /// <summary>Null while it plays nothing.</summary>
    public SkillGraph TruAnimGraph { get; set; }

    public override void InitParam()
    {
        _avatar = World.GetCRoomAvatar(BussinessId, SpaceId);
        _avatarView = World.GetCRoomAvatarView(BussinessId, SpaceId);
        _avatarData = World.GetCRoomAvatarData(BussinessId, SpaceId);
        _avatarAnim = World.GetCRoomAvatarAnim(BussinessId, SpaceId);
        _avatarTransform = World.GetCAvatarTransform(BussinessId, SpaceId);
    }

    public override bool IsComplete() =>
        _avatar?.IsComplete() == true && _avatarAnim?.IsComplete() == true && _avatarData?.IsComplete() == true
            && _avatarView?.IsComplete() == true;

    public virtual int GetTotalAnimCount() => TruAnimGraph?.skillTimelines.Count ?? 0;

    public void HearOnce(string id, string assetId)
    {
        if (id != _curUid)
            _syncAssetList.TryAdd(id, assetId);
    }

    /// <summary>Onto a seat, say.</summary>
    public void SetAvatarParent(Transform avatar, Transform parent, CRoomAvatarView view)
    {
        avatar.KillTweens();
        avatar.SetParent(parent);
        avatar.LocalPosition = default;
        view.SetRotation(parent.Rotation);
        if (avatar.LocalScale.LengthSquared() < 1e-10f)
            avatar.LocalScale = System.Numerics.Vector3.One;
    }
}
