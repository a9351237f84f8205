// Places as the phone knows them.

public class LocationInfo
{
    /// <summary>
    /// Json.Read fills these from the phone's reply, so their names have to match its keys.
    /// </summary>
    public double latitude, longitude;
}

public class LocationDetailInfo
{
    public string SubLocality, Locality, SubAdminArea, AdminArea, CountryName, CountryCode, Thoroughfare;
    public double latitude, longitude;
}

public class LocationInfoAndCountryCode
{
    /// <summary>
    /// The reply nests the place one level down, so its latitude is read at location_info.lat.
    /// </summary>
    public locationAndCountryCode location_info;
}

public class locationAndCountryCode
{
    public double lon, lat;
    public string country_code, geo_sub_locality, geo_administrative_area, geo_sub_administrative_area, geo_locality, geo_country;
}
