/*
 * Creates and steers bubble fields through the shared input requests, with ids from 2001 on. A
 * field is made first, and the id it returns is needed for the keyboard, visibility and text
 * calls. Keyboard listeners are kept here and belong to the whole widget, not to one field.
 */
using System;

/// <summary>A text field in the shape of a bubble.</summary>
public class NativeBubbleInputWidget()
    : HostInputs<NativeBubbleInputWidget, NativeBubbleInputWidget.BubbleInputPropertiesConfig>(_naWidgetServiceName, _naWidgetAction, 2000)
{
    const string _naWidgetServiceName = "BusinessWidgetService", _naWidgetAction = "bubbleInput_widget";

    public struct InputFrameConfig
    {
        public int left, top, width, height;
    }

    public struct BubbleInputPropertiesConfig
    {
        public string input_text;
        public InputFrameConfig frame;
    }

    /// <summary>Told the field made last, too.</summary>
    Action<bool, float, int> eventHandle;

    /// <summary>
    /// Text and frame are the whole set of properties here, and both are remembered under the new
    /// id.
    /// </summary>
    public int CreateInputWidget(InputFrameConfig frame, bool showKeyboard, string inputText) =>
        Allocate(showKeyboard, new() { input_text = inputText, frame = frame });

    public void SetKeyboardShown(int id, bool showKeyboard) => SendKeyboard(id, showKeyboard);

    /// <summary>"show" or "hide".</summary>
    public void SetWidgetVisible(int id, string visible) => Send(id, visible);

    /// <summary>
    /// A failed call gives a null result, which reaches the callback as an empty text.
    /// </summary>
    public void GetWidgetText(int id, Action<string> callback) =>
        Then(Send(id, "get_text"), result => callback?.Invoke((string)result?["input_text"] ?? ""));

    /// <summary>
    /// The id is that of the newest field: after 2001 and 2002 were made, listeners get 2002
    /// whichever of them has the keyboard.
    /// </summary>
    protected override void OnKeyboard(bool isShown, float height) => eventHandle?.Invoke(isShown, height, _lastid);

    public void registerKeyboardEvent(Action<bool, float, int> handler) => eventHandle += handler;
    public void unRegisterKeyboardEvent(Action<bool, float, int> handler) => eventHandle -= handler;
}
