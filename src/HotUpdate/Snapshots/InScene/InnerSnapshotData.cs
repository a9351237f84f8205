using System;
using System.Threading;

public enum CameraParamType { MainCamera, Custom }

/// <summary>A wish for a picture of what the scene's camera shows.</summary>
public class InnerSnapshotData
{
    public CameraParamType CameraParamType;
    public InnerSnapshotMgr.SnapshotType SnapshotType;

    /// <summary>Where the picture is taken from; the main camera's place unless the caller gives another.</summary>
    public SnapshotCameraParam CameraParam;

    public Action<ImageResponse> Callback;
    public ImageRequest ImageRequest;
    public ImageResponse ImageResponse = new();

    /// <summary>Gives a card the picture's size while it is laid out.</summary>
    internal RenderTexture Paper;

    /// <summary>A copy of the main camera, for this picture only.</summary>
    public Camera SnapshotCamera;

    readonly ExecutionContext begun = ExecutionContext.Capture();

    /// <summary>For whoever wished for it, though it waits its turn and takes its time.</summary>
    internal void Go(Action step) => ExecutionContext.Run(begun, static step => ((Action)step)(), step);
}
