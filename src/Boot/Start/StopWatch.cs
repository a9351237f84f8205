using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Engine;
using framework.common;

namespace AppBoot;

/// <summary>Notes when each step of the start was reached and writes it all to one file at the end.</summary>
public class StopWatch(string fileSavePath)
{
    public struct MarkInfo
    {
        public string Key, AdditionalInfo;
        public int FrameId;
        public long MarkMilliseconds, DeltaMSecondsSinceLastMark;
        public List<MarkInfo> SubInfos;
    }

    readonly string _fileSavePath = fileSavePath;
    readonly Stopwatch _sw = new();
    readonly List<MarkInfo> _markInfos = [];

    public bool IsWorking => _sw.IsRunning;

    public void Start() => _sw.Start();

    public void Mark(string key, string additionalInfo = "")
    {
        if (_sw.IsRunning)
            _markInfos.Add(Make(key, additionalInfo));
    }

    public void MarkAndLog(string key)
    {
        Mark(key);
        YLog.Debug($"[{Time.Frame}]{key}");
    }

    /// <summary>Under the last mark.</summary>
    public void MarkSub(string key, string additionalInfo = "")
    {
        if (!_sw.IsRunning || _markInfos.Count == 0)
            return;
        var last = _markInfos[^1];
        (last.SubInfos ??= []).Add(Make(key, additionalInfo));
        _markInfos[^1] = last;
    }

    public void MarkSubAndLog(string key)
    {
        MarkSub(key);
        YLog.Debug($"[{Time.Frame}]{key}");
    }

    public void Stop()
    {
        if (!_sw.IsRunning)
            return;
        try
        {
            Stopwatch_WriteData();
            _sw.Stop();
            _markInfos.Clear();
        }
        catch (Exception e)
        {
            YLog.Error(e.ToString());
        }
    }

    public void Stopwatch_WriteData() => SafeFile.Write(_fileSavePath, Stopwatch_Info());

    public string Stopwatch_Info()
    {
        var text = new StringBuilder();
        var culture = CultureInfo.CurrentCulture;
        text.Append(culture, $"----------Current AppBoot Stopwacth Info {DateTime.Now}----------\n");
        text.Append(culture, $"Total seconds is {_sw.ElapsedMilliseconds / 1000.0:0.00}");
        for (int n = 0; n < _markInfos.Count; n++)
        {
            var mark = _markInfos[n];
            text.Append(culture, $"\n    {mark.MarkMilliseconds / 1000.0:0.000} s[{mark.FrameId}] --->   {n + 1}.{mark.Key}");
            text.Append(culture, $"\t\t\tdelta: {mark.DeltaMSecondsSinceLastMark / 1000.0:0.000} s").Append(Additional(mark));
            for (int m = 0; m < mark.SubInfos?.Count; m++)
            {
                var sub = mark.SubInfos[m];
                text.Append(culture, $"\n    {sub.MarkMilliseconds / 1000.0:0.000} s[{sub.FrameId}] --->       {n + 1}-{m + 1}.{sub.Key}").Append(Additional(sub));
            }
        }
        return text.Append('\n').ToString();
    }

    static string Additional(in MarkInfo mark) => string.IsNullOrEmpty(mark.AdditionalInfo) ? "" : "\t\t\tadditionalInfo: " + mark.AdditionalInfo;

    MarkInfo Make(string key, string additionalInfo)
    {
        long now = _sw.ElapsedMilliseconds;
        return new MarkInfo
        {
            Key = key,
            AdditionalInfo = additionalInfo,
            FrameId = Time.Frame,
            MarkMilliseconds = now,
            DeltaMSecondsSinceLastMark = _markInfos.Count > 0 ? now - _markInfos[^1].MarkMilliseconds : now,
        };
    }
}
