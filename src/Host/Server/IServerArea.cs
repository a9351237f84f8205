namespace Host.Server;

/// <summary>
/// One area of the server: the paths it answers and the rules behind them. It gets a <see cref="ServerTools"/>
/// when it is made, creates its tables there, and is listed in <see cref="PhoneServer"/>.
/// </summary>
public interface IServerArea
{
    /// <summary>Registers the area's paths, without a leading slash.</summary>
    void Map(Routes routes);
}
