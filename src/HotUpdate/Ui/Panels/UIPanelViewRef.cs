namespace KivoroFramework;

/// <summary>A panel that reaches its elements through its binding class, and listens to the bus while it is open.</summary>
public class UIPanelViewRef<T> : UIBasePanel where T : IPrefabRef
{
    [Runtime] public T viewRef;

    PrefabReference _prefabReference;
    bool _isMessageHandlersAdded;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef = Binding.Of<T>(this, out _prefabReference);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (_isMessageHandlersAdded)
            return;
        _isMessageHandlersAdded = true;
        AddMessageHandlers();
    }

    public override void OnClose()
    {
        StopListening();
        base.OnClose();
    }

    /// <summary>Cells of a list go with their page, without being closed.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!Runtime.IsQuitting)
            StopListening();
    }

    void StopListening()
    {
        if (!_isMessageHandlersAdded)
            return;
        _isMessageHandlersAdded = false;
        RemoveMessageHandlers();
    }

    /// <summary>Never called by the manager: covered panels hear the one with an argument.</summary>
    public virtual void OnPause() { }

    protected virtual void AddMessageHandlers() { }
    protected virtual void RemoveMessageHandlers() { }
}
