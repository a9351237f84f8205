namespace Host.Server;

/// <summary>
/// One area of the server: the paths it answers and the rules behind them. The server finds it by itself, and gives its constructor
/// what that asks for: <see cref="ServerTools"/>, where it creates its tables, and the stores that several areas share.
/// </summary>
public interface IServerArea
{
    /// <summary>Registers the area's paths, without a leading slash.</summary>
    void Map(Routes routes);
}
