using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using App.Data.Models;

/// <summary>
/// Small films of the user's avatar for the phone app's tab bar: for each movement a folder with a picture for each thirtieth of a second. They are
/// taken once, and again in other clothes.
/// </summary>
public static class NaBelowTabAnimCaptureMgr
{
    enum AnimType { LongTimeNone, RecentlyHave }

    const int FramesPerSecond = 30, Side = 256;
    const float Longest = 4;
    const long LongTime = 48 * 3_600_000L;
    const string TmpDirSuffix = "_tmp", Finished = "BelowTabCaptureFinish";

    static readonly (string Asset, AnimType Type)[] movements = [("240710070133100500006110", AnimType.RecentlyHave), ("240710064447100500002410", AnimType.LongTimeNone)];

    static Lifetime run;

    static NaBelowTabAnimCaptureMgr() => TestReset.Register(static () => run?.End());

    public static bool IsCapturing => run is { HasEnded: false };

    public static string GetPathRoot(string userId) => Dirs.DataDir(Name(userId));

    static string Name(string userId) => "NaCapture_" + userId;

    /// <summary>Does nothing when all is there.</summary>
    public static void Check()
    {
        string me = DataManager.GetMyUid();
        if (IsCapturing || string.IsNullOrEmpty(me) || !me.All(char.IsAsciiLetterOrDigit) || DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments() is not { } worn)
            return;
        string root = GetPathRoot(me), clothes = FileUtility.GetMD5Hash(Encoding.UTF8.GetBytes(Json.Write(worn)));
        if (LocalStorage.GetString(Name(me)) == clothes && movements.All(one => HasFilm(root, one.Asset)))
            return;
        var mine = run = new();
        // The phone app takes each film for one of whoever is signed in.
        mine.Hear(MsgType.UserLogOutEvent, mine.End);
        mine.Play(async () =>
        {
            try
            {
                await Capture(root, worn);
                LocalStorage.SetString(Name(me), clothes);
            }
            finally
            {
                mine.End();
                SpareMemory.Ask();
            }
        });
    }

    /// <summary>Whoever last posted two days ago needs the other film first.</summary>
    static bool HasBeenSilent =>
        SharePreferenceBridge.GetLong(DataManager.GetMyUid() + "_show_off_last_time") is > 0 and var last && Time.Clock.GetUtcNow().ToUnixTimeMilliseconds() - last > LongTime;

    /// <summary>Of the newest film of a movement; 0 without one.</summary>
    static int Version(string root, string asset) => Films(root, asset).Select(static film => film.Version).DefaultIfEmpty(0).Max();

    /// <summary>What is temporary goes after a while, and leaves an empty folder.</summary>
    static bool HasFilm(string root, string asset) => File.Exists(Path.Combine(root, $"{asset}_{Version(root, asset)}", "1.png"));

    static IEnumerable<(string Path, int Version)> Films(string root, string asset) => (Directory.Exists(root) ? Directory.GetDirectories(root) : [])
        .Select(path => (path, Path.GetFileName(path).Split('_') is [var name, var number] && name == asset && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int version) ? version : 0))
        .Where(static film => film.Item2 > 0);

    static async Task Capture(string root, Equipments worn)
    {
        Directory.CreateDirectory(root);
        foreach (string left in Directory.GetDirectories(root, "*" + TmpDirSuffix))
            Directory.Delete(left, true);
        var (rig, avatar) = await SnapshotUtility.Invite(worn, run);
        DressUpCameraConfig.SetHead(rig.camera);
        rig.camera.OrthographicSize *= 1.1f;
        avatar.Transform.Euler = new(0, 180, 0);
        foreach (var (asset, type) in HasBeenSilent ? movements.Reverse() : movements)
        {
            int version = Version(root, asset);
            string folder = Path.Combine(root, $"{asset}_{version + 1}"), making = folder + TmpDirSuffix;
            Directory.CreateDirectory(making);
            await Film(rig.camera, avatar, asset, making, type);
            Directory.Move(making, folder);
            Tell(type.ToString(), folder);
            // The newest but this one may still be shown.
            foreach (var (path, old) in Films(root, asset).ToList())
                if (old < version)
                    Directory.Delete(path, true);
        }
    }

    static async Task Film(Camera camera, ET_Avatar avatar, string asset, string folder, AnimType type)
    {
        var token = run.Token;
        if (await SnapshotUtility.GetSkillTimeline(avatar, asset, null, token) is not { } timeline)
            throw new InvalidOperationException("no movement " + asset);
        float duration = Math.Min(timeline.GetDuration(), Longest);
        var writing = Task.CompletedTask;
        // One is written while the next is taken.
        Texture2D last = null, spare = null;
        for (int frame = 1; frame == 1 || frame / (float)FramesPerSecond < duration; frame++)
        {
            await SnapshotUtility.WaitStepUpdateSkillTimeline(avatar, asset, frame / (float)FramesPerSecond, null, true, token);
            token.ThrowIfCancellationRequested();
            var picture = await camera.CaptureInTime(Side, Side, into: spare, showsSmall: true);
            // Nothing is there any more for whoever has ended meanwhile.
            token.ThrowIfCancellationRequested();
            await writing;
            (spare, last) = (last, picture);
            string path = Path.Combine(folder, frame.ToString(CultureInfo.InvariantCulture) + ".png");
            writing = Task.Run(() => File.WriteAllBytes(path, picture.EncodePng()));
            if (frame > 1)
                continue;
            await writing;
            token.ThrowIfCancellationRequested();
            Tell(type + "FirstFrame", path);
        }
        await writing;
        token.ThrowIfCancellationRequested();
        EngineObject.Destroy(last);
        EngineObject.Destroy(spare);
        avatar.GetCom<CM_AvatarSkillPlayController>().HideSkillGraphGroup(asset);
    }

    static void Tell(string type, string path) => NativeManager.SendNativeEvent(Finished, new Dictionary<string, string> { ["type"] = type, ["path"] = path });
}
