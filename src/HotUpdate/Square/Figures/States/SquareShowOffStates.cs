/*
 * Takes one post's figure from loading through birth to staying, walking, playing, being poked and
 * hiding. Loading makes the view from the post and names ShowOffBirth as what follows; later
 * states mostly ask the agent's PredictNextState where to go. The states of an item reach its
 * owner, view and machine through one shared context, and PlaySilently is the common way to act
 * the post out without a voice. The playing state also moves the camera and listens for audio
 * messages, so its Enter and Exit must stay a pair.
 */
using System;
using System.Numerics;
using static SquareItemStateType;

public class SquareShowOffLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquareShowOffView>(shared, ShowOffBirth)
{
    SquareShowOffInfo Post => (SquareShowOffInfo)_sharedContext.Owner.SquareItemBase;

    protected override int GetPriority() => PriorityOf(Post.UserId, Post.Index);
    protected override void Load(SquareShowOffView view, Action<bool> onComplete) => view.LoadShowOff(onComplete);
    /// <summary>
    /// Uses the same test as the birth state, which leaves out the hop for a carried post.
    /// </summary>
    protected override bool IsSeenAlready => SquareShowOffStateBase.IsCarried(Post);

    protected override SquareShowOffView Create()
    {
        // A post that can't be read is missing; all others come.
        if (_sharedContext.Owner.AgentContext is not SquareShowOffAgentContext { StatusAnim: not null })
            return null;
        // The actor is turned before the view is made, because the rotation handed to
        // CreateSquareShowOffView is read from it below.
        Actor.SetAngle(Direction(Post.ActionData, Post.ShowData?.assest_id));
        var view = SquareMdu.SquareDisplayGroup.SquareShowOffDisplay.CreateSquareShowOffView(Post, Actor.GetPosition(), Actor.GetRotation());
        view.RootObject.Name = $"({Actor.Radius}){view.RootObject.Name}";
        return view;
    }

    /// <summary>
    /// Node "0" is taken when the effective asset turns out to be the prop itself. With prop "A"
    /// and asset "A" the node is "0"; with asset "B", or with a null or empty prop, it is the
    /// action's ResidentNodeId.
    /// </summary>
    Quaternion Direction(AIMatchResult_Action action, string prop)
    {
        string asset = ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId(action.preceding_id, action.resident_id, prop);
        string node = !string.IsNullOrEmpty(prop) && asset == prop ? "0" : action.ResidentNodeId;
        return ShowOffFacing.Of(asset, node, SquareMdu, Actor);
    }
}

/// <summary>Where people of a square look.</summary>
static class ShowOffFacing
{
    /// <summary>On the great square people look about more.</summary>
    public static bool IsIdea(SquareMdu squareMdu) => squareMdu.MduType != SquareMduType.MapSquare;

    public static Quaternion Of(string asset, string node, SquareMdu squareMdu, SquareAgentActor actor)
    {
        // The helper is given angles without a sign, so each axis goes through Positive first.
        var now = Angles.FromRotation(actor.GetRotation());
        return Angles.ToRotation(ShowOffPlayHelper.GetAnimDefaultDirection(asset, node, IsIdea(squareMdu), new(Positive(now.X), Positive(now.Y), Positive(now.Z))));
    }

    /// <summary>
    /// Adds a single turn to a negative angle: -90 becomes 270, while 0 and 270 stay as they are.
    /// </summary>
    static float Positive(float degrees) => degrees < 0 ? degrees + 360 : degrees;
}

/// <summary>What the states of posts have in common.</summary>
public abstract class SquareShowOffStateBase(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    protected SquareShowOffAgent Agent => (SquareShowOffAgent)_sharedContext.Owner;
    protected SquareShowOffInfo Post => (SquareShowOffInfo)Agent.SquareItemBase;
    protected SquareShowOffAgentContext Context => (SquareShowOffAgentContext)Agent.AgentContext;

    /// <summary>
    /// The direction in the context is cleared even when there is no StatusAnim; in that case Face
    /// isn't called.
    /// </summary>
    protected void FaceAsThePost()
    {
        Context.Direction = default;
        if (Context.StatusAnim is { } post)
            Face(post.GetShowOffDefaultDirection(ShowOffFacing.IsIdea(SquareMdu), Actor.GetRotation()), true);
    }

    /// <summary>They were to be seen all the time, on their way here.</summary>
    internal static bool IsCarried(SquareShowOffInfo post) =>
        DataManager.Instance.AnchorAvatar.Alive()?.GetIsAnchorAvatarByUniqueId(post.ShowOffId) == true;

    /// <summary>
    /// Static and given the agent, so that the birth and walking states, which have other base
    /// classes, can use it too. It does nothing unless the view is a post's, has an avatar, and the
    /// item is a post.
    /// </summary>
    internal static void PlaySilently(SquareBaseAgent agent)
    {
        if (agent.View is not SquareShowOffView view || view.GetAvatar() is not { } avatar || agent.SquareItemBase is not SquareShowOffInfo post)
            return;
        ShowOffPlayHelper.PlayShowoffMoveOrStayAnim(avatar, post.ActionData, post.ShowData, view.GetPhotoParams(), AudioSession.MapSquare);
        view.RefreshRender();
    }
}

