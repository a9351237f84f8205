/*
 * Picks and opens the node for the game that a voice room runs. The constructor registers the
 * nodes and lets each game add its id. Start pushes the init node, which takes its ids from the
 * model; Change pushes the change node, which gets them in its intent. Both only call OpenGame,
 * which asks Open to push the node registered for that gameId.
 */
using System;
using System.Collections.Generic;

namespace VoiceRooms;

public enum VoiceRoomBusinessNodeType { VoiceRoomInitNode, VoiceRoomChangeGameNode, MedianGameNode, KTVGameNode, GeneralRoomNode }

/// <summary>One node at a time: none stays below the next.</summary>
public abstract class VoiceRoomNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.Standard;
    public bool JoinStack => false;
}

public class VoiceRoomInitNodeConfig : VoiceRoomNodeConfig;
public class VoiceRoomChangeGameNodeConfig : VoiceRoomNodeConfig;
public class MedianGameNodeConfig : VoiceRoomNodeConfig;
public class KTVGameNodeConfig : VoiceRoomNodeConfig;
public class GeneralRoomNodeConfig : VoiceRoomNodeConfig;

public partial class VoiceRoomBusinessNodeManager : BusinessNodeManager<VoiceRoomBusinessNodeType>
{
    /// <summary>
    /// Filled by Add during construction; Open knows a game only if its Add method ran.
    /// </summary>
    readonly Dictionary<int, VoiceRoomBusinessNodeType> games = [];

    public VoiceRoomMdu Mdu { get; }

    public VoiceRoomBusinessNodeManager(VoiceRoomMdu mdu)
    {
        Mdu = mdu;
        RegisterNode<VoiceRoomInitNode>(VoiceRoomBusinessNodeType.VoiceRoomInitNode, new VoiceRoomInitNodeConfig());
        // A partial method without a body vanishes at compile time, so a game that isn't built in
        // is just missing from games, and Open refuses it.
        AddQuiz();
        AddKaraoke();
        AddTopics();
        RegisterNode<VoiceRoomChangeGameNode>(VoiceRoomBusinessNodeType.VoiceRoomChangeGameNode, new VoiceRoomChangeGameNodeConfig());
    }

    // Each game adds its node beside itself.
    partial void AddQuiz();
    partial void AddKaraoke();
    partial void AddTopics();

    void Add<T>(int gameId, VoiceRoomBusinessNodeType type, IBusinessNodeConfig config) where T : VoiceRoomBaseBusinessNode
    {
        RegisterNode<T>(type, config);
        // Throws on a gameId that is already there, so two games can't share one.
        games.Add(gameId, type);
    }

    public void Start() => Push(VoiceRoomBusinessNodeType.VoiceRoomInitNode, null);

    /// <summary>
    /// Doesn't check the game; that happens once the pushed node calls Open.
    /// </summary>
    public void Change(string roomId, int gameId, string showId) => Push(VoiceRoomBusinessNodeType.VoiceRoomChangeGameNode, Intent(roomId, gameId, showId));

    /// <summary>False for a game that this program doesn't have.</summary>
    public bool Open(string roomId, int gameId, string showId)
    {
        if (!games.TryGetValue(gameId, out var type))
            return false;
        Push(type, Intent(roomId, gameId, showId));
        return true;
    }

    /// <summary>
    /// VoiceRoomChangeGameNode reads these keys back with casts, so names and types must stay alike
    /// in both places.
    /// </summary>
    static BusinessNodeIntent Intent(string roomId, int gameId, string showId) =>
        new BusinessNodeIntent().PutExtra("RoomId", roomId).PutExtra("GameId", gameId).PutExtra("ShowId", showId);
}

public abstract class VoiceRoomBaseBusinessNode : LoggedNode<VoiceRoomBusinessNodeType>
{
    public VoiceRoomMdu Mdu => (NodeManager as VoiceRoomBusinessNodeManager)?.Mdu;

    protected override void LogStep(string step) => NativeUtil.LogService($"[VoiceRoom LifeCycle]-[{step}]:{NodeType}");
}

/// <summary>Only chooses the game's node.</summary>
public abstract class VoiceRoomChoosingNode : VoiceRoomBaseBusinessNode
{
    protected void OpenGame(string roomId, int gameId, string showId)
    {
        if (Mdu.BusinessNodeManager.Open(roomId, gameId, showId))
            return;
        UIManager.Instance.ShowMessageWithKey("kivshow_list_profile_unsupported");
        // May leave no node, and then OnStackPopToEmpty, wired up in VoiceRoomMdu.Init, asks the
        // host to quit the room.
        Pop();
    }
}

public class VoiceRoomInitNode : VoiceRoomChoosingNode
{
    public override VoiceRoomBusinessNodeType NodeType => VoiceRoomBusinessNodeType.VoiceRoomInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        OpenGame(Mdu.Model.CurrentRoomId, Mdu.Model.CurrentGameId, Mdu.Model.CurrentShowId);
    }
}

public class VoiceRoomChangeGameNode : VoiceRoomChoosingNode
{
    public override VoiceRoomBusinessNodeType NodeType => VoiceRoomBusinessNodeType.VoiceRoomChangeGameNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // Takes the ids from the intent, so they are those of this very change even if the model
        // has moved on.
        OpenGame((string)Intent["RoomId"], (int)Intent["GameId"], (string)Intent["ShowId"]);
    }
}
