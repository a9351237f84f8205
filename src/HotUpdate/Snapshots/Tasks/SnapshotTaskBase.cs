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
    }

    /// <summary>Reads the input and builds the scene.</summary>
    public abstract Task OnPrepare();

    public virtual bool OnTryCancel()
    {
        Dispose();
        return CancellationTokenSource?.IsCancellationRequested ?? true;
    }

    public virtual Task OnTake()
    {
        if (Path.GetDirectoryName(ImageParams.ImagePath) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        SnapshotUtility.SnapshotCustomSize(CameraParams.Camera, ImageParams.ImagePath, ImageParams.ImageSize, CameraClear.Depth, ImageParams.HasTransparency);
        return Task.CompletedTask;
    }

    public virtual void Dispose()
    {
        if (CancellationTokenSource is { } source)
        {
            source.Cancel();
            source.Dispose();
        }
        CancellationTokenSource = null;
    }
}
