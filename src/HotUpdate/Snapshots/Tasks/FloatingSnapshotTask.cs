using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Two who have met in boats, side by side. Each picture is taken once.</summary>
public class FloatingSnapshotTask : GroupSnapshotTask
{
    public const string Action = "CreateFloatingSnapshot";

    FloatingGeneratePhotoData wanted;
    bool isThere;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => Action;

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        wanted = Json.Read<FloatingGeneratePhotoData>(inputParam) ?? new();
        string id = FloatingPhotoService.IdOf(wanted);
        var picture = ImageRequest.CreateFloating(id);
        ImageParams = new((picture.Width, picture.Height), FloatingPhotoService.GetFloatingPhotoPath(id), 90, true);
        isThere = File.Exists(ImageParams.ImagePath);
    }

    public override Task OnPrepare() => isThere ? Task.CompletedTask
        : Gather(wanted.photo?.art_res?.asset_id, [.. (wanted.photo?.seats ?? []).OrderBy(seat => seat.seat_index).Select(seat => seat.DressData).Where(outfit => outfit != null)]);

    public override async Task OnTake()
    {
        var output = OutputParam;
        if (!isThere)
            await TakePicture();
        output.Value = new JObject { ["floating_image"] = ImageParams.ImagePath };
    }
}
