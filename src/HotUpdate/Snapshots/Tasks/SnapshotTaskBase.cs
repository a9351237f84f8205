using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>What a newer request does to a running one of the same action.</summary>
public enum SnapshotStartupMode : byte { Single, Multiple }

public interface ISnapshotTask
{
    string ActionName { get; }
    void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam);
    Task OnPrepare();
    Task OnTake();
    bool OnTryCancel();
}

/// <summary>Makes one kind of picture. One object serves all requests of its action, one after the other.</summary>
public abstract class SnapshotTaskBase : ISnapshotTask, IDisposable
{
    CameraParams _cameraParams;
    protected ImageParams ImageParams;

    /// <summary>Ends the work of the present run; null after a cancel.</summary>
    protected CancellationTokenSource CancellationTokenSource;
    protected JToken InputParam;

    /// <summary>The answer goes into its value.</summary>
    protected ServiceBusCaller.Result OutputParam;

    /// <summary>Of what the present run built: it goes when the run ends, however it ends.</summary>
    protected Lifetime Life { get; private set; } = new();

    protected static int SnapshotLayer => Layers.Index("Snapshot");

    public abstract SnapshotStartupMode SnapshotStartupMode { get; }
    public abstract string ActionName { get; }

    public virtual CameraParams CameraParams
    {
        get => _cameraParams;
        set => _cameraParams = value;
    }

    public virtual void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        InputParam = inputParam;
        OutputParam = outputParam;
        CancellationTokenSource?.Dispose();
        CancellationTokenSource = new();
        Life.End();
        Life = new();
    }

    /// <summary>Reads the input and builds the scene.</summary>
    public abstract Task OnPrepare();

    public virtual bool OnTryCancel()
    {
        Dispose();
        return CancellationTokenSource?.IsCancellationRequested ?? true;
    }

    public virtual Task OnTake() => TakePicture(CameraParams.Camera);

    protected Task TakePicture(Camera camera) => TakePicture(camera, ImageParams, CancellationTokenSource.Token);

    /// <summary>Fails when there is no file afterwards. The screen goes on meanwhile.</summary>
    public static async Task TakePicture(Camera camera, ImageParams image, CancellationToken token)
    {
        var darkroom = new PatientDarkroom();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(image.ImagePath)));
        // What an earlier run took isn't this one's.
        File.Delete(image.ImagePath);
        await SnapshotUtility.PrepareCamera(camera, darkroom);
        token.ThrowIfCancellationRequested();
        await SnapshotUtility.Snapshot(camera, image.ImagePath, image.ImageSize.Width, image.ImageSize.Height, CameraClear.Depth,
            image.HasTransparency, darkroom);
        await darkroom.Finish();
        token.ThrowIfCancellationRequested();
        if (!File.Exists(image.ImagePath))
            throw new IOException("there is no picture " + image.ImagePath);
    }

    /// <summary>After each run; a cancel doesn't wait for the run's end.</summary>
    public virtual void Dispose()
    {
        if (CancellationTokenSource is { } source)
        {
            source.Cancel();
            source.Dispose();
        }
        CancellationTokenSource = null;
        Life.End();
    }
}
