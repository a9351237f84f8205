namespace App.Modules.Common.Helper.IM
{
    /// <summary>A nudge.</summary>
    public class PushWhatsUpMsg
    {
        public int destructTime;
        public bool isDestruct;
        public int count;
    }
}

namespace App.Modules.Common.Helper.IM.Infos
{
    /// <summary>A nudge and whom it is for.</summary>
    public class WhatsUpInfo
    {
        public int destructTime;
        public bool isDestruct;
        public int count;
        public string receiverId;
    }
}
