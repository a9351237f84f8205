/*
 * Makes the picture of a boat meeting unless its file is already there. OnEnter derives the path
 * from the photo's id and looks for the file; OnPrepare seats the people and OnTake draws, and
 * both skip their work when it was found. The path is returned either way.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Two who have met in boats, side by side. Each picture is taken once.</summary>
public class FloatingSnapshotTask : GroupSnapshotTask
{
    public const string Action = "CreateFloatingSnapshot";

    const string Clips = "Assets/GameRes/Animation/Avatar/";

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
        // FloatingPhotoService looks for the file at this same path, so both must go on using
        // GetFloatingPhotoPath.
        ImageParams = new((picture.Width, picture.Height), FloatingPhotoService.GetFloatingPhotoPath(id), 90, true);
        isThere = File.Exists(ImageParams.ImagePath);
    }

    public override Task OnPrepare()
    {
        if (isThere)
            return Task.CompletedTask;
        var seats = wanted.photo?.seats ?? [];
        // The list gets one place for each index up to the highest: seats 0 and 2 give three
        // places, with null at 1. No seats give an empty list.
        var places = Enumerable.Range(0, seats.Select(static seat => seat.seat_index + 1).DefaultIfEmpty().Max()).Select(i => seats.Find(seat => seat.seat_index == i)).ToList();
        // An empty place keeps its position in both lists, so outfits and clips still match by
        // index.
        return Gather(wanted.photo?.art_res?.asset_id, places.ConvertAll(static seat => seat?.DressData), places.ConvertAll(static seat => (Clip(seat?.ani_name?.head_anim), Clip(seat?.ani_name?.body_anim))));
    }

    /// <summary>The server names only the file.</summary>
    static string Clip(string name) => string.IsNullOrEmpty(name) ? null : Clips + name;

    public override async Task OnTake()
    {
        var output = OutputParam;
        if (!isThere)
            await TakePicture();
        output.Value = new JObject { ["floating_image"] = ImageParams.ImagePath };
    }
}
