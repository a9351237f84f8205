using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Snapshots;

public class AvatarPictureTests : AvatarTest
{
    static readonly string[] all = ["a_pose_path", "head_path", "toy_card_path", "collocation_path", "empty_state_path", "has_state_path", "sit_state_path"];

    public AvatarPictureTests()
    {
        new SceneObject("game worlds").Add<GameWorlds>();
        SnapshotService.Instance.Init();
    }

    sealed class GameWorlds : Behaviour
    {
        void Update() => Game.BasicWorld.DoUpdate(Time.Delta);
    }

    ServiceBusCaller.Result Take(Equipments outfit, params string[] pictures)
    {
        var run = SnapshotService.Instance.StartSnapshotDressUp((SnapshotUtility.CreateDressUp(outfit), new SnapshotRequestBean { snapImages = [.. pictures] }));
        Until(() => run.IsCompleted, 2000);
        return run.Result;
    }

    [Fact]
    public void An_avatar_is_photographed_in_every_pose()
    {
        var watch = Stopwatch.StartNew();
        var result = Take(Looks[1], all);
        Console.WriteLine($"{watch.ElapsedMilliseconds} ms");
        Assert.Null(result.Error);
        var paths = JObject.FromObject(result.Value);
        foreach (string key in all)
        {
            var file = File.ReadAllBytes((string)paths[key]);
            if (Environment.GetEnvironmentVariable("AVATAR_PICTURES") is { } folder)
                File.WriteAllBytes(Path.Combine(folder, key + ".png"), file);
        }
    }
}
