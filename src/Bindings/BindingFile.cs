using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Bindings;

/// <summary>
/// A list of templates and their named elements:
/// <code>
/// CommonConfirmPanel2Ref commonPanel/CommonConfirmPanel2
///   ChaButton button
///   Btn_Ok button
///   "Line 2 (1)" scene object = LineTwo
/// </code>
/// A template that is loaded by several names has them all, with blanks between; " as CLASS" names the component that fills it, where
/// that isn't called like the list, and " as panel CLASS" one that is a panel though its name doesn't say so. The property is named after the element unless
/// " = Name" says otherwise. A line that begins with # is a remark.
/// </summary>
public static class BindingFile
{
    public sealed class Template
    {
        public string Class;

        /// <summary>Below the panel folder, without extension; none where the template only lies within others.</summary>
        public string[] Paths;

        /// <summary>The component on its root that reads the elements.</summary>
        public string View;
        public bool IsPanel;
        public int Line;
        public List<Element> Elements = new();
    }

    public sealed class Element
    {
        public string Name, Kind, Property;
        public int Line;
    }

    static readonly char[] blank = [' '], digits = ['1', '2', '3', '4'];
    static readonly string[] panelEnds = ["Panel", "Dialog", "Setting", "SkinToneUI", "PhotoWall", "TransitionView", "WithImage", "MessageBox"];

    public static List<Template> Read(string text, Action<int, string> report)
    {
        var templates = new List<Template>();
        var lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].TrimEnd();
            if (line.Trim().Length == 0 || line[0] == '#')
                continue;
            if (!char.IsWhiteSpace(line[0]))
            {
                var words = line.Split(blank, StringSplitOptions.RemoveEmptyEntries);
                int end = Array.IndexOf(words, "as") is var at && at < 0 ? words.Length : at;
                string view = end < words.Length ? words[words.Length - 1] : words[0].Substring(0, words[0].Length - "Ref".Length);
                templates.Add(new Template
                {
                    Class = words[0],
                    Paths = words.Skip(1).Take(end - 1).ToArray(),
                    View = view,
                    IsPanel = words.Contains("panel") || panelEnds.Any(view.TrimEnd(digits).EndsWith),
                    Line = i + 1,
                });
                continue;
            }
            if (templates.Count == 0 || !TryRead(line.Trim(), out var element))
                report(i + 1, "an element is \"Name kind\"");
            else
            {
                element.Line = i + 1;
                templates[templates.Count - 1].Elements.Add(element);
            }
        }
        return templates;
    }

    static bool TryRead(string line, out Element element)
    {
        element = new Element();
        int end = line[0] == '"' ? line.IndexOf('"', 1) : line.IndexOf(' ');
        if (end < 0)
            return false;
        element.Name = line[0] == '"' ? line.Substring(1, end - 1) : line.Substring(0, end);
        string rest = line.Substring(end + 1);
        int equals = rest.IndexOf(" = ", StringComparison.Ordinal);
        element.Kind = (equals < 0 ? rest : rest.Substring(0, equals)).Trim();
        element.Property = equals < 0 ? PropertyName(element.Name) : rest.Substring(equals + 3).Trim();
        return element.Kind != "";
    }

    /// <summary>Cut at everything but letters and digits, each piece with a capital.</summary>
    public static string PropertyName(string element)
    {
        var name = new StringBuilder();
        bool start = true;
        foreach (char c in element)
        {
            if (!char.IsLetterOrDigit(c))
            {
                start = true;
                continue;
            }
            name.Append(start ? char.ToUpperInvariant(c) : c);
            start = false;
        }
        return name.Length > 0 && char.IsDigit(name[0]) ? "_" + name : name.ToString();
    }

    /// <summary>The component behind a kind; a kind that is no word of this table is a class's name.</summary>
    public static string TypeOf(string kind) => kinds.TryGetValue(kind, out var type) ? type : kind;

    static readonly Dictionary<string, string> kinds = new()
    {
        ["button"] = "Button", ["text"] = "Label", ["legacy text"] = "Text", ["emoji text"] = "EmojiLabel", ["image"] = "Image",
        ["raw image"] = "RawImage", ["scene object"] = "SceneObject", ["rectangle"] = "RectTransform", ["toggle"] = "Toggle",
        ["toggle group"] = "ToggleGroup", ["scroll bar"] = "Scrollbar", ["scroll view"] = "ScrollRect", ["slider"] = "Slider",
        ["grid layout"] = "GridLayout", ["horizontal layout"] = "HorizontalLayout", ["vertical layout"] = "VerticalLayout",
        ["layout element"] = "LayoutElement", ["canvas group"] = "CanvasGroup", ["transform"] = "Transform", ["canvas"] = "Canvas",
        ["animator"] = "Animator", ["clip player"] = "ClipPlayer", ["camera"] = "Camera", ["3D text"] = "WorldLabel", ["3D emoji text"] = "WorldLabel",
        ["size fitter"] = "ContentSizeFitter", ["mask"] = "Mask", ["recycling list"] = "LoopScrollList", ["mesh renderer"] = "MeshRenderer",
        ["text input"] = "TextInput", ["dropdown"] = "Dropdown", ["sprite"] = "Sprite", ["texture"] = "Texture2D", ["material"] = "Material",
        ["shader"] = "Shader",
    };
}
