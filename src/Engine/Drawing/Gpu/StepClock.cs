using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What the steps of pictures take, one by one: each is waited for, so only their shares count.</summary>
sealed class StepClock
{
    readonly Dictionary<string, TimeSpan> taken = [];
    TimeSpan began;

    public IReadOnlyDictionary<string, TimeSpan> Taken => taken;

    public void Begin(GL gl)
    {
        gl.Finish();
        began = Environment.CpuUsage.TotalTime;
    }

    public void End(GL gl, string name, GpuTarget target)
    {
        gl.Finish();
        var now = Environment.CpuUsage.TotalTime;
        name = $"{target?.Width} x {target?.Height} {name}";
        taken[name] = taken.GetValueOrDefault(name) + now - began;
        began = now;
    }
}
