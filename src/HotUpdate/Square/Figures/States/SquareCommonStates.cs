using System;
using System.Numerics;
using static SquareItemStateType;

/// <summary>Waits for its turn, loads the view and brings it out.</summary>
public abstract class SquareLoadingState<TView>(SquareStateSharedContext shared, SquareItemStateType next) : SquareItemStateBase(shared)
    where TView : class, ISquareView
{
    TView _view;
    Action<string> _loadCompleteCallback;
    bool _loadingComplete, _loadingSuccess;

    string Id => _sharedContext.Owner.UniqueId;

    /// <summary>Null for what can't be shown.</summary>
    protected abstract TView Create();
    protected abstract void Load(TView view, Action<bool> onComplete);

    /// <summary>0 holds everybody else back, 1 all but those.</summary>
    protected abstract int GetPriority();

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        (_loadCompleteCallback, _loadingComplete) = (null, false);
        var view = _view = Create();
        if (view == null)
            return;
        void Start() => Load(view, success =>
        {
            // The item may have got another view meanwhile.
            if (_view == view)
                (_loadingComplete, _loadingSuccess) = (true, success);
        });
        _loadCompleteCallback = Controllers.SquareLoadSortCtrl.RegisteLoad(GetPriority(), Id, Start);
    }

    public override void Update()
    {
        base.Update();
        if (!_loadingComplete)
            return;
        _loadingComplete = false;
        _loadCompleteCallback?.Invoke(Id);
        if (_loadingSuccess)
            Machine.Enter(next);
    }

    public override void Exit()
    {
        base.Exit();
        _view = null;
        Controllers.SquareLoadSortCtrl.RemoveLoad(Id);
    }

    /// <summary>The user and the first come first, then those who fill the screen.</summary>
    protected static int PriorityOf(string userId, int index) => DataManager.IsMe(userId) || index == 0 ? 0 : index < 7 ? 1 : 2;
}

/// <summary>Somebody comes out of the ground with a hop. One who comes again meanwhile still gets their full size.</summary>
sealed class PopIn
{
    const float Up = .35f, Wide = .1f;

    Sequence tween;
    Transform root;
    float size;

    public void Play(Transform of, Action done)
    {
        if (tween is { IsKilled: false, IsComplete: false } && root == of)
            of.LocalScale = new(size);
        tween?.Kill();
        (root, size) = (of, of.LocalScale.Y);
        void Set(Func<Vector3, Vector3> change)
        {
            if (of != null)
                of.LocalScale = change(of.LocalScale);
        }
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
        SquareMdu.Model.MapSquareFirstItemShow = true;
        Messenger.Broadcast(MsgType.MapSquareFirstItemShow);
    }

    protected void Hop(ISquareView view) => popIn.Play(view.RootObject.Transform, () => _animComplete = true);

    /// <summary>The rings in the park that announced somebody go, and the camera goes to whom the user came for.</summary>
    protected void TellArrival(string userId, int index)
    {
        if (SquareMdu.MduType == SquareMduType.AmusementPark && index is >= 0 and <= 2)
            Messenger.Broadcast(index == 0 ? MsgType.AmuParkDestroyTheFirstEffect : index == 1 ? MsgType.AmuParkDestroyTheSecondEffect : MsgType.AmuParkDestroyTheThirdEffect);
        if (SquareMdu.MduType == SquareMduType.MapSquare && SquareMdu.Model.EnterMapSquareParameters?.UserId is { Length: > 0 } wanted && wanted == userId)
            Messenger<string>.Broadcast(MsgType.MapSquareFocusOnTheAvatar, userId);
    }

    public override void Update()
    {
        base.Update();
        if (!_animComplete)
            return;
        string id = _sharedContext.Owner.UniqueId;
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
        if (args is [float seconds and >= 0, ..])
            _timerHandle = Timers.After(seconds, () => Machine.Enter(birth));
    }

    public override void Exit()
    {
        base.Exit();
        if (_timerHandle is { } timer)
            Timers.Cancel(timer);
        _timerHandle = null;
    }
}

/// <summary>Stands aside while somebody behind is looked at.</summary>
public class SquareFadeInState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Fade(true);
    }

    public override void Exit()
    {
        base.Exit();
        Fade(false);
    }

    void Fade(bool isAway)
    {
        switch (_sharedContext.Owner.View)
        {
            case SquareAvatarView person: person.ShowTransparent(isAway); break;
            case SquareFloatingView floating: floating.ShowTransparent(isAway); break;
            case SquarePlimmoView creature: creature.ShowTransparent(isAway); break;
        }
    }
}

/// <summary>Goes from place to place.</summary>
public abstract class SquareWalkingState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    const float TurnsASecond = 5, Nothing = 1e-5f;

    /// <summary>Nobody glides off before the animation is there.</summary>
    protected bool hasLegs;

    protected abstract void Play();
    protected abstract SquareItemStateType Predict();

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        hasLegs = false;
        Play();
    }

    public override void Update()
    {
        base.Update();
        if (!hasLegs)
            return;
        bool isThere = Step(Time.Delta);
        if (_sharedContext.Owner.View is { } view)
            (view.Position, view.Rotation) = (Actor.GetPosition(), Actor.GetRotation());
        if (!isThere)
            return;
        Controllers.SquarePatrolCtr.OnReachTarget(Actor);
        if (Predict() is var next && next != StateType)
            Machine.Enter(next);
    }

    bool Step(float seconds)
    {
        var context = (SquareWalkerContext)_sharedContext.Owner.AgentContext;
        float step = context.Speed * seconds;
        var position = Actor.GetPosition();
        var way = (context.TargetPosition - position) with { Y = 0 };
        if (way.LengthSquared() <= step * step)
            return true;
        var direction = way.Length() < Nothing ? Vector3.Zero : Vector3.Normalize(way);
        if (direction != Vector3.Zero)
            Actor.SetAngle(Quaternion.Slerp(Actor.GetRotation(), Angles.Look(direction), MathF.Min(TurnsASecond * seconds, 1)));
        Actor.SetPosition(position + direction * step);
        return false;
    }
}

/// <summary>Answers somebody's poke.</summary>
public abstract class SquarePokeState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    bool _animComplete;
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
        _isFaceDirectionUpdating = false;
        if (_sharedContext.Owner.View is not SquareAvatarView view)
            return;
        int mine = ++pokes;
        var (asset, node) = view.Poke(() =>
        {
            if (mine == pokes && Machine.CurrentStateType == StateType)
                _animComplete = true;
        });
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
