/*
 * Sets up the scene of the room and marks the users somebody has chosen. GeneralRoomGameCtrl loads
 * the stage, its background and the root for seats; GeneralRoomGame sits on the stage and handles
 * its UI layers and arrows. CreateGameEnvironment must have returned true before InitGame, which
 * uses Game unchecked. Game.Alive() elsewhere turns calls into nothing while there is no stage.
 */
using System.Collections.Generic;

namespace VoiceRooms;

/// <summary>The stage: the place that the room is in, and arrows at whom somebody points.</summary>
public class GeneralRoomGameCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    const string StagePath = "Assets/GameRes/Prefab/Scene/GeneralVoiceRoom/GeneralRoomGame.prefab";

    readonly AssetHandleWrapperPool ahwp = new();

    public GeneralRoomGame Game { get; set; }
    public Transform GameSeat { get; set; }

    /// <summary>
    /// The global:: is needed, as plain Game would mean the property above.
    /// </summary>
    static SceneObject World => global::Game.GeneralVoiceRoomWorld.Root;

    public override void Init() { }

    /// <summary>False when the stage isn't to be had; it may be asked for again.</summary>
    public bool CreateGameEnvironment()
    {
        // Skipped once a stage stands, so repeated calls don't build a second one.
        if (Game == null && ahwp.LoadAssetSync<SceneObject>(StagePath) is { } stage && stage != null)
            Game = EngineObject.Instantiate(stage, World.Transform).GetOrAdd<GeneralRoomGame>();
        // Made even if the stage failed, and reused when this is called again.
        CreateGameSeatRoot();
        return Game != null;
    }

    public void CreateGameSeatRoot()
    {
        if (GameSeat == null)
            GameSeat = new SceneObject("GameSeatRoot", World.Transform).Transform;
        // Half a turn about Y for everything that hangs below, set anew on each call.
        GameSeat.LocalEuler = new(0, 180, 0);
    }

    public void InitGame()
    {
        SetRoomBg();
        Game.gameMap.Init(GeneralRoomMdu.Model.UsedTopicTemplate?.Seats);
        // Names and signs stay hidden until somebody calls DisplayUIElement(true).
        DisplayUIElement(false);
    }

    public void SetRoomBg()
    {
        // Without a chosen scene, or a path for it, the stage keeps no background; that isn't
        // treated as an error.
        if (GeneralRoomMdu.Model.UsedScene is not { } scene || AssetUtility.LoadAssetItemResourcePath(scene.AssetId) is not { Length: > 0 } path)
            return;
        ahwp.LoadAssetAsync<SceneObject>(path, place =>
        {
            // The room may have been left while this loaded, so Game is checked again. As a child
            // of the stage the background is destroyed along with it.
            if (place != null && Game != null)
                EngineObject.Instantiate(place, Game.Transform);
        });
    }

    public void DisplayUIElement(bool isShown) => Game.Alive()?.SetUIVisible(isShown);

    public void OnUpdateSelectPlayer(List<string> users)
    {
        var seats = GeneralRoomMdu.CtrlGroup.SeatCtrl;
        // Everything is cleared first, so the list is the whole selection and not an addition.
        // With null the loop doesn't run, as comparing with null is false, and nobody stays
        // selected.
        Game.Alive()?.HideAllArrow();
        seats.UnselectAllSeatName();
        for (int i = 0; i < users?.Count; i++)
            if (seats.GetSeatByUid(users[i]) is { } seat)
            {
                // The index is that in the list, also when someone before has no seat: of three
                // users with the second absent, 0 and 2 are passed.
                Game.Alive()?.SetArrowItemFollow(i, seat.SeatRoot.Transform);
                seat.SetNameSelectStatus(true);
            }
    }

    /// <summary>
    /// Stage and seat root hang in the world, not on this control, and have to be destroyed one by
    /// one.
    /// </summary>
    public override void OnDispose()
    {
        ahwp.Destroy();
        if (Game != null)
            EngineObject.Destroy(Game.SceneObject);
        if (GameSeat != null)
            EngineObject.Destroy(GameSeat.SceneObject);
    }
}

/// <summary>On the stage: where seats are, and the layers of their name plates, of the signs for free ones, and of the arrows.</summary>
public class GeneralRoomGame : Behaviour
{
    const float Fading = 0.5f;

    public GeneralRoomMap gameMap;
    public RectTransform nameUIRoot, emptyUIRoot, arrowUIRoot;

    readonly List<UIFollow3D> arrowFollowCompList = [];
    CanvasGroup nameCanvasGroup, emptyCanvasGroup;
    SceneObject arrowItem;

    void Awake()
    {
        // What is set in the prefab counts; the rest is searched by type or name.
        if (gameMap == null)
            gameMap = GetInChildren<GeneralRoomMap>(true);
        nameUIRoot = Layer(nameUIRoot, "NameUI");
        emptyUIRoot = Layer(emptyUIRoot, "EmptyUI");
        arrowUIRoot = Layer(arrowUIRoot, "ArrowUI");
        (nameCanvasGroup, emptyCanvasGroup) = (nameUIRoot.Alive()?.Get<CanvasGroup>(), emptyUIRoot.Alive()?.Get<CanvasGroup>());
        // The pattern from which SetArrowItemFollow copies; without it no arrows appear.
        arrowItem = arrowUIRoot.Alive()?.FindDeep("Arrow").Alive()?.SceneObject;
        SetUIVisible(false);
    }

    RectTransform Layer(RectTransform given, string name) => given != null ? given : Transform.FindDeep(name) as RectTransform;

    public void SetUIVisible(bool isVisible)
    {
        foreach (var group in new[] { nameCanvasGroup, emptyCanvasGroup })
        {
            if (group == null)
                continue;
            // Coming takes half a second, starting from the present alpha; going is immediate.
            if (isVisible)
                Tween.To(() => group.Alpha, a => group.Alpha = a, 1, Fading).SetEase(Ease.OutQuad).SetTarget(group);
            else
                group.Alpha = 0;
        }
    }

    public void SetArrowItemFollow(int index, Transform target)
    {
        UIFollow3D arrow;
        // Arrows are reused. An index past the end adds just one: with one arrow, index 2 puts the
        // new one at place 1. As callers count upwards after HideAllArrow, no two targets get the
        // same arrow.
        if (index < arrowFollowCompList.Count)
            arrow = arrowFollowCompList[index];
        else
        {
            if (arrowItem == null)
                return;
            var copy = EngineObject.Instantiate(arrowItem, arrowUIRoot);
            arrowFollowCompList.Add(arrow = copy.GetOrAdd<UIFollow3D>());
        }
        arrow.SceneObject.SetActive(true);
        arrow.SetFollow(target);
    }

    public void HideAllArrow()
    {
        // Only switched off, to be used again for the next selection.
        foreach (var arrow in arrowFollowCompList)
            arrow.SceneObject.SetActive(false);
    }
}
