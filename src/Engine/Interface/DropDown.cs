using Engine.Objects;
using Engine.Templates;

namespace Engine.Interface;

/// <summary>
/// Lets the player choose one of several options from a list. Choosing one folds the list. The template decides which
/// buttons unfold it, and which fold it without a choice.
/// </summary>
public sealed class DropDown : Component
{
    readonly List<GameObject> rows = [];   // copies of "row", made when first needed; spare ones are hidden
    int value;

    public List<string> options = [];

    /// <summary>Methods run when the choice changes.</summary>
    [Calls] public string change = "";

    /// <summary>Shows the chosen option.</summary>
    public Label? label;

    /// <summary>The list, hidden while folded.</summary>
    public GameObject? list;

    /// <summary>The row that is copied for each option.</summary>
    public GameObject? row;

    public event Action<int>? Changed;   // with the index of the chosen option

    /// <summary>The index of the chosen option.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            SetSilently(value);
            Changed?.Invoke(value);
            Call.Run(this, change);
        }
    }

    /// <summary>Changes the choice without raising <see cref="Changed"/> or running <see cref="change"/>.</summary>
    public void SetSilently(int choice)
    {
        value = choice;
        Refresh();
    }

    /// <summary>Replaces the options. The chosen index stays the same.</summary>
    public void SetOptions(IEnumerable<string> texts)
    {
        options = [.. texts];
        Refresh();
    }

    public void Unfold()
    {
        if (list is null || row is null) return;
        while (rows.Count < options.Count) AddRow(row, rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].Shown = i < options.Count;
            if (i < options.Count) rows[i].Below<Label>()?.Text = options[i];
        }
        list.Show();
    }

    public void Fold() => list?.Hide();

    public bool IsUnfolded => list is { IsActive: true };

    protected internal override void OnEnabled() => Refresh();
    protected internal override void OnDisabled() => Fold();

    void AddRow(GameObject original, int index)
    {
        var copy = original.Copy(original.Parent);
        if (copy.Below<Button>() is { } button)
            button.Clicked += () =>
            {
                Fold();
                Value = index;
            };
        rows.Add(copy);
    }

    /// <summary>Writes the chosen option on the label.</summary>
    void Refresh() => label?.Text = value >= 0 && value < options.Count ? options[value] : "";
}
