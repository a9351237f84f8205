/// <summary>An action that waits for its turn.</summary>
public readonly record struct ChatActionWrap(AnimationConf conf, ChatAnimProp Prop, ChatEventInfo eventInfo);
