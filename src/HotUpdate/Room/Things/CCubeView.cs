public class CCubeView(string uid) : CFurnitureView(uid);
