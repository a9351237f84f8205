/*
 * Turns a user's outfit into a dressed model, and takes the model down again. SetAvatar looks for
 * the user's card in the room's cache, then, for the player's own id, in local data, and otherwise
 * asks the server; each way leads to CreateAvatarDress. That builds the model, and OnDressed
 * places it once its clothes are complete. BeginWait and EndWait tell the room's loading data
 * about the avatar, so a failure has to reach EndWait as well or the room goes on waiting.
 * DressLoadDone is also the sign that a model is wanted: Destroy clears it, and a late reply is
 * then dropped.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

// From somebody's outfit to a model that stands in the room.
public partial class CRoomAvatarView
{
    /// <summary>Makes the model. Null again once nobody wants one.</summary>
    public Action<Equipments, asset_user_info> DressLoadDone;

    asset_user_info _assetUserInfo;
    Equipments _Equipments;
    bool isAwaited;

    CRoomLoadingData Loading => World?.GetCRoomLoadingData(SpaceId);

    void BeginWait()
    {
        // Registers once at most. Without loading data isAwaited stays false, and EndWait has
        // nothing to report.
        if (isAwaited || Loading is not { } loading)
            return;
        isAwaited = true;
        loading.AddItem(UID);
    }

    /// <summary>The room waits no longer, with a model or without.</summary>
    void EndWait()
    {
        if (isAwaited)
            Loading?.Done(UID);
        isAwaited = false;
    }

    /// <summary>As its user is dressed; the server knows about others.</summary>
    public void SetAvatar(Transform parent)
    {
        DressLoadDone = CreateAvatarDress;
        var known = World.GetCRoomAvatarDataCatch(SpaceId);
        var card = known?.GetData(BussinessId);
        if (card == null && BussinessId == DataManager.GetMyUid())
        {
            if (!DataManager.TryGetAssetUserInfo(BussinessId, out card) || card == null)
            {
                EndWait();
                return;
            }
            known?.AddData(BussinessId, card);
        }
        if (card != null)
            CreateAvatarDress(card.GetEquipments(), card);
        else
            RequestUsers.Get(new() { userIds = BussinessId }, Dress, _ => EndWait());
    }

    void Dress(UsersInfoMsg reply)
    {
        // The reply may come after Destroy, or after another call has already made a model.
        if (DressLoadDone == null || avatar != null)
            return;
        var card = reply.user_profile_list?.Find(static u => u != null);
        if (card != null)
            World?.GetCRoomAvatarDataCatch(SpaceId)?.AddData(BussinessId, card);
        // A reply without a user passes two nulls on, and CreateAvatarDress then takes the default
        // outfit.
        DressLoadDone(card?.GetEquipments(), card);
    }

    public void SetAvatarWithEquipments(Equipments equipments, Transform parent)
    {
        DressLoadDone = CreateAvatarDress;
        // An empty card instead of null, because RefreshSleepState does nothing without one.
        CreateAvatarDress(equipments, new());
    }

    /// <summary>Without an outfit in the region's default one.</summary>
    public void CreateAvatarDress(Equipments equipments, asset_user_info card)
    {
        DT_DressUp outfit;
        if (equipments?.dress is { Count: > 0 })
        {
            outfit = GameUtility.CreateDressUp(GameUtility.Normal, equipments, false);
        }
        else
        {
            equipments = DataUtility.DefaultOutfit;
            outfit = GameUtility.CreateDefaultDressUp(GameUtility.Normal);
        }
        if (outfit == null)
            YLog.Error("CreateAvatarDress dt is null");
        if (outfit == null || RoomMgr.Instance.CurRoomWord is not { } world)
        {
            EndWait();
            return;
        }
        (_assetUserInfo, _Equipments) = (card, equipments);
        avatar?.SetDestroy(true);
        // The local keeps hold of this very model, so that Dressed can tell whether another has
        // taken its place since.
        var made = avatar = world.CreateAvatar<ET_Avatar>(outfit);
        if (made == null)
        {
            EndWait();
            return;
        }
        made.Person = BussinessId;
        var dress = made.GetCom<CM_DressUp>();
        dress.onDressUpComplete += Dressed;
        RoomUtil.SetFurnitureToRoot(made.Transform, SpaceId);

        void Dressed()
        {
            // Only the first completion leads to OnDressed; from then on StandAnew answers each
            // change of clothes. A model that was replaced meanwhile no longer equals avatar and
            // isn't placed.
            dress.onDressUpComplete -= Dressed;
            dress.onDressUpComplete += StandAnew;
            if (made == avatar)
                OnDressed();
        }
    }

    /// <summary>Special suits have a way to stand of their own.</summary>
    void StandAnew()
    {
        if (_defaultAnim != null)
            _defaultAnim.preAnimIndex = CRoomAvatarDefaultAnim.None;
    }

    void OnDressed()
    {
        // Comes before the test for a scene object, so that the room isn't held up by a model
        // without one.
        EndWait();
        if (Go is not { } shown)
            return;
        _isLoadAvatarDone = true;
        avatar.SetLayer("Player", true);
        shown.GetOrAdd<RoomPlayer>().Init(BussinessId, SpaceId);
        shown.Name = "RoomAvatar_" + BussinessId;
        RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
        StandSomewhere();
        // It shows on its seat.
        if (_data?.Info?.interacted_by is { Count: > 0 })
            Hide();
        (var told, OnAvatarViewLoadDone) = (OnAvatarViewLoadDone, null);
        // The field was emptied first, so a handler that registers again during the call is kept.
        told?.Invoke();
        shown.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Dresses it for what it does: things may have clothes of their own, as beds have.</summary>
    public void RefreshSleepState(string dressType)
    {
        // Both are set together in CreateAvatarDress. The card stays null for a user whom the
        // server's reply didn't contain, and such an avatar keeps its clothes.
        if (_Equipments == null || _assetUserInfo == null)
            return;
        if (Go is not { } shown)
        {
            YLog.Error("avatar is null in RefreshSleepState");
            return;
        }
        if (avatar.GetCom<CM_DressUp>() != null)
            avatar.RefreshDressUpData(GameUtility.CreateDressUp(dressType, _Equipments, false));
        shown.Transform.LocalScale = Vector3.One;
    }

    public override void Destroy()
    {
        DressLoadDone = null;
        Loading?.Forget(UID);
        // An EndWait that comes later then reports nothing for an avatar already forgotten.
        isAwaited = false;
        Messenger<string, string>.Broadcast(MsgType.DeleteFurnitureEntity, UID, SpaceId);
        // What it holds hangs on its model.
        List<(string, CHeldAnim)> things = [];
        // Gathered into a list first, so that stopping a thing can't disturb the walk through the
        // components.
        if (World is { EntityManager: not null } world)
            ECSUtil.All(world, things, nameof(CHeldAnim));
        foreach (var (_, thing) in things)
            if (thing.Holder == BussinessId)
                thing.Stop(true);
        avatar?.SetDestroy(true);
        avatar = null;
    }
}
