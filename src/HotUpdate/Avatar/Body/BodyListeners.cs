/// <summary>
/// Splits an engine component's life into interfaces of one method each, so that a feature
/// implements just the moments it cares about. The calls carry no arguments, except
/// OnAttachContext, which hands the feature its context.
/// </summary>
public interface IUnityOnAwakeLister
{
    void OnUnityAwake();
}

public interface IUnityOnEnableListener
{
    void OnUnityEnable();
}

public interface IUnityOnDisableListener
{
    void OnUnityDisable();
}

public interface IUnityOnStartLister
{
    void OnUnityStart();
}

public interface IUnityOnUpdateListener
{
    void OnUnityUpdate();
}

public interface IUnityOnLateUpdateListener
{
    void OnUnityLateUpdate();
}

public interface IUnityOnFixedUpdateListener
{
    void OnUnityFixedUpdate();
}

public interface IUnityOnDestroyListener
{
    void OnUnityDestroy();
}

public interface IUnityOnEndFrameRenderingListener
{
    void OnUnityEndFrameRendering();
}

/// <summary>A feature that wants the shared context when it is made.</summary>
public interface IUnityAttachContextListener
{
    void OnAttachContext(BodyControllerMonoContext context);
}
