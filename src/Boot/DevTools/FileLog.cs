using System;
using System.Text;

namespace framework.common;

/// <summary>Collects lines of any thread and appends them to one file every two seconds.</summary>
public class FileLog : TaskMono
{
    const float WriteInterval = 2.0f;

    readonly UnlockVaribleRingBuffer<string> lines = new(4096);
    readonly StringBuilder dump = new();
    string fileName = "Test";
    string path = "";
    float accumulated;

    /// <summary>The last part of the file's name; fixed by the first save.</summary>
    public override string Name
    {
        get => fileName;
        set => fileName = value;
    }

    public void Push(string line) => lines.Push(line);

    public override void OnTaskUpdate(float delta)
    {
        accumulated += delta;
        if (accumulated <= WriteInterval)
            return;
        Save();
        accumulated = 0;
    }

    public override void OnTaskDestroy() => Save();

    void Save()
    {
        try
        {
            dump.Clear();
            int count = lines.TakeSnapShot();
            for (int i = 0; i < count; i++)
                dump.Append(lines.m_resultBuffer[i]).Append('\n');
            if (path == "")
            {
                var now = DateTime.Now;
                path = $"Log/Log_{now.Year}-{now.Month}-{now.Day}-{now.Hour}-{now.Minute}-{now.Second}-{fileName}.txt";
            }
            Utility.SafeWriteAllText(path, UnityPathType.persistentDataPath, dump.ToString(), append: true);
        }
        catch (Exception e)
        {
            YLog.Error(e.Message);
            throw;
        }
    }
}
