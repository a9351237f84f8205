// A number or a place, for data that is handed on by reference.

public class DTInt(int value)
{
    public int value = value;
}

public class DTLong(long value)
{
    public long value = value;
}

/// <summary>With its fraction in the lower half.</summary>
public class DTFP(long value)
{
    public long value = value;
}

public class DTVector3((long X, long Y, long Z) value)
{
    public (long X, long Y, long Z) value = value;
}
