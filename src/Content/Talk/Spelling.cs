using Host.People.Meaning;

namespace Host.People;

/// <summary>Messages (Host/People/Message.cs) are spelled by its glossary. In this program that is the one which the examples are read with.</summary>
static class Talk
{
    public static Glossary Glossary { get; set; }
}
