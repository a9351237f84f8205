using System;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Songs;

namespace Host.Services.Karaoke;

/// <summary>Listens to somebody who sings into the microphone, beside the main thread. The sound itself says how much time has passed.</summary>
sealed class Ear(Song song)
{
    /// <summary>Shorter than a frame: the stage's mouth follows within a tenth of a second.</summary>
    const int Moment = IMicrophone.Rate / 60;

    /// <summary>The microphone was closed when so much is missing, in seconds.</summary>
    const double Gap = 0.5;

    /// <summary>What one hears, sings to and says into a microphone comes a little late, in seconds.</summary>
    const double Delay = 0.06;

    readonly PitchFinder finder = new();
    readonly SongJudge judge = new(song.Melody);
    readonly float[] moment = new float[Moment];
    Task work = Task.CompletedTask;
    int filled;
    double time = double.NaN, heardUntil;

    /// <summary>What was sung last.</summary>
    public Pitch Last { get; private set; }

    /// <summary>Whether all is understood that was heard.</summary>
    public bool IsDone => work.IsCompleted;

    /// <param name="now">Where the song is.</param>
    public void Hear(float[] part, double now)
    {
        var seconds = part.Length / (double)IMicrophone.Rate;
        if (double.IsNaN(time)) time = heardUntil = now - seconds;
        heardUntil += seconds;
        var missed = now - heardUntil > Gap ? now - heardUntil : 0;
        heardUntil += missed;
        work = work.ContinueWith(_ =>
        {
            time += missed;
            Listen(part);
        }, TaskScheduler.Default);
    }

    void Listen(float[] part)
    {
        for (var from = 0; from < part.Length;)
        {
            var count = Math.Min(Moment - filled, part.Length - from);
            part.AsSpan(from, count).CopyTo(moment.AsSpan(filled));
            (from, filled) = (from + count, filled + count);
            if (filled < Moment) return;
            filled = 0;
            time += Moment / (double)IMicrophone.Rate;
            Last = finder.Hear(moment);
            judge.Hear(time - Delay, Moment / (double)IMicrophone.Rate, Last.Hertz);
        }
    }

    /// <summary>Of what should have been sung by now.</summary>
    public async Task<int> Score(double until)
    {
        await work;
        return judge.Score(until);
    }
}
