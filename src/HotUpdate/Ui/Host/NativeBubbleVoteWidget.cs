/*
 * Creates and steers vote editors through the shared input requests, with ids from 3001 on. One id
 * stands for the whole editor, so a single text request brings back the title and both answers
 * together. Keyboard listeners hear of the widget as a whole and get no id.
 */
using System;

/// <summary>An editor for a question with two answers.</summary>
public class NativeBubbleVoteWidget()
    : HostInputs<NativeBubbleVoteWidget, NativeBubbleVoteWidget.BubbleVotePropertiesConfig>(_naWidgetServiceName, _naWidgetAction, 3000)
{
    const string _naWidgetServiceName = "BusinessWidgetService", _naWidgetAction = "vote_widget";

    public struct InputFrameConfig
    {
        public int left, top, width, height;
    }

    public struct InputFontConfig
    {
        public string color;
        public int size;
    }

    /// <summary>
    /// Sent as one value under properties and remembered by id. CreateVoteWidget leaves
    /// textVerticalAlignment unset, so it goes out as false.
    /// </summary>
    public struct BubbleVotePropertiesConfig
    {
        public string input_text;
        public InputFrameConfig frame;
        public InputFontConfig font;
        public string text_alignment;
        public int num_line, max_length;
        public string backgroundColor, placeholder;
        public bool canWrap, dynamicHeight, textVerticalAlignment;
    }

    Action<bool, float> eventHandle;

    /// <summary>
    /// The scale travels as an entry of its own beside id and type, not among the properties, so
    /// GetConfig doesn't give it back.
    /// </summary>
    public int CreateVoteWidget(
        InputFrameConfig frame, InputFontConfig font, bool showKeyboard, int numLine, string inputText, float unityScale, string textAlignment, int maxLength,
        string backgroundColor, string placeholder, bool canWrap, bool dynamicHeight) => Allocate(showKeyboard, new()
    {
        input_text = inputText, frame = frame, font = font, text_alignment = textAlignment, num_line = numLine, max_length = maxLength,
        backgroundColor = backgroundColor, placeholder = placeholder, canWrap = canWrap, dynamicHeight = dynamicHeight,
    }, ("unityScale", unityScale));

    /// <summary>
    /// Sends the editor's original properties again with the new keyboard state.
    /// </summary>
    public void SetKeyboardShown(int id, bool showKeyboard) => SendKeyboard(id, showKeyboard);

    /// <summary>Tells title and answers.</summary>
    public void GetWidgetText(int id, Action<string, string, string> callback) => Then(Send(id, "get_text"), result =>
        callback?.Invoke((string)result?["title_input_text"] ?? "", (string)result?["option1_input_text"] ?? "", (string)result?["option2_input_text"] ?? ""));

    /// <summary>
    /// Unlike the bubble field's listeners, these learn whether the keyboard is shown and its
    /// height, but not an id.
    /// </summary>
    protected override void OnKeyboard(bool isShown, float height) => eventHandle?.Invoke(isShown, height);

    public void registerKeyboardEvent(Action<bool, float> handler) => eventHandle += handler;
    /// <summary>
    /// Needs the same delegate that was registered; a new lambda with the same body removes
    /// nothing.
    /// </summary>
    public void unRegisterKeyboardEvent(Action<bool, float> handler) => eventHandle -= handler;
}
