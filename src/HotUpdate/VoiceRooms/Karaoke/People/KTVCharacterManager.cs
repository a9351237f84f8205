/*
 * Holds the stage's root, the one singer on it and the shared microphone. Init builds the root,
 * loads the three controllers and puts the microphone there, switched off. CreateCharacter
 * replaces the singer; when the new one is dressed, LoadComplete hands over the controllers, lets
 * it grow and only then gives it the microphone. Loading and growing take time, so their callbacks
 * first check that their singer is still the present one.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Base.Protobuf;

namespace VoiceRooms;

/// <summary>The one singer, the place where they stand, and the microphone that goes from hand to hand.</summary>
public class KTVCharacterManager(KTVCore core)
{
    const string TestFolder = "Assets/IncludeRes/ExportBundle/sc_ktv/";
    const float SmallStage = 0.714f, Scaling = 0.5f;

    readonly AssetHandleWrapperPool ahwPool = new();
    AnimatorController animOverrideCtrl_BlendTree, animOverrideCtrlHead, animOverrideCtrlMic;
    Transform m_goPlayerRoot;
    HeldMicrophone m_goMic;

    public KTVCharacter Character { get; private set; }

    public bool IsInited { get; private set; }

    public async Task Init()
    {
        // Made before the first await, so a singer has a parent even while the controllers load.
        m_goPlayerRoot = new SceneObject("PlayerRoot").Transform;
        core.World.SetWorldParent(m_goPlayerRoot.SceneObject);
        (m_goPlayerRoot.LocalPosition, m_goPlayerRoot.LocalEuler, m_goPlayerRoot.LocalScale) = (Vector3.Zero, new(0, 180, 0), new(SmallStage));
        animOverrideCtrl_BlendTree = await Load("anim_ktv_body_clip", "anim/KTVbody_BlendTree.controller");
        animOverrideCtrlHead = await Load("anim_ktv_head_clip", "anim/KTVhead_BlendTree.controller");
        animOverrideCtrlMic = await Load("anim_ktv_mic_clip", "anim/KTVmic_BlendTree.controller");
        // The karaoke can end during the loading. IsInited then stays false and no microphone is
        // made.
        if (core.Life.HasEnded)
            return;
        // With no path or no instance m_goMic stays null, which its users check for.
        if (PathOf("mod_ktv_mic", "mic/prefab/QV_zt_microphone_rig.prefab") is { Length: > 0 } path && ResourcesMgr.InstantiateSync(path) is { } microphone && microphone != null)
        {
            microphone.Transform.SetParent(m_goPlayerRoot, false);
            m_goMic = microphone.GetOrAdd<HeldMicrophone>();
            microphone.GetOrAdd<Animator>().Controller = animOverrideCtrlMic;
            microphone.SetActive(false);
        }
        IsInited = true;
    }

    string PathOf(string key, string test) => KTVCore.IsTest ? TestFolder + test : core.DataMgr.GetAssetPathByKey(key);

    /// <summary>Without it the singer stands still.</summary>
    async Task<AnimatorController> Load(string key, string test)
    {
        // Asked before each load, so after the end the remaining ones return at once.
        if (core.Life.HasEnded)
            return null;
        if (PathOf(key, test) is { Length: > 0 } path)
            return await ahwPool.LoadUniAsset<AnimatorController>(path);
        YLog.Warning("The karaoke has no " + key);
        return null;
    }

    /// <param name="userInfo">None for a try with the user's own looks.</param>
    /// <param name="loaded">When the singer is dressed, but not seen yet.</param>
    public void CreateCharacter(UserInfo userInfo, Action loaded)
    {
        // The old singer goes first, and with it the plate, through the broadcast.
        DestroyCharacter();
        // Character is set before Init, because the callback compares it with singer.
        var singer = Character = new(core, userInfo?.Uid ?? "9527", userInfo?.NickName ?? "9527");
        singer.Init(core.World, userInfo?.DressDataGzip, m_goPlayerRoot, () =>
        {
            // A singer replaced while loading must not touch the stage of the next one.
            if (Character != singer || core.Life.HasEnded)
                return;
            loaded?.Invoke();
            LoadComplete();
        });
    }

    void LoadComplete()
    {
        var singer = Character;
        // The controllers have to be in place before Appear ends and asks for the state "ready".
        SwitchBodyAnimator(core.KTVStateController.useBlendTree);
        if (m_goMic != null && core.KTVStateController.useBlendTree)
            singer.SetMicAnimator(m_goMic.Get<Animator>());
        singer.Appear(() =>
        {
            // Growing takes 0.3 seconds, in which the singer can be replaced. The microphone would
            // otherwise go to the wrong hand.
            if (Character != singer)
                return;
            if (m_goMic != null)
            {
                // The hand comes before the switching on: OnEnable places the microphone at once,
                // so it never shows at its old place.
                m_goMic.Hand = singer.Hand;
                m_goMic.SceneObject.SetActive(true);
            }
            // Starts after the microphone is on, since its animator may be in the list and should
            // begin with the others.
            singer.PlayAnimForce(nameof(KTVCharacter.AnimState.ready));
        });
        core.MapMgr.CurMap?.CamController.SwitchTarget(singer.Avatar.Transform);
    }

    public void DestroyCharacter()
    {
        // The microphone hangs on the root, not on the singer, and would be left in the air.
        m_goMic.Alive()?.SceneObject.SetActive(false);
        // The camera lets go of the singer before the avatar is destroyed.
        core.MapMgr.CurMap?.CamController.LookAtPlace(m_goPlayerRoot);
        Character?.Destroy();
        Character = null;
        // Comes after Character is null, so that listeners see an empty stage.
        Messenger.Broadcast(MsgType.KTVEnterGame);
    }

    /// <summary>Without blending body and head have only the poses of their clothes.</summary>
    public void SwitchBodyAnimator(bool useBlendTree) => Character?.SetBodyAnimator(useBlendTree ? animOverrideCtrl_BlendTree : null, useBlendTree ? animOverrideCtrlHead : null);

    /// <summary>Small before and after the song.</summary>
    public void SetPlayerRootScale(float scale)
    {
        if (m_goPlayerRoot == null)
            return;
        // Ends an earlier scaling, or two would pull at the same root.
        Tween.KillAll(m_goPlayerRoot);
        m_goPlayerRoot.TweenScale(scale, Scaling);
    }

    public void Destroy()
    {
        Character?.Destroy();
        Character = null;
        ahwPool.Destroy();
        IsInited = false;
        if (m_goPlayerRoot != null)
            EngineObject.Destroy(m_goPlayerRoot.SceneObject);
    }
}

/// <summary>Is where the hand is, whatever the singer does with it.</summary>
[UpdateOrder(-90)]
public class HeldMicrophone : Behaviour
{
    [Runtime] public Transform Hand;

    void OnEnable() => LateUpdate();

    void LateUpdate()
    {
        // Takes position and rotation, not the scale.
        if (Hand != null)
            Transform.Place(Hand.Position, Hand.Rotation);
    }
}
