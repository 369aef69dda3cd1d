using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Marks the field of a form that something is wrong with, until somebody types into it.</summary>
public sealed class FormMarks
{
    readonly IReadOnlyDictionary<APIRequest.FIELD, TextField> fields;
    APIRequest.FIELD erroringField;

    public FormMarks(IReadOnlyDictionary<APIRequest.FIELD, TextField> fields)
    {
        this.fields = fields;
        foreach ((APIRequest.FIELD field, TextField input) in fields)
        {
            input.Changed.AddLasting(_ =>
            {
                if (erroringField == field) Show(APIRequest.FIELD.NONE);
            });
        }
    }

    /// <summary>Errors about other forms' fields, and about none, leave this one unmarked.</summary>
    public void Show(APIRequest.FIELD field)
    {
        Mark(erroringField, false);
        Mark(erroringField = field, true);
        if (fields.TryGetValue(field, out TextField? wrong)) LeadTo(wrong);
    }

    /// <summary>Puts the cursor there without marking the field.</summary>
    public void LeadTo(TextField next) => World.Current.Jobs.Forget(GoTo(next, erroringField), "focus on a field");

    /// <summary>Leads the user to what has to be mended, once nothing covers the form any more.</summary>
    async Task GoTo(TextField wrong, APIRequest.FIELD field)
    {
        World world = World.Current;
        var focus = world.Get<Focus>();
        await world.Jobs.Until(() => !focus.HasModal);
        if (erroringField != field || !wrong.IsRunning) return;
        focus.Select(wrong);
        // Nobody can mend a letter that is not to be seen.
        if (wrong.IsPassword) wrong.SelectAll();
    }

    void Mark(APIRequest.FIELD field, bool hasError)
    {
        if (fields.TryGetValue(field, out TextField? input)) input.Object.Get<FieldLook>()!.HasError = hasError;
    }
}