public class SquareShowOffBirthState(SquareStateSharedContext shared) : SquareBirthState(shared)
{
    protected override SquareItemStateType Next => ((SquareShowOffAgent)_sharedContext.Owner).PredictNextState();
    protected override SquareItemStateType Cloaked => ShowOffFadeIn;

    /// <summary>
    /// After the view has been shown, the kind of square decides: open ground gets the silent act
    /// and an arrival message, the echo square a ripple and one performance, and any other square
    /// completes the birth at once.
    /// </summary>
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        TellFirst();
        if (_sharedContext.Owner is not SquareShowOffAgent agent || agent.View is not SquareShowOffView view)
            return;
        Show(view);
        var post = (SquareShowOffInfo)agent.SquareItemBase;
        if (IsOpenGround)
        {
            SquareShowOffStateBase.PlaySilently(agent);
            // A carried post was in sight before, so it doesn't hop and its entrance counts as
            // over immediately.
            if (SquareShowOffStateBase.IsCarried(post))
                _animComplete = true;
            else
                Hop(view);
            TellArrival(post.UserId, post.Index);
        }
        else if (SquareMdu.MduType == SquareMduType.EchoSquare)
        {
            // A post ripples only if it is unread and its UniqueId isn't in the list. The id is
            // added right after, so a second birth of the same post finds it there and stays calm.
            if (post is EchoSquareShowOffInfo { Unread: true } && !SquareMdu.Model.RippledShowOffList.Contains(post.UniqueId))
            {
                view.StartPlayingTheRippleEffect();
                SquareMdu.Model.RippledShowOffList.Add(post.UniqueId);
            }
            agent.PlayShowOffOnce(false);
        }
        else
            _animComplete = true;
    }
}

/// <summary>Acts the post out on the spot until it is time for something else.</summary>
public class SquareShowOffStayState(SquareStateSharedContext shared) : SquareShowOffStateBase(shared)
{
    /// <summary>
    /// Seconds left of the current act. Play fills it, Update counts it down.
    /// </summary>
    double left;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        FaceAsThePost();
        Play();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        Play();
    }

    void Play()
    {
        // Without a StatusAnim this is -1, so the next Update asks for another state already.
        left = Context.StatusAnim?.GetShowOffDuration() ?? -1;
        PlaySilently(Agent);
    }

    /// <summary>
    /// A duration of 2 seconds with frames of 0.5 runs out in the fourth update. If the agent then
    /// predicts ShowOffStay again, EnterOrTrigger calls TriggerAgain, which refills the time and
    /// plays once more.
    /// </summary>
    public override void Update()
    {
        base.Update();
        left -= Time.Delta;
        if (left <= 0)
            Machine.EnterOrTrigger(Agent.PredictNextState());
    }

    /// <summary>
    /// The machine keeps this object for later entries, so a turn that is still going on must not
    /// stay marked.
    /// </summary>
    public override void Exit()
    {
        base.Exit();
        _isFaceDirectionUpdating = false;
    }
}

/// <summary>Holds the post's pose until somebody comes.</summary>
public class SquareShowOffCustomState(SquareStateSharedContext shared) : SquareShowOffStateBase(shared)
{
    /// <summary>
    /// Starts no timer of its own, unlike the stay state; without a post's view it neither turns
    /// nor plays.
    /// </summary>
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        if (Agent.View is not SquareShowOffView)
            return;
        FaceAsThePost();
        PlaySilently(Agent);
    }
}

public class SquareShowOffWalkingState(SquareStateSharedContext shared) : SquareWalkingState(shared)
{
    /// <summary>
    /// Sets hasLegs in the same call, whereas the walking state of users waits for its clip to
    /// load.
    /// </summary>
    protected override void Play()
    {
        SquareShowOffStateBase.PlaySilently(_sharedContext.Owner);
        // It has been loaded with the view.
        hasLegs = true;
    }

