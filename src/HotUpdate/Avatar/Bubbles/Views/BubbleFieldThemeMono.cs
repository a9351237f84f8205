/*
 * Shows a field's theme as literal text; Init finds the label and turns tags off, so it must run
 * before UpdateContent.
 */
using System;

namespace App.Modules.Common.Player.Bubble;

public class BubbleFieldThemeMono : Behaviour
{
    Label _txtContent;

    public void Init(Action clickBack)
    {
        _txtContent = Transform.FindDeep("Txt_Content").SceneObject.Get<Label>();
        _txtContent.Markup = false;
    }

    public void UpdateContent(string text) => _txtContent.Text = text;
}
