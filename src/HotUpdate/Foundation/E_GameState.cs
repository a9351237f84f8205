/// <summary>States of <see cref="Game.gameFsm"/>.</summary>
public enum E_GameState { Loading, AppBoot, Login, AR, Square, Avatar, State, Room, Empty }
