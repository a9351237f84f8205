/*
 * Opens and closes the board game as a module. OnEnter opens the world, then builds a LudoMdu from
 * the JSON parameters and starts it; OnExit undoes this in reverse. OnPause and OnResume only set
 * the world aside and bring it back, and the LudoMdu is kept.
 */
using System;
using KivoroGame;
using Newtonsoft.Json;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The board game.</summary>
public class LudoModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId), ITakesDeeplinks
{
    readonly Aside aside = new();
    LudoMdu _ludoMdu;

    /// <summary>Null before it has entered, and after.</summary>
    public LudoMdu LudoMdu => _ludoMdu;

    protected override string[] Templates => [Game.LudoWorld.Template];

    public override void OnEnter()
    {
        Life.Pair(
            static () => Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.rumbalo_prepare),
            static () => Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.rumbalo_prepare));
        Game.LudoWorld.OpenWorld();
        _ludoMdu = new(Life, Read(JsonParams), JsonParams);
        _ludoMdu.Init();
    }

    /// <summary>A round goes on below another page.</summary>
    public override void OnPause() => aside.Step(Game.LudoWorld);

    public override void OnResume() => aside.Return();

    public override void OnExit()
    {
        // Disposed while the world is still open; it may be null if entering never got that far.
        _ludoMdu?.Dispose();
        _ludoMdu = null;
        Game.LudoWorld.CloseWorld();
    }

    static EnterLudoParams Read(string json)
    {
        try
        {
            // Empty text and a JSON null both give default parameters, and so does unreadable
            // text, after a line in the log.
            return string.IsNullOrEmpty(json) ? new() : Json.Read<EnterLudoParams>(json) ?? new();
        }
        catch (JsonException e)
        {
            YLog.Error(e, "The board game was opened with something else");
            return new();
        }
    }
}
