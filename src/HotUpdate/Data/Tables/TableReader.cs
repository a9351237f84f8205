using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Cfg;

/// <summary>The rows of one table by their key, in the file's order. Of two rows with one key the first counts.</summary>
public abstract class TableReader<TKey, TRow, TTable> : IDataConf where TTable : IMessage<TTable>, new()
{
    protected TableReader(Func<TTable, IEnumerable<TRow>> rows, Func<TRow, TKey> key)
    {
        var table = new TTable();
        table.MergeFrom(SchemaTool.GetDataForType(typeof(TTable)));
        foreach (var row in rows(table))
            Dic.TryAdd(key(row), row);
    }

    public Dictionary<TKey, TRow> Dic { get; } = [];

    public bool TryGetDataById(TKey id, out TRow row) => Dic.TryGetValue(id, out row);

    public void Dispose() => Dic.Clear();
}
