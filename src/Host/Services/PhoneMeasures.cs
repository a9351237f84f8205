namespace Host.Services;

/// <summary>Measures of the phone, in points of its 390-wide screen.</summary>
public static class PhoneMeasures
{
    public const int Width = 390, Height = 844, StatusBar = 47, TabBar = 83;
}
