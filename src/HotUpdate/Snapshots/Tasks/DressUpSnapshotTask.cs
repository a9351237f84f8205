/*
 * Hands an outfit and a request to DressUpSnapshot. OutputParam.Value carries both in and is
 * overwritten with the response.
 */
using System.Threading.Tasks;

/// <summary>Pictures of any outfit, for other features.</summary>
public class DressUpSnapshotTask : SnapshotTaskBase
{
    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "SnapshotDressUp";

    public override Task OnPrepare() => Task.CompletedTask;

    public override async Task OnTake()
    {
        var output = OutputParam;
        // Anything but a pair of exactly these types becomes the default pair, which is passed on
        // unchecked.
        var wanted = output.Value is (DT_DressUp outfit, SnapshotRequestBean request) ? (outfit, request) : default;
        SnapshotResponseBean response = null;
        await new DressUpSnapshot().TakeSnapshot(wanted, r => response = r, CancellationTokenSource.Token);
        output.Value = response;
    }
}
