/*
 * Loads the seagull, flies it in and out along the paths of its prefab, plays its animations and
 * reports taps on it. Init starts the load, and ShowNpc and HideNpc wait for it; the fly methods
 * return at once when there is no seagull yet. Follow does the flying: it sets the cart on a path
 * and waits until the end is reached or another flight has begun. The counter flights is shared by
 * Follow, FlyIn and HideNpc, and whoever finds it changed after an await leaves the seagull alone.
 * OnUpdate moves the bubble, keeps the flying animation going and looks for taps.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Boot.Module.Floating.MVC.Model;

/// <summary>The seagull: it comes flying, sits down by the lantern, has something to say, and leaves.</summary>
public partial class FloatingNpcCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public const string NpcAssetId = "250530113021103100006710";
    const string Fly = "fly", Turn = "turn", Idle = "idle", Notice = "notice", Speak = "speak", Come = "come", Go = "go";
    const float Reach = 100;

    /// <summary>Told when somebody taps it.</summary>
    public readonly Signal<Transform> OnClickNpc = new();

    /// <summary>Only the last flight ends as it should: whoever had sent it elsewhere before has changed their mind.</summary>
    int flights;
    int _layerMask;
    /// <summary>
    /// isFlying holds only for a flight that is seen, and lets OnUpdate restart the animation.
    /// </summary>
    bool isLoading, isFlying, isNpcFlyOut;
    PathCart cart;

    /// <summary>Null until it is there.</summary>
    public SceneObject NpcObj { get; private set; }
    public Transform NpcMod { get; private set; }
    public WaypointPath[] NpcPath { get; private set; } = [];

    public Transform GetNpcHead() => NpcMod == null ? null : NpcMod.FindDeep("HeadPoint");

    /// <summary>It has flown away, and hasn't come back.</summary>
    public bool IsNpcFlyOut() => isNpcFlyOut;

    public override void Init()
    {
        _layerMask = Layers.Mask("Collider");
        Life.Hear<SceneObject>(MsgType.FloatingCreatBoatGo, _ => Load());
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, _ => DestroyMessage());
        Life.Hear<bool>(MsgType.FloatingCameraStatusChanged, isTop => ShowBubble(!isTop));
        Load();
    }

    void Load()
    {
        // Init and the message about a created boat both come here; one seagull is enough.
        if (NpcObj != null || isLoading)
            return;
        isLoading = true;
        var layer = FloatingMdu.FloatingBoatMgr.Transform.FindDeep("ObjLayer");
        FloatingBoatMgr.InstantiateByAssetId(NpcAssetId, layer, E_ResLoadType.Async, made =>
        {
            // Reset before the null check, so that after a failed load the next message can try
            // again.
            isLoading = false;
            if (made == null)
                return;
            // The controller ended while the asset was loading. OnDispose had no object to destroy
            // then, so it is done here.
            if (Life.HasEnded)
            {
                EngineObject.Destroy(made);
                return;
            }
            (NpcObj, NpcMod, NpcPath) = (made, made.Transform.Find("npc_mod"), [.. made.Transform.Find("npc_path").SceneObject.GetAllInChildren<WaypointPath>()]);
            // Invisible by its size until ShowNpc or FlyIn sets it to one; the object itself stays
            // active.
            NpcMod.LocalScale = default;
        });
    }

    Task UntilLoaded() => Life.Until(() => NpcMod != null, int.MaxValue);

    public async Task ShowNpc()
    {
        await UntilLoaded();
        NpcMod.LocalScale = System.Numerics.Vector3.One;
    }

    public void HideNpc()
    {
        // Counted at once, not after loading: a flight under way is given up now, and a flight
        // that begins during the wait cancels the hiding.
        int flight = ++flights;
        Life.Play(async () =>
        {
            await UntilLoaded();
            if (flight == flights)
                Hide();
        });
    }

    void Hide()
    {
        NpcMod.LocalScale = default;
        isFlying = false;
        // Otherwise the cart would go on along the path with the invisible seagull.
        if (cart != null)
            cart.Speed = 0;
    }

    /// <param name="route">Which way it comes; -1 for any.</param>
    /// <param name="speed">The largest number there is lets it sit there at once.</param>
    public Task PlayAnimaFlyIn(int route, float speed, bool vibrate) => FlyIn(route, speed, vibrate, Idle);

    /// <summary>It waves when it has come.</summary>
    public Task PlayAnimaFlyInWithNotice(int route, float speed, bool vibrate) => FlyIn(route, speed, vibrate, Notice);

    async Task FlyIn(int route, float speed, bool vibrate, string then)
    {
        // Doesn't wait for loading; awaiting ShowNpc first does.
        if (NpcMod == null || Life.HasEnded)
            return;
        NpcMod.LocalScale = System.Numerics.Vector3.One;
        var ways = Ways(Come);
        if (vibrate)
            Life.After(FloatingConst.DelayPlayVibrate, () => VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthTwoForMedium));
        // With three ways, route 7 becomes 2 and -1 picks one at random. The prefab needs at least
        // one path whose name begins with "come". The flying sound swells from 0 to 1 as it gets
        // nearer.
        if (!await Follow(ways[route == -1 ? Random.Shared.Next(ways.Count) : Math.Clamp(route, 0, ways.Count - 1)], speed, near => near))
            return;
        isNpcFlyOut = false;
        // Turning takes time too. If another flight or HideNpc comes meanwhile, the last animation
        // mustn't replace theirs.
        int flight = flights;
        await PlayAnimaByStateName(Turn);
        if (flight == flights)
            Play(then);
    }

    public async Task PlayAnimaFlyOut(float speed)
    {
        // Comes before the check, so the bubble goes whether or not there is a seagull.
        HideMessage();
        if (NpcMod == null)
            return;
        var ways = Ways(Go);
        // The sound fades from 1 to 0. When another flight took over, the seagull is neither
        // hidden nor marked as flown out.
        if (!await Follow(ways[Random.Shared.Next(ways.Count)], speed, near => 1 - near))
            return;
        Hide();
        isNpcFlyOut = true;
    }

    List<WaypointPath> Ways(string name) => [.. NpcPath.Where(p => p.Name.StartsWith(name, StringComparison.Ordinal))];

    /// <returns>False when another flight has begun meanwhile.</returns>
    async Task<bool> Follow(WaypointPath path, float speed, Func<float, float> volume)
    {
        // Raising the number makes a Follow that is still waiting return false.
        int flight = ++flights;
        if (cart == null)
            cart = NpcMod.SceneObject.GetOrAdd<PathCart>();
        (cart.Path, cart.Position, cart.Speed) = (path, 0, speed);
        // At float.MaxValue it just appears at the end of the path, without flying animation or
        // sound.
        bool isSeen = isFlying = speed < float.MaxValue;
        if (isSeen)
        {
            Play(Fly);
            Ctrls.FloatingSoundCtrl.PlayNpcFlySound();
        }
        await Life.Until(() =>
        {
            if (flight != flights)
                return true;
            // The share of the way: 5 of a length of 20 gives 0.25, which is a volume of 0.25
            // coming and 0.75 going.
            float way = cart.Position / path.Length;
            if (isSeen)
                Ctrls.FloatingSoundCtrl.SetNpcVolume(volume(way));
            return way >= 1;
        }, int.MaxValue);
        // The animation flag and the sound belong to the newer flight by now, so they are left as
        // they are.
        if (flight != flights)
            return false;
        isFlying = false;
        Ctrls.FloatingSoundCtrl.StopNpcFlySound();
        return true;
    }

    public void PlayAnimaIdle() => Play(Idle);

    public void PlayAnimaNotice() => Play(Notice);

    public void PlayAnimaSpeak() => Play(Speak);

    void Play(string state)
    {
        if (NpcMod != null && NpcMod.Get<Animator>() is { } animator)
            animator.Play(state, 0, 0);
    }

    /// <summary>Until it has played once.</summary>
    public async Task PlayAnimaByStateName(string state)
    {
        if (NpcMod == null || NpcMod.Get<Animator>() is not { } animator)
            return;
        animator.Play(state, 0, 0);
        // Also ends when another state has taken over or the animator is gone; otherwise the
        // caller would wait for an end that doesn't come.
        await Life.Until(() => animator == null || !animator.GetState().Is(state) || animator.GetState().NormalizedTime >= 1, int.MaxValue);
    }

    public override void OnUpdate()
    {
        if (NpcMod == null)
            return;
        StayWithSeagull();
        // Whatever covered the page has let the animator begin anew.
        if (isFlying && !NpcMod.Get<Animator>().GetState().Is(Fly))
            Play(Fly);
        // A press on the UI, such as on the bubble, doesn't count as a tap on the seagull. The ray
        // may hit other things in the same layer, hence IsBelow.
        if (Input.IsPointerPressed && !RaycastUtility.IsPointerOverUIObject()
            && Physics.Raycast(FloatingMdu.Camera.ScreenRay(Input.PointerPosition), out var hit, Reach, _layerMask) && hit.Collider.Transform.IsBelow(NpcMod))
            OnClickNpc.Invoke(NpcMod);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        // The bubble hangs under the UI's Layer3, not under the seagull, so destroying NpcObj
        // wouldn't remove it.
        DestroyMessage();
        if (NpcObj != null)
            EngineObject.Destroy(NpcObj);
        (NpcObj, NpcMod, NpcPath) = (null, null, []);
    }
}
