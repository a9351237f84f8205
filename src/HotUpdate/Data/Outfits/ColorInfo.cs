using System;
using System.Collections.Generic;

/// <summary>The colours of one part: its own and its shade's.</summary>
public class ColorInfo : DataCloneable
{
    public Color_info firstColor;
    public Color_info secondColor;

    public override object Clone()
    {
        var copy = (ColorInfo)base.Clone();
        copy.firstColor = CloneIt(firstColor);
        copy.secondColor = CloneIt(secondColor);
        return copy;
    }
}

/// <summary>What brings a blind box's colours back.</summary>
public class RecoverBlindBoxInfo
{
    public bool qvMode;
    public string blindBoxId;
    public List<PartColorMessage> PartColorMessages;
}

/// <summary>The chosen outfit as the host hears of it.</summary>
public class AvatarDressupInfoToNative
{
    public List<string> id_list;
    public int qv_model;
    public List<Color_info> color_info;
    public List<Color_info> color_shade_info;
    public int status = -1;
    public bool has_offline_item;
    public string collocation_id;
}
