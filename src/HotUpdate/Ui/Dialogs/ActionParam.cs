using System;

namespace KivoroFramework;

/// <summary>One button of a dialog or an action sheet. Texts are keys, or finished texts where no key is called so.</summary>
public class ActionParam
{
    public Action Action;

    /// <summary>Run when the sheet it belongs to has gone.</summary>
    public Action OnDismissAction;

    public string Key;
    public Color TextColor, BtnColor;
    public bool IsSelected;
}

/// <summary>A dialog with one button.</summary>
public class DialogActionParam : ActionParam
{
    public string TitleKey, DescKey;

    /// <summary>Fill the "%s" of title and description.</summary>
    public string[] TitleParams, DescParams;

    public bool NoNeedCloseBtn;

    /// <summary>Run when the dialog has gone, whatever closed it.</summary>
    public Action OnDialogDismiss;

    public string textAlignment = "center";
}

/// <summary>A dialog with two buttons.</summary>
public class DialogActionParam2
{
    public string TitleKey, DescKey;
    public string[] TitleParams, DescParams;
    public ActionParam RightBlackBtn, LeftWhiteBtn;
    public bool NoNeedCloseBtn;
}

public class DialogActionParamWithIconText : DialogActionParam2
{
    /// <summary>An emoji or a few letters, as they are.</summary>
    public string IconText;
}
