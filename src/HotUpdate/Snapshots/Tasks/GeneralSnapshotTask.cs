/*
 * Draws the user's current outfit in the named poses through DressUpSnapshot and returns the
 * response as JSON. OnPrepare reads the names, and OnTake builds the outfit and waits for the
 * response.
 */
using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>Pictures of the signed-in user's avatar, in the poses that the host names.</summary>
public class GeneralSnapshotTask : SnapshotTaskBase
{
    SnapshotRequestBean _snapshotRequestBean;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "Snapshot";

    public override Task OnPrepare()
    {
        // Without snapImages in the input the list is null and goes on as such.
        _snapshotRequestBean = new() { snapImages = InputParam?["snapImages"]?.ToObject<List<string>>() };
        return Task.CompletedTask;
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        var outfit = SnapshotUtility.CreateDressUp(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments());
        SnapshotResponseBean response = null;
        await new DressUpSnapshot().TakeSnapshot((outfit, _snapshotRequestBean), r => response = r, CancellationTokenSource.Token);
        // The response is read here, so the callback must have come before TakeSnapshot ends. An
        // empty has_state_path takes over empty_state_path.
        if (string.IsNullOrEmpty(response.has_state_path))
            response.has_state_path = response.empty_state_path;
        output.Value = Json.ToToken(response);
    }
}
