using System;
using System.Threading.Tasks;

/// <summary>Pictures of features that aren't here yet: whoever asks learns it at once.</summary>
public abstract class SnapshotTaskToCome(string action, SnapshotStartupMode mode, string what) : SnapshotTaskBase
{
    public override SnapshotStartupMode SnapshotStartupMode => mode;
    public override string ActionName => action;

    public override Task OnPrepare() => throw new NotSupportedException($"{action}: there is no {what} yet");
}

public class FloatingSnapshotTask() : SnapshotTaskToCome("CreateFloatingSnapshot", SnapshotStartupMode.Single, "boat");
