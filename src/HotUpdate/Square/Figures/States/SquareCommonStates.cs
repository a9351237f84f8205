/*
 * Carries an item of the square through its life: loading its view, hopping out of the ground,
 * walking, hiding, fading and answering pokes. Most classes are bases whose subclasses name the
 * states that follow and supply views or animations. Callbacks from loads, tweens and pokes only
 * set flags, and Update reads those and changes state through Machine. What a callback reports is
 * checked against the current view or poke, because states are entered again and late answers must
 * not count.
 */
using System;
using System.Numerics;
using static SquareItemStateType;

/// <summary>Waits for its turn, loads the view and brings it out.</summary>
public abstract class SquareLoadingState<TView>(SquareStateSharedContext shared, SquareItemStateType next) : SquareItemStateBase(shared)
    where TView : class, ISquareView
{
    /// <summary>
    /// The view of the current load. Start compares its own view with it, so a report for an
    /// earlier one is dropped.
    /// </summary>
    TView _view;
    Action<string> _loadCompleteCallback;
    /// <summary>
    /// Set by Report and used up by the next Update, so the state changes within the frame loop,
    /// even if loading ends at once.
    /// </summary>
    bool _loadingComplete, _loadingSuccess;

    string Id => _sharedContext.Owner.UniqueId;

    /// <summary>Null for what can't be shown.</summary>
    protected abstract TView Create();
    protected abstract void Load(TView view, Action<bool> onComplete);

    /// <summary>All others show when they come out of the ground.</summary>
    protected virtual bool IsSeenAlready => false;

    /// <summary>0 holds everybody else back, 1 all but those.</summary>
    protected abstract int GetPriority();

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        (_loadCompleteCallback, _loadingComplete) = (null, false);
        var view = _view = Create();
        // Nothing to show: no turn is asked for, and the item stays in this state.
        if (view == null)
            return;
        // The controller runs Start when the turn comes. What it returns must be called with the
        // id afterwards to end that turn.
        _loadCompleteCallback = Controllers.SquareLoadSortCtrl.RegisteLoad(GetPriority(), Id, () => Start(view));
    }

    void Start(TView view)
    {
        try
        {
            Load(view, Report);
        }
        catch (Exception problem)
        {
            YLog.Error(problem, "This can't be loaded for the square: " + Id);
            // An exception counts as a failed load, so the turn is still handed on.
            Report(false);
        }

        void Report(bool success)
        {
            // The item may have got another view meanwhile; of one that reports twice, the first report counts.
            if (_view != view || _loadingComplete)
                return;
            (_loadingComplete, _loadingSuccess) = (true, success);
            // Hidden until the birth state shows it; otherwise it would stand there in full size
            // before its hop.
            if (IsOpenGround && !IsSeenAlready && view.RootObject != null)
                view.RootObject.SetActive(false);
        }
    }

    public override void Update()
    {
        base.Update();
        if (!_loadingComplete)
            return;
        // Cleared first, so that the turn is given back once.
        _loadingComplete = false;
        // Done after a failure too, or the others would go on waiting. Only success leads to the
        // next state.
        _loadCompleteCallback?.Invoke(Id);
        if (_loadingSuccess)
            Machine.Enter(next);
    }

    public override void Exit()
    {
        base.Exit();
        // From here a late report no longer matches and is ignored.
        _view = null;
        // Takes the id out of the queue, also when the state is left before its turn came.
        Controllers.SquareLoadSortCtrl.RemoveLoad(Id);
    }

    /// <summary>The user and the first come first, then those who fill the screen.</summary>
    protected static int PriorityOf(string userId, int index) => DataManager.IsMe(userId) || index == 0 ? 0 : index < 7 ? 1 : 2;
}

/// <summary>Somebody comes out of the ground with a hop. One who comes again meanwhile still gets their full size.</summary>
sealed class PopIn
{
    /// <summary>
    /// Seconds for the height and for the width: the width is there first, then the height springs
    /// up past its size and settles.
    /// </summary>
    const float Up = .35f, Wide = .1f;

    Sequence tween;
    Transform root;
    float size;

    public void Play(Transform of, Action done)
    {
        // An unfinished hop of the same root left it too small. Without this, one of size 1 caught
        // at .4 would be measured as .4 and stay that small.
        if (tween is { IsKilled: false, IsComplete: false } && root == of)
            of.LocalScale = new(size);
        // Stopped before the new one starts, so that two tweens don't write the same scale.
        tween?.Kill();
        (root, size) = (of, of.LocalScale.Y);
        void Set(Func<Vector3, Vector3> change)
        {
            // The root may be gone while the tween still runs.
            if (of != null)
                of.LocalScale = change(of.LocalScale);
        }
        Set(_ => Vector3.Zero);
        tween = new Sequence()
            .Insert(0, Tween.Between(0f, size, Up, y => Set(s => s with { Y = y })).SetEase(Ease.OutBack))
            .Insert(0, Tween.Between(0f, size, Wide, w => Set(s => new(w, s.Y, w))).SetEase(Ease.Linear));
        tween.OnComplete(done);
    }
}

