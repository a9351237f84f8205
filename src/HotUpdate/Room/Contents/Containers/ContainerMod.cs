/// <summary>
/// Keeps the one state of whether a thing's content is being previewed, edited or neither.
/// EnterEdit and EnterPreview set the status, let their controller start the strategy by its
/// ContentType and then broadcast; the exits set None, call the strategy's Exit and broadcast too.
/// An edit may start out of a preview, and the preview's later exit then does nothing.
/// </summary>
public enum ContainerStatus { None, Edit, Preview }

public enum ContainerType { None, Text, Photo, Music, Video }

public enum ContainterStyle { None, More, Delete, Report = 4 }

/// <summary>Looking at what a thing shows, or changing it. How that goes is told by a strategy of the place where the thing is.</summary>
public class ContainerMod : Singleton<ContainerMod>
{
    public ContainerEditCtr ContainerEditCtr { get; } = new();
    public ContainerPreviewCtr ContainerPreviewCtr { get; } = new();
    public ContainerStatus InternalCurrentContainerStatus { get; private set; }

    public static ContainerStatus CurrentContainerStatus => Instance.InternalCurrentContainerStatus;

    public static void EnterEdit(BaseEditStrategy strategy)
    {
        // Set before Enter, because an edit can fail while it is being entered and call ExitEdit;
        // its None would otherwise be overwritten with Edit.
        Instance.InternalCurrentContainerStatus = ContainerStatus.Edit;
        Instance.ContainerEditCtr.Enter(strategy);
        Messenger.Broadcast(MsgType.ContainerEnterEdit);
    }

    public static void EnterPreview(BasePreviewStrategy strategy, bool isFromAR)
    {
        Instance.InternalCurrentContainerStatus = ContainerStatus.Preview;
        Instance.ContainerPreviewCtr.Enter(strategy, isFromAR);
        Messenger.Broadcast(MsgType.ContainerEnterPreview);
    }

    /// <summary>
    /// Unlike ExitPreview it doesn't look at the status: each call sets None and broadcasts.
    /// </summary>
    public static void ExitEdit()
    {
        Instance.InternalCurrentContainerStatus = ContainerStatus.None;
        Instance.ContainerEditCtr.Exit();
        Messenger.Broadcast(MsgType.ContainerExitEdit);
    }

    /// <summary>Nothing when the preview has led on to a change.</summary>
    public static void ExitPreview()
    {
        if (CurrentContainerStatus != ContainerStatus.Preview)
            return;
        Instance.InternalCurrentContainerStatus = ContainerStatus.None;
        Instance.ContainerPreviewCtr.Exit();
        Messenger.Broadcast(MsgType.ContainerExitPreview);
    }

    /// <summary>
    /// The status has to be asked, as ContainerPreviewCtr keeps its last strategy after the exit.
    /// </summary>
    public static BasePreviewStrategy GetCurrentPreviewStrategy() =>
        CurrentContainerStatus == ContainerStatus.Preview ? Instance.ContainerPreviewCtr.Strategy : null;
}

public class ContainerEditCtr
{
    BaseEditStrategy _strategy;

    public void Enter(BaseEditStrategy strategy)
    {
        // None and Video start nothing, but the strategy is still remembered and gets its Exit.
        switch (strategy.ContentType)
        {
            case ContainerType.Text:
                strategy.EnterTextEdit();
                break;
            case ContainerType.Photo:
                strategy.EnterPhotoEdit();
                break;
            case ContainerType.Music:
                strategy.EnterMusicEdit();
                break;
        }
        _strategy = strategy;
    }

    /// <summary>
    /// The strategy isn't dropped, so a second ExitEdit calls its Exit again; a strategy has to
    /// bear that. ContainerPhotoEditCtr does, as its Dispose only sets a flag.
    /// </summary>
    public void Exit() => _strategy?.Exit();
}

public class ContainerPreviewCtr
{
    public BasePreviewStrategy Strategy { get; private set; }

    public void Enter(BasePreviewStrategy strategy, bool isFromAR)
    {
        // Set first, so that GetCurrentPreviewStrategy gives the new strategy even while it is
        // being entered.
        Strategy = strategy;
        switch (strategy.ContentType)
        {
            case ContainerType.Text:
                strategy.EnterTextPreView();
                break;
            case ContainerType.Photo:
                strategy.EnterPhotoPreView(isFromAR);
                break;
            case ContainerType.Music:
                strategy.EnterMusicPreView();
                break;
        }
    }

    public void Exit() => Strategy?.Exit();
}
