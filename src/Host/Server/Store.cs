using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Host.Server;

/// <summary>One SQLite file. What a call wrote is still there after the process was killed; a transaction is there whole or not at all.</summary>
public sealed class Store : IDisposable
{
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    readonly List<Action> afterCommit = [];
    int depth;

    public Store(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 5 }.ToString());
        try
        {
            connection.Open();
            Run($"pragma journal_mode = wal");
            Run($"pragma synchronous = normal");
            Run($"pragma foreign_keys = on");
        }
        catch (SqliteException e)
        {
            connection.Dispose();
            throw StoreRescue.IsDamage(e)
                ? new InvalidDataException($"{file} is damaged: move it away to begin anew.", e)
                : new IOException($"{file} can't be opened ({e.Message.TrimEnd('.')}).", e);
        }
    }

    /// <summary>How many of the steps it has been through.</summary>
    public int Version
    {
        get => (int)First($"pragma user_version")!.Value.Number(0);
        set => Execute($"pragma user_version = {value}");
    }

    /// <summary>Whether any text outside one table contains this one.</summary>
    public bool Mentions(string text, string otherThan)
    {
        var columns = Rows($"select t.name, c.name from sqlite_schema t, pragma_table_info(t.name) c where t.type = 'table' and t.name <> {otherThan}");
        using var command = connection.CreateCommand();
        command.CommandText = string.Join(" union all ", columns.Select(c => $"select 1 from \"{c.Text(0)}\" where instr(\"{c.Text(1)}\", $text)")) + " limit 1";
        command.Parameters.AddWithValue("$text", text);
        return command.ExecuteScalar() != null;
    }

    public bool IsEmpty => First($"select 1 from sqlite_schema limit 1") == null;

    public bool IsSound => First($"pragma integrity_check(1)")?.Text(0) == "ok";

    /// <summary>Returns how many rows changed.</summary>
    public int Run(Sql sql) => Bind(sql).ExecuteNonQuery();

    /// <summary>Adds a column that stores of earlier versions lack. The three texts are part of the program, never values.</summary>
    public void AddColumn(string table, string column, string definition)
    {
        if (First($"select 1 from pragma_table_info({table}) where name = {column}") != null) return;
        Execute($"alter table {table} add column {column} {definition}");
    }

    /// <summary>For what can't be bound.</summary>
    void Execute(string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    public List<Row> Rows(Sql sql)
    {
        var rows = new List<Row>();
        using var reader = Bind(sql).ExecuteReader();
        while (reader.Read())
        {
            var values = new object[reader.FieldCount];
            reader.GetValues(values);
            rows.Add(new Row(values));
        }
        return rows;
    }

    /// <summary>The first row, or null.</summary>
    public Row? First(Sql sql)
    {
        using var reader = Bind(sql).ExecuteReader();
        if (!reader.Read()) return null;
        var values = new object[reader.FieldCount];
        reader.GetValues(values);
        return new Row(values);
    }

    /// <summary>Does the work whole or not at all. Inside another transaction only the outer one counts.</summary>
    public T Transaction<T>(Func<T> work)
    {
        if (depth > 0) return work();
        Run($"begin immediate");
        depth++;
        T result;
        try
        {
            result = work();
            Run($"commit");
        }
        catch
        {
            afterCommit.Clear();
            // A full disk may have undone it already.
            if (raw.sqlite3_get_autocommit(connection.Handle) == 0) Run($"rollback");
            throw;
        }
        finally
        {
            depth--;
        }
        Action[] next = [.. afterCommit];
        afterCommit.Clear();
        foreach (var what in next) what();
        return result;
    }

    /// <summary>Does something once what is being written is safe, and never when it is undone.</summary>
    public void AfterCommit(Action what)
    {
        if (depth > 0) afterCommit.Add(what);
        else what();
    }

    public void Transaction(Action work) => Transaction(() =>
    {
        work();
        return true;
    });

    public void Dispose()
    {
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    SqliteCommand Bind(Sql sql)
    {
        var text = sql.Text;
        if (!prepared.TryGetValue(text, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = text;
            for (var i = 0; i < sql.Values.Count; i++) command.Parameters.Add(new SqliteParameter { ParameterName = "$" + i });
            prepared.Add(text, command);
        }
        for (var i = 0; i < sql.Values.Count; i++) command.Parameters[i].Value = sql.Values[i] ?? DBNull.Value;
        return command;
    }
}

/// <summary>One row of an answer. A column of another type reads as null or 0.</summary>
public readonly struct Row(object[] values)
{
    public string Text(int column) => values[column] as string;

    public long Number(int column) => values[column] is long number ? number : 0;

    public double Fraction(int column) => values[column] switch { double d => d, long l => l, _ => 0 };

    public byte[] Bytes(int column) => values[column] as byte[];
}