/// <summary>Comes out, and then goes on with its life.</summary>
public abstract class SquareBirthState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    readonly PopIn popIn = new();
    /// <summary>
    /// Once true, Update leaves the state in the next frame. Nothing in this class sets it back, so
    /// a subclass that is entered again has to.
    /// </summary>
    protected bool _animComplete;

    protected abstract SquareItemStateType Next { get; }
    protected abstract SquareItemStateType Cloaked { get; }

    protected void Show(ISquareView view)
    {
        if (view.RootObject != null)
            view.RootObject.SetActive(true);
    }

    protected void TellFirst()
    {
        if (SquareMdu.MduType != SquareMduType.MapSquare || SquareMdu.Model.MapSquareFirstItemShow)
            return;
        // Set before the broadcast, so a listener that brings out another item doesn't cause a
        // second one.
        SquareMdu.Model.MapSquareFirstItemShow = true;
        Messenger.Broadcast(MsgType.MapSquareFirstItemShow);
    }

    protected void Hop(ISquareView view) => popIn.Play(view.RootObject.Transform, () => _animComplete = true);

    /// <summary>The rings in the park that announced somebody go, and the camera goes to whom the user came for, once.</summary>
    protected void TellArrival(string userId, int index)
    {
        // Index 0, 1 and 2 each have a ring of their own; later ones have none.
        if (SquareMdu.MduType == SquareMduType.AmusementPark && index is >= 0 and <= 2)
            Messenger.Broadcast(index == 0 ? MsgType.AmuParkDestroyTheFirstEffect : index == 1 ? MsgType.AmuParkDestroyTheSecondEffect : MsgType.AmuParkDestroyTheThirdEffect);
        // Missing parameters or an empty id mean that nobody in particular is wanted.
        if (SquareMdu.MduType != SquareMduType.MapSquare || SquareMdu.Model.IsWantedPersonShown
            || SquareMdu.Model.EnterMapSquareParameters?.UserId is not { Length: > 0 } wanted || wanted != userId)
            return;
        SquareMdu.Model.IsWantedPersonShown = true;
        Messenger<string>.Broadcast(MsgType.MapSquareFocusOnTheAvatar, userId);
    }

    public override void Update()
    {
        base.Update();
        if (!_animComplete)
            return;
        string id = _sharedContext.Owner.UniqueId;
        // Next is entered even by those in the invisible area, who then go on from there to
        // Cloaked.
        Machine.Enter(Next);
        if (Controllers.SquareAgentActorBoundsCtrl.InInvisibleArea(id))
            Machine.Enter(Cloaked);
    }
}

/// <summary>Out of sight, for so many seconds when they are given.</summary>
public class SquareHideState(SquareStateSharedContext shared, SquareItemStateType birth) : SquareItemStateBase(shared)
{
    int? _timerHandle;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        if (_sharedContext.Owner.View?.RootObject is { } root && root != null)
            root.SetActive(false);
        // Enter(3f) brings the item back after three seconds. With no argument, a negative one or
        // a boxed int, no timer starts and something else must end the hiding.
        if (args is [float seconds and >= 0, ..])
            _timerHandle = Timers.After(seconds, () => Machine.Enter(birth));
    }

    public override void Exit()
    {
        base.Exit();
        // Otherwise a timer from an earlier hiding could force a birth in the middle of another
        // state.
        if (_timerHandle is { } timer)
            Timers.Cancel(timer);
        _timerHandle = null;
    }
}

/// <summary>Stands aside while somebody behind is looked at.</summary>
public class SquareFadeInState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    const double LookAgain = .5;

    double next;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Fade(true);
        // Half a second until the first refresh, and again after each one.
        next = LookAgain;
    }

    /// <summary>A picture for their hands may still be on its way.</summary>
    public override void Update()
    {
        base.Update();
        next -= Time.Delta;
        if (next > 0)
            return;
        next = LookAgain;
        (_sharedContext.Owner.View as SquareAvatarView)?.RefreshRender();
    }

    public override void Exit()
    {
        base.Exit();
        Fade(false);
    }

    void Fade(bool isAway)
    {
        // Other views, and a missing one, are left as they are.
        switch (_sharedContext.Owner.View)
        {
            case SquareAvatarView person: person.ShowTransparent(isAway); break;
            case SquareFloatingView floating: floating.ShowTransparent(isAway); break;
            case SquarePlimmoView creature: creature.ShowTransparent(isAway); break;
        }
    }
}

