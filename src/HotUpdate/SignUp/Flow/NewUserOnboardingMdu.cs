/*
 * Ties the parts of one sign-up together and owns them from Init to Dispose. Init builds view,
 * requests, model and steps, pushes the first step and has Update run each frame. OnPause only
 * keeps frames from the steps; requests go on.
 */
namespace KivoroFramework;

/// <summary>A sign-up: its steps, its requests, what it has learned, and the avatar that comes out of it.</summary>
public class NewUserOnboardingMdu
{
    public NewUserOnboardingModel Model;
    public NewUserBusinessNodeManager BusinessNodeManager;

    public bool MduRunning { get; private set; }
    public NewUserOnboardingParams Params { get; private set; }
    public NewUserOnboardingNet Net { get; private set; }
    public NewUserEffect NewUserEffect { get; private set; }
    public NewUserView NewUserView { get; private set; }

    readonly Lifetime life = new();

    public void Init(NewUserOnboardingParams parameters, NewUserEffect effect)
    {
        NewUserEffect = effect;
        Params = parameters ?? new();
        NewUserView = new(Params.UserId, Game.NewUserOnBoardingWorld, isMasked: true);
        // Reads Model, which is set a line later; the delegate runs only when a request needs the
        // region.
        Net = new(() => Model.IsGetRegionFinish ? Model.Region : null, Game.NewUserOnBoardingWorld.IsAvtive);
        Model = new(this, Params);
        BusinessNodeManager = new(this);
        // The first step pushes another within its creation, so all parts have to be there by now.
        BusinessNodeManager.Push(NewUserBusinessNodeType.InitNode, null);
        life.EachFrame(Update);
        MduRunning = true;
    }

    public void Update()
    {
        if (MduRunning)
            BusinessNodeManager.OnUpdate();
    }

    public void OnResume() => MduRunning = true;

    public void OnPause() => MduRunning = false;

    public void Dispose()
    {
        OnPause();
        life.End();
        // The steps go before Net and the view, which they may still use.
        BusinessNodeManager.Clear();
        Net.Dispose();
        NewUserView.Dispose();
    }
}
