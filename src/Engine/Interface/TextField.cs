using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>A line of text that the player can edit. Enter, Escape or a press elsewhere ends editing.</summary>
public sealed class TextField : Component, IFrame, IPointerDown, ISelectable
{
    const int BlinkFrames = 32;   // the caret is visible for so many frames, then hidden for as many

    /// <summary>Gamepad buttons that end editing, so that they select elements again: a gamepad cannot type.</summary>
    static readonly PadButton[] leavingButtons = [PadButton.Up, PadButton.Down, PadButton.StickUp, PadButton.StickDown];

    static TextField? editing;

    string text = "";
    string composed = "";   // letters at the caret that an input method has not finished
    int caretIndex;
    long caretMovedAt, editingSince;   // in frames of the clock

    /// <summary>The whole text is selected: the next input replaces it.</summary>
    bool isAllSelected;

    public Label? label;   // shows the text
    public Label? placeholder;   // shown instead while the text is empty and not edited
    public Rect? caret;   // the line where the next letter appears
    public Rect? underline;   // below a selected text or a word that is being composed

    /// <summary>Maximum number of characters.</summary>
    public int most = 24;

    /// <summary>Editing begins with the whole text selected, so that the first input replaces it. For numbers.</summary>
    public bool selectsAll;

    /// <summary>Methods run by Enter or the gamepad's lower button, after editing has ended.</summary>
    [Calls] public string enter = "";

    public bool Selectable { get; set; } = true;

    /// <summary>Raised for every change, also during editing.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when editing has ended, in whatever way.</summary>
    public event Action<string>? Finished;

