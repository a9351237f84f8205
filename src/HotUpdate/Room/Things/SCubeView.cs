/*
 * Runs FollowSystem for cube views with all its defaults.
 */
using KivoroFramework.RoomECS;

public class SCubeView(WorldBase world) : FollowSystem<CCubeView>(world);
