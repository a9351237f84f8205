/*
 * Wraps whatever a square is started with, so that it can be read both as the object itself and as
 * JSON.
 */
using System;
using Newtonsoft.Json.Linq;

/// <summary>What a square is started with: any record, or its JSON text.</summary>
public class MapSquareDataModel
{
    readonly object _obj;
    readonly JToken _jToken;

    public MapSquareDataModel(object obj)
    {
        _obj = obj;
        try
        {
            _jToken = obj switch { null => null, string text => Json.Parse(text), _ => Json.ToToken(obj) };
        }
        catch (Exception e)
        {
            // After a failure the token stays null: reading by key gives null or the default,
            // while the object itself can still be had.
            YLog.Error(e, "What a square was to start with");
        }
    }

    public JToken this[object key] => _jToken?[key];

    /// <summary>
    /// Nothing is converted here: a record that came as JSON text gives the default, and ToObject
    /// is the way to read it.
    /// </summary>
    public T Value<T>() => _obj is T value ? value : default;
    public T Value<T>(object key) => _jToken == null ? default : _jToken.Value<T>(key);
    public T ToObject<T>() => Json.Read<T>(_jToken);
    public T SelectToken<T>(string path) => Json.Read<T>(_jToken?.SelectToken(path));
}

public static class MapSquareDataModelExtend
{
    public static MapSquareDataModel ToSquareDataModel(this object obj) => new(obj);
}
