/*
 * Registers one service, "UnityIM", and passes its "AllType" requests on to the receivers. These
 * stand in an array with one slot per ImType, and SendAllImType yields their routines in that
 * order. Init must run before messages can arrive; receivers may come and go at other times.
 */
using System;
using System.Collections;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>Where a receiver stands in the order. Every receiver gets every message.</summary>
public enum ImType
{
    /// <summary>
    /// The values are indexes into IMReceivers, so moving a member changes when its receiver is
    /// called.
    /// </summary>
    DovSpace,
    Zone,
    Floating,
    FloatingGlobal,
    UserAvatarSettings,
    UserMoment,
    PrivateChat,
    GroupChat,
    GroupGlobal,
    Friends,
    Room,
    RoomOfflineMsg,
    PersonalSpaceRedBadge,
    PersonalSpaceContentMessage,
    NewMessage,
    Kiv,
    AR,
    MapSquareFocus,
    PersonalHomePage,
    ShowOffDetail,
    RecommendDetail,
    LudoGame,
    VoiceRoom,
    /// <summary>
    /// Not the size of the array: Couple comes after it.
    /// </summary>
    MaxCount,
    Couple,
}

public delegate IEnumerator IMReceive(string action, JToken param, ServiceBusCaller.Result result);

/// <summary>Hands instant messages to the features, one receiver after the other.</summary>
public class NativeIMManager : Singleton<NativeIMManager>
{
    const string ServiceName = "UnityIM";

    /// <summary>
    /// Sized by the last member, Couple, which gives 25 slots. A member added after it needs a new
    /// bound here, or its index falls outside.
    /// </summary>
    readonly IMReceive[] IMReceivers = new IMReceive[(int)ImType.Couple + 1];

    public void Init() => NativeManager.AddNativeService(ServiceName, UnityIMService);

    [Obsolete("Life.HearMessages takes the receiver back by itself", DiagnosticId = "LIFE1")]
    public void AddIMReceive(ImType type, IMReceive receive)
    {
        // A second receiver of the same type is logged and then replaces the first.
        if (IMReceivers[(int)type] != null)
            YLog.Debug("IM Receive is ContainsKey: " + type);
        IMReceivers[(int)type] = receive;
    }

    public void RemoveIMReceive(ImType type) => IMReceivers[(int)type] = null;

    public IEnumerator UnityIMService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Spares writing the parameters as text when nobody reads the log.
        if (Engine.Log.DebugSink != null)
        {
            YLog.Debug("UnityIM action:" + request.action);
            YLog.Debug("UnityIM param:" + Json.TextOf(request.param));
        }
        if (request.action == "AllType")
            yield return SendAllImType(request, result);
    }

    public IEnumerator SendAllImType(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Slots are read as the loop reaches them, so a receiver removed while an earlier one runs
        // is skipped.
        for (int i = 0; i < IMReceivers.Length; i++)
            if (IMReceivers[i] is { } receive)
                yield return receive(request.action, request.param, result);
    }
}
