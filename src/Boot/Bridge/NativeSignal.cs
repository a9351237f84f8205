using Engine;
using framework.common;

/// <summary>Receives every text of the host. Its scene object has its name.</summary>
public class NativeSignal : Behaviour
{
    void Start()
    {
        SceneObject.KeepAcrossLoads();
        YLog.Debug("NativeSignal Start Ready");
    }

    void OnDestroy() => UnityNABridge.Instance.Release();

    public void NativeCallUnity(string text) => NativeManager.NativeCallUnity(text);
}
