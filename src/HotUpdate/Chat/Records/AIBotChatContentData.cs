using System.Collections.Generic;

/// <summary>What a chat robot says in a room, piece by piece.</summary>
public class AIBotChatContentData
{
    public List<AIBotChatData> content_data;

    /// <summary>JSON of an <see cref="AIBotChatParamData"/>.</summary>
    public string param;
}

public class AIBotChatData
{
    public string content;

    /// <summary>1 is a movement instead of text.</summary>
    public int content_type;

    public string param;
}

public class AIBotChatParamData
{
    public string action_from;
    public int repeat_times = -1;
}

public class IMChatAIBotMentionedInfo
{
    public IMChatAIBotMentionedInfoData mentionedInfo;
}

public class IMChatAIBotMentionedInfoData
{
    public string type;
    public List<string> userIdList;
    public string mentionedContent;
}

public class IMChatMentionedInfo
{
    public IMChatMentionedInfoData mentionedInfo;
}

public class IMChatMentionedInfoData
{
    public int type;
    public List<string> userIdList;
    public string mentionedContent;
}
