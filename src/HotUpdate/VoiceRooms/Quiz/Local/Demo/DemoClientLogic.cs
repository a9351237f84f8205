using System;
using System.Collections.Generic;
using System.Numerics;

namespace VoiceRooms;

/// <summary>What one sees of the demonstration: who plays, each at their place, and what they say.</summary>
/// <param name="template">Makes somebody.</param>
public class DemoClientLogic(Func<SceneObject> template)
{
    static readonly Vector3[] _positions = [new(6, 0, 0), new(2, 0, 0), new(-2, 0, 0), new(-6, 0, 0)];

    readonly Dictionary<int, SceneObject> _players = [];

    public IReadOnlyDictionary<int, SceneObject> Players => _players;

    /// <summary>Alone: nobody else hears what arrives.</summary>
    public void Init() => KivoroClient.OnLocalClientGetMsg = OnGetMsg;

    void OnGetMsg(string text)
    {
        var message = Json.Read<Message>(text);
        switch ((MessageType)message.Type)
        {
            case MessageType.StartGame:
                foreach (int index in Json.Read<StartGameMsg>(message.Content).Players)
                {
                    // More than there are places for only watch.
                    if (index >= _positions.Length || _players.ContainsKey(index))
                        continue;
                    var player = _players[index] = template();
                    player.Name = "player" + index;
                    player.Transform.Position = _positions[index];
                }
                break;
            case MessageType.Chat:
                var said = Json.Read<ChatMsg>(message.Content);
                if (_players.ContainsKey(said.Index))
                    Log.Info(said.Content);
                break;
        }
    }
}
