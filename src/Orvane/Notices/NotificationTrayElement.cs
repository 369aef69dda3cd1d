/*
 * Shows one background job as a line in the tray. NotificationTrayUIController makes one for each
 * job, and Render copies the job's text and progress into the parts that NotificationTray.Entry
 * built.
 */
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>One job in the notification tray.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class NotificationTrayElement : OrvaneComponent<NotificationTrayElement.Props>
{
    public struct Props
    {
        public Notification Process;
    }

    /// <summary>
    /// Must be the name given in the Template attribute on NotificationTray.Entry.
    /// </summary>
    public static string TemplatePath(Props props) => "NotificationTrayElement";

    public required Label text { get; init; }
    public required LayoutGroup layoutGroup { get; init; }
    public required SceneObject progressBarObject { get; init; }
    public required Slider progressBarSlider { get; init; }
    public required Label progressBarText { get; init; }

    protected override IReadOnlyList<Element> Render()
    {
        Notification job = props.Process;
        progressBarObject.SetActive(job.ShowProgressBar);
        progressBarText.Object.SetActive(job.ShowPercent);
        if (job.ShowProgressBar) progressBarSlider.Show(job.Percent);
        layoutGroup.Padding = layoutGroup.Padding with { Right = job.ShowProgressBar ? 80 : 0 };
        // The share is held between 0 and 1 first, so 1.2 reads 100. Halves go up: 0.125 gives
        // 12.5 and reads 13, where the default rounding would give 12.
        double percent = Math.Round(Math.Clamp(job.Percent, 0, 1) * 100, MidpointRounding.AwayFromZero);
        if (job.ShowPercent) progressBarText.Text = $"<mono=0.65em>{percent}%";
        text.Text = job.Description;
        return NoChildren;
    }

    /// <summary>
    /// The line has its own object made from the template, which has to go when the job does.
    /// </summary>
    protected override void Unmount() => Object.Destroy();
}
