namespace Orvane;

/// <summary>Something that the user did, as it is counted.</summary>
public sealed class AnalyticsEvent(ANALYTICS_EVENTS analyticsEvent)
{
    readonly OrderedDictionary<string, object?> properties = new();

    /// <summary>What kind of device this is.</summary>
    public static string Platform() => "app-desktop";

    public static string SportToString() => Configurator.GetCurrentSportAsString().ToLowerInvariant();

    public AnalyticsEvent AddProperty(ANALYTICS_EVENTS_PROPERTIES property, object? value)
    {
        properties.Add(property.ConvertToString(), value);
        return this;
    }

    public void Log() => Analytics.Instance.LogEvent(analyticsEvent.ConvertToString(), properties);
}
