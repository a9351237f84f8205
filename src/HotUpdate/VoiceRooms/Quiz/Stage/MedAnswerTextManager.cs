/*
 * Holds a number display for each seat, loads the models they share, and turns a long press on
 * another player into that player's evaluation panel. Init starts the loading; RegisterAll should
 * wait for IsReady, because each display is given the panel prefab as it is at that moment. Later
 * calls find their display by seat and pass over those that are gone. Update has to be called
 * regularly, as it both starts a press and measures its length.
 */
using System.Collections.Generic;
using System.Linq;

namespace VoiceRooms;

/// <summary>The number that each has answered, above their heads. While people talk, a long press on one shows how to judge it.</summary>
public class MedAnswerTextManager(MedCore core)
{
    const string Signs = "Assets/IncludeRes/ExportBundle/sc_med/QuestionBoard/prefab/QV_gr_medprops_12_", EvaluationPanel = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/medGame/MedEvaluationPanel.prefab";
    const float longPressDuration = 0.5f, Far = 1000;

    /// <summary>The digits, minus and the point.</summary>
    public readonly SceneObject[] digitPrefabs = new SceneObject[12];

    /// <summary>
    /// Keyed by seat. A display is destroyed together with its player but its entry stays, which is
    /// why Of and All leave out the dead ones.
    /// </summary>
    readonly Dictionary<int, MedAnwserTextToUI> idToDisplay = [];
    readonly AssetHandleWrapperPool ahwPool = new();

    SceneObject evaluationPanelPrefab;
    double pressStartTime;
    /// <summary>
    /// -1 means that no press is pending. loaded counts finished requests and ends at 13: twelve
    /// signs and the panel.
    /// </summary>
    int currentCharacterId = -1, loaded;

    /// <summary>Only while people talk.</summary>
    public bool canTouch;

    /// <summary>All signs and the thumbs are there, or can't be had.</summary>
    public bool IsReady => loaded > digitPrefabs.Length;

    public void Init()
    {
        for (int i = 0; i < digitPrefabs.Length; i++)
        {
            // A copy for each turn: the callback may run after the loop, when i itself is already
            // 12 and outside the array.
            int sign = i;
            ahwPool.LoadAssetAsync<SceneObject>($"{Signs}{sign:00}.prefab", model =>
            {
                digitPrefabs[sign] = model;
                loaded++;
            });
        }
        ahwPool.LoadAssetAsync<SceneObject>(EvaluationPanel, panel =>
        {
            evaluationPanelPrefab = panel;
            loaded++;
        });
    }

    /// <summary>Everybody gets a place for a number. It goes with them.</summary>
    public void RegisterAll()
    {
        foreach (var player in core.CharacterMgr.ListPlayer)
        {
            // Can be called again: a display that still hangs under the player's present root is
            // kept, and any other is replaced.
            if (idToDisplay.TryGetValue(player.SeatIndex, out var there) && there != null && there.Transform.Parent == player.Root)
                continue;
            var view = new SceneObject(player.Name + "_AnwserText", player.Root).Add<MedAnwserTextToUI>();
            view.Begin(core, player, digitPrefabs, evaluationPanelPrefab);
            idToDisplay[player.SeatIndex] = view;
        }
    }

    /// <summary>Without idle zeros: "12.50" is 12.5.</summary>
    public static string FormatNumberString(string text) => text?.Contains('.') == true ? text.TrimEnd('0').TrimEnd('.') : text;

    MedAnwserTextToUI Of(int seat) => idToDisplay.GetValueOrDefault(seat).Alive();

    IEnumerable<MedAnwserTextToUI> All => idToDisplay.Values.Where(static view => view != null);

    public void SetNumberById(int seat, string text, bool isMedian) => Of(seat)?.SetNumber(text, isMedian);

    public MedEvaluationPanel GetEvaluationPanelById(int seat) => Of(seat)?.Panel;

    public void ResetPanels()
    {
        foreach (var view in All)
            view.ResetPanel();
    }

    public void ShowEvaluationPanel(int seat)
    {
        // Stops for a player who is known not to have answered; a seat for which no player is
        // found doesn't stop it.
        if (Of(seat) is not { } view || core.CharacterMgr.GetPlayerFromSeat(seat) is { HasAnswered: false })
            return;
        // Closes the other panels first, so that one player at a time is judged. The seat itself
        // is spared, or its open panel would turn back into the number.
        RevertNumberExceptId(seat);
        view.ShowEvaluationPanel();
        MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level2);
    }

    /// <summary>
    /// No display is kept under -1, so nobody is spared.
    /// </summary>
    public void RevertNumberAll() => RevertNumberExceptId(-1);

    public void RevertNumberExceptId(int seat)
    {
        foreach (var view in All.Where(view => view != Of(seat)).ToList())
            view.RevertNumber();
    }

    public void RevertNumberAllForce()
    {
        foreach (var view in All)
            view.RevertNumberForce();
    }

    public void HideAll()
    {
        foreach (var view in All)
            view.HideAllPanels();
    }

    public void ResetAllNumbers()
    {
        foreach (var view in All)
            view.ResetNumber();
    }

    /// <summary>Nobody judges their own answer.</summary>
    public void Update()
    {
        if (!canTouch || !core.CharacterMgr.MyIsPlayers)
            return;
        if (Input.IsPointerPressed && !MedCore.HandleUIClick())
            Raycast();
        // Letting go early cancels the press. Held from 10.0, it opens the panel on the first
        // frame at 10.5 or later, and clearing the id keeps it to once a press.
        if (Input.IsPointerReleased)
            currentCharacterId = -1;
        else if (currentCharacterId >= 0 && Time.Now - pressStartTime >= longPressDuration)
        {
            ShowEvaluationPanel(currentCharacterId);
            currentCharacterId = -1;
        }
    }

    /// <summary>A press on somebody else may become a long one.</summary>
    public void Raycast()
    {
        // Cleared before the ray, so a press that hits nobody, or oneself, leaves nothing pending.
        currentCharacterId = -1;
        if (Camera.Main is not { } camera || !Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var hit, Far, Layers.Mask("Player")) || core.CharacterMgr.GetPlayerFromObj(hit.Collider.Transform) is not { IsMe: false } player)
            return;
        // Even a short press on somebody else closes the open panels; one on empty ground leaves
        // them open.
        RevertNumberAll();
        (currentCharacterId, pressStartTime) = (player.SeatIndex, Time.Now);
    }

    public void Reset()
    {
        // Only forgets the displays: they hang under their players and go with them.
        idToDisplay.Clear();
        ahwPool.Destroy();
    }
}
