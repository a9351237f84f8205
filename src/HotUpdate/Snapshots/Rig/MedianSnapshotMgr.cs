using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Makes the picture of a round of the quiz: one at a time, since there is one scene.</summary>
public class MedianSnapshotMgr : Singleton<MedianSnapshotMgr>
{
    /// <summary>Each place of the scene names one of the players by their number in the list.</summary>
    public class Data
    {
        public string RoundId, AssetId;
        public List<PlayerItemModel> PlayerList;

        [JsonProperty("shotAssetId")]
        string ShotAssetId { set => AssetId = value; }

        [JsonProperty("inSyncPlayers")]
        List<PlayerItemModel> InSyncPlayers { set => PlayerList = value; }
    }

    public class PlayerItemModel
    {
        public string dressDataGzip, Uid;
        public int Seat;
        [JsonIgnore] public Equipments Equipments;
    }

    public class QueueData
    {
        public Data ServerData;
        public ServiceBusCaller.Result Result;
        public string OutputPath, UniqueId;
    }

    public const int TextureWidth = 1536, TextureHeight = 2048;

    Lifetime life = new();

    public static string GetMedianPhotoPath(string photoId) => SnapshotUtility.GetImgSavePath("Screenshot", ImageRequest.GetMedianPath(photoId));

    public async Task GeneratePhoto(QueueData model)
    {
        Reset();
        var (now, scene) = (life, new SnapshotGroup(life));
        await scene.Gather(model.ServerData.AssetId, model.ServerData.PlayerList.ConvertAll(static player => player.Equipments));
        // Half a picture would be handed out for ever.
        var image = new ImageParams((TextureWidth, TextureHeight), model.OutputPath + ".new.png", 75, false);
        await SnapshotTaskBase.TakePicture(scene.Camera, image, now.Token);
        File.Move(image.ImagePath, model.OutputPath, true);
        OnSnapshotSuccessfully(model.Result, model.OutputPath);
    }

    public static void OnSnapshotSuccessfully(ServiceBusCaller.Result result, string outputPath) => result.Value = new JObject { ["median_image"] = outputPath };

    /// <summary>The scene goes; a picture that is still being made comes to nothing.</summary>
    public void Reset()
    {
        life.End();
        life = new();
    }
}
