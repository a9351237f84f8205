using Newtonsoft.Json;

/// <summary>How an answer to a post is recorded.</summary>
public static class EchoRecordModule
{
    public enum EchoRecordType { KeyWord, Voice }

    public class CreateParam
    {
        [JsonProperty("_squareShowOffInfo")] public SquareShowOffInfo squareShowOffInfo;
        [JsonProperty("_echoRecordType")] public EchoRecordType echoRecordType;

        /// <summary>Where it was begun: 0 without a page of echoes around it.</summary>
        public int type;
    }
}
