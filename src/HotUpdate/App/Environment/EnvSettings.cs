/// <summary>
/// Holds the fixed light, fog and sky values for the kinds of scene and turns one row of them into
/// a recorder. EnvSettingsLoader.ChangeEnvSettings takes a row from All by the number of its
/// CurrentScene, finds the material for the row's EnvSky and passes it to Record. Output then
/// writes the result to RenderEnvironment. The static tables are filled from top to bottom, so All
/// must stay below the probes and colours it uses, or its rows would hold null.
/// </summary>
public enum EnvSky { Custom, Default, DovSpace, Floating }

/// <summary>What one kind of scene has of its own.</summary>
public sealed record EnvSettings(bool Fog, AmbientMode Mode, float Intensity, EnvSky Sky, float[] Probe, EnvColors Colors)
{
    // Nine numbers of red, of green and of blue light.
    static readonly float[] even = Grey(0.5070786f, 0, 0, 0, 0, 0, 0, 0, 0);
    static readonly float[] room = Grey(0.3710849f, 0.02624843f, 0, 0, 0, 0, 0.021249f, 0, 0.06374706f);
    /// <summary>
    /// Fills the same places as room, but the second, seventh and ninth numbers are below zero.
    /// </summary>
    static readonly float[] fromBelow = Grey(0.3383629f, -0.1962601f, 0, 0, 0, 0, -0.02352222f, 0, -0.07056662f);

    /// <summary>
    /// Written out in full because the colours differ: the first number rises from 0.18 in red to
    /// 0.31 in blue, which Grey can't give.
    /// </summary>
    static readonly float[] outside =
    [
        0.1798664f, -0.005747058f, 0.01130321f, 0.008805854f, 0.006922941f, 0.00888864f, 0.009388706f, 0.01090141f, 0.02545078f,
        0.2251885f, 0.04134179f, 0.01777843f, 0.01384421f, 0.01107013f, 0.0142157f, 0.0130126f, 0.01591947f, 0.03506681f,
        0.3066597f, 0.1277886f, 0.03066429f, 0.02388704f, 0.01989885f, 0.02554777f, 0.01573924f, 0.02309288f, 0.041419f,
    ];

    /// <summary>
    /// Close to outside in the first two numbers of a row, but the third, sixth and eighth have the
    /// other sign: in red the third is -0.0142 against 0.0113.
    /// </summary>
    static readonly float[] group =
    [
        0.1798525f, -0.00569646f, -0.01422389f, 0.001766714f, 0.001389047f, -0.01118541f, 0.01140496f, -0.002754431f, 0.02344192f,
        0.2251909f, 0.04139582f, -0.02237278f, 0.002778295f, 0.002221226f, -0.01788717f, 0.01595736f, -0.004020452f, 0.03211672f,
        0.3066414f, 0.1278386f, -0.0385856f, 0.004790179f, 0.003991732f, -0.03214951f, 0.02002718f, -0.005837573f, 0.03710417f,
    ];

    static readonly EnvColors day = new(new(0.42f, 0.42f, 0.42f), new(0.74f, 0.74f, 0.74f), new(0.25f, 0.25f, 0.25f), new(0.42f, 0.42f, 0.42f), new(0.42f, 0.478f, 0.627f));
    static readonly EnvColors shop = new(new(0.42f, 0.42f, 0.42f), new(0.74f, 0.74f, 0.74f), new(0.25f, 0.25f, 0.25f), new(0.42f, 0.42f, 0.42f), new(1, 1, 1));
    /// <summary>
    /// As day, but with Light at 0.86 instead of 0.42.
    /// </summary>
    static readonly EnvColors sea = new(new(0.42f, 0.42f, 0.42f), new(0.74f, 0.74f, 0.74f), new(0.25f, 0.25f, 0.25f), new(0.86f, 0.86f, 0.86f), new(0.42f, 0.478f, 0.627f));
    static readonly EnvColors soft = new(new(0.74f, 0.74f, 0.74f), new(0.114f, 0.125f, 0.133f), new(0.047f, 0.043f, 0.035f), new(0.74f, 0.74f, 0.74f), new(1, 1, 1));
    static readonly EnvColors chat = new(new(0.565f, 0.565f, 0.565f), new(0.471f, 0.471f, 0.471f), new(1, 1, 1), new(0.565f, 0.565f, 0.565f), new(0.42f, 0.478f, 0.627f));
    static readonly EnvColors dim = new(new(0.212f, 0.227f, 0.259f), new(0.114f, 0.125f, 0.133f), new(0.047f, 0.043f, 0.035f), new(0.212f, 0.227f, 0.259f), new(0.42f, 0.478f, 0.627f));

    /// <summary>In the order of <see cref="CurrentScene"/>.</summary>
    public static readonly EnvSettings[] All =
    [
        new(false, AmbientMode.Flat, 1, EnvSky.Default, even, soft),
        new(false, AmbientMode.Sky, 0.4f, EnvSky.DovSpace, outside, day),
        new(false, AmbientMode.Trilight, 0.4f, EnvSky.Custom, room, day),
        new(false, AmbientMode.Trilight, 1, EnvSky.DovSpace, fromBelow, chat),
        new(false, AmbientMode.Sky, 1, EnvSky.DovSpace, group, dim),
        new(false, AmbientMode.Flat, 1, EnvSky.Custom, even, soft),
        new(false, AmbientMode.Trilight, 1, EnvSky.Custom, room, shop),
        new(false, AmbientMode.Flat, 1, EnvSky.Custom, even, soft),
        new(false, AmbientMode.Sky, 0.4f, EnvSky.DovSpace, outside, day),
        new(true, AmbientMode.Flat, 1, EnvSky.Floating, even, sea),
    ];

    /// <summary>
    /// What is not set here, such as fogMode and fogColor, keeps the recorder's own defaults, and
    /// Output copies those as well.
    /// </summary>
    public EnvSettingRecorder Record(Material sky) => new()
    {
        fog = Fog,
        fogDensity = Fog ? 0.001f : 0.01f,
        ambientMode = Mode,
        ambientIntensity = Intensity,
        ambientSkyColor = Colors.Sky,
        ambientEquatorColor = Colors.Equator,
        ambientGroundColor = Colors.Ground,
        ambientLight = Colors.Light,
        subtractiveShadowColor = Colors.Shadow,
        skybox = sky,
        ambientProbe = AmbientProbe.Of(Probe),
    };

    /// <summary>
    /// Needs exactly nine numbers and repeats them for red, green and blue, so 0.507 in even lands
    /// at 0, 9 and 18 of 27.
    /// </summary>
    static float[] Grey(params float[] numbers) => [.. numbers, .. numbers, .. numbers];
}

/// <summary>
/// All five have one type, so two swapped arguments still compile.
/// </summary>
public sealed record EnvColors(Color Sky, Color Equator, Color Ground, Color Light, Color Shadow);
