/*
 * Covers the room with a picture while it loads, and reports that page to tracking.
 * CreateLoadingAndShow loads the prefab if needed and shows it; FadeLoadingWhenFinished fades it
 * out, then calls back and hides it. VoiceRoomLoadingComp keeps the picture as large as its
 * camera's view. If the prefab can't be loaded the room goes on without it: showing and hiding do
 * nothing, and the callback still comes.
 */
using System;
using System.Globalization;
using System.Numerics;
using static BusinessTrackHelper;

namespace VoiceRooms;

/// <summary>The picture before the room until it is there, by a camera of its own.</summary>
public class GeneralRoomLoadingCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    const string VOICE_ROOM_LOADING_PREFAB_PATH = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_voiceRoom/prefab/VoiceRoomLoadingPrefab.prefab";
    /// <summary>
    /// A camera with greater depth draws later, so the picture lies over what the main camera
    /// shows.
    /// </summary>
    const float AboveMain = 0.01f;

    /// <summary>
    /// Far from the origin, to keep the picture away from what stands there.
    /// </summary>
    static readonly Vector3 apart = new(-1000, 0, 0);

    VoiceRoomLoadingComp loadingComponent;

    public override void Init() { }

    public void CreateLoadingAndShow()
    {
        if (loadingComponent == null)
            PreloadLoadingPrefab();
        ShowLoading();
    }

    /// <summary>
    /// May be called ahead of time: the picture is left inactive until ShowLoading. A call of its
    /// own always creates another instance, as only CreateLoadingAndShow checks for one.
    /// </summary>
    public void PreloadLoadingPrefab()
    {
        var loading = ResourcesMgr.InstantiateSync(VOICE_ROOM_LOADING_PREFAB_PATH);
        if (loading == null)
        {
            YLog.Error("unable to load prefab: " + VOICE_ROOM_LOADING_PREFAB_PATH);
            return;
        }
        loadingComponent = loading.Get<VoiceRoomLoadingComp>();
        Game.GeneralVoiceRoomWorld.SetWorldParent(loading);
        loading.Name = "VoiceRoomLoadingBackground";
        loading.SetActive(false);
        loading.Transform.Position = apart;
        // Without a main camera the depth stays as in the prefab.
        if (Camera.Main is { } main)
            loadingComponent.Cam.Depth = main.Depth + AboveMain;
    }

    public void ShowLoading() => loadingComponent.Alive()?.SceneObject.SetActive(true);

    public void HideLoading() => loadingComponent.Alive()?.SceneObject.SetActive(false);

    public void VisibleLoadingEff(bool isVisible) => loadingComponent.Alive()?.SetEffVisible(isVisible);

    public void FadeLoadingWhenFinished(Action callback)
    {
        if (loadingComponent == null)
        {
            End();
            return;
        }
        // The effect goes at once; only the background fades.
        VisibleLoadingEff(false);
        loadingComponent.FadeBg(End);

        void End()
        {
            // Called while the picture is still active, so the caller can finish its work before
            // it is switched off.
            callback?.Invoke();
            HideLoading();
        }
    }

    public void PageLoadingExposeTrack() => ExposePage(Page());

    public void PageLoadingCloseStatusTrack(float duration, bool isSuccess) =>
        PageTime(Page().SetParam("duration_time", duration).SetParam("page_status", isSuccess ? "success" : "fail"));

    /// <summary>
    /// With 3 of 4 loaded the progress is 0.75. A total of 0 is replaced by 1 to avoid dividing by
    /// zero, so 0 of 0 gives 0.
    /// </summary>
    public void PageLoadingCloseTrack(float duration, float loaded, float total) => ClickWidget(Page().SetActionID("quit")
        .SetParam("loading_num", Text(loaded)).SetParam("current_progress", loaded / (total == 0 ? 1 : total)).SetParam("all_loading_num", Text(total)).SetParam("loading_dur", Text(duration)));

    /// <summary>
    /// A point in every language: 0.5 never becomes "0,5" in the reports.
    /// </summary>
    static string Text(float value) => value.ToString(CultureInfo.InvariantCulture);

    Builder Page()
    {
        var room = GeneralRoomMdu.VoiceRoomMdu.Model;
        return new Builder().SetPage("PageVoiceRoom").SetCard("res_load_card").SetParam("room_id", room.CurrentRoomId).SetParam("game_id", room.CurrentGameId)
            .SetParam("homeowner_user_id", room.RoomOwnerUserId);
    }

    public override void OnDispose()
    {
        if (loadingComponent == null)
            return;
        HideLoading();
        EngineObject.Destroy(loadingComponent.SceneObject);
        // Lets CreateLoadingAndShow load it afresh.
        loadingComponent = null;
    }
}

/// <summary>A picture that fills the view of its camera.</summary>
public class VoiceRoomLoadingComp : Behaviour
{
    const string Color = "_BaseColor";
    const float Fading = 1;

    public Camera cam;
    public MeshRenderer bg;
    public SceneObject eff;

    public Camera Cam => cam;

    void Awake() => FitBg();

    void OnEnable() => FitBg();

    public void FitBg()
    {
        if (bg == null || bg.Mesh == null)
            return;
        var size = bg.Mesh.Bounds.Size;
        // A flat or empty mesh would mean dividing by zero below.
        if (size.X <= 0 || size.Y <= 0)
            return;
        // The distance counts along the view, not straight to the picture. At 10 units and a 60°
        // field of view, high is 2 × 10 × tan 30° ≈ 11.55; with aspect 2 the view is 23.1 wide. A
        // mesh of 10 by 10 then needs 2.31 for the width and 1.155 for the height. The greater is
        // taken for both, so nothing stays uncovered and the excess falls outside the view.
        float away = Vector3.Dot(bg.Transform.Position - cam.Transform.Position, cam.Transform.Forward), high = 2 * away * MathF.Tan(cam.FieldOfView / 2 * Angles.ToRadians);
        bg.Transform.LocalScale = new(MathF.Max(high * cam.Aspect / size.X, high / size.Y));
    }

    // The window may change its shape.
    void Update() => FitBg();

    public void SetEffVisible(bool isVisible) => eff.Alive()?.SetActive(isVisible);

    public void FadeBg(Action callback)
    {
        // Nothing to fade, but the callback still has to come, or the loading would never end.
        if (bg == null)
        {
            callback?.Invoke();
            return;
        }
        var material = bg.Material;
        // Only alpha changes: the colour is read anew at each step and the rest of it kept. It
        // reaches 0 after one second.
        Tween.To(() => material.GetColor(Color).A, a => material.SetColor(Color, material.GetColor(Color).WithAlpha(a)), 0, Fading).SetEase(Ease.OutQuad).SetTarget(bg)
            .OnComplete(() => callback?.Invoke());
    }
}
