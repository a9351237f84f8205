/*
 * Photographs the user together with the one whose id is in otherUid. OnEnter fixes size and path,
 * OnPrepare fetches the other outfit and gives both to Gather, and OnTake draws with the camera of
 * the gathered group.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>The signed-in user and somebody else.</summary>
public class CoupleSnapshotTask : GroupSnapshotTask
{
    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "CoupleSnapshot";

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        ImageParams = new((1404, 480), SnapshotUtility.GetImgSavePath("Screenshot", nameof(CoupleSnapshotTask)), 75, true);
    }

    public override async Task OnPrepare()
    {
        var own = DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments();
        // The user's own outfit goes first and may be null; a missing outfit of the other stops
        // the run before Gather.
        await Gather((string)InputParam?["assetId"], [own, await LoadOtherEquipments((string)InputParam?["otherUid"])]);
    }

    async Task<Equipments> LoadOtherEquipments(string userId)
    {
        if (string.IsNullOrEmpty(userId))
            throw new InvalidOperationException("CoupleSnapshot without otherUid");
        var call = NetManager.Instance.GlobalNet.FetchAvatarDetailInfos(userId);
        await SnapshotUtility.Until(() => call.IsDone, CancellationTokenSource.Token);
        // The call must be valid and its first entry must have an assetInfo. An empty answer
        // therefore fails just like a failed call.
        return call.IsValid && call.Result?.FirstOrDefault()?.assetInfo is { } found
            ? found.GetEquipments() : throw new InvalidOperationException($"the outfit of {userId} couldn't be fetched: {call.Error}");
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        await TakePicture();
        output.Value = new JObject { ["image_path"] = ImageParams.ImagePath };
    }
}
