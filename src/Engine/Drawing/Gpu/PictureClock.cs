using System;
using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>How long pictures take, on the drawing thread and on the graphics side, without ever waiting for an answer.</summary>
sealed class PictureClock
{
    const int MostOpen = 4;
    const double Nanosecond = 1e-9;

    readonly uint[] questions = new uint[MostOpen];
    int asked, answered;
    long began;
    bool isAsking;
    volatile float threadSeconds = -1, seconds = -1;

    /// <summary>-1 until there is one.</summary>
    public float ThreadSeconds => threadSeconds;

    /// <summary>-1 until the graphics side has told.</summary>
    public float Seconds => seconds;

    public void Begin(GL gl)
    {
        if (questions[0] == 0)
            gl.GenQueries(questions.AsSpan());
        Listen(gl);
        isAsking = asked - answered < MostOpen;
        if (isAsking)
            gl.BeginQuery(QueryTarget.TimeElapsed, questions[asked % MostOpen]);
        began = Stopwatch.GetTimestamp();
    }

    public void End(GL gl)
    {
        threadSeconds = (float)Stopwatch.GetElapsedTime(began).TotalSeconds;
        if (!isAsking)
            return;
        gl.EndQuery(QueryTarget.TimeElapsed);
        // Else a drawing processor ends it with the next picture, and the pause between them counts, too.
        gl.Flush();
        asked++;
    }

    void Listen(GL gl)
    {
        for (; answered < asked; answered++)
        {
            uint question = questions[answered % MostOpen];
            gl.GetQueryObject(question, QueryObjectParameterName.ResultAvailable, out uint isThere);
            if (isThere == 0)
                return;
            gl.GetQueryObject(question, QueryObjectParameterName.Result, out ulong time);
            seconds = (float)(time * Nanosecond);
        }
    }
}
