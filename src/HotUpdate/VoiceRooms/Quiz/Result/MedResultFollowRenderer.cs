/*
 * Turns characters into textures for the UI by standing them at spots apart from each other, each
 * before an orthographic camera. GetFollowTexture takes one still of a character that the caller
 * has made at a spot from Place, and drops the camera again. Init makes the characters itself and
 * gives each a lasting camera and texture, which GetResultRenderTexture hands out by order. The
 * textures belong to this class: Dispose ends the moving ones, OnDestroy the still as well.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Kivoro.Base.Protobuf;

namespace VoiceRooms;

/// <summary>Shows people who stand apart from the stage: one as they are just now, or several who go on moving.</summary>
public class MedResultFollowRenderer : Behaviour
{
    const float Apart = -90, Between = 10, Away = 10;

    /// <summary>How far above the feet the picture's middle is.</summary>
    public float cameraYOffset = 1.1f;

    public float matcherCameraSize = 1.4f;
    public Vector2 matcherRTSize = new(480, 600);

    readonly List<(MedCharacter Character, RenderTexture Picture)> characterList = [];
    RenderTexture picture;
    SceneObject m_goPlayerRoot;

    public Transform Place(int index)
    {
        var place = new SceneObject("Partner").Transform;
        // Index 0 stands at x = -90, 1 at -80, 2 at -70.
        place.Position = new(index * Between + Apart, 0, 0);
        return place;
    }

    public RenderTexture GetFollowTexture(SceneObject player, int index)
    {
        // Only one still is kept, so a new call ends the texture that the last one returned.
        DestroyNow(picture);
        picture = NewPicture();
        var camera = CreateCamera(player.Name + "_camera", player.Transform);
        // Switched off, the camera draws just the one frame asked for below. Its target is let go
        // before it is destroyed, as the picture has to outlast it.
        camera.Enabled = false;
        camera.Target = picture;
        camera.Render();
        camera.Target = null;
        Destroy(camera.SceneObject);
        return picture;
    }

    RenderTexture NewPicture() => new((int)matcherRTSize.X, (int)matcherRTSize.Y, samples: 4);

    /// <summary>Looks at somebody from the front.</summary>
    Camera CreateCamera(string name, Transform player)
    {
        var camera = new SceneObject(name).Add<Camera>();
        // Stands ten units along z and turns round to face the player. The position is taken once;
        // whoever needs the camera to move along must parent it.
        camera.Transform.Place(player.Position + new Vector3(0, cameraYOffset, Away), Angles.ToRotation(0, 180, 0));
        (camera.Orthographic, camera.OrthographicSize, camera.Near, camera.Depth, camera.Background) = (true, matcherCameraSize, -20, -10, Color.Clear);
        return camera;
    }

    /// <summary>Everybody gets a picture that moves with them.</summary>
    /// <param name="dictUsers">By their seats.</param>
    public void Init(MedCore core, IReadOnlyDictionary<int, UserInfo> dictUsers)
    {
        // A second Init must not leave the characters and textures of the first behind.
        Dispose();
        m_goPlayerRoot = new SceneObject("resultRootLayer", MedCore.CurMap.MapObj.Transform);
        foreach (var (seat, user) in dictUsers)
        {
            // Counted by order and not by seat, so seats 0, 3 and 5 stand side by side at -90, -80
            // and -70.
            var place = Place(characterList.Count);
            place.SetParent(m_goPlayerRoot.Transform);
            // Declared ahead because the callback uses it; should that run before the constructor
            // returns, it is still null and Appear is skipped.
            MedCharacter character = null;
            character = new(core, new() { Uid = user.Uid, NickName = user.NickName, DressDataGzip = user.DressDataGzip }, seat, core.CharacterMgr.World, place, () => character?.Appear());
            character.Play(AnimState.anim_med_end_idle, true, null, null);
            var camera = CreateCamera(character.Avatar.SceneObject.Name + "_camera", place);
            camera.Transform.SetParent(place);
            camera.Target = NewPicture();
            characterList.Add((character, camera.Target));
        }
    }

    /// <summary>Null when there are fewer.</summary>
    public RenderTexture GetResultRenderTexture(int index) => characterList.ElementAtOrDefault(index).Picture;

    /// <summary>
    /// No match gives the default tuple, hence null instead of an exception.
    /// </summary>
    public MedCharacter GetCharacter(int seatIndex) => characterList.Find(one => one.Character.SeatIndex == seatIndex).Character;

    public void PlayAvatarAnim(int characterId, AnimState animState) => GetCharacter(characterId)?.Play(animState, false, null, null);

    public void Dispose()
    {
        foreach (var (character, moving) in characterList)
        {
            // Characters and textures are destroyed one by one, while the cameras go with the root
            // they hang under.
            character.Destroy();
            Destroy(moving);
        }
        characterList.Clear();
        if (m_goPlayerRoot != null)
            Destroy(m_goPlayerRoot);
    }

    void OnDestroy()
    {
        Dispose();
        Destroy(picture);
    }
}
