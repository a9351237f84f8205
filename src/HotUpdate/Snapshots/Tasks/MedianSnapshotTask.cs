using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>All who played a round of the quiz, in one picture. It is taken once for a round and its players.</summary>
public class MedianSnapshotTask : GroupSnapshotTask
{
    public class Data
    {
        public string RoundId, AssetId;
        public List<PlayerItemModel> PlayerList;
    }

    public class PlayerItemModel
    {
        public string dressDataGzip, Uid;
        public int Seat;
    }

    public const int TextureWidth = 1536, TextureHeight = 2048;

    Data asked;
    string picture;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Multiple;
    public override string ActionName => "CreateMedianSnapshot";

    public override async Task OnPrepare()
    {
        asked = InputParam?.ToObject<Data>();
        if (asked is not { RoundId.Length: > 0, PlayerList.Count: > 0 })
            throw new InvalidOperationException("CreateMedianSnapshot: photoData is null or empty!!");
        string id = string.Join('_', asked.PlayerList.Select(static p => p.Uid).Prepend(asked.RoundId));
        // It becomes a file's name.
        if (id.Any(static c => !char.IsAsciiLetterOrDigit(c) && c is not ('_' or '-')))
            throw new InvalidOperationException("CreateMedianSnapshot: no such round " + id);
        picture = SnapshotUtility.GetImgSavePath("Screenshot", ImageRequest.GetMedianPath(id));
        if (File.Exists(picture))
            return;
        var outfits = asked.PlayerList.ConvertAll(static p => CompressUtility.GetEquipments(p.dressDataGzip, p.Uid) ?? throw new InvalidOperationException("CreateMedianSnapshot---equipmentsFromGzip is null, uid: " + p.Uid));
        // Half a picture would be handed out for ever.
        ImageParams = new((TextureWidth, TextureHeight), picture + ".new.png", 75, false);
        await Gather(asked.AssetId, outfits);
    }

    public override async Task OnTake()
    {
        var (output, path) = (OutputParam, picture);
        if (!File.Exists(path))
        {
            await TakePicture();
            File.Move(ImageParams.ImagePath, path, true);
        }
        output.Value = new JObject { ["median_image"] = path };
    }
}
