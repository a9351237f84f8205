/*
 * Films an avatar with a second camera and shows the picture on a coloured sheet of paper on the
 * screen. The camera draws into a texture, which a RawImage stretched over the paper displays. The
 * panel changes the paper, the avatar's turn and the second camera's lens, while the Stage camera
 * keeps its own view.
 */
using System.ComponentModel;

/// <summary>What snapshots show of somebody, on paper of any colour.</summary>
[Description("A camera that goes with an avatar and sees nothing around it")]
public class TestCamera : Bench
{
    static readonly Color[] papers = [new(1, 0.79f, 0.3f), new(0.49f, 0.71f, 0.92f), new(0.23f, 0.16f, 0.23f)];

    protected override void Build()
    {
        Stage.LookAt(new(0, 1.1f, 0), 2, 2.7f);
        Stage.Floor.SetActive(false);
        var avatar = AddAvatar();
        // As a child of the avatar the camera turns with it, so Turned changes the Stage's view
        // but not the side seen in the picture. It stands 2.6 ahead and is turned by 180 to look
        // back.
        var camera = new SceneObject("SnapshotCamera", avatar.Transform).Add<Camera>();
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (new(0, 1.8f, 2.6f), new(0, 180, 0));
        (camera.FieldOfView, camera.Near, camera.Far) = (Stage.Camera.FieldOfView, Stage.Camera.Near, Stage.Camera.Far);
        var picture = camera.Target = new(512, 512, samples: 4);
        // The texture is made here, so it is destroyed here when the bench ends.
        this.Life.OnEnd(() => EngineObject.Destroy(picture));

        var canvas = new SceneObject("Picture", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        var paper = ToolLook.Box("Paper", canvas.Transform, papers[0], 24);
        (paper.Rect.AnchorMin, paper.Rect.AnchorMax, paper.Rect.Pivot) = (new(0, 0.42f), new(0, 0.42f), default);
        (paper.Rect.AnchoredPosition, paper.Rect.SizeDelta) = (new(20, 20), new(260, 260));
        var seen = new SceneObject("Seen", paper.Transform, ui: true).Add<RawImage>();
        seen.Rect.Stretch();
        seen.Texture = picture;
        // The words must keep the order of papers, since the index picks the colour.
        Panel.Choice("Paper", ["yellow", "blue", "dark"], 0, i => paper.Color = papers[i]);
        Panel.Slider("Turned", -180, 180, 0, degrees => avatar.SetEulerAngles(new(0, degrees, 0)));
        Panel.Slider("Lens", 5, 60, camera.FieldOfView, degrees => camera.FieldOfView = degrees);
    }
}
