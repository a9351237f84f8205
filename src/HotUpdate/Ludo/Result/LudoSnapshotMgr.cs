using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Newtonsoft.Json.Linq;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>A picture of each great moment of a round, with those who were in it and a line about it.</summary>
public static class LudoSnapshotMgr
{
    /// <returns>Files, in the moments' order; none for a moment that couldn't be pictured.</returns>
    public static async Task<List<string>> Take(Lifetime life, Ludo.IMGameRoundResult.Message told, LudoEnvironmentInfo environment)
    {
        SnapshotTaskManager.Instance.RegisterSnapshotTask<LudoMomentSnapshotTask>();
        var users = told.UserInfo.ToDictionary(u => u.Uid);
        var paths = new List<string>();
        foreach (var moment in told.GameRoundResultInfo.EpicMoments)
        {
            if (environment.EpicMoments.Find(e => e.Type == moment.Type) is not { } looks || !moment.Uids.All(users.ContainsKey))
                continue;
            var asked = new LudoMomentSnapshotTask.Data
            {
                Number = paths.Count + 1, AssetId = looks.AssetId, Caption = Caption(looks.ShowNameKey, [.. moment.Uids.Select(uid => users[uid].NickName)]),
                People = [.. moment.Uids.Select(uid => new MedianSnapshotMgr.PlayerItemModel { Uid = uid, dressDataGzip = users[uid].DressDataGzip })],
            };
            var taken = await SnapshotTaskManager.Instance.StartSnapshotTask(new() { action = LudoMomentSnapshotTask.Action, param = JObject.FromObject(asked) }, new());
            if (life.HasEnded)
                return paths;
            if ((string)(taken.Value as JObject)?["image_path"] is { Length: > 0 } path)
                paths.Add(path);
        }
        return paths;
    }

    /// <summary>With the names in their places; whoever has none is somebody.</summary>
    static string Caption(string key, List<string> names)
    {
        string text = LanguageManager.Instance.GetStringForKey(key);
        for (int i = 0; i < LdCore.Seats; i++)
        {
            string name = names.ElementAtOrDefault(i) is { Length: > 0 } known ? known : "?";
            if (i == 0)
                text = text.Replace("%s", name).Replace("%@", name);
            text = text.Replace($"%{i + 1}$s", name).Replace($"%{i + 1}$@", name);
        }
        return text;
    }
}
