/*
 * Turns values into bytes and back, as UTF-8 JSON or through GraphSerializer; nothing here checks
 * the format, so both directions must be given the same one.
 */
using System.Text;

namespace framework.common;

public enum DataFormat { Binary, Json }

public static partial class Utility
{
    public static byte[] SerializeValue<T>(T value, DataFormat format) =>
        format == DataFormat.Json ? Encoding.UTF8.GetBytes(Json.Write(value)) : GraphSerializer.Write(value);

    public static T DeserializeValue<T>(byte[] bytes, DataFormat format) =>
        format == DataFormat.Json ? Json.Read<T>(Encoding.UTF8.GetString(bytes)) : GraphSerializer.Read<T>(bytes);
}
