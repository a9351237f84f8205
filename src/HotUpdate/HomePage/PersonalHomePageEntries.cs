/*
 * Opens and closes the home page world for three kinds of pages, which differ in their message
 * type, in what they add to it and in whether they want a loading view. OnEnter reads the message
 * from JSON, OnResume opens the world with it, and OnPause closes the world again. The message in
 * the shared data module marks the owner: a page that no longer finds its own message there leaves
 * the world alone.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>A page of somebody's posts. All kinds share one world, one manager and one store: the page that opened last has them.</summary>
public abstract class HomePageEntry<T>(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams,
    containerId)
    where T : class, IEnterMsg
{
    /// <summary>
    /// Stays null when the parameters are missing; opening and closing then do nothing.
    /// </summary>
    T _enterParams;

    /// <summary>Null until the page has entered.</summary>
    public T EnterParams => _enterParams;

    public PersonalHomePageDataModule PersonalHomePageDataModule => DataManager.Instance.PersonalHomePageDataModule;

    public string CurrentStackContainerId => NAModuleMgr.Instance.Stack?.CurrentContainer?.ContainerId;

    protected abstract bool NeedsLoadingView { get; }

    public override void OnEnter()
    {
        if (string.IsNullOrEmpty(JsonParams))
        {
            YLog.Error("Personal module init error: The required initialization parameters are missing");
            return;
        }
        _enterParams = Json.Read<T>(JsonParams);
        // Runs before the message is put into the data module, so readers there find it completed.
        Entered(_enterParams);
        PersonalHomePageDataModule.EnterParams = _enterParams;
    }

    protected virtual void Entered(T message) { }

    public override void OnResume()
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        OpenHomePage();
    }

    /// <summary>
    /// The message is put back into the data module because another page may have replaced it since
    /// OnEnter. That has to come before the broadcast and Init, which work for the page named
    /// there.
    /// </summary>
    public void OpenHomePage()
    {
        if (_enterParams == null)
            return;
        PersonalHomePageDataModule.SetLoading(NeedsLoadingView, LoadingStyle.Smile);
        Game.HomePageWorld.OpenWorld();
        PersonalHomePageDataModule.EnterParams = _enterParams;
        if (_enterParams.IsFullScreen())
            Messenger.Broadcast(MsgType.HomePageBuryPointFullScreen);
        PersonalHomePageMgr.Instance.Init();
    }

    public override void OnPause() => CloseHomePage();

    /// <summary>
    /// If page B resumes before page A pauses, the module holds B's message, so A returns here and
    /// B's world stays open. The cast makes this a comparison of references: two messages with
    /// equal contents are still different pages.
    /// </summary>
    public void CloseHomePage()
    {
        // Another page of its kind has taken the stage.
        if (_enterParams == null || PersonalHomePageDataModule.EnterParams != (IEnterMsg)_enterParams)
            return;
        Game.HomePageWorld.CloseWorld();
        // The quit state is entered before Clear, while the manager still has its state machine;
        // with no machine the step is skipped.
        PersonalHomePageMgr.Instance.PersonalHomePageStateMachine?.Enter(PersonalHomePageStateMachine.StateType.PersonalHomePageQuitState);
        PersonalHomePageMgr.Instance.Clear();
    }

    /// <summary>
    /// Sets just the flag for the page being visible; OpenSoundScreen keeps a separate one.
    /// </summary>
    public override void OnVisible()
    {
        base.OnVisible();
        PersonalHomePageSetSoundActive.OpenSoundVisible(true);
    }

    public override void OnInvisible()
    {
        base.OnInvisible();
        PersonalHomePageSetSoundActive.OpenSoundVisible(false);
    }

    public override void OnExit()
    {
        // The recorded data is shared, so it is removed just when this page's container is the
        // current one on the stack.
        if (CurrentStackContainerId == _containerId)
            PersonalHomePageDataModule.RemoveRecordData();
    }
}

public class PersonalHomePageModuleEntry(string sceneName, string jsonParams, string containerId)
    : HomePageEntry<EnterPersonalHomePageSceneMsg>(sceneName, jsonParams, containerId)
{
    protected override bool NeedsLoadingView => true;
}

public class PersonalHomePageShowOffHistoryDetailModuleEntry(string sceneName, string jsonParams, string containerId)
    : HomePageEntry<PersonalHomePageShowOffHistoryDetailModuleEntryMsg>(sceneName, jsonParams, containerId)
{
    protected override bool NeedsLoadingView => false;

    /// <summary>
    /// Copies the post's id to where the record is kept; without a post the id becomes null.
    /// RecordParams itself has to exist.
    /// </summary>
    protected override void Entered(PersonalHomePageShowOffHistoryDetailModuleEntryMsg message) =>
        message.RecordParams.ShowOffId = message.show_off?.show_off_id;
}

public class RecommendDetailEntry(string sceneName, string jsonParams, string containerId)
    : HomePageEntry<RecommendDetailEntryMsg>(sceneName, jsonParams, containerId)
{
    protected override bool NeedsLoadingView => false;

    /// <summary>
    /// Keeps the id, time and feature mark the page was opened with, so they can still be read if
    /// the plain fields change later.
    /// </summary>
    protected override void Entered(RecommendDetailEntryMsg message) =>
        (message.original_show_off_id, message.original_create_time, message.original_is_feature) = (message.show_off_id,
            message.create_time, message.is_feature);
}
