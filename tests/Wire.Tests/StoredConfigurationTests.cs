/*
 * Checks that a Response filled by Sample.Of survives being written and read by Json.NET without
 * losing a field.
 */
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using Newtonsoft.Json;
using Xunit;

namespace Wire.Tests;

public class StoredConfigurationTests
{
    [Fact]
    public void Board_game_configuration_reads_back_whole_from_plain_json()
    {
        var stored = (Response)Sample.Of(Response.Descriptor);

        Assert.Equal(stored, JsonConvert.DeserializeObject<Response>(JsonConvert.SerializeObject(stored)));
    }
}
