/*
 * Describes where an AR decoration stands: PostARDecorationModel holds a SpaceData for position,
 * scale and rotation, and a RealSpaceExt for the address.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Things placed in the real world.
namespace App.Data.Models;

public class SpaceData
{
    /// <summary>
    /// Kept as raw JSON tokens, so entries of different shapes fit in one list and the reader
    /// converts each.
    /// </summary>
    [JsonProperty("contents")] public List<JToken> Contents;
    public string latitude;
    public string longitude;
    public float altitude;
    public float scale;
    [JsonProperty("local_euler_angles_x")] public float localEulerAnglesX;
    [JsonProperty("local_euler_angles_y")] public float localEulerAnglesY;
    [JsonProperty("local_euler_angles_z")] public float localEulerAnglesZ;
}

public struct RealSpaceExt
{
    /// <summary>
    /// JSON goes by the attribute, not by the field's spelling. As this is a struct, changing a
    /// copy leaves the source as it was.
    /// </summary>
    [JsonProperty("location_info")] public RealSpaceExtData LoactionInfo;
}

public struct RealSpaceExtData
{
    [JsonProperty("lon")] public string Lon;
    [JsonProperty("lat")] public string Lat;
    [JsonProperty("geo_country")] public string GeoContry;
    [JsonProperty("geo_administrative_area")] public string GeoAdministrativeArea;
    [JsonProperty("geo_locality")] public string GeoLocality;
    [JsonProperty("geo_sub_administrative_area")] public string GeoSubAdministrativeArea;
    [JsonProperty("geo_sub_locality")] public string GeoSubLocality;
    [JsonProperty("geo_thoroughfare")] public string GeoThoroughfare;
}