    protected override SquareItemStateType Predict() => ((SquareShowOffAgent)_sharedContext.Owner).PredictNextState();
}

public class SquareShowOffPokeState(SquareStateSharedContext shared) : SquarePokeState(shared)
{
    protected override SquareItemStateType Predict() => ((SquareShowOffAgent)_sharedContext.Owner).PredictNextState();
}

/// <summary>Acts the post out with its voice. The camera follows a voice that hasn't been heard here.</summary>
public class SquareShowOffPlayingState(SquareStateSharedContext shared) : SquareShowOffStateBase(shared)
{
    /// <summary>
    /// A loudness above this moves the camera to Middle; .35 itself and anything below give Near.
    /// </summary>
    const float Loud = .35f;

    /// <summary>
    /// Read on entry, before Play can let a voice move the camera, and put back when the voice
    /// ends.
    /// </summary>
    CameraZoomGear gearBefore;
    /// <summary>
    /// Joined with |= in Play, so that a replay, whose voice is no longer new, doesn't forget that
    /// the gear has to be put back.
    /// </summary>
    bool followsVoice;

    SquareCameraController Camera => Controllers.SquareCameraCtrl;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        gearBefore = Camera.TargetZoomGear;
        Messenger<string, float>.AddListener(MsgType.ShowOffAudioPlay, OnAudioPlay);
        // Audio is on unless the first argument is a bool that is false; no arguments, or one of
        // another type, mean true.
        Play(args is not [bool isPlayAudio, ..] || isPlayAudio);
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        Play(true);
    }

    void Play(bool isPlayAudio)
    {
        if (Agent.View is not SquareShowOffView view || view.GetAvatar() is not { } avatar)
            return;
        // TryAdd stands last on purpose: a post outside the map square or without a voice is never
        // entered in the dictionary. The first play of a voiced post gives true, the next one
        // false.
        bool isNew = SquareMdu.MduType == SquareMduType.MapSquare && !string.IsNullOrEmpty(Post.ShowData?.voice_uri)
            && SquareMdu.Model.AnimedShowOffDic.TryAdd(Post.UniqueId, "");
        followsVoice |= isNew;
        ShowOffPlayHelper.PlayShowOffOnceNew(avatar, Post.ActionData, AudioSession.MapSquare, ShowOffHelper.GetVoiceUrl(Post.ShowData), isPlayAudio,
            view.GetPhotoParams(), OnFinish, isNew ? OnVoiceIntensity : null, isNew || isPlayAudio ? OnVoiceFinish : null, !IsCarried(Post));
    }

    /// <summary>
    /// Both the end of the act and the end of the voice lead here. Whichever comes while another
    /// state is current changes nothing, so the figure isn't torn out of a walk or a poke.
    /// </summary>
    void OnFinish()
    {
        if (Machine.CurrentStateType == ShowOffPlaying)
            Machine.Enter(Agent.PredictNextState());
    }

    void OnVoiceIntensity(float loudness) => Camera.SetCameraZoomGear(loudness > Loud ? CameraZoomGear.Middle : CameraZoomGear.Near, false);

    /// <summary>
    /// The gear is put back first and whatever state is current, because only the step to the next
    /// state depends on ShowOffPlaying.
    /// </summary>
    void OnVoiceFinish()
    {
        if (followsVoice)
            Camera.SetCameraZoomGear(gearBefore, false);
        OnFinish();
    }

    /// <summary>Who speaks turns to the listener.</summary>
    void OnAudioPlay(string owner, float length)
    {
        // The message reaches every figure that is playing; only the one whose avatar has the
        // owner's uid goes on.
        if (Agent.View is not SquareShowOffView view || string.IsNullOrEmpty(owner) || view.GetAvatar()?.data.uid != owner)
            return;
        view.Rotation = Angles.ToRotation(ShowOffPlayHelper.GetAnimDefaultDirection(Post.ActionData.recording_id, "", false, Angles.FromRotation(view.Rotation)));
        view.RefreshRender();
    }

    /// <summary>
    /// Takes off the listener that Enter added; otherwise each further entry would add one more.
    /// </summary>
    public override void Exit()
    {
        base.Exit();
        Messenger<string, float>.RemoveListener(MsgType.ShowOffAudioPlay, OnAudioPlay);
    }
}

public class SquareShowOffHideState(SquareStateSharedContext shared) : SquareHideState(shared, ShowOffBirth);

public class SquareShowOffFadeInState(SquareStateSharedContext shared) : SquareFadeInState(shared);
