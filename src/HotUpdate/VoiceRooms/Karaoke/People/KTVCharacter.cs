/*
 * Builds the avatar of one singer and drives its animators, its mouth and its profile page. Init
 * creates it at scale zero; once the clothes are there or have failed, LoadOk wires mouth, body
 * and head and calls back. The manager then hands over the controllers and the microphone's
 * animator and calls Appear. PlayAnimation and PlayAnimForce send one state to the whole list of
 * animators, while UpdateAnimator moves the body alone. Before LoadOk, mouth and animators are
 * null and the list is empty, so calls that play something do nothing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static BusinessTrackHelper;

namespace VoiceRooms;

/// <summary>Who sings: an avatar whose mouth follows the notes, and whose body, head and microphone play the same states.</summary>
public class KTVCharacter(KTVCore core, string uid, string name)
{
    /// <summary>Some are names of animations.</summary>
    public enum AnimState { NoSet, High, Low, Normal, None, Singing, ready, start, end, over }

    const string PlayerLayerName = "Player", EarMonitor = "22101818484201010000011", SayHi = "message_chat_sayhi_from_kivkara";
    const int FirstMask = 2008;
    const float Fade = 0.75f, Growing = 0.3f, BetweenTaps = 0.5f, Far = 1000;

    readonly List<Animator> m_listAnimator = [];
    AnimState curAnimState;
    /// <summary>
    /// Minus infinity lets the first tap through at any time.
    /// </summary>
    double m_fPageTime = double.NegativeInfinity;
    /// <summary>
    /// Set by the first LoadOk, so that no second one adds the animators again.
    /// </summary>
    bool isWired;

    public ET_Avatar Avatar { get; private set; }
    public string Uid => uid;
    public string Name => name;
    public Animator bodyAnimator { get; private set; }
    public Animator headAnimator { get; private set; }
    public Animator micAnimator { get; private set; }
    public TalkingMouth Mouth { get; private set; }
    public IReadOnlyList<Animator> ListAnimator => m_listAnimator;

    /// <summary>Pitches by which <see cref="UpdateAnimator"/> chooses, and the last one.</summary>
    public float animVoiceLimit = 10, animLowLimit = 150, animHighLimit = 250, animStateNormalize;

    /// <summary>
    /// While set, UpdateAnimator leaves the body alone.
    /// </summary>
    public bool isPlayingChorus;

    /// <summary>
    /// Destroy leaves Avatar set, so the scene object itself is asked.
    /// </summary>
    public bool IsOnStage => Avatar is { SceneObject: var body } && body != null;

    /// <summary>The joint that holds the microphone.</summary>
    public Transform Hand => Avatar.Transform.FindDeep("Wrist_R_point");

    /// <param name="dressDataGzip">Null for whoever has no record: the user's own clothes.</param>
    public void Init(LogicWorld world, string dressDataGzip, Transform playerRoot, Action actionLoaded)
    {
        var outfit = dressDataGzip == null ? DataUtility.MakeMyDressUpWithDefault() : DataUtility.MakeDressUpWithDefault(dressDataGzip == "" ? new() : CompressUtility.GetEquipments(dressDataGzip, uid), true);
        // Whose clothes can't be had sings in plain ones.
        Avatar = GameUtility.CreateAvatarImmediately(outfit, world, () => LoadOk(actionLoaded), () => LoadOk(actionLoaded), null, FirstMask);
        Avatar.Transform.SetParent(playerRoot, false);
        Avatar.SetLocalPosition(Vector3.Zero, true);
        Avatar.RequireCom<CM_AvatarSkillPlayController>();
        Avatar.RequireCom<CM_MouthVoice>();
        Avatar.SetLayer(PlayerLayerName, true);
        // Nothing is to be seen until Appear lets it grow.
        Avatar.Transform.LocalScale = Vector3.Zero;
    }

    void LoadOk(Action then)
    {
        // Success and failure both lead here, and either may come after the avatar has been
        // destroyed.
        if (isWired || !IsOnStage)
            return;
        isWired = true;
        var dress = Avatar.GetCom<CM_DressUp>();
        // Set before the part is added, so that its completion is heard too. The direct call below
        // covers what is dressed already.
        dress.onDressUpComplete = Settle;
        dress.AddDressUpPart(EarMonitor);
        Settle();
        Mouth = dress.data.headTM.SceneObject.GetOrAdd<TalkingMouth>();
        Mouth.Ladder = new();
        bodyAnimator = Add(dress.data.bodyTM);
        headAnimator = Add(dress.data.headTM);
        // Comes last, because the manager's callback sets the controllers of body and head and
        // needs both animators.
        then();

        Animator Add(Transform part)
        {
            var animator = part.SceneObject.GetOrAdd<Animator>();
            m_listAnimator.Add(animator);
            return animator;
        }

        void Settle()
        {
            if (!IsOnStage)
                return;
            // Parts that came later need the layer as well, since the ray for taps looks only
            // there.
            Avatar.SetLayer(PlayerLayerName, true);
            dress.RefreshMouthVoiceLevel();
        }
    }

    public void SetBodyAnimator(AnimatorController body, AnimatorController head)
    {
        if (bodyAnimator != null)
            bodyAnimator.Controller = body;
        if (headAnimator != null)
            headAnimator.Controller = head;
    }

    public void SetMicAnimator(Animator animator)
    {
        // A second microphone is ignored, so the list never holds two.
        if (micAnimator != null)
            return;
        micAnimator = animator;
        m_listAnimator.Add(animator);
    }

    /// <param name="from">The part of the animation that is over already.</param>
    public void PlayAnimation(string state, float from = 0)
    {
        foreach (var animator in m_listAnimator)
            animator.CrossFade(state, Fade, normalizedTime: from);
    }

    public void PlayAnimForce(string state)
    {
        // No blending: each animator jumps to the start of the state, which brings body, head and
        // microphone into step.
        foreach (var animator in m_listAnimator)
            animator.Play(state, 0, 0);
    }

    /// <summary>What is too low for any shape of the mouth closes it, and leaves it to the animation.</summary>
    public void PlaySalsa(float value)
    {
        // There is no mouth before the clothes have loaded. A value equal to the first trigger
        // already speaks.
        if (Mouth == null)
            return;
        if (value < Mouth.Ladder.Triggers[0])
            Mouth.Stop();
        else
            Mouth.Speak(value);
    }

    /// <summary>
    /// The body's state stands for the whole singer. Without a body the answer is no.
    /// </summary>
    bool Plays(params ReadOnlySpan<string> states) => bodyAnimator != null && states.Contains(bodyAnimator.GetState().Name);

    public bool IsInWaitSalsa() => Plays("start", "over");

    /// <summary>
    /// Differs from IsInWaitSalsa only in "end", which counts here and not there.
    /// </summary>
    public bool IsInWaitAnim() => Plays("start", "end", "over");

    public void Appear(Action then)
    {
        // Off the stage the callback is not called either.
        if (!IsOnStage)
            return;
        Avatar.Transform.LocalScale = Vector3.Zero;
        Avatar.Transform.TweenScale(1, Growing).SetEase(Ease.OutCirc).OnComplete(then);
    }

    public void Destroy() => Avatar?.SetDestroy(true);

    public void UpdateInputForProfilePage()
    {
        // A press at 10.0 seconds shuts out others until 10.5. The time is noted before the ray is
        // cast, so a press that misses counts too.
        if (!Input.IsPointerPressed || Time.Now - m_fPageTime < BetweenTaps || !IsOnStage)
            return;
        m_fPageTime = Time.Now;
        // A press on the interface doesn't reach the stage, and what is hit must belong to this
        // avatar, not merely to the player layer.
        if (Camera.Main is { } camera && !HandleUIClick() && Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Far, Layers.Mask(PlayerLayerName)) && hit.Collider.Transform.IsBelow(Avatar.Transform))
            ShowPage();
    }

    public void ShowPage()
    {
        if (core.DataMgr.roomIntoInfo?.RoomInfo is not { } room)
            return;
        EventSystem.Answer();
        core.NetMgr.UserData.GetUserData(uid, out var userData, out var userInfo);
        // The flag of 1 or 0 tells whether the user who looks is the owner, not whether the singer
        // is. Missing user data passes on as null.
        NativeUtil.OpenVoiceRoomProfilePage(uid, userInfo, userData?["image_wall"]?["user_visions"], userData?["couple_info"], core.DataMgr.IsRoomOwner(DataManager.GetMyUid()) ? 1 : 0,
            room.RoomId, room.ImGroupId, room.RoomType, room.RoomBizType, room.ShowId, core.DataMgr.GreetingKeys, SayHi, GetMicOpen(uid));
        ClickWidget(new Builder().SetPage("PageVoiceRoom").SetCard("avatar_card").SetParam("room_id", room.RoomId).SetParam("show_id", room.ShowId).SetParam("homeowner_user_id", room.RoomOwner).SetFriendId(uid));
    }

    public bool HandleUIClick() => RaycastUtility.IsPointerOverUIObjectAll();

    /// <summary>The usual looks with these clothes.</summary>
    public static DT_DressUp GetClothDressUp(string[] assetIds)
    {
        var outfit = GameUtility.CreateDefaultDressUp("normal");
        foreach (string id in assetIds)
            if (!string.IsNullOrEmpty(id))
                outfit.AddDressUpPart(id);
        return outfit;
    }

    /// <summary>
    /// Open when there is no microphone information or no entry for the user; otherwise only type 1
    /// is open.
    /// </summary>
    public bool GetMicOpen(string user) => core.DataMgr.multiMicInfo?.MicInfoMap.Values.FirstOrDefault(m => m.Uid == user) is not { } microphone || microphone.MicType == 1;

    /// <summary>By the last pitch alone.</summary>
    public void UpdateAnimator()
    {
        if (isPlayingChorus)
            return;
        // Each limit belongs to the band above it. With the initial limits 9 gives None, 10 Low,
        // 150 Normal and 250 High.
        var state = animStateNormalize < animVoiceLimit ? AnimState.None : animStateNormalize < animLowLimit ? AnimState.Low : animStateNormalize < animHighLimit ? AnimState.Normal : AnimState.High;
        // The state is not noted while there is no body, so it is still applied once there is one.
        if (state == curAnimState || bodyAnimator == null)
            return;
        curAnimState = state;
        // The fade is three tenths of the body's present state: 0.6 for a length of 2. The name of
        // the enum value has to be a state of the controller.
        bodyAnimator.CrossFade(state.ToString(), 0.3f * bodyAnimator.GetState().Length);
    }
}
