/*
 * Owns one avatar from its creation to its end and keeps it inside its seat's circle. Create makes
 * and places it at scale zero; LoadOk follows when it is dressed, applies the stencil and tells
 * the seat, and Appear lets it grow. Changing seats or clothes keeps the same avatar, and
 * Refresh2Default empties it for the next user. Most methods check IsThere first, since the avatar
 * may be missing or destroyed. The other part of the class, which plays animations, shares
 * m_avatar and wishes.
 */
using System;
using System.Numerics;
using Framework;

namespace VoiceRooms;

/// <summary>Somebody in their circle: how they come, what they wear, what they do.</summary>
public partial class GeneralRoomAvatarCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu), GeneralRoomPropAnimInterface
{
    const string PlayerLayerName = "Player";
    /// <summary>
    /// Each seat gets its own stencil value and two render queues: seat 3 has stencil 103 and queue
    /// 2601 + 6 = 2607.
    /// </summary>
    const int FirstStencil = 100, FirstQueue = 2601, InitialMask = 2008;
    const float Growing = 0.3f;

    static readonly string[] aryAnimIdleKey = ["anim_kivchat_idle01", "anim_kivchat_idle02", "anim_kivchat_idle03"];

    ET_Avatar m_avatar;
    LogicWorld m_world;
    SceneObject m_goPlayerRoot;
    bool isLoadDone;
    /// <summary>
    /// renderers is the count at the last ApplyStencil, by which MindProps notices additions.
    /// </summary>
    int seatIndex, renderers;

    /// <summary>Each time that they have dressed. Belongs to the seat on which they are.</summary>
    public Action ActionLoaded;

    /// <summary>Empty while nobody sits here.</summary>
    public string Uid = "";

    /// <summary>What they were last told to hold up or to do, on whichever seat; null until they have dressed.</summary>
    public string Shown;

    public ET_Avatar Avatar => m_avatar;

    CM_DressUp Dress => m_avatar.GetCom<CM_DressUp>();

    /// <summary>
    /// Also false for the control in GeneralRoomCtrlGroup, which never gets an avatar; its
    /// OnDispose therefore stops early.
    /// </summary>
    bool IsThere => m_avatar is { data.isDestroy: false } && m_avatar.SceneObject != null;

    public override void Init() => isLoadDone = false;

    public void Create(LogicWorld world, string uid, string gzip, SceneObject root, Action loaded, float rotationY)
    {
        (m_world, Uid, m_goPlayerRoot, ActionLoaded) = (world, uid, root, loaded);
        // Without clothing data the avatar is dressed from DataUtility's default instead, and the
        // same happens in Replace if the data can't be loaded.
        if (string.IsNullOrEmpty(gzip))
            CreateMine();
        else
            m_avatar = GameUtility.CreateAvatarImmediately(CompressUtility.GetEquipments(gzip, uid), world, LoadOk, Replace, null, InitialMask);
        Place(rotationY);

        // What they wear can't be had.
        void Replace()
        {
            // The failed avatar has to go before CreateMine overwrites m_avatar, the only
            // reference to it here. The new one has no parent, layer or components yet, hence
            // Place again.
            m_avatar.SetDestroy(true);
            CreateMine();
            Place(rotationY);
        }
    }

    void CreateMine()
    {
        m_avatar = m_world.CreateAvatar<ET_Avatar>(DataUtility.MakeMyDressUpWithDefault(), Vector3.Zero);
        // Dress looks in m_avatar, so this can only follow the assignment above.
        Dress.onDressUpComplete = LoadOk;
    }

    void Place(float rotationY)
    {
        m_avatar.Transform.SetParent(m_goPlayerRoot.Transform, false);
        m_avatar.SetLocalPosition(Vector3.Zero, true);
        m_avatar.RequireCom<CM_AvatarSkillPlayController>();
        m_avatar.RequireCom<CM_MouthVoice>();
        m_avatar.Transform.LocalEuler = new(0, rotationY, 0);
        m_avatar.SetLayer(PlayerLayerName, true);
        // Invisible until Appear or PlayT0SuitAppear, so nobody sees it undressed.
        m_avatar.Transform.LocalScale = Vector3.Zero;
    }

