/*
 * Creates panel text fields through the shared input requests, with ids from 1001 on, and passes
 * the host's events on to registered listeners. InitInstance connects the events for length limit,
 * height, text and chat component; the keyboard events join with the first field. Calls that
 * change or read a field need the id from CreateInputWidget. Listeners are shared by all fields,
 * so a panel should register while it uses one and unregister afterwards.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Text fields of panels. Events don't say which field they come from: it is the one in use.</summary>
public class NativeInputWidget() : HostInputs<NativeInputWidget, NativeInputWidget.InputPropertiesConfig>(_naWidgetServiceName, _naWidgetAction, 1000)
{
    const string _naWidgetServiceName = "WidgetService", _naWidgetAction = "input_widget";
    /// <summary>
    /// These are the names under which the host raises its events; they must match its spelling
    /// exactly, the swapped letters in the constants' own names don't matter.
    /// </summary>
    const string _NAInputWidgetMaxLimitNotification = "kInputWidgetMaxLimitNotification", _NAInputWdigetHeightChangedNotification = "kInputWidgetHeightChangedNotification";
    const string _NAInputWdigetTextChangedNotification = "kInputWidgetTextChangedNotification", _NAComponentsWillShowNotification = "NAComponentsWillShowNotification";

    /// <summary>Pixels from the screen's upper left corner.</summary>
    public struct InputFrameConfig
    {
        public int left, top, width, height;
    }

    public struct InputFontConfig
    {
        public string color;
        public int size;
        public string style;
    }

    public struct PlaceholderFontConfig
    {
        public string color;
        public int size;
        public string style;
    }

    /// <summary>
    /// The full description of a field, sent with its making and with updates. As a struct it is
    /// copied on assignment, so changing what GetConfig returned doesn't alter the remembered one.
    /// </summary>
    public struct InputPropertiesConfig
    {
        /// <summary>
        /// Null in an update means that the text isn't to be replaced, which is how Move keeps what
        /// was typed.
        /// </summary>
        public string input_text;
        /// <summary>
        /// The one part that Move exchanges; the others are taken from the field's making.
        /// </summary>
        public InputFrameConfig frame;
        public InputFontConfig font;
        public string text_alignment;
        public int num_line, max_length;
        public string backgroundColor, placeholder;
        public PlaceholderFontConfig placeholderFont;
        public bool canWrap, dynamicHeight, textVerticalAlignment;
        public int deleteAnimation, appearAnimation;
        public float rotation;
    }

    /// <summary>
    /// Null until somebody registers, which is why the events are raised with a null check.
    /// </summary>
    Action<bool, float> eventHandle;
    Action InputMaxHandle;
    /// <summary>
    /// Two separate heights: the first comes from textView_height of a field's event, the second
    /// from height of the chat component's event.
    /// </summary>
    Action<float> InputUpdateHeightHandle, _chatComponentChangedHandle;
    /// <summary>
    /// Gets the new text and the host's count for it; the count is taken over and not computed from
    /// the text.
    /// </summary>
    Action<string, int> TextChangedHandle;

    /// <summary>
    /// The lambdas read the handler fields when an event arrives, so listeners may register or
    /// leave at any time after this has run.
    /// </summary>
    protected override void InitInstance()
    {
        NativeManager.AddNativeEvent(_NAInputWidgetMaxLimitNotification, _ => InputMaxHandle?.Invoke());
        // The body must be an object with a number under textView_height; there is no fallback as
        // there is in Count.
        NativeManager.AddNativeEvent(_NAInputWdigetHeightChangedNotification, body => InputUpdateHeightHandle?.Invoke((float)((JObject)body)["textView_height"]));
        // The count falls back to 0 when the event doesn't carry one.
        NativeManager.AddNativeEvent(_NAInputWdigetTextChangedNotification, body => TextChangedHandle?.Invoke((string)((JObject)body)["input_text"], Count(body)));
        NativeManager.AddNativeEvent(_NAComponentsWillShowNotification, body => _chatComponentChangedHandle?.Invoke((float)((JObject)body)["height"]));
    }

    /// <summary>Answers the id by which the field is addressed from now on.</summary>
    public int CreateInputWidget(
        InputFrameConfig frame, InputFontConfig font, PlaceholderFontConfig placeholderFont, bool showKeyboard, string inputText, string textAlignment,
        float rotation, int numLine, int maxLength, string backgroundColor, string placeholder, bool canWrap, bool dynamicHeight, bool textVerticalAlignment,
        int deleteAnim, int appearAnim) => Allocate(showKeyboard, new()
    {
        input_text = inputText, frame = frame, font = font, text_alignment = textAlignment, num_line = numLine, max_length = maxLength,
        backgroundColor = backgroundColor, placeholder = placeholder, placeholderFont = placeholderFont, canWrap = canWrap, dynamicHeight = dynamicHeight,
        textVerticalAlignment = textVerticalAlignment, deleteAnimation = deleteAnim, appearAnimation = appearAnim, rotation = rotation,
    });

    /// <summary>
    /// Logs the finished request, id and properties included, just before it is sent.
    /// </summary>
    protected override void BeforeAllocation(Dictionary<string, object> request) => YLog.DevChannel1("CreateInputWidget params=>" + Json.Write(request));

    /// <summary>The action runs also when the host fails.</summary>
    public void SetKeyboardShown(int id, bool showKeyboard, Action onCompleteAction = null) =>
        Then(SendKeyboard(id, showKeyboard), _ => onCompleteAction?.Invoke());

    /// <summary>Another place or text. Begin with <c>GetConfig</c>.</summary>
    public void UpdateKeyboardPostion(int id, InputPropertiesConfig propertiesConfig) => Send(Request(id, "update", true, propertiesConfig));

    /// <summary>What is written in it stays.</summary>
    public void Move(int id, InputFrameConfig frame) => UpdateKeyboardPostion(id, GetConfig(id) with { frame = frame, input_text = null });

    /// <summary>
    /// The flag decides both the type and the keyboard entry: true sends show with keybord_show
    /// true, false sends hide with false. No properties go along, so place and text aren't touched.
    /// </summary>
    public void SetInputWidgetVisible(int id, bool showKeyboard) => Send(Request(id, showKeyboard ? "show" : "hide", showKeyboard, null));

    /// <summary>Answers an empty text when the host fails or has no such field any more.</summary>
    public void GetWidgetText(int id, Action<string, int> callback) =>
        Then(Send(id, "get_text"), result => callback?.Invoke((string)(result as JObject)?["input_text"] ?? "", Count(result)));

    /// <summary>
    /// Drops nothing but the id, which the host's event doesn't carry either.
    /// </summary>
    protected override void OnKeyboard(bool isShown, float height) => eventHandle?.Invoke(isShown, height);

    /// <summary>
    /// Null, a body that isn't an object and a missing input_count all give 0, so callers can pass
    /// a failed result straight in.
    /// </summary>
    static int Count(JToken body) => (int?)(body as JObject)?["input_count"] ?? 0;

    /// <summary>
    /// Registering the same handler twice makes it run twice for one event.
    /// </summary>
    public void registerKeyboardEvent(Action<bool, float> handler) => eventHandle += handler;
    /// <summary>
    /// Takes out one registration of an equal delegate, so the caller has to keep the one it
    /// registered; the other pairs below work alike.
    /// </summary>
    public void unRegisterKeyboardEvent(Action<bool, float> handler) => eventHandle -= handler;
    public void RegisterInputMaxNotification(Action handler) => InputMaxHandle += handler;
    public void UnRegisterInputMaxNotification(Action handler) => InputMaxHandle -= handler;
    public void RegisterInputHeightChangedNotification(Action<float> handler) => InputUpdateHeightHandle += handler;
    public void UnRegisterInputHeightChangedNotification(Action<float> handler) => InputUpdateHeightHandle -= handler;
    public void RegisterTextChangedNotification(Action<string, int> handler) => TextChangedHandle += handler;
    public void UnRegisterTextChangedNotification(Action<string, int> handler) => TextChangedHandle -= handler;
    /// <summary>
    /// Concerns the chat component's height, not that of an input field.
    /// </summary>
    public void RegisterChatComponentChangedNotification(Action<float> handler) => _chatComponentChangedHandle += handler;
    public void UnRegisterChatComponentChangedNotification(Action<float> handler) => _chatComponentChangedHandle -= handler;
}
