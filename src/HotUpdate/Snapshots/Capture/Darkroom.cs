using System;
using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>How pictures come about: before the call returns, or beside what goes on on the screen.</summary>
public abstract class Darkroom
{
    public static readonly Darkroom AtOnce = new HastyDarkroom();

    /// <summary>What the camera sees at the call; plain when only the alpha matters.</summary>
    internal abstract Task<Texture2D> Take(Camera camera, int width, int height, bool plain);

    /// <summary>Cuts, packs and writes.</summary>
    internal abstract void Develop(string path, Action work);

    sealed class HastyDarkroom : Darkroom
    {
        internal override Task<Texture2D> Take(Camera camera, int width, int height, bool plain) => Task.FromResult(camera.Capture(width, height, plain));

        internal override void Develop(string path, Action work) => work();
    }
}

/// <summary>For a run of pictures during which the screen goes on: files are written while the next picture is taken.</summary>
public sealed class PatientDarkroom : Darkroom
{
    readonly List<(string Path, Task Work)> developing = [];

    internal override Task<Texture2D> Take(Camera camera, int width, int height, bool plain) => camera.CaptureInTime(width, height, plain);

    internal override void Develop(string path, Action work) => developing.Add((path, Task.Run(work)));

    /// <summary>Until every file is there, or the log says why not.</summary>
    public async Task Finish()
    {
        foreach (var (path, work) in developing)
            try
            {
                await work;
            }
            catch (Exception e)
            {
                YLog.Error(e, path);
            }
        developing.Clear();
    }
}
