public class CPoseAnim(string uid) : CPersistentAnim(uid);
