using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>Whose post was answered, who did so last, and how many they are.</summary>
public class EchoHeader
{
    const int Faces = 3, MostToCount = 999;
    const string Mark = "!*&!";

    public EmojiLabel Title;
    public SceneObject Groups, NumItem;
    public RectTransform AvatarGroup;
    public Image HeadShot;

    readonly List<SceneObject> made = [];
    IEnumerable<string> shownFaces;
    int? shownCount;

    /// <summary>As long as the title may be.</summary>
    public float Widest = 430;

    public void Hide()
    {
        Title.SceneObject.SetActive(false);
        Groups.SetActive(false);
        HeadShot.SceneObject.SetActive(false);
        NumItem.SetActive(false);
    }

    /// <param name="name">The user's own when it is empty. Only the name is shortened when there is no room.</param>
    public void ShowTitle(string name)
    {
        if (string.IsNullOrEmpty(name))
            name = DataManager.GetMyAvatarInfo()?.name ?? "";
        Title.SceneObject.SetActive(true);
        Title.Markup = false;
        string text = LanguageManager.Instance.GetStringForKey("map_echo_echolistpage_top_whoseecho").Replace(Mark, "").Trim();
        Title.Text = text.Replace("%s", name);
        var letters = new StringInfo(name);
        for (int count = letters.LengthInTextElements - 1; count > 0 && Title.PreferredWidth > Widest; count--)
            Title.Text = text.Replace("%s", letters.SubstringByTextElements(0, count) + "…");
        if (Title.Get<LayoutElement>() is { } size)
            size.PreferredWidth = System.MathF.Ceiling(Title.PreferredWidth);
    }

    /// <param name="profiles">Another list when they change.</param>
    /// <param name="count">-1 for no number.</param>
    /// <param name="creature">That they drew. It comes first, and shows no more of itself than it does elsewhere.</param>
    public void ShowFaces(IEnumerable<string> profiles, int count, SquarePlimmoInfo creature = null)
    {
        if (profiles == shownFaces && count == shownCount)
            return;
        (shownFaces, shownCount) = (profiles, count);
        var faces = (profiles ?? []).Take(Faces).Where(face => !string.IsNullOrEmpty(face)).ToList();
        made.ForEach(one => EngineObject.Destroy(one));
        made.Clear();
        if (creature != null)
        {
            var place = Make(HeadShot.SceneObject).Transform;
            EchoSquarePlimmoHelper.Show(
                creature, EchoSquarePlimmoHelper.GetGlimpse(creature), place.Find("HeadshotBg").Get<Image>(), place.Find("Headshot").Get<Image>());
        }
        foreach (string face in faces)
        {
            var picture = Make(HeadShot.SceneObject);
            if (picture.Transform.Find("Headshot")?.Get<Image>() is { } image)
                _ = image.LoadImageFromUrlAsync(face);
        }
        if (count >= 0)
        {
            var number = Make(NumItem);
            if (number.Transform.Find("TxtCount")?.Get<Label>() is { } text)
                text.Text = FormatUtil.Instance.GetNumberFormat(count, true, 0, MostToCount);
        }
        Groups.SetActive(faces.Count > 0 || count > 0 || creature != null);
        Layout.Rebuild(AvatarGroup);
    }

    SceneObject Make(SceneObject template)
    {
        var one = EngineObject.Instantiate(template, AvatarGroup);
        one.SetActive(true);
        made.Add(one);
        return one;
    }
}
