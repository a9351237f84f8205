/*
 * Places the two chat avatars so that their bounds touch, and sizes the camera's picture to hold
 * both. AutoSet runs one pass through Adjust, which chooses each side's object, measures, places
 * and resizes; LateUpdate then repeats the pass for a short while. The two Side records carry
 * bounds and animation ids from pass to pass, so an unchanged animation is measured again only
 * once its bounds are cleared. The size is also left in PrivateChatMgr, where ChatCameraMgr reads
 * it for its own moves. AutoSetForCommon and SetRotation are static and touch none of this state.
 */
using System;
using System.Numerics;
using AssetCfg;
using Cfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Puts the avatars, or what they sit on, side by side, and widens the picture until both fit.</summary>
public class ChatAutoAdjust : Behaviour
{
    public enum GoType { Prop, Avatar, Held }

    sealed class Side(bool isLeft)
    {
        public readonly bool IsLeft = isLeft;
        public SceneObject Go;
        public GoType Type;
        public string CurrSitStateHeldAnimAssetId, LastSitStateHeldAnimAssetId, CurrMainAnimAssetId, LastMainAnimAssetId;
        public Bounds Bounds;

        /// <summary>
        /// Looked up on each use, so a replaced view is picked up. The friend sits left, the user
        /// right.
        /// </summary>
        public ChatAvatarView View => IsLeft ? PrivateChatViewMgr.Instance.friendAvatarView : PrivateChatViewMgr.Instance.myAvatarView;
    }

    public const float CameraSizeMin = 4.24f, CameraSizeMax = 8;
    const float Step = 0.2f;

    /// <summary>While they sit down they grow wider.</summary>
    const float Settling = 0.6f, Again = 0.12f;

    static ChatAutoAdjust current;

    readonly Side _left = new(true), _right = new(false);
    Camera chatCamera;
    /// <summary>
    /// Seconds of repeated passes still to go, and seconds since the last pass. LateUpdate idles
    /// once the first is zero or less.
    /// </summary>
    float _settling, _sinceMeasured;

    void Awake() => current = this;

    void LateUpdate()
    {
        if (_settling <= 0)
            return;
        _settling -= Time.Delta;
        _sinceMeasured += Time.Delta;
        // At 60 frames a second this lets a pass through every eighth frame, after about 0.13
        // seconds.
        if (_sinceMeasured < Again)
            return;
        // Measure would otherwise keep the old bounds, since the animation id stays the same while
        // the avatar's shape changes.
        _left.Bounds.Size = _right.Bounds.Size = Vector3.Zero;
        Adjust();
    }

    /// <summary>Of the chat that shows, if any does.</summary>
    public static void AutoSetCurrent()
    {
        if (current != null && current.IsLive)
            current.AutoSet();
    }

    /// <summary>A new chat in the same scene measures anew.</summary>
    public void Forget()
    {
        foreach (var side in new[] { _left, _right })
        {
            (side.Go, side.Bounds) = (null, default);
            side.CurrSitStateHeldAnimAssetId = side.LastSitStateHeldAnimAssetId = side.CurrMainAnimAssetId = side.LastMainAnimAssetId = null;
        }
        _settling = 0;
    }

    public void AutoSet()
    {
        // Set before Adjust, which puts it back to zero when there is nothing to place; the other
        // order would keep LateUpdate repeating.
        _settling = Settling;
        Adjust();
    }

    void Adjust()
    {
        _sinceMeasured = 0;
        if (!Prepare())
        {
            _settling = 0;
            return;
        }
        Measure(_left);
        Measure(_right);
        PrivateChatUtilities.Log($"_boundsLeft: {_left.Bounds}, _boundsRight: {_right.Bounds}");
        PlaceSideBySide(_left.Go, ref _left.Bounds, _right.Go, ref _right.Bounds);
        var total = new Bounds();
        total.Include(_left.Bounds);
        total.Include(_right.Bounds);
        // Size is the full extent, so this leaves a margin of 0.1 on each side.
        total.Size += new Vector3(0.2f);
        PrivateChatUtilities.Log($"_boundsLeft: {_left.Bounds}, _boundsRight: {_right.Bounds}, _totalBounds: {total}");
        float size = SizeFor(total, chatCamera.Aspect);
        PrivateChatMgr.Instance.LastCameraSizeOfAnim = size;
        var cameras = ChatCameraMgr.Ins;
        // The configured size is a lower limit, so small avatars don't zoom the picture in past
        // it. The history view keeps its own size.
        if (cameras != null && cameras.CurrentChatCameraType != ChatCameraType.ViewChatRecords)
            cameras.SetSize(Math.Max(size, cameras.GetCurrentConfSize()));
    }

