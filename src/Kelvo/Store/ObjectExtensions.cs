using System.Reflection;
using System.Text;

namespace Kelvo;

public static class ObjectExtensions
{
    /// <summary>A record as text for logs: its type, and a line for each public field.</summary>
    public static string Dump(this object record, int nestedLevel = 0)
    {
        string indentation = new(' ', 2 * nestedLevel);
        var text = new StringBuilder($"{indentation}{record.GetType().Name}\n{indentation}Fields:\n");
        foreach (FieldInfo field in record.GetType().GetFields()) text.Append($"{indentation}  {field} = {field.GetValue(record)}\n");
        return text.ToString();
    }
}
