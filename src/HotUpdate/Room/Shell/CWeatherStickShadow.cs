public class CWeatherStickShadow(string uid) : RoomBaseComponent(uid);
