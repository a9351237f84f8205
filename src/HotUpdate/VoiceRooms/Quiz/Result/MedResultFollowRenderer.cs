using System.Numerics;

namespace VoiceRooms;

/// <summary>Takes a picture of somebody who stands apart from the stage.</summary>
public class MedResultFollowRenderer : Behaviour
{
    const float Apart = -90, Between = 10, Away = 10;

    /// <summary>How far above the feet the picture's middle is.</summary>
    public float cameraYOffset = 1.1f;

    public float matcherCameraSize = 1.4f;
    public Vector2 matcherRTSize = new(480, 600);

    RenderTexture picture;

    public Transform Place(int index)
    {
        var place = new SceneObject("Partner").Transform;
        place.Position = new(index * Between + Apart, 0, 0);
        return place;
    }

    public RenderTexture GetFollowTexture(SceneObject player, int index)
    {
        var camera = new SceneObject(player.Name + "_camera").Add<Camera>();
        camera.Enabled = false;
        camera.Transform.Place(player.Transform.Position + new Vector3(0, cameraYOffset, Away), Angles.ToRotation(0, 180, 0));
        (camera.Orthographic, camera.OrthographicSize, camera.Near, camera.Background) = (true, matcherCameraSize, -20, Color.Clear);
        DestroyNow(picture);
        camera.Target = picture = new((int)matcherRTSize.X, (int)matcherRTSize.Y, samples: 4);
        camera.Render();
        camera.Target = null;
        Destroy(camera.SceneObject);
        return picture;
    }

    void OnDestroy() => Destroy(picture);
}
