using System.Reflection;
using System.Runtime.InteropServices;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Recording;

namespace Orvane.Desktop;

/// <summary>Connects a world with the computer that it runs on.</summary>
static class Computer
{
    /// <summary>How Linux and macOS, and how Windows call a disk that can only be read.</summary>
    const int ReadOnlyDisk = 30, WriteProtected = unchecked((int)0x80070013);

    /// <summary>A club's name may have them, a folder's name not.</summary>
    static readonly char[] ForbiddenOnWindows = ['"', '<', '>', '|', ':', '*', '?'];

    /// <summary>The folder with all that the user has, made if need be. Where none can be made, everything lasts for this run only.</summary>
    /// <param name="problem">Why nothing new can be kept, if so. What lies in a folder that must not be written can still be read.</param>
    public static string? DataFolder(string? chosen, string company, string sport, out string? problem)
    {
        problem = null;
        string? folder = null;
        try
        {
            if (OperatingSystem.IsWindows()) company = string.Concat(company.Split(ForbiddenOnWindows));
            string root = chosen ?? Path.Combine(HomeFolder(), company);
            // Each sport is a program of its own to the user: its settings and plays must not meet those of another.
            string wanted = Path.Combine(root, sport);
            Directory.CreateDirectory(wanted);
            folder = wanted;
            using (File.Create(Path.Combine(folder, $"{Guid.NewGuid():N}.new"), 1, FileOptions.DeleteOnClose)) { }
        }
        // A full disk may have room again later: whoever writes finds out.
        catch (IOException exception) when (folder != null && exception.HResult is not (ReadOnlyDisk or WriteProtected)) { }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            problem = exception.Message;
        }

        return folder;
    }

    /// <summary>Empty for a user without a home.</summary>
    static string HomeFolder() =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } home
            ? home : throw new DirectoryNotFoundException("This user has no home folder.");

    public static Outside Connect(LaunchOptions options, Log log, string productName, string? folder)
    {
        IFileStore data = folder == null ? new MemoryFiles() : new DiskFiles(folder);
        (data as DiskFiles)?.DeleteLeftovers();
        DeviceFacts device = Facts(data, productName, options);
        return new Outside
        {
            Time = new RealTime(),
            Log = log,
            Data = data,
            Secrets = folder == null ? new MemorySecrets() : new KeyStore(folder, device.DeviceId, log),
            Cache = folder == null ? new MemoryFiles() : new DiskFiles(Path.Combine(folder, "cache")),
            Assets = DiskFiles.Shipped,
            Web = new WebClient(),
            Network = new TlsNetwork(),
            Random = new Random(),
            Desktop = new SystemDesktop(),
            Recorder = folder == null ? new NoScreenRecorder() : new WindowRecorder(Path.Combine(folder, "films"), productName, VideoFolder()),
            Device = device,
            OwnCommand = OwnCommand(),
        };
    }

    /// <summary>Where .NET itself runs the program it has to be told which one.</summary>
    static string[] OwnCommand()
    {
        string started = Environment.ProcessPath ?? "dotnet";
        return Path.GetFileNameWithoutExtension(started) == "dotnet" ? [started, typeof(Computer).Assembly.Location] : [started];
    }

    static string VideoFolder() =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyVideos, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } videos
            ? videos : Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    static DeviceFacts Facts(IFileStore data, string productName, LaunchOptions options) => new()
    {
        ProductName = productName,
        Version = typeof(Computer).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "0",
        Platform = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux",
        SystemName = RuntimeInformation.OSDescription,
        DeviceName = Environment.MachineName,
        DeviceId = OwnId(data),
        IsDevelopment = options.IsDevelopment,
    };

    /// <summary>A random name for this installation: nothing about the computer or its user can be read from it.</summary>
    static string OwnId(IFileStore data)
    {
        const string File = "installation";
        try
        {
            if (data.ReadText(File) is { Length: > 0 } known) return known;
            string made = Guid.NewGuid().ToString("N");
            data.WriteText(File, made);
            return made;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return "unknown";
        }
    }
}
