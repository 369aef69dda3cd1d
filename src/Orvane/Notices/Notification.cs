namespace Orvane;

/// <summary>A job in the background, as the notification tray shows it.</summary>
public readonly record struct Notification(Notification.PROCESSES Process, string Description, float Percent, bool ShowPercent, bool ShowProgressBar)
{
    public enum PROCESSES { PLAY_PREVIEW, UPDATE_PLAYBOOK }
}
