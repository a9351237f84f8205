using System;
using System.Collections.Generic;

/// <summary>Names of enumerations that serve as keys, without making texts each time.</summary>
public static class EnumExtensions
{
    static readonly Dictionary<Type, Dictionary<int, string>> EnumDic = [];

    public static string EnumToString(this ROOMCOMPONENTTYPE value) => GetEnumName(typeof(ROOMCOMPONENTTYPE), (int)value) ?? value.ToString();
    public static string EnumToString(this FURNITURETYPE value) => GetEnumName(typeof(FURNITURETYPE), (int)value) ?? value.ToString();

    /// <summary>Null for a value without a name.</summary>
    public static string GetEnumName(Type type, int value) => (EnumDic.GetValueOrDefault(type) ?? InitDic(type)).GetValueOrDefault(value);

    public static Dictionary<int, string> InitDic(Type type)
    {
        var names = new Dictionary<int, string>();
        foreach (object value in Enum.GetValues(type))
            names[(int)value] = value.ToString();
        return EnumDic[type] = names;
    }
}
