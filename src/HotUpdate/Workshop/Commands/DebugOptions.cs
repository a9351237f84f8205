/*
 * Holds switches and actions as public members, which OptionsPage finds by reflection and turns
 * into controls. Category decides the heading and DisplayName the label, so a new public method
 * without parameters becomes a button by itself. The page works on the one object in Current.
 * Setters raise PropertyChanged, by which a control follows a value that another member has
 * changed, as CleanID does with AssetID.
 */
using System.Collections;
using System.ComponentModel;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>What testers switch and press while the program runs.</summary>
public sealed class DebugOptions : INotifyPropertyChanged
{
    const string Art = "Local verification of art", Cache = "CacheService", Pictures = "SnapshotService", Clock = "Time";
    const int LongestId = 512;

    string m_AssetId;

    public event PropertyChangedEventHandler PropertyChanged;

    public static DebugOptions Current { get; } = new();

    [Category(Art), DisplayName("assetID")]
    public string AssetID
    {
        get => m_AssetId;
        set
        {
            m_AssetId = value;
            OnPropertyChanged(nameof(AssetID));
        }
    }

    [Category(Art), DisplayName("clean up")]
    public void CleanID() => AssetID = "";

    [Category(Art), DisplayName("paste")]
    public void CopyTo()
    {
        // An empty clipboard gives an empty text, and 600 characters are cut to the first 512.
        string copied = Window.Clipboard ?? "";
        AssetID = copied.Length > LongestId ? copied[..LongestId] : copied;
    }

    /// <summary>Shows the thing by itself.</summary>
    [Category(Art), DisplayName("Resource validation")]
    public void Apply() => Workshop.Show(nameof(ArtVerificationTool.UIMainPanel));

    [Category(Art)]
    public void ResetRenderScale() => SkinEntityMgr.Instance.ResetRenderScale();

    [Category(Art)]
    public void ResetRenderScaleCancelInvoke() => SkinEntityMgr.Instance.ResetRenderScaleCancelInvoke();

    [Category(Cache)]
    public void GetCurrentDeviceMaxCacheSize() =>
        Log.Info("cache: " + DynamicPerformanceUtility.GetCurrentDeviceMaxCacheSizeByCloudConfig().ToString(CultureInfo.InvariantCulture));

    /// <summary>What the 3D part has kept; the person's own things stay. The files are in use until the program ends.</summary>
    [Category(Cache)]
    public void DeletePersistentDataPath() =>
        UIManager.Instance.CreateCommonDialog().SetTitle("Delete what the 3D part has kept?").SetContent("It goes at the next start.").SetPositiveText("Delete").SetPositiveCallBack(Runtime.ForgetNextTime).Show();

    [Category(Pictures)]
    public void RatingScoreSnapshot() => _ = Take("RatingScoreSnapshot");

    [Category(Pictures)]
    public void CreatePublishSnapshot() => _ = Take("CreatePublishSnapshot");

    /// <summary>The person thrice, as if they had played the quiz with themselves.</summary>
    [Category(Pictures)]
    public void CreateMedianSnapshot()
    {
        // The same compressed equipment serves all three players, who differ in Seat and Uid: 1 to
        // 3.
        string worn = CompressUtility.GZipCompressStr(Json.Write(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments()));
        _ = Take("CreateMedianSnapshot", new { RoundId = "sample", AssetId = "quiz_group", PlayerList = Enumerable.Range(1, 3).Select(i => new { dressDataGzip = worn, Seat = i, Uid = $"{i}" }) });
    }

    [Category(Clock)]
    public bool Pause
    {
        get => Time.Scale == 0;
        set
        {
            // Ending the pause sets the speed to 1, whatever it was before. Refresher counts
            // unscaled time, so its pages go on meanwhile.
            Time.Scale = value ? 0 : 1;
            OnPropertyChanged(nameof(Pause));
        }
    }

    /// <summary>Of the scene, without the phone's own views.</summary>
    [Category(Clock), DisplayName("Take a picture")]
    public void TakePicture()
    {
        // Creating a folder that exists does no harm. The file is named after the frame, and one
        // of the same number is overwritten.
        string folder = Directory.CreateDirectory(Path.Combine(Runtime.PersistentFolder, "workshop")).FullName;
        string file = Path.Combine(folder, $"{Time.Frame}.png");
        File.WriteAllBytes(file, Drawing.TakePicture(null, null).EncodePng());
        Log.Info("picture: " + file);
    }

    void OnPropertyChanged(string name) => PropertyChanged?.Invoke(this, new(name));

    /// <summary>
    /// Without parameters param stays null; otherwise the object becomes JSON with its property
    /// names as keys.
    /// </summary>
    static async Task Take(string action, object parameters = null)
    {
        var answer = await SnapshotTaskManager.Instance.StartSnapshotTask(new() { action = action, param = parameters == null ? null : JObject.FromObject(parameters) }, new());
        Log.Info($"{action}: {answer.Value}");
    }
}
