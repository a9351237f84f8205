/*
 * Has DressUpSnapshot photograph the player's avatar in its present outfit and answers with the
 * path of the toy card picture.
 */
using System.IO;
using System.Threading.Tasks;

/// <summary>The avatar as a toy on a card, with its arms held away from it.</summary>
public class ToyCardSnapshotTask : SnapshotTaskBase
{
    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "SnapshotToyCard";

    public override Task OnPrepare() => Task.CompletedTask;

    public override async Task OnTake()
    {
        // Kept in a local before the await, because this object serves later requests too and
        // OnEnter replaces the field.
        var (output, outfit) = (OutputParam, DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments());
        SnapshotResponseBean response = null;
        await new DressUpSnapshot().TakeSnapshot(
            (SnapshotUtility.CreateDressUp(outfit), new() { snapImages = ["toy_card_path"] }), r => response = r,
            CancellationTokenSource.Token);
        // Without a path the response's error is thrown, and the manager hands it to the caller.
        output.Value = response.toy_card_path ?? throw new IOException(response.error);
    }
}
