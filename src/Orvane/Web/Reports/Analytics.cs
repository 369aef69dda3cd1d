/*
 * Posts usage counts as JSON, one request per call. The public methods shape a content dictionary
 * and hand it to Send, which adds the time and the user and chains the request behind the previous
 * one through the shared sending task.
 */
using System.Globalization;
using System.Text.Json;
using Engine;

namespace Orvane;

/// <summary>
/// Counts what the program is used for, at the configured address. Without one nothing leaves the device, and what cannot be
/// delivered is lost.
/// </summary>
public sealed class Analytics
{
    /// <summary>
    /// Null until SetUserId is called; reports sent before that carry a null user.
    /// </summary>
    string? userId;
    Task sending = Task.CompletedTask;

    public static Analytics Instance => World.Current.Get<Analytics>();

    public void SetUserId(string id) => userId = id;

    /// <summary>
    /// The value travels as culture-invariant text, so a count of 12 is sent as "12", whereas
    /// AddToUserData sends a number.
    /// </summary>
    public void SetUserData(USER_PROPERTIES property, object value) =>
        Send("set", new() { [property.ConvertToString()] = Convert.ToString(value, CultureInfo.InvariantCulture) });

    public void AddToUserData(USER_PROPERTIES property, int amount) => Send("add", new() { [property.ConvertToString()] = amount });

    /// <summary>
    /// Enum values are replaced by their names, because the JSON serializer would otherwise write
    /// them as numbers.
    /// </summary>
    public void LogEvent(string name, IReadOnlyDictionary<string, object?> properties) =>
        Send("event", new()
        {
            ["name"] = name,
            ["properties"] = properties.ToDictionary(each => each.Key, each => each.Value is Enum value ? value.ToString() : each.Value),
        });

    void Send(string what, Dictionary<string, object?> content)
    {
        World world = World.Current;
        if (world.Get<Addresses>().Analytics is not { } address) return;
        // Serialized now and not when its turn comes, so the body keeps the time and user of the
        // call however long the queue is.
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, object?>
        {
            ["time"] = world.Outside.Calendar.GetUtcNow(),
            ["user"] = userId,
            [what] = content,
        });
        // The new task becomes the tail that the next call waits for. A missing response or a
        // failure status is swallowed in SendAfter, so it does not hold up the requests behind it.
        sending = SendAfter(sending, new WebRequest("POST", address) { Body = body, ContentType = "application/json" });
        world.Jobs.Forget(sending, "usage statistics");
    }

    /// <summary>In order: a sum is counted in steps.</summary>
    static async Task SendAfter(Task before, WebRequest request)
    {
        await before.Ended();
        try { await request.SendAsync(); }
        catch (Exception exception) when (exception is NoResponseException or FailureStatusCodeException)
        {
            // Nobody misses it.
        }
    }
}
