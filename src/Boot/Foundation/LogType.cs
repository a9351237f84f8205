/*
 * Names the channels, numbered by position from All at 0, so an inserted name shifts the later
 * ones.
 */
namespace framework.common;

/// <summary>Channels of debug texts.</summary>
public enum E_LogType
{
    All,
    Game,
    Config,
    Task,
    Resource,
    DressUp,
    SkillTimeline,
    ShowOff,
    DevChannel1,
    DevChannel2,
    DevChannel3,
    DevChannel4,
    DevChannel5,
    DevChannel6,
    MapSquare,
    Test,
    PersonalRoom,
}
