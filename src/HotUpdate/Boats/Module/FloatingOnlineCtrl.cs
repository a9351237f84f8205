/// <summary>Lets the server know that somebody is still on the water.</summary>
public class FloatingOnlineCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public void PostHeartBeat() => FloatingMdu.FloatingNet.ReportHeartbeat(Life);
}
