using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Two who have met in boats, side by side. Each picture is taken once.</summary>
public class FloatingSnapshotTask : GroupSnapshotTask
{
    FloatingGeneratePhotoData wanted;
    bool isThere;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "CreateFloatingSnapshot";

    /// <summary>An id from elsewhere is no path.</summary>
    static string NameOf(FloatingGeneratePhotoData photo) =>
        string.Concat((string.IsNullOrEmpty(photo.photo?.photo_id) ? photo.FloatingId ?? "" : photo.photo.photo_id).Where(char.IsAsciiLetterOrDigit));

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        wanted = Json.Read<FloatingGeneratePhotoData>(inputParam) ?? new();
        var picture = ImageRequest.CreateFloating(NameOf(wanted));
        ImageParams = new((picture.Width, picture.Height), SnapshotUtility.GetImgSavePath("Screenshot", picture.SaveImgName), 90, true);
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
