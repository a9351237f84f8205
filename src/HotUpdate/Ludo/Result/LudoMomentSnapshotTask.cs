using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Framework;
using Newtonsoft.Json.Linq;

/// <summary>One moment of a round of the board game, as its catalogue row tells: who stands where, and does what.</summary>
public class LudoMomentSnapshotTask : GroupSnapshotTask
{
    public class Data
    {
        public int Number;
        public string AssetId, CaptionKey;
        public List<string> Names;
        public List<MedianSnapshotMgr.PlayerItemModel> People;
    }

    public const string Action = "LudoMomentSnapshot";
    const int Width = 930, Height = 1698;

    /// <summary>Into their movements: by then one sees what they do.</summary>
    const float Telling = .75f;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Multiple;
    public override string ActionName => Action;

    public override async Task OnPrepare()
    {
        var asked = InputParam?.ToObject<Data>();
        if (asked is not { People.Count: > 0 })
            throw new InvalidOperationException("a moment without people");
        ImageParams = new((Width, Height), SnapshotUtility.GetImgSavePath("Screenshot", $"moment_{asked.Number}.png"), 75, false);
        await Gather(asked.AssetId, asked.People.ConvertAll(static p => CompressUtility.GetEquipments(p.dressDataGzip, p.Uid) ?? new Equipments()));
        var players = Stage.SceneObject.GetAllInChildren<SkinPlayerAnimationLayer>().ToList();
        foreach (var player in players)
            player.useMonoUpdate = false;
        // In this frame they have moved already.
        await Loop.NextFrame();
        foreach (var player in players)
            player.DoUpdate(Telling);
        Stage.FindDeep("Words").Get<LudoSnapshotUI>().Refresh(asked.CaptionKey, asked.Names);
    }

    public override async Task OnTake()
    {
        var output = OutputParam;
        await TakePicture();
        output.Value = new JObject { ["image_path"] = ImageParams.ImagePath };
    }
}
