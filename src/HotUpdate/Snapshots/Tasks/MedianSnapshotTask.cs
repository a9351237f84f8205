/*
 * Checks a quiz round, unpacks its players' outfits and gets their group picture from
 * MedianSnapshotMgr, or the file from an earlier run. OnPrepare builds the model with id, path and
 * OutputParam; the manager reports the result through that model, so nothing is written to the
 * output here.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;

/// <summary>All who played a round of the quiz, in one picture. It is taken once for a round and its players.</summary>
public class MedianSnapshotTask : SnapshotTaskBase
{
    MedianSnapshotMgr.QueueData _model;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Multiple;
    public override string ActionName => "CreateMedianSnapshot";

    public override Task OnPrepare()
    {
        var asked = InputParam?.ToObject<MedianSnapshotMgr.Data>();
        if (asked is not { RoundId.Length: > 0, PlayerList.Count: > 0 })
            throw new InvalidOperationException("CreateMedianSnapshot: photoData is null or empty!!");
        // Round r1 with players a and b becomes r1_a_b. The order counts: b before a names another
        // file.
        string id = string.Join('_', asked.PlayerList.Select(static p => p.Uid).Prepend(asked.RoundId));
        // It becomes a file's name.
        if (id.Any(static c => !char.IsAsciiLetterOrDigit(c) && c is not ('_' or '-')))
            throw new InvalidOperationException("CreateMedianSnapshot: no such round " + id);
        // One outfit that can't be unpacked stops the whole run, even if the picture exists
        // already.
        foreach (var player in asked.PlayerList)
            player.Equipments = CompressUtility.GetEquipments(player.dressDataGzip, player.Uid) ?? throw new InvalidOperationException("CreateMedianSnapshot---equipmentsFromGzip is null, uid: " + player.Uid);
        _model = new() { ServerData = asked, Result = OutputParam, UniqueId = id, OutputPath = MedianSnapshotMgr.GetMedianPhotoPath(id) };
        return Task.CompletedTask;
    }

    public override Task OnTake()
    {
        if (!File.Exists(_model.OutputPath))
            return MedianSnapshotMgr.Instance.GeneratePhoto(_model);
        MedianSnapshotMgr.OnSnapshotSuccessfully(_model.Result, _model.OutputPath);
        return Task.CompletedTask;
    }

    public override void Dispose()
    {
        // The manager is shared, and its state is also reset when the picture came from disk.
        base.Dispose();
        MedianSnapshotMgr.Instance.Reset();
    }
}
