using System;
using System.Collections.Generic;
using App.Common.Localization;
using Engine;
using framework.common;

/// <summary>The start can't go on: says so in the log, and offers the user to start the program anew.</summary>
public static class BootFailure
{
    static BootFailure() => TestReset.Register(static () => Error = null);

    /// <summary>The first one; those that follow from it are only logged.</summary>
    public static Exception Error { get; private set; }

    public static void Show(Exception error)
    {
        Log.Exception(error, "the start has failed");
        if (Error != null)
            return;
        Error = error;
        var call = NativeManager.SendNativeService("WidgetService", "dialog_widget", new Dictionary<string, object>
        {
            ["title"] = Text("global_start_failed_title", "Something is missing"),
            ["content"] = Text("global_start_failed_content", "Some of the app's files are missing or damaged. Start again to put them right."),
            ["negative"] = "",
            ["positive"] = Text("global_start_failed_again", "Start again"),
            ["showCancel"] = true,
        });
        call?.AddCallback((string chosen) =>
        {
            if (chosen == "positive")
                NativeManager.SendNativeService("BasicService", "restartApp");
        });
    }

    /// <summary>The texts may be among what is missing.</summary>
    static string Text(string key, string otherwise) =>
        LanguageManager.Instance.GetStringForKey(key) is var text && text != key ? text : otherwise;
}
