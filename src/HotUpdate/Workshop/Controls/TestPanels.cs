namespace KivoroFramework;

// To try templates with.

public class TestPanel2 : UIPanelViewRef<APP.TestPanel2Ref>;

public class TestPanel3 : UIPanelViewRef<APP.TestPanel3Ref>;
