using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>
/// Every dialog as the program opens it, over a page of the gallery. With KIVORO_PICTURES set the pictures are kept in that folder.
/// </summary>
public class DialogGalleryTests : WidgetTest, IClassFixture<HiddenWindow>
{
    static readonly Action nothing = () => { };

    static readonly Dictionary<string, Action<DialogGalleryTests>> pages = new()
    {
        ["confirm"] = t => t.Open(UIType.CommonConfirmPanel3, "Leave the garden party?", nothing, nothing, "Leave", "Stay"),
        ["confirm waiting"] = t =>
        {
            t.Open(UIType.CommonConfirmPanel3, "Give this jacket to Leo? He'll find it in his wardrobe.", nothing, nothing, "Give", "Keep it");
            var panel = t.Panels.GetUI<CommonConfirmPanel3>(UIType.CommonConfirmPanel3);
            panel.SetConfirmLoading(nothing);
            t.Tap(panel.viewRef.ConfirmBtn);
        },
        ["dialog"] = t => t.Open(UIType.CommonDialogPanel2, new DialogActionParamWithIconText
        {
            IconText = "🌸", TitleKey = "settings_visual_quality_dialog_download_title", DescKey = "settings_visual_quality_dialog_download_message", DescParams = ["48 MB"],
            RightBlackBtn = new() { Key = "settings_visual_quality_dialog_download_button_confirm", TextColor = Color.White },
            LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_think", TextColor = Color.Black },
        }),
        ["dialog with picture"] = t => t.Open(UIType.CommonDialogWithImage, CommonDialogWithImageParams.CreateARSpeedingDialogParam(nothing, nothing)),
        ["actions fixed"] = t => t.Open(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.All, nothing, nothing),
        ["actions"] = t => t.Open(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.NewMod, new List<CommonHandlePanel.ActionItem>
        {
            new() { BtnKey = "Show on my page" }, new() { BtnKey = "Only for friends" }, new() { BtnKey = "Take it down", isNormalColor = false },
        }),
        ["actions with mark"] = t => t.Open(UIType.CommonHandlePanel2,
            new ActionParam { Key = "Everyone", TextColor = Color.Parse("#3B2A3A") },
            new ActionParam { Key = "Friends only", TextColor = Color.Parse("#3B2A3A"), IsSelected = true },
            new ActionParam { Key = "Only me", TextColor = Color.Parse("#3B2A3A") }),
        ["tips"] = t =>
        {
            void Tip(float x, float y, UIBubbleParam param)
            {
                var tip = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/UINoticeBubbleItem.prefab").Get<UINoticeBubbleItem>();
                tip.Transform.SetParent(t.Panels.CommonLayer, keepWorld: false);
                tip.Get<RectTransform>().AnchoredPosition = new(x, y);
                tip.SetTheNotice(param, -1);
            }
            Tip(-340, 480, new() { theText = "Tap here to save what you're wearing", theAddType = TheAddType.Add2Right });
            Tip(-190, 200, new() { theText = "Plant something!" });
            Tip(-260, -100, new() { theText = "Your friends see this line under your name. Keep it short, they read it on the go.", VerticalDir = ArrowVerticallDirection.Top, TxtMaxLine = 2, theAddType = TheAddType.Add2Double, theSpace = 0, isShowEffect = false });
        },
    };

    public static TheoryData<string> Names => [.. pages.Keys];

    [Theory, MemberData(nameof(Names))]
    public void Shows(string page)
    {
        FontFiles.AddFolder(Path.Combine(TestPackage.Repository(), "build", "fonts"));
        BeginCanvas();
        ReadTexts();
        EngineObject.Instantiate(Read(File.ReadAllText(Path.Combine(TestPackage.Repository(), "content", "gallery", "widgets", "controls.prefab")), "behind"), Panels.CommonLayer);
        Frame(2);
        int before = Drawing.TakePicture(null, null).Pixels.Distinct().Count();
        pages[page](this);
        Frame(15);
        var picture = Drawing.TakePicture(null, null);
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, "dialog, " + page + ".png"), picture.EncodePng());
        Assert.True(before > 100 && picture.Pixels.Distinct().Take(200).Count() == 200, "almost nothing to see");
    }

    void Open(UIType panel, params object[] args)
    {
        Panels.ShowUI(panel, args);
        Frame(12);
    }
}
