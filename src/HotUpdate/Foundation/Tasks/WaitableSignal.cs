/// <summary>Says to whoever looks once in a while that something has ended.</summary>
public class WaitableSignal
{
    public bool Finished { get; set; }

    public void Finish() => Finished = true;
}
