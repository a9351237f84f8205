/*
 * Opens the phone app's record page on construction and passes on what is chosen there. A choice,
 * a close or an outside Dispose removes both listeners, so an instance answers once at most.
 */
using System;
using Newtonsoft.Json.Linq;

/// <summary>Lets the phone app's page choose a record.</summary>
public sealed class ContainerMusicEditCtrl : IRenderCtr
{
    const string Chosen = "kMusicContainerEditCompleteNotification", Closed = "kMusicContainerEditCloseNotification";

    readonly Action<MusicDetail> choose;

    public ContainerMusicEditCtrl(Action<MusicDetail> choose, string previousPage = "")
    {
        this.choose = choose;
        // Listening starts before the page opens, so no answer is missed.
        NativeManager.AddNativeEvent(Chosen, OnChosen);
        NativeManager.AddNativeEvent(Closed, OnClosed);
        ContainerMusicMgr.Instance.CloseVideo();
        NativeUtil.OpenMusicContainer(previousPage ?? "");
    }

    void OnChosen(JToken body)
    {
        Dispose();
        // An answer without a record or with an empty id ends it like a close.
        if (Json.Read<MusicDetail>(body) is { musicId.Length: > 0 } music)
            choose(music);
    }

    void OnClosed(JToken body) => Dispose();

    public void Dispose()
    {
        NativeManager.RemoveNativeEvent(Chosen, OnChosen);
        NativeManager.RemoveNativeEvent(Closed, OnClosed);
    }
}
