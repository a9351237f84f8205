using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Newtonsoft.Json.Linq;
using Looks = Kivoro.Ludogame.Protobuf.GameResourcesConfig.EpicMoment;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>A picture of each great moment of a round, with those who were in it and a line about it.</summary>
public class LudoSnapshotMgr : MgrBase
{
    public struct Data
    {
        public List<EpicMoment> EpicMoments;

        /// <summary>Scene and line of each kind.</summary>
        public List<Looks> Config;

        public Dictionary<string, string> UidToName;

        /// <summary>What they wear, as the server writes it.</summary>
        public Dictionary<string, string> Equipments;

        /// <summary>Comes once, and not at all when nobody wants them any more.</summary>
        public Action<Result> FinishCallback;
    }

    public class Result
    {
        /// <summary>In the moments' order; none for a moment that couldn't be pictured.</summary>
        public List<string> Paths { get; } = [];
    }

    readonly Lifetime life = new();
    int _num;

    protected override void DoStart()
    {
        if (Params is Data data)
            life.Play(() => TakeAll(data));
    }

    protected override void DoDestroySync() => life.End();

    async Task TakeAll(Data data)
    {
        SnapshotTaskManager.Instance.RegisterSnapshotTask<LudoMomentSnapshotTask>();
        var result = new Result();
        foreach (var moment in data.EpicMoments)
        {
            _num++;
            string path = await StartCapture(moment, data);
            if (life.HasEnded)
                return;
            if (!string.IsNullOrEmpty(path))
                result.Paths.Add(path);
        }
        data.FinishCallback?.Invoke(result);
    }

    /// <returns>Null when it can't be pictured.</returns>
    async Task<string> StartCapture(EpicMoment moment, Data data)
    {
        if (data.Config.Find(e => e.Type == moment.Type) is not { } looks || !moment.Uids.All(data.Equipments.ContainsKey))
        {
            YLog.Error($"GetConf: type={moment.Type} not found, or one of those who were in it");
            return null;
        }
        var asked = new LudoMomentSnapshotTask.Data
        {
            Number = _num, AssetId = looks.AssetId, CaptionKey = looks.ShowNameKey, Names = [.. moment.Uids.Select(uid => data.UidToName.GetValueOrDefault(uid, ""))],
            People = [.. moment.Uids.Select(uid => new MedianSnapshotMgr.PlayerItemModel { Uid = uid, dressDataGzip = data.Equipments[uid] })],
        };
        var taken = await SnapshotTaskManager.Instance.StartSnapshotTask(new() { action = LudoMomentSnapshotTask.Action, param = JObject.FromObject(asked) }, new());
        return (string)(taken.Value as JObject)?["image_path"];
    }

    /// <summary>All of a round, for as long as somebody wants them.</summary>
    public static Task<List<string>> Take(Lifetime wanted, Ludo.IMGameRoundResult.Message told, LudoEnvironmentInfo environment)
    {
        var (manager, done) = (new LudoSnapshotMgr(), new TaskCompletionSource<List<string>>());
        wanted.OnEnd(() =>
        {
            manager.Destroy(true);
            done.TrySetResult([]);
        });
        manager.Start(new Data
        {
            EpicMoments = [.. told.GameRoundResultInfo.EpicMoments], Config = environment.EpicMoments, UidToName = told.UserInfo.ToDictionary(u => u.Uid, u => u.NickName),
            Equipments = told.UserInfo.ToDictionary(u => u.Uid, u => u.DressDataGzip), FinishCallback = result => done.TrySetResult(result.Paths),
        });
        return done.Task;
    }
}
