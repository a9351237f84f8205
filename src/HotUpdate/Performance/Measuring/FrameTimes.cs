using System;

namespace Kivoro.DynamicPerformance;

/// <summary>What the processor needs for a frame: the thread that takes longer counts. Seconds; -1 until known.</summary>
public class CpuTimeProvider
{
    readonly MainThreadCpuTime m_MainThread = new();

    /// <summary>Null where nothing is drawn.</summary>
    readonly RenderThreadCpuTime m_RenderThread = Drawing.IsReady ? new() : null;

    public float CpuFrameTime => m_RenderThread == null ? m_MainThread.GetLatestResult() : Math.Max(m_MainThread.GetLatestResult(), m_RenderThread.GetLatestResult());

    public void Reset() => m_RenderThread?.Reset();

    public void LateUpdate() => m_RenderThread?.Measure();

    public void EndOfFrame() => m_MainThread.Measure();
}

class MainThreadCpuTime
{
    float m_LatestMainthreadCpuTime = -1;

    public void Measure()
    {
        if (Loop.Spent > 0)
            m_LatestMainthreadCpuTime = Loop.Spent;
    }

    public float GetLatestResult() => m_LatestMainthreadCpuTime;
}

class RenderThreadCpuTime
{
    float latest = -1;

    public void Reset() => latest = -1;

    public void Measure() => latest = Drawing.ThreadTime;

    public float GetLatestResult() => latest;
}

/// <summary>What the graphics side needs for a picture. Seconds; -1 until it tells.</summary>
public class GpuTimeProvider
{
    public float GpuFrameTime { get; private set; } = -1;

    public void Measure() => GpuFrameTime = Drawing.PictureTime > 0 ? Drawing.PictureTime : -1;
}
