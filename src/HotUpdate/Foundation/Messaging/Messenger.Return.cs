/*
 * Adds the answering listeners to Messenger as overloads that forward to ReturnMessenger, with the
 * answer type R always first and the argument types after it. Each list of types is a channel of
 * its own, so adding, removing and broadcasting must agree on all of them, R included.
 */
using System;
using System.Collections.Generic;

/// <summary>Broadcasts whose listeners answer: the answers are appended to the list that comes first.</summary>
public static partial class Messenger
{
    /// <summary>
    /// The attribute makes direct calls raise the warning LIFE1, which points callers to Hear on a
    /// lifetime; removing and broadcasting stay free of it.
    /// </summary>
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<R>(int msgType, ReturnCallback<R> t) => ReturnMessenger<R>.AddListener(msgType, t);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<R, T>(int msgType, ReturnCallback<R, T> t) => ReturnMessenger<R, T>.AddListener(msgType, t);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<R, T, U>(int msgType, ReturnCallback<R, T, U> t) => ReturnMessenger<R, T, U>.AddListener(msgType, t);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<R, T, U, V>(int msgType, ReturnCallback<R, T, U, V> t) => ReturnMessenger<R, T, U, V>.AddListener(msgType, t);

    public static void RemoveListener<R>(int msgType, ReturnCallback<R> t) => ReturnMessenger<R>.RemoveListener(msgType, t);
    public static void RemoveListener<R, T>(int msgType, ReturnCallback<R, T> t) => ReturnMessenger<R, T>.RemoveListener(msgType, t);
    public static void RemoveListener<R, T, U>(int msgType, ReturnCallback<R, T, U> t) => ReturnMessenger<R, T, U>.RemoveListener(msgType, t);
    public static void RemoveListener<R, T, U, V>(int msgType, ReturnCallback<R, T, U, V> t) => ReturnMessenger<R, T, U, V>.RemoveListener(msgType, t);

    /// <summary>
    /// The collector in first place tells these overloads apart from the plain broadcasts, which
    /// start with the id. The caller supplies the list and reads the answers from it afterwards.
    /// </summary>
    public static void Broadcast<R>(List<R> collector, int msgType) => ReturnMessenger<R>.Broadcast(collector, msgType);
    public static void Broadcast<R, T>(List<R> collector, int msgType, T arg1) => ReturnMessenger<R, T>.Broadcast(collector, msgType, arg1);
    public static void Broadcast<R, T, U>(List<R> collector, int msgType, T arg1, U arg2) => ReturnMessenger<R, T, U>.Broadcast(collector, msgType, arg1, arg2);
    public static void Broadcast<R, T, U, V>(List<R> collector, int msgType, T arg1, U arg2, V arg3) => ReturnMessenger<R, T, U, V>.Broadcast(collector, msgType, arg1, arg2, arg3);
}