    /// <summary>
    /// Runs after each dressing, not just the first. Layer and stencil are set anew because clothes
    /// bring objects that weren't there when Place ran.
    /// </summary>
    public void LoadOk()
    {
        isLoadDone = true;
        m_avatar.SetLayer(PlayerLayerName, true);
        Dress.RefreshMouthVoiceLevel();
        ApplyStencil();
        ActionLoaded?.Invoke();
    }

    public void SetSeat(int seatOrder)
    {
        seatIndex = seatOrder;
        // Before the first dressing the seat is only remembered; LoadOk applies it.
        if (isLoadDone && IsThere)
            ApplyStencil();
    }

    /// <summary>On another seat, as they are.</summary>
    public void RefreshRoot(int seatOrder, SceneObject root)
    {
        if (!IsThere || root == null)
            return;
        // The local position, turn and scale stay, as the parent is changed without keeping the
        // place in the world.
        m_goPlayerRoot = root;
        m_avatar.Transform.SetParent(root.Transform, false);
        SetSeat(seatOrder);
    }

    public void RefreshDressUp(string uid, string gzip)
    {
        Uid = uid;
        var outfit = !string.IsNullOrEmpty(gzip) ? CompressUtility.GetEquipments(gzip, uid) : DataManager.IsMe(uid) ? DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments() : null;
        m_avatar.RefreshDressUpData(DataUtility.MakeDressUpWithDefault(outfit, true));
    }

    public void Refresh2Default()
    {
        (Uid, Shown) = ("", null);
        // Raised even if no avatar is there, so that a prop still loading for the one who left
        // can't appear on the next.
        wishes++;
        if (!IsThere)
            return;
        // The next one here holds nothing of theirs.
        Player.Clear(true, true, false, false);
        Dress.RefreshToDefaultDressUp();
    }

    public void Appear(Action callback)
    {
        // The callback comes in any case, so a caller waiting for it goes on.
        if (!IsThere)
        {
            callback?.Invoke();
            return;
        }
        var body = m_avatar.Transform;
        body.LocalScale = Vector3.Zero;
        // Grows from 0 to 1 in 0.3 seconds and calls back only at the end.
        Tween.To(() => body.LocalScale, v => body.LocalScale = v, Vector3.One, Growing).SetEase(Ease.OutCirc).SetTarget(m_avatar.SceneObject).OnComplete(() => callback?.Invoke());
    }

    /// <summary>
    /// Vanishes at once, without a tween, so the callback runs before this returns.
    /// </summary>
    public void Disappear(Action callback)
    {
        if (IsThere)
            m_avatar.Transform.LocalScale = Vector3.Zero;
        callback?.Invoke();
    }

    void ApplyStencil()
    {
        renderers = CountRenderers();
        SetStencilCompOnAllChildren(m_avatar.SceneObject, seatIndex);
    }

    int CountRenderers() => m_avatar.SceneObject.GetAllInChildren<Renderer>(true).Count;

    /// <summary>What they take up comes whenever it has loaded, and must not hang over the neighbour's circle.</summary>
    public void MindProps()
    {
        // Counting is enough to see that a prop has arrived, and spares setting materials on each
        // call.
        if (isLoadDone && IsThere && CountRenderers() != renderers)
            ApplyStencil();
    }

    public void SetStencilCompOnAllChildren(SceneObject figure, int seatOrder) =>
        SceneStencil.Set(figure, FirstStencil + seatOrder, CompareFunction.NotEqual, FirstQueue + 2 * seatOrder, seatOrder);

    public void RestoreStencilCompOnAllChildren(SceneObject figure) => SceneStencil.Clear(figure);

    public string GetUserId() => Uid;

    public override void OnDispose()
    {
        // Before the check, so that late loads find their wish outdated whatever became of the
        // avatar.
        wishes++;
        if (!IsThere)
            return;
        // The stencil is cleared while the figure still exists.
        RestoreStencilCompOnAllChildren(m_avatar.SceneObject);
        m_avatar.SetDestroy(true);
    }
}
