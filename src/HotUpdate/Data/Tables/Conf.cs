using System;
using System.Collections.Generic;

namespace Cfg;

public interface IDataConf
{
    void Dispose();
}

/// <summary>The configuration tables: one reader of each kind, made when it is first asked for.</summary>
public static class Conf
{
    static readonly Dictionary<Type, IDataConf> _dic = [];

    static Conf() => TestReset.Register(Dispose);

    /// <summary>Throws when the table's file can't be read, and tries again at the next call.</summary>
    public static T Get<T>() where T : class, IDataConf, new()
    {
        if (_dic.TryGetValue(typeof(T), out var known))
            return (T)known;
        var reader = new T();
        _dic.Add(typeof(T), reader);
        return reader;
    }

    public static void Dispose() => _dic.Clear();
}
