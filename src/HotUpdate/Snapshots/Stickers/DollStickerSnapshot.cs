/*
 * Photographs a page's stickers with one rig and one avatar that they all share.
 * SnapshotDollSticker finds each sticker's settings row, Pose sets the animation, camera and
 * hidden slots, and Take draws, saves and sends the picture. Posing goes strictly in turn because
 * the avatar is shared, while an earlier picture may still be finishing. The run's Lifetime owns
 * rig and avatar, and its end stops further posing and sending.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;
using KivoroFramework;

/// <summary>Takes one sticker after the other of the signed-in user's avatar.</summary>
public class DollStickerSnapshot
{
    /// <summary>Every sticker's pose is seen this long after the moment that its page names.</summary>
    const float Settled = .5f;

    /// <summary>
    /// The number of pictures that may be unfinished together. The third waits for the first and
    /// the fourth for the second.
    /// </summary>
    const int AtOnce = 2;

    SkinAPoseSnapshot skinAPoseSnapshot;
    ET_Avatar avatar;
    Lifetime life;

    /// <summary>Ends when all were tried. One that fails is logged, and the next one follows.</summary>
    public async Task SnapshotDollSticker(DollStickerEntity page, List<DollStickerJsonEntity> table, Lifetime run)
    {
        // Pose and Take read these fields, so an instance can serve only one run at a time.
        life = run;
        (skinAPoseSnapshot, avatar) = await SnapshotUtility.Invite(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), life);
        // Their places are those of the world.
        skinAPoseSnapshot.Transform.Position = default;
        skinAPoseSnapshot.mainLight.CastsShadow = false;
        var taken = new List<Task>();
        foreach (var sticker in page.list)
        {
            // A row serves one sticker only.
            int row = table.FindIndex(r => r.ConfigId == sticker.config_id);
            // A sticker without a row is left out, with no log.
            if (row < 0)
                continue;
            var settings = table[row];
            // This shortens the caller's own list. Two stickers with the same config_id need two
            // rows and get them in list order.
            table.RemoveAt(row);
            if (taken.Count >= AtOnce)
                await taken[^AtOnce];
            if (await Pose(sticker, settings))
                taken.Add(Take(sticker, settings, page.type_id));
        }
        await Task.WhenAll(taken);
    }

    async Task<bool> Pose(SnapShotShareData.OneDollStickerEntity sticker, DollStickerJsonEntity settings)
    {
        string node = GameUtility.GetSkillTimeNodeId(sticker.asset_id, sticker.timeline_name);
        if (node == null || await SnapshotUtility.GetSkillTimeline(avatar, sticker.asset_id, node, life.Token) == null)
        {
            YLog.Error("load skill fail, asset_id=" + sticker.asset_id);
            return false;
        }
        Place(settings);
        // A timeline_initialize_time of 1.2 steps to 1.7. The reset keeps an earlier sticker's
        // progress out of it.
        await SnapshotUtility.WaitStepUpdateSkillTimeline(avatar, sticker.asset_id, sticker.timeline_initialize_time + Settled, node,
            true, life.Token);
        // The step ends by waiting a frame without looking at the token, so that is made up for
        // here, before the picture.
        life.Token.ThrowIfCancellationRequested();
        return true;
    }

    void Place(DollStickerJsonEntity settings)
    {
        var camera = skinAPoseSnapshot.camera;
        camera.Transform.Position = new(settings.CameraPositionX, settings.CameraPositionY, settings.CameraPositionZ);
        camera.Transform.Euler = new(settings.CameraRotationX, 0, 0);
        camera.OrthographicSize = settings.CameraSize;
        avatar.Transform.Euler = new(0, settings.AvatarRotationY, 0);
        avatar.GetCom<CM_DressUp>().UpdateClothHideMask(SlotBites.FromString(settings.SlotId));
    }

    async Task Take(SnapShotShareData.OneDollStickerEntity sticker, DollStickerJsonEntity settings, int typeId)
    {
        var darkroom = new PatientDarkroom();
        string folder = DollStickerCacheMgr.Instance.GetTypeIdDir(typeId);
        // GetFileName drops folder parts from the id, so "a/b" gives a name starting with "b_" and
        // the file stays in this folder.
        string path = Path.Combine(folder,
            Path.GetFileName($"{sticker.asset_id}_{TimeUtility.GetTimeStamp().ToString(CultureInfo.InvariantCulture)}.png"));
        var drawn = SnapshotUtility.SnapshotContent(skinAPoseSnapshot.camera, path, settings.Width, settings.Height, darkroom);
        // Has to come before the first await: from there on the loop may already pose the next
        // sticker, perhaps with the same animation.
        avatar.GetCom<CM_AvatarSkillPlayController>().HideSkillGraphGroup(sticker.asset_id);
        await drawn;
        // The file is looked for only after this, since its presence is what tells success from
        // failure.
        await darkroom.Finish();
        // Also under the name by which it is found the next time.
        if (DollStickerCacheMgr.NameOf(sticker) is { } name && File.Exists(path))
            File.Copy(path, Path.Combine(folder, name), true);
        // If the run has ended, the files stay in the folder but nothing is sent.
        if (!File.Exists(path))
            YLog.Error($"DollSticker Snapshot Fail==> type_id={typeId},asset_id={sticker.asset_id},photo_id={sticker.photo_id},");
        else if (!life.HasEnded)
            DollStickerSnapshotTask.SendDollStickerToNA(typeId, sticker.photo_id, path, false, DollStickerSnapshotTask.CodeSuccess);
    }
}
