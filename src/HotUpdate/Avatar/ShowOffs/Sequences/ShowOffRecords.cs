using System;

/// <summary>Ends a phase after its time, once.</summary>
public class InvokeTimeData
{
    public bool flag;
    public float curTime, duration;
    public Action completeCallback;

    public void Start(float duration, Action callback)
    {
        (flag, curTime, this.duration, completeCallback) = (true, 0, duration, callback);
    }

    public void Reset() => (flag, curTime, duration, completeCallback) = (false, 0, 0, null);

    public void DoUpdate(float deltaTime)
    {
        if (!flag)
            return;
        curTime += deltaTime;
        if (curTime < duration)
            return;
        flag = false;
        completeCallback?.Invoke();
    }
}

/// <summary>The talking animation of one slice of a voice.</summary>
public class VoiceTimeData(string assetId)
{
    public string assetId = assetId;
}

/// <summary>What the softest and the loudest moment of a voice count as.</summary>
public class VoiceIntensity(float min, float max)
{
    public float minIntensity = min, maxIntensity = max;
}

/// <summary>What an avatar holds or stands beside.</summary>
public class ShowOffProp
{
    public string assetId, nodeId;
    public ET_Entity entity;

    public void Set(string assetId, string nodeId, ET_Entity entity) => (this.assetId, this.nodeId, this.entity) = (assetId, nodeId, entity);

    public void Clear()
    {
        entity?.SetDestroy(true);
        (assetId, nodeId, entity) = (null, null, null);
    }
}
