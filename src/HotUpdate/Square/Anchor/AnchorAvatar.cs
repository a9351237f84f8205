using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>What an avatar is carried along for.</summary>
public enum AnchorAvatarBusinessType { None, MapSquareToEchoSquare, EchoSquareToMapSquare, ShowoffToMapSquare }

/// <summary>
/// Carries one avatar from page to page, so that nobody vanishes and is loaded again. Whoever opens next may take it over
/// (<see cref="TryGetAnchorAvatar"/>); meanwhile a camera of its own leads there.
/// </summary>
public class AnchorAvatar : SingletonBehaviour<AnchorAvatar>
{
    static readonly Vector3 outOfSight = new(9999);

    readonly Dictionary<AnchorAvatarBusinessType, Func<string, ET_Avatar, Camera, AnchorAvatarBaseTask, AnchorAvatarBaseTask>>
        _taskAnchorAvatarModuleDic = new()
        {
            [AnchorAvatarBusinessType.MapSquareToEchoSquare] = (id, avatar, camera, before) => new MapSquareToEchoSquareTask(id, avatar, camera, before),
            [AnchorAvatarBusinessType.EchoSquareToMapSquare] = (id, avatar, camera, before) => new EchoSquareToMapSquareTask(id, avatar, camera, before),
            [AnchorAvatarBusinessType.ShowoffToMapSquare] = (id, avatar, camera, before) => new ShowoffToMapSquareTask(id, avatar, camera, before),
        };

    [Runtime] AnchorAvatarBaseTask _currentAnchorAvatarTask;

    public struct AnchorAvatarInfo
    {
        /// <summary>Of the post.</summary>
        public string UniqueId;
        public ET_Avatar EtAvatar;
        public Transform OriginParent;

        /// <summary>Of the page that is left.</summary>
        public Camera Camera;

        public void Dispose() => this = new() { UniqueId = "" };
    }

    public virtual void Init()
    {
        SceneObject.Name = nameof(AnchorAvatar);
        Messenger.AddListener(MsgType.UserLogOutEvent, OnUserLogOutEvent);
    }

    public virtual void Clear()
    {
        Messenger.RemoveListener(MsgType.UserLogOutEvent, OnUserLogOutEvent);
        // Nobody listens again for the next one who signs out.
        OnUserLogOutEvent();
    }

    void OnUserLogOutEvent() => _currentAnchorAvatarTask?.Stop();

    /// <summary>The avatar belongs to the journey from now on. Null for <see cref="AnchorAvatarBusinessType.None"/>, which only forgets the one before.</summary>
    public AnchorAvatarBaseTask SetAnchorAvatarTask(AnchorAvatarBusinessType type, string uniqueId, ET_Avatar avatar, Camera camera)
    {
        var before = _currentAnchorAvatarTask;
        if (GetRunningAnchorAvatarTask() is { } running && running.AnchorAvatarInfo.EtAvatar != avatar)
            running.Stop();
        var task = _currentAnchorAvatarTask = _taskAnchorAvatarModuleDic.GetValueOrDefault(type)?.Invoke(uniqueId, avatar, camera, before);
        if (task == null)
            return null;
        task.AddListener(null, (_, _) => task.SetActive(false));
        task.Start();
        return task;
    }

    /// <summary>The journey ends where this camera stands.</summary>
    public void UpdateCamera(Camera camera) => _currentAnchorAvatarTask?.OnUpdateCamera(camera);

    public void SetAllAnchorAvatarActive(bool isActive) => _currentAnchorAvatarTask?.SetActive(isActive);

    /// <summary>Only the id counts; the journey ends by itself.</summary>
    public bool TryGetAnchorAvatar(
        string uniqueId, Camera camera, out AnchorAvatarInfo info, Transform avatarRootTransform, float duration, bool autoRemove)
    {
        info = default;
        return GetIsAnchorAvatarByUniqueId(uniqueId) && _currentAnchorAvatarTask.TryGetAnchorAvatar(out info);
    }

    public bool GetIsAnchorAvatarByUniqueId(string uniqueId) =>
        _currentAnchorAvatarTask is { AnchorAvatarInfo.UniqueId: { Length: > 0 } id } && id == uniqueId;

    public void ClearAnchorAvatar(bool isDestroy)
    {
        if (_currentAnchorAvatarTask is not { } task)
            return;
        task.TryRemoveAnchorAvatar(isDestroy);
        task.Stop();
    }

    /// <summary>Keeps an avatar out of sight that its owner would have destroyed.</summary>
    public void PushAnchorAvatar(ET_Avatar avatar)
    {
        bool isCarried = _currentAnchorAvatarTask is { AnchorAvatarInfo.EtAvatar: { } carried } && carried == avatar;
        avatar.Transform.SetParent(isCarried ? Transform.Find(_currentAnchorAvatarTask.AnchorAvatarInfo.UniqueId) : Transform);
        avatar.Transform.LocalPosition = outOfSight;
    }

    /// <summary>Null unless somebody is on the way.</summary>
    public AnchorAvatarBaseTask GetRunningAnchorAvatarTask() =>
        _currentAnchorAvatarTask is { Status: KivoroFramework.Task.BaseTask.TaskStatus.Running } task ? task : null;
}

public partial class DataManager
{
    /// <summary>Null once the program ends.</summary>
    public AnchorAvatar AnchorAvatar => SingletonBehaviour<AnchorAvatar>.Instance;

    partial void InitAnchorAvatar() => AnchorAvatar.Alive()?.Init();
    partial void ClearAnchorAvatar() => AnchorAvatar.Alive()?.Clear();
}

public partial class ET_Avatar
{
    partial void PushToAnchor() => DataManager.Instance.AnchorAvatar.Alive()?.PushAnchorAvatar(this);
}