    /// <summary>
    /// An orthographic size is half the visible height, so half the width is divided by the aspect
    /// to compare. The result is rounded down to a step and one step is added: a total 4 wide and 9
    /// high at aspect 0.5 needs 4.5, which becomes 4.4 + 0.2 = 4.6. Above CameraSizeMax the clamp
    /// wins, even if the avatars don't fit.
    /// </summary>
    internal static float SizeFor(Bounds total, float aspect)
    {
        float needed = Math.Max(total.Size.Y / 2, total.Size.X / 2 / aspect);
        return Math.Clamp(MathF.Floor(needed / Step) * Step + Step, CameraSizeMin, CameraSizeMax);
    }

    /// <summary>
    /// True only if at least one side has a prop or a held animation. On false the caller places
    /// nothing and ends the repeated passes.
    /// </summary>
    bool Prepare()
    {
        chatCamera = Camera.Main;
        if (chatCamera == null || ChatActionCtrlMgr.Instance.TogetherCtrl?.prop != null
            || PrivateChatMgr.Instance.PrivateChatStateMachine is null or { CurrentStateType: PrivateChatStateMachine.StateType.LoadAvatarState })
            return false;
        if (_left.View == null || _right.View == null)
            return false;
        Find(_left);
        Find(_right);
        if (_left.Type != GoType.Avatar || _right.Type != GoType.Avatar)
            return true;
        // Two plain avatars aren't spaced here; their positions are left to the trap manager if
        // there is one.
        if (PrivateChatTrapMgr.Instance.Alive() is { } traps)
            traps.ResetAllHumanPos();
        return false;
    }

    /// <summary>
    /// Chooses what to move: the model of a running sit or state prop, otherwise the avatar's
    /// parent. The animation id stays empty for a plain avatar, and Measure relies on that.
    /// </summary>
    static void Find(Side side)
    {
        side.LastSitStateHeldAnimAssetId = side.CurrSitStateHeldAnimAssetId;
        (side.Go, side.Type, side.CurrSitStateHeldAnimAssetId) = (null, GoType.Avatar, "");
        var view = side.View;
        // Only the first running controller counts, in the order pose, state, showoff. A pose that
        // isn't a sit or state hides a state running beneath it.
        ChatActionCtrlBase playing = view.PoseCtrl.IsRunning ? view.PoseCtrl : view.StateCtrl.IsRunning ? view.StateCtrl : view.EchoShowoffCtrl.IsRunning ? view.EchoShowoffCtrl : null;
        if (playing != null && ChatAnimHelper.IsSitOrState(playing.prop) && view.Player?.GetSkillGraphGroup(playing.CurrentEventInfo.AssetId) is { } model && model != null)
        {
            (side.Go, side.Type, side.CurrSitStateHeldAnimAssetId) = (model.SceneObject, GoType.Prop, playing.CurrentEventInfo.AssetId);
            if (Posture(playing.prop.AssetConf) is { } posture)
            {
                var before = side.Go.Transform.Position;
                // Only the depth comes from the table; PlaceSideBySide sets X afterwards.
                side.Go.Transform.Position = before with { Z = posture.OffsetZ };
                PrivateChatUtilities.Log($"{side.Go.Name} position changed from {before} to {side.Go.Transform.Position}");
            }
        }
        if (side.Go != null)
            return;
        side.Go = view.AvatarParentGo;
        if (view.GetOnePlayingHeldAssetId() is { Length: > 0 } held)
            (side.Type, side.CurrSitStateHeldAnimAssetId) = (GoType.Held, held);
    }