/// <summary>Goes from place to place, always to where they look: feet that turned on the spot would slide.</summary>
public abstract class SquareWalkingState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    /// <summary>In radians.</summary>
    const float TurnASecond = 4.5f, Turned = .1f;

    /// <summary>
    /// How close to the target counts as there, measured along the ground.
    /// </summary>
    const float Near = .3f;

    /// <summary>
    /// Where they turn before they stop walking: the Z axis rotated by the square's usual view
    /// angle.
    /// </summary>
    static readonly Vector3 toCamera = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0, SquareConstant.SquareViewDefaultDegree, 0));

    /// <summary>Nobody glides off before the animation is there.</summary>
    const float TryAgainAfter = 5;

    /// <summary>Between two steps of those who stroll.</summary>
    const float StepSeconds = .6f;

    /// <summary>
    /// Play has to make this true, then or later; until it is, Update doesn't move anybody.
    /// </summary>
    protected bool hasLegs;
    float waited, sinceStep;

    /// <summary>What follows when they have turned round.</summary>
    SquareItemStateType? after;

    Vector3 Ahead => Vector3.Transform(Vector3.UnitZ, Actor.GetRotation());

    protected abstract void Play();
    protected abstract SquareItemStateType Predict();

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        hasLegs = false;
        waited = sinceStep = 0;
        after = null;
        Play();
    }

    public override void Update()
    {
        base.Update();
        if (!hasLegs)
        {
            // Their way of walking couldn't be had.
            if ((waited += Time.Delta) > TryAgainAfter)
            {
                waited = 0;
                Play();
            }
            return;
        }
        var context = (SquareWalkerContext)_sharedContext.Owner.AgentContext;
        // The next state is chosen but waits until they face the camera. They keep walking during
        // that turn.
        if (after is { } next)
        {
            if (!Walk(toCamera, context.Speed))
                return;
            Machine.Enter(next);
            return;
        }
        // Height is dropped, so a target above or below doesn't tilt them or keep them from
        // arriving.
        var way = (context.TargetPosition - Actor.GetPosition()) with { Y = 0 };
        // Being near isn't enough while the target is still ahead: .2 in front walks on, .2 behind
        // has arrived. A distance of zero arrives as well, so Walk never has to normalize a zero
        // vector here.
        if (way.Length() > Near || Vector3.Dot(way, Ahead) > 0)
        {
            Walk(way, context.Speed);
            return;
        }
        Controllers.SquarePatrolCtr.OnReachTarget(Actor);
        // With no answer, or this same state, the walk goes on in the next frame towards whatever
        // target the context then holds.
        if (Predict() is var following && following != StateType)
            after = following;
    }

    /// <summary>A step, and a turn towards there. True when they look there.</summary>
    bool Walk(Vector3 way, float speed)
    {
        // Rounding can push the product just past 1, where Acos would give NaN.
        float left = MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(way), Ahead), -1, 1));
        // Turns at a steady speed: with 1.5 radians left and a frame of .1 seconds, the share is
        // 4.5 * .1 / 1.5 = .3. Zero left would divide by zero.
        if (left > 0)
            Actor.SetAngle(Quaternion.Slerp(Actor.GetRotation(), Angles.Look(way), MathF.Min(TurnASecond * Time.Delta / left, 1)));
        // Ahead is read after the turn, so the step goes where they now look, in a curve rather
        // than sideways.
        Actor.SetPosition(Actor.GetPosition() + Ahead * speed * Time.Delta);
        if ((sinceStep += Time.Delta) >= StepSeconds)
        {
            // The rest is carried over, .65 leaving .05, to keep the rhythm even.
            sinceStep -= StepSeconds;
            Controllers.SquareSoundCtr.Step(Actor.GetPosition());
        }
        if (_sharedContext.Owner.View is { } view)
            (view.Position, view.Rotation) = (Actor.GetPosition(), Actor.GetRotation());
        // Measured before this frame's turn; .1 radians is a little under six degrees.
        return left < Turned;
    }
}

/// <summary>Answers somebody's poke.</summary>
public abstract class SquarePokeState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    bool _animComplete;
    /// <summary>
    /// Numbers the pokes, so the end of an interrupted animation can't finish the newer one.
    /// </summary>
    int pokes;

    protected abstract SquareItemStateType Predict();

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Play();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        Play();
    }

    void Play()
    {
        _animComplete = false;
        // Drops a turn still waiting from the poke before.
        _isFaceDirectionUpdating = false;
        if (_sharedContext.Owner.View is not SquareAvatarView view)
            return;
        int mine = ++pokes;
        var (asset, node) = view.Poke(() =>
        {
            // Also ignored when the state has been left meanwhile.
            if (mine == pokes && Machine.CurrentStateType == StateType)
                _animComplete = true;
        });
        // Nothing to play, so the next Update moves on. Otherwise they turn to the direction this
        // animation wants, together with their view in that Update.
        if (asset == null || node == null)
            _animComplete = true;
        else
            Face(Angles.ToRotation(ShowOffPlayHelper.GetPokeAnimDefaultDirection(asset, node, Angles.FromRotation(Actor.GetRotation()))), false);
        view.RefreshRender();
    }

    public override void Update()
    {
        base.Update();
        if (_animComplete)
            Machine.Enter(Predict());
    }
}
