/// <summary>Objects that a template hangs on one of its parts.</summary>
public class AttachmentsHolder : Behaviour
{
    public object owner, attachments;
}
