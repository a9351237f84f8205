/*
 * Takes a square picture of an avatar's head with a camera made for the moment, and hands on the
 * path of the file. Both QuickSnapshot methods end in a coroutine that lets some frames pass and
 * then calls TakeHead, which sets up the camera and leaves the writing to DoingSnapshot. The one
 * that starts from an outfit first creates an avatar, puts it in its pose if a sequence is given,
 * and destroys it afterwards. Failures are logged, and onComplete isn't called for them.
 */
using System;
using System.Collections;
using System.IO;
using System.Numerics;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A small picture of an avatar's head, cut out: of one that is there, or of one made for it from an outfit.</summary>
public static class ShowOffMainPanelSnapshotV2
{
    /// <summary>Lit as everything, and empty but for who is pictured.</summary>
    const string Apart = "NPC";

    const int PictureSize = 243, FramesToSettle = 2;

    /// <summary>Of the camera, so that a head fills the picture.</summary>
    const float HeadSize = 0.474f;

    /// <summary>
    /// How far the camera stands back from the head. It has to lie between the near and far planes,
    /// which are taken from the business camera.
    /// </summary>
    const float Away = 15;

    /// <summary>The bone is the neck's upper end.</summary>
    static readonly Vector3 middleOfHead = new(0, 0.33f, 0);

    public static string _pngName => $"QuickShowOff_{TimeUtility.GetTimeStamp()}.png";

    /// <summary>Isn't told when there is no picture.</summary>
    public static void QuickSnapshot(ET_Avatar etAvatar, Camera businessCamera, Action<string> onComplete) =>
        CoroutineUtility.StartCoroutine(Existing(etAvatar, businessCamera, onComplete));

    /// <summary>The avatar goes again when its picture is taken. Each picture has one of its own.</summary>
    public static void QuickSnapshot(Equipments equipments, ShowOffSequence showOffSequence, Camera businessCamera, Action<string> onComplete)
    {
        if (equipments == null)
        {
            YLog.Error("ShowOffMainPanelSnapshotV2 failed without Equipments");
            return;
        }
        // Owns the avatar of this one picture until OnDestroy, which is called below when no
        // avatar comes, and by Made once the picture is taken.
        var holder = new EtPlayer();
        holder.CreatePlayer(Game.ShowOffWorld, equipments, avatar =>
        {
            if (avatar?.SceneObject == null)
            {
                YLog.Error("ShowOffMainPanelSnapshotV2 BeginSnapshot etAvatar == null! ");
                holder.OnDestroy();
                return;
            }
            avatar.SceneObject.Name = "SnapshotAvatar";
            if (showOffSequence == null)
            {
                CoroutineUtility.StartCoroutine(Made(holder, businessCamera, onComplete));
                return;
            }
            var player = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
            player.PreLoad(showOffSequence, null, _ =>
            {
                // Playing starts before Made does, so the frames that Made waits give the pose
                // time to show.
                player.PlayWithUrl(showOffSequence, null, false, AudioSession.QuicklyShowOff);
                CoroutineUtility.StartCoroutine(Made(holder, businessCamera, onComplete));
            }, holder.OnDestroy, 0);
        }, false, true);
    }

    static IEnumerator Existing(ET_Avatar avatar, Camera business, Action<string> onComplete)
    {
        yield return Settle();
        if (TakeHead(avatar, business, _pngName) is { } path)
            onComplete?.Invoke(path);
    }

    static IEnumerator Made(EtPlayer holder, Camera business, Action<string> onComplete)
    {
        yield return Settle();
        string path = TakeHead(holder.etAvatar, business, _pngName);
        // Comes after TakeHead, which needs the avatar, and before the path is looked at, so the
        // avatar goes even when there is no picture.
        holder.OnDestroy();
        if (path != null)
            onComplete?.Invoke(path);
    }

    static IEnumerator Settle()
    {
        for (int i = 0; i < FramesToSettle; i++)
            yield return null;
    }

    /// <summary>As the camera sees it, but nothing else; null without an avatar.</summary>
    public static string TakeHead(ET_Avatar avatar, Camera business, string name)
    {
        business = business.Alive() ?? Camera.Main;
        if (avatar?.SceneObject == null || avatar.GetHeadObj() is not { } head || head == null || business == null)
        {
            YLog.Error("ShowOffMainPanelSnapshotV2 failed , Avatar is null!!!");
            return null;
        }
        var holder = new SceneObject("SnapshotCamera");
        string before = Layers.Name(avatar.SceneObject.Layer);
        try
        {
            // The camera below draws this layer alone, which leaves the rest of the scene out. The
            // finally block gives the former layer back even if the snapshot throws.
            avatar.SetLayer(Apart, true);
            var camera = holder.Add<Camera>();
            (camera.Orthographic, camera.OrthographicSize, camera.Near, camera.Far) = (true, HeadSize * avatar.Transform.WorldScale.Y, business.Near, business.Far);
            (camera.Background, camera.CullingMask) = (Color.Clear, Layers.Mask(Apart));
            var place = holder.Transform;
            place.Rotation = business.Transform.Rotation;
            // For an avatar of scale 2 the aim is 0.66 above the bone, and the camera stands 15
            // back from there along the business camera's view. Its size doubles too, to 0.948, so
            // the head fills the same share of the picture at any scale.
            place.Position = head.Transform.Position + middleOfHead * avatar.Transform.WorldScale.Y - place.Forward * Away;
            return DoingSnapshot(camera, name);
        }
        finally
        {
            avatar.SetLayer(before, true);
            EngineObject.DestroyNow(holder);
        }
    }

    public static string DoingSnapshot(Camera camera, string spriteName)
    {
        // CreateDirectory also returns a folder that exists already, so the first picture needs no
        // preparation.
        string path = Path.Combine(Directory.CreateDirectory(Dirs.DataDir("Screenshot")).FullName, spriteName);
        SnapshotUtility.SnapshotCustomSize(camera, path, PictureSize, PictureSize, CameraClear.Depth, true);
        return path;
    }
}
