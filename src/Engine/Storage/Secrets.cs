namespace Engine;

/// <summary>
/// Keeps what nobody else may read, in the protected store of the user's system. Where there is none, a secret lasts
/// as long as the program runs.
/// </summary>
public interface ISecrets
{
    string? Read(string name);
    void Write(string name, string secret);
    void Delete(string name);
}

public sealed class MemorySecrets : ISecrets
{
    readonly Dictionary<string, string> secrets = [];

    public string? Read(string name) => secrets.GetValueOrDefault(name);
    public void Write(string name, string secret) => secrets[name] = secret;
    public void Delete(string name) => secrets.Remove(name);
}
