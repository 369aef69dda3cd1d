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
        // Where it has to be mended.
        if (fields.TryGetValue(field, out TextField? wrong)) World.Current.Get<Focus>().Select(wrong);
    }

    void Mark(APIRequest.FIELD field, bool hasError)
    {
        if (fields.TryGetValue(field, out TextField? input)) input.Object.Get<FieldLook>()!.HasError = hasError;
    }
}
