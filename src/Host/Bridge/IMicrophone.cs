namespace Host.Bridge;

/// <summary>Hears what is said in front of this computer; the window program implements it.</summary>
public interface IMicrophone
{
    /// <summary>Of a single channel, in samples a second.</summary>
    const int Rate = 48000;

    /// <summary>Begins to listen; false when there is nothing to listen with.</summary>
    bool Open();

    /// <summary>What was heard since the last time, from -1 to 1.</summary>
    float[] Read();

    void Close();
}
