namespace Engine;

/// <summary>The templates of a world by address.</summary>
public sealed class TemplateSet(World world)
{
    readonly Dictionary<string, Template> templates = [];

    public IEnumerable<Template> All => templates.Values;

    public void Define(string address, Func<SceneObject> build) => templates[address] = new Template(address, build);

    /// <summary>The template, at once; null when there is none at the address.</summary>
    public Template? Find(string address) => templates.GetValueOrDefault(address);

    /// <summary>The template in a later frame; fails when there is none at the address.</summary>
    public async Task<Template> Load(string address)
    {
        await world.Jobs.NextFrame();
        return Find(address) ?? throw new KeyNotFoundException($"There is no template at the address \"{address}\".");
    }
}
