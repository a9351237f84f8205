/*
 * Describes one element of a binding list: its name is split into words, its kind sorted into a
 * Family, and Core keeps the words that tell what it belongs to. The constructor fixes all this.
 * Host, Inner and Beside start empty and are filled by Nesting, which compares cores through
 * BeginsLike; All and IsVisible walk the tree that results.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Bindings;

namespace Content.Layouts;

enum Family { Button, Text, TextBox, Picture, Toggle, Slider, List, Group, Tabs, Asset, Extra, View }

/// <summary>An element of a binding list and what its name tells about it.</summary>
sealed class Piece
{
    /// <summary>
    /// Words for the kind or place of an element. Core drops them so that BtnClose and ImgClose
    /// compare as alike; a word added here shortens the core of each name that has it and so
    /// changes what Nesting matches.
    /// </summary>
    static readonly HashSet<string> empty =
    [
        "btn", "button", "txt", "text", "tmp", "label", "lable", "img", "image", "icon", "root", "layout", "lay", "out", "area", "panel", "group", "go", "obj",
        "node", "bg", "rect", "trans", "tog", "toggle", "raw", "cg", "tbox", "a", "box", "slider", "sd", "scroll", "view", "bar", "content", "container",
        "parent", "s", "btnt", "background", "the", "legacy", "mono", "title",
    ];

    /// <summary>
    /// Read by IsState for groups, pictures and views; texts go by a shorter list there.
    /// </summary>
    static readonly string[] states =
    [
        "loading", "error", "fail", "failed", "empty", "none", "no", "retry", "select", "selected", "sel", "lock", "ban", "support", "mask", "warning", "red",
        "new", "offline", "cancelled", "suspended", "block", "cancel", "waiting", "recovery", "full", "effect", "vfx", "fx", "step", "bubble", "guide", "grey", "gray",
        "delete", "publishing", "changing", "step", "onboarding", "tutorial", "exception", "off", "close",
    ];

    public readonly BindingFile.Element Source;
    /// <summary>
    /// Words holds the whole name in lower case. Core may be empty, as for ImgBg, and BeginsLike is
    /// then false.
    /// </summary>
    public readonly string[] Words, Core;
    public readonly Family Family;
    public readonly string Class;
    public readonly List<Piece> Inner = [];

    /// <summary>Other elements that are components of the same object.</summary>
    public readonly List<Piece> Beside = [];
    /// <summary>
    /// Null for a piece at the top. Nesting sets it together with the host's Inner or Beside.
    /// </summary>
    public Piece Host;
    public string Id;

    public Piece(BindingFile.Element source)
    {
        Source = source;
        // Written with its namespace, since the field Words hides the class here.
        Words = Layouts.Words.Split(source.Name);
        Core = [.. Words.Where(w => !empty.Contains(w))];
        Class = BindingFile.TypeOf(source.Kind);
        Family = FamilyOf(source.Kind);
    }

    public string Name => Source.Name;

    public bool IsButton => Family == Family.Button;

    /// <summary>
    /// One whole word is enough. It asks Words, not Core, so bg and icon can be found too.
    /// </summary>
    public bool Has(params ReadOnlySpan<string> words)
    {
        foreach (var word in words)
            if (Array.IndexOf(Words, word) >= 0)
                return true;
        return false;
    }

    /// <summary>Shown now and then: a fault, a wait, a mark.</summary>
    public bool IsState =>
        Family is Family.Group or Family.Picture or Family.View && Words.Any(w => Array.IndexOf(states, w) >= 0) || Family == Family.Text && Has("error", "fail", "failed", "empty", "none");

    /// <summary>
    /// ShopItem2 begins like ShopItem, and equal cores fit too.
    /// </summary>
    public bool BeginsLike(Piece other) => other.Core.Length > 0 && Core.Length >= other.Core.Length && Core.AsSpan(0, other.Core.Length).SequenceEqual(other.Core);

    /// <summary>
    /// The piece comes first, then each inner one followed by its own parts. Beside is left out.
    /// </summary>
    public IEnumerable<Piece> All => Inner.SelectMany(i => i.All).Prepend(this);

    /// <summary>Something of it can be seen.</summary>
    public bool IsVisible => Family is not (Family.Group or Family.Asset or Family.Extra) || Inner.Any(i => i.IsVisible);

    /// <summary>
    /// Kinds must match to the letter. Another name that ends in ScrollRect is a list, and whatever
    /// is not named here is a View.
    /// </summary>
    static Family FamilyOf(string kind) => kind switch
    {
        "button" or "CustomButton" or "SpeechButton" => Family.Button,
        "text" or "emoji text" or "legacy text" => Family.Text,
        "AutoResizeTextBox" => Family.TextBox,
        "image" or "raw image" or "FigmaImage" or "RoundedImage" => Family.Picture,
        "toggle" or "CustomToggle" or "ToggleController" => Family.Toggle,
        "slider" => Family.Slider,
        "toggle group" or "CustomToggleGroup" => Family.Tabs,
        "scene object" or "rectangle" or "canvas group" or "vertical layout" or "horizontal layout" or "grid layout" => Family.Group,
        "sprite" or "texture" or "material" or "shader" => Family.Asset,
        "scroll view" or "recycling list" or "AdsorptiveScrollRect" or "CustomScrollRectDrawer" => Family.List,
        _ when kind.EndsWith("ScrollRect") => Family.List,
        "layout element" or "size fitter" or "scroll bar" or "transform" or "canvas" or "animator" or "clip player" or "camera" or "3D text" or "3D emoji text"
            or "mask" or "mesh renderer" or "text input" or "dropdown" or "CurveManager" or "ShowOffUIEvent" or "AutoFixMaxWidth" or "BlurHeadShotTex"
            or "MedResultFollowRenderer" or "GetAudioSpectrum" or "SetTMPUGUICircle" => Family.Extra,
        _ => Family.View,
    };
}
