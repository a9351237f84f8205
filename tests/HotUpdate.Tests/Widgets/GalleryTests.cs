/*
 * Loads each prefab of the gallery's widgets folder as a test case of its own, runs it for some
 * frames and takes one picture of the result. The picture is compared with the kept one by
 * KeptPicture.Check and must also have enough different pixels.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>
/// Every page of content/gallery/widgets loads without a complaint and shows something.
/// With KIVORO_PICTURES set the pictures are kept in that folder.
/// </summary>
public class GalleryTests : WidgetTest, IClassFixture<HiddenWindow>
{
    static string Sources => Path.Combine(TestPackage.Repository(), "content", "gallery", "widgets");

    /// <summary>
    /// The folder is read when the cases are listed, so a new prefab there becomes a case without a
    /// change here.
    /// </summary>
    public static TheoryData<string> Pages =>
    [
        .. Directory.GetFiles(Sources, "*.prefab").Select(Path.GetFileNameWithoutExtension),
    ];

    [Theory, MemberData(nameof(Pages))]
    public void Shows(string page)
    {
        BeginCanvas();
        ReadTexts();
        EngineObject.Instantiate(Read(File.ReadAllText(Path.Combine(Sources, page + ".prefab")), page), Panels.CommonLayer);
        Frame(20);
        var picture = Drawing.TakePicture(null, null);
        // Written before the checks, so the picture is there to look at even when one of them
        // fails.
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, page + ".png"), picture.EncodePng());
        Kept.KeptPicture.Check(picture.EncodePng(), page);
        // Take(200) ends the count early: 200 different pixel values are enough, 199 fail.
        Assert.True(picture.Pixels.Distinct().Take(200).Count() == 200, "almost nothing to see");
    }
}