    /// <summary>The text so far, also during editing. Longer texts are cut off at <see cref="most"/>.</summary>
    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            SetSilently(value);
            Changed?.Invoke(text);
        }
    }

    public bool IsEditing => ReferenceEquals(editing, this);

    /// <summary>Changes the text without raising <see cref="Changed"/>.</summary>
    public void SetSilently(string value)
    {
        text = Shorten(value, most);
        caretIndex = Math.Min(caretIndex, text.Length);
        Refresh();
    }

    /// <summary>Begins editing with the caret at the end, and ends it in any other field. Does nothing while hidden.</summary>
    public void Edit()
    {
        if (IsEditing || !IsActive) return;
        editing?.EndEditing();
        editing = this;
        editingSince = Clock.Frames;
        Devices.IsTyping = true;
        MoveCaret(text.Length, selectsAll && text.Length > 0);
    }

    /// <summary>Ends editing and keeps the text.</summary>
    public void EndEditing()
    {
        if (!IsEditing) return;
        editing = null;
        Devices.IsTyping = false;
        Refresh();
        Finished?.Invoke(text);
    }

    public void OnPointerDown(Pointer pointer)
    {
        var begins = !IsEditing;
        Edit();
        if (label is not null && !(begins && selectsAll)) MoveCaret(PlaceInText(label.CharacterAt(pointer.In(label.Rect))));
    }

    void ISelectable.Choose() => Edit();

    public void Frame()
    {
        if (!IsEditing || editingSince == Clock.Frames) return;   // the key press that began editing does not end it

        TakeInput();
        caret?.Object.Shown = (Clock.Frames - caretMovedAt) / BlinkFrames % 2 == 0;
        if (Devices.WentDown(Key.Enter) || Devices.WentDown(PadButton.FaceDown))
        {
            EndEditing();
            Call.Run(this, enter);
        }
        else if (Devices.WentDown(Key.Escape) || Array.Exists(leavingButtons, Devices.WentDown) || PressedElsewhere())
        {
            Insert(composed);   // the input method drops an unfinished word, such as the last syllable in Korean
            EndEditing();
        }
    }

    /// <summary>Inserts what was typed or pasted, and handles the keys that delete, copy and move the caret.</summary>
    void TakeInput()
    {
        var isCommand = Devices.IsDown(Key.LeftControl) || Devices.IsDown(Key.RightControl);
        var isPasted = isCommand && Devices.WentDown(Key.V);
        var hasInput = isPasted || Devices.Typed.Length + Devices.Composed.Length > 0;
        var isDeleting = Devices.PressedOrRepeated(Key.Backspace) || Devices.PressedOrRepeated(Key.Delete);
        if (isAllSelected && (hasInput || isDeleting)) Remove(0, text.Length);
        if (Devices.Typed.Length > 0) Insert(Devices.Typed);
        if (composed != Devices.Composed) MoveCaret(caretIndex);
        if (Devices.PressedOrRepeated(Key.Backspace) && caretIndex > 0) Remove(NextIndex(-1), caretIndex);
        if (Devices.PressedOrRepeated(Key.Delete) && caretIndex < text.Length) Remove(caretIndex, NextIndex(1));
        if (Devices.PressedOrRepeated(Key.Left)) MoveCaret(NextIndex(-1));
        if (Devices.PressedOrRepeated(Key.Right)) MoveCaret(NextIndex(1));
        if (Devices.WentDown(Key.Home)) MoveCaret(0);
        if (Devices.WentDown(Key.End)) MoveCaret(text.Length);
        if (isPasted) Insert(Clipboard.Text);
        if (isCommand && Devices.WentDown(Key.C)) Clipboard.Text = text;
        if (isCommand && Devices.WentDown(Key.A)) MoveCaret(text.Length, selectsAll: text.Length > 0);
    }

    protected internal override void OnEnabled() => Refresh();
    protected internal override void OnDisabled() => EndEditing();

    /// <summary>Whether a pointer is down that has pressed something else.</summary>
    bool PressedElsewhere()
    {
        foreach (var pointer in Pointers.Down)
            if (!ReferenceEquals(pointer.Pressed, Object)) return true;
        return false;
    }

    /// <summary>Inserts letters at the caret, as many as there is room for.</summary>
    void Insert(string letters)
    {
        letters = string.Concat(letters.Where(letter => !char.IsControl(letter)));
        letters = Shorten(letters, most - text.Length);
        if (letters.Length == 0) return;

        var at = caretIndex;
        Text = text.Insert(at, letters);
        MoveCaret(at + letters.Length);
    }

    /// <summary>Cuts off what is longer, but never through a surrogate pair.</summary>
    static string Shorten(string text, int length)
    {
        if (text.Length <= length) return text;
        var splitsPair = length > 0 && char.IsHighSurrogate(text[length - 1]);
        return text[..(splitsPair ? length - 1 : length)];
    }

    void Remove(int from, int to)
    {
        Text = text.Remove(from, to - from);
        MoveCaret(from);
    }

    /// <summary>The place of the caret one letter to the left (-1) or right (1). Surrogate pairs count as one letter.</summary>
    int NextIndex(int direction) => LeavePair(Math.Clamp(caretIndex + direction, 0, text.Length), direction);

    /// <summary>Converts a place in the label to one in the text: the label also shows the letters that are being composed.</summary>
    int PlaceInText(int shown) => LeavePair(shown <= caretIndex ? shown : Math.Max(caretIndex, shown - composed.Length), 1);

    /// <summary>Moves a place within a surrogate pair to the pair's left (-1) or right (1) end.</summary>
    int LeavePair(int place, int direction) => place > 0 && place < text.Length && char.IsLowSurrogate(text[place]) ? place + direction : place;

    void MoveCaret(int place, bool selectsAll = false)
    {
        (caretIndex, caretMovedAt, isAllSelected) = (place, Clock.Frames, selectsAll);
        Refresh();
    }

    void Refresh()
    {
        composed = IsEditing ? Devices.Composed : "";
        if (label is not null)
        {
            label.HasTags = false;
            label.Text = text.Insert(caretIndex, composed);
        }
        placeholder?.Object.Shown = text.Length == 0 && !IsEditing;
        caret?.Object.Shown = IsEditing;
        underline?.Object.Shown = composed.Length > 0 || isAllSelected && IsEditing;
        if (!IsEditing || label is null) return;

        var (from, to) = (label.CaretBefore(isAllSelected ? 0 : caretIndex), label.CaretBefore(caretIndex + composed.Length));
        caret?.Object.Position = label.Object.ToWorld(to);
        if (Object.Owner<Canvas>() is { } canvas) Devices.Caret = Vector2.Transform(label.Object.ToWorld(from), canvas.ToWindow);
        if (underline is null) return;
        underline.Width = to.X - from.X;
        underline.Object.Position = label.Object.ToWorld((from + to) / 2 - new Vector2(0, caret?.Height / 2 ?? 0));
    }
}
