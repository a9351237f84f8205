using System;
using KivoroFramework.Task;

/// <summary>One step to a picture. It ends itself, and fails when it throws.</summary>
public abstract class SnapshotStep : BaseTaskShareData<SnapShotShareData>
{
    protected InnerSnapshotData Request => ShareData.InnerSnapshotData;
    protected Camera Camera => Request.SnapshotCamera;

    protected abstract void Run();

    public override void OnStart()
    {
        // It went with the page.
        if (Camera is not null && Camera == null)
        {
            Fail();
            return;
        }
        try
        {
            Request.Go(Run);
        }
        catch (Exception e)
        {
            YLog.Error(e, GetType().Name);
            Fail();
        }
    }

    public override void OnStop() { }
    public override void Update() { }
}