    static void Measure(Side side)
    {
        side.LastMainAnimAssetId = side.CurrMainAnimAssetId;
        side.CurrMainAnimAssetId = side.CurrSitStateHeldAnimAssetId != "" ? side.CurrSitStateHeldAnimAssetId : side.View.GetOnePlayingSingleAnimAssetId();
        // A size of zero means not measured yet or cleared by LateUpdate, and forces a measurement
        // even for the same animation.
        if (side.CurrMainAnimAssetId == side.LastMainAnimAssetId && side.Bounds.Size != Vector3.Zero)
            return;
        side.View.Avatar.RecalculateBounds();
        // These are the avatar's bounds even when the object to be moved is a prop.
        side.Bounds = side.View.Avatar.GetBounds();
    }

    /// <summary>They touch, and the middle of both is the scene's.</summary>
    internal static void PlaceSideBySide(SceneObject left, ref Bounds leftBounds, SceneObject right, ref Bounds rightBounds)
    {
        // Each centre moves by half the other's width. With widths 2 and 1 the centres land at
        // -0.5 and 1, so the left spans -1.5 to 0.5 and the right 0.5 to 1.5: they meet at 0.5 and
        // the pair is centred on 0.
        float leftHalf = leftBounds.Size.X / 2, rightHalf = rightBounds.Size.X / 2;
        leftBounds.Center = leftBounds.Center with { X = -rightHalf };
        rightBounds.Center = rightBounds.Center with { X = leftHalf };
        left.Transform.Position = left.Transform.Position with { X = -rightHalf };
        right.Transform.Position = right.Transform.Position with { X = leftHalf };
    }

    /// <summary>The simpler way, for the page that shows backgrounds.</summary>
    public static void AutoSetForCommon(ET_Avatar left, AvatarAnimPlayer leftPlayer, ET_Avatar right, AvatarAnimPlayer rightPlayer)
    {
        var (leftGo, leftNeedsRoom) = Look(left, leftPlayer);
        var (rightGo, rightNeedsRoom) = Look(right, rightPlayer);
        if (leftGo == null || rightGo == null)
            return;
        // One side needing room is enough to space both; otherwise both return to their parents'
        // origins.
        if (leftNeedsRoom || rightNeedsRoom)
        {
            var (leftBounds, rightBounds) = (left.GetBounds(), right.GetBounds());
            PlaceSideBySide(leftGo, ref leftBounds, rightGo, ref rightBounds);
            return;
        }
        leftGo.Transform.LocalIdentity();
        rightGo.Transform.LocalIdentity();

        static (SceneObject, bool) Look(ET_Avatar avatar, AvatarAnimPlayer player)
        {
            if (avatar == null || player == null)
                return (null, false);
            if (player.AvatarSeatStateAnimGo != null)
                return (player.AvatarSeatStateAnimGo, true);
            return (avatar.SceneObject, ChatAnimHelper.GetAssetConf(player.CurrentAnimAssetId)?.AnimType == 2);
        }
    }

    static PostureData Posture(AssetConfArtItem row) => DataManager.Instance.InteractTableModel?.GetDataByPid(row.PropertyId, out PostureData found) == true ? found : null;

    /// <summary>Turns a seat or a thing towards the other avatar.</summary>
    public static void SetRotation(SceneObject prop, AssetConfArtItem row, bool left)
    {
        // Without a posture row the two sides mirror each other, 20 degrees either way from 180.
        int own = row.Im?.RotationY ?? 0, direction = Posture(row) is { } posture ? (left ? posture.DirectionL : posture.DirectionR) : left ? 160 : 200;
        // Reset first, so that repeated calls don't add up. Both turns are about Y: an own angle
        // of 30 and a direction of 160 give 190.
        prop.Transform.Rotation = Quaternion.Identity;
        prop.Transform.Turn(new Vector3(0, own, 0));
        prop.Transform.Turn(new Vector3(0, direction, 0));
        PrivateChatUtilities.Log($"{prop.Name} rotate by RESET then {own} then by {direction}");
    }
}
