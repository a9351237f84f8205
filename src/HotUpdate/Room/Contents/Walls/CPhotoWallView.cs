/*
 * Shows a wall's photos by driving a turn from one texture to another on the model's materials.
 * SetComplete must come first, as it collects those materials. Prepare is then asked repeatedly
 * for the same photo until it answers Ready or Failed, and Turn shifts next to current and current
 * to before. These three fields own their pictures, so a picture is disposed when it is pushed
 * out, forgotten or released.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using Vector4 = System.Numerics.Vector4;

/// <summary>A wall of photos as it is seen: one picture, the one that it takes the place of, and the next.</summary>
public class CPhotoWallView(string uid) : RoomBaseComponent(uid)
{
    const string Paper = "PhotoWall";
    const int LongestSide = 640;
    const float TurnSeconds = .7f;

    public enum Coming { Loading, Ready, Failed }

    WallPicture before, current, next;
    PhotoWallImage nextPhoto;
    bool isDefault = true;
    List<Material> papers;
    TMPScrollScreenCtrl titleText;
    string curentTitle;
    float shape = 1;

    /// <summary>What the model was placed by last.</summary>
    public (Cells Position, FaceDirection Direction) Placed;

    public override bool IsComplete() => papers != null;

    public void SetComplete(SceneObject model, FurnitureConf conf)
    {
        // Without a usable size the shape stays 1, a square, and nothing is divided by zero.
        if (conf is { contentWidth: > 0, contentHeight: > 0 })
            shape = conf.contentWidth / (float)conf.contentHeight;
        titleText = model.GetInChildren<TMPScrollScreenCtrl>(true);
        // An empty list still makes the view complete; only null means that no model has come yet.
        papers = [.. model.GetAllInChildren<MeshRenderer>(true).Where(r => Array.Exists(r.SharedMaterials, m => m != null && m.Name.Contains(Paper))).Select(r => r.Material)];
    }

    /// <summary>People write it: it may say anything.</summary>
    public void ShowTitle(string title)
    {
        // A first title of "" differs from null and so brings in the translated default, while a
        // first title of null would change nothing.
        if (titleText == null || title == curentTitle)
            return;
        curentTitle = title;
        titleText.TMPScrollInput(string.IsNullOrEmpty(title) ? LanguageManager.Instance.GetStringForKey("mine_myprofile_photowall_title") : title);
    }

    /// <summary>
    /// Starts a load only when the photo changes. The longer side gets 640: shape 2 asks for 640 by
    /// 320, shape 0.5 for 320 by 640.
    /// </summary>
    public Coming Prepare(PhotoWallImage photo)
    {
        if (next == null || nextPhoto != photo)
        {
            Forget();
            var (wide, high) = shape >= 1 ? (LongestSide, (int)(LongestSide / shape)) : ((int)(LongestSide * shape), LongestSide);
            (next, nextPhoto) = (new(photo, wide, high), photo);
        }
        // A missing texture means failure only once loading is over, so IsDone is asked first.
        return !next.IsDone ? Coming.Loading : next.Texture == null ? Coming.Failed : Coming.Ready;
    }

    /// <summary>The prepared picture takes the place of what shows.</summary>
    public void Turn()
    {
        before?.Dispose();
        (before, current, next, nextPhoto, isDefault) = (current, next, null, null, false);
        // Read without a check, so Turn may only follow a Ready from Prepare.
        var picture = current.Texture;
        float wider = picture.Width / (float)picture.Height / shape;
        // Scale in x and y, offset in z and w, cutting the overhang evenly from both sides. A 3:2
        // picture on a square wall has wider 1.5 and gets about (0.67, 1, 0.17, 0).
        var part = wider > 1 ? new Vector4(1 / wider, 1, (1 - 1 / wider) / 2, 0) : new Vector4(1, wider, 0, (1 - wider) / 2);
        foreach (var paper in papers)
        {
            paper.SetTexture("_ImageMapA", before?.Texture ?? picture);
            paper.SetTexture("_ImageMapB", picture);
            // Must be read before the next line overwrites _PartB. The first picture has no
            // predecessor and turns from itself.
            paper.SetVector("_PartA", before == null ? part : paper.GetVector("_PartB"));
            paper.SetVector("_PartB", part);
            Tween.Between(0f, 1f, TurnSeconds, t =>
            {
                if (paper != null)
                    paper.SetFloat("_Turn", t);
            }).SetTarget(paper).SetEase(Ease.InOutQuad);
        }
    }

    /// <summary>What is on its way belongs to other pictures.</summary>
    public void Forget()
    {
        next?.Dispose();
        (next, nextPhoto) = (null, null);
    }

    public void SetDefaultImage()
    {
        if (isDefault)
            return;
        isDefault = true;
        Release();
    }

    void Release()
    {
        // papers is null when the wall goes before SetComplete. The materials let go of the
        // textures before the pictures are disposed.
        foreach (var paper in papers ?? [])
        {
            if (paper == null)
                continue;
            paper.KillTweens();
            paper.SetTexture("_ImageMapA", null);
            paper.SetTexture("_ImageMapB", null);
        }
        foreach (var held in new[] { before, current, next })
            held?.Dispose();
        (before, current, next, nextPhoto) = (null, null, null, null);
    }

    public override void Destroy() => Release();
}
