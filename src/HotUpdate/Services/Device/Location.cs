/*
 * Holds a latitude and longitude pair as floats, compared by exact value, so two readings a hair
 * apart are different places.
 */
using System;

/// <summary>A place on the globe, in degrees.</summary>
public struct Location : IEquatable<Location>
{
    float longitude, latitude;

    public float Longitude { readonly get => longitude; set => longitude = value; }

    public float Latitude { readonly get => latitude; set => latitude = value; }

    public void SetLoaction(LocationDetailInfo locationInfo) => SetLocationF((float)locationInfo.latitude, (float)locationInfo.longitude);

    /// <summary>
    /// Latitude comes first, although the fields are declared the other way round; this. is needed
    /// where the parameter hides the field.
    /// </summary>
    public void SetLocationF(float llatitude, float longitude) => (latitude, this.longitude) = (llatitude, longitude);

    public override readonly string ToString() => $"{latitude}:{longitude}";

    /// <summary>
    /// The shift keeps a place and its mirror image, with both values swapped, from generally
    /// sharing a hash.
    /// </summary>
    public override readonly int GetHashCode() => latitude.GetHashCode() ^ (longitude.GetHashCode() << 2);

    public readonly bool Equals(Location other) => latitude.Equals(other.latitude) && longitude.Equals(other.longitude);

    public override readonly bool Equals(object other) => other is Location place && Equals(place);

    /// <summary>
    /// Differs from Equals for NaN, which equals itself there but not here.
    /// </summary>
    public static bool operator ==(Location one, Location other) => one.latitude == other.latitude && one.longitude == other.longitude;

    public static bool operator !=(Location one, Location other) => !(one == other);
}
