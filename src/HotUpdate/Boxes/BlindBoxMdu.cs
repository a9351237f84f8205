/*
 * Owns everything that lives as long as one visit, and drives it each frame. Init builds the
 * parts, hooks the updates to Life and starts the first screen; Dispose takes it all down again.
 * Init has to run before anything reads the properties.
 */
using System;

/// <summary>One visit to the surprise boxes: its data, its controllers and the flow of its screens.</summary>
public class BlindBoxMdu
{
    static readonly Action leave = () => NAModuleMgr.Instance.PopModule(null);

    public BlindBoxBusinessNodeManager BusinessNodeManager { get; private set; }
    public BlindBoxCtrlGroup CtrlGroup { get; private set; }
    public BlindBoxModel Model { get; private set; }

    /// <summary>Ends with the visit.</summary>
    public Lifetime Life { get; } = new();

    public void Init()
    {
        // The parts receive this object half built: Model is still null while the node manager is
        // constructed, but there for CtrlGroup.
        BusinessNodeManager = new(this) { OnStackPopToEmpty = leave };
        Model = new();
        CtrlGroup = new(this);
        Model.Init();
        CtrlGroup.Init();
        Life.EachFrame(Update);
        Life.EachLateFrame(LateUpdate);
        Life.Back(UIManager.Instance.BackGesture);
        BusinessNodeManager.Start();
    }

    public void Update()
    {
        CtrlGroup.OnUpdate();
        BusinessNodeManager.OnUpdate();
    }

    public void LateUpdate() => CtrlGroup.OnLateUpdate();

    public void Dispose()
    {
        // Life goes first, so that no frame update reaches a model or controllers already
        // disposed.
        Life.End();
        Model.Dispose();
        CtrlGroup.OnDispose();
        BusinessNodeManager.Clear();
    }

    public void SendQuit() => leave();
}
