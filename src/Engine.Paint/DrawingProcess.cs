using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Engine.Rendering;

namespace Engine.Paint;

/// <summary>
/// Draws files of others in a process of its own: this program, started once more. A file that takes for ever, fills the memory or
/// crashes what reads it harms nothing but its own picture.
/// </summary>
/// <param name="program">The command that starts this program.</param>
public sealed partial class DrawingProcess(IReadOnlyList<string> program)
{
    /// <summary>Before the picture's longer side, in pixels, on the command line of that process.</summary>
    public const string Word = "--draw";

    /// <summary>In bytes. The largest court takes a tenth of it.</summary>
    const long MostMemory = 1 << 30;

    /// <summary>How many times as long as its work a drawing may take. Other programs keep a processor busy, too.</summary>
    const int MostWaiting = 6;

    static readonly TimeSpan Glance = TimeSpan.FromSeconds(0.1);

    /// <summary>For its work alone. Even a court's lines take a small part of it.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Fails with <see cref="InvalidDataException"/>, whatever went wrong.</summary>
    public async Task<PixelImage> Draw(byte[] file, int longestSide, CancellationToken cancel)
    {
        try
        {
            using Process process = Start(longestSide);
            Task<PixelImage> answer = Task.Run(() => Ask(process, file, longestSide), CancellationToken.None);
            try
            {
                var time = Stopwatch.StartNew();
                while (await Task.WhenAny(answer, Task.Delay(Glance, cancel)) != answer)
                {
                    cancel.ThrowIfCancellationRequested();
                    (TimeSpan work, long memory) = NeedsOf(process);
                    if (work > Patience || time.Elapsed > MostWaiting * Patience) throw new InvalidDataException("This drawing takes too long.");
                    if (memory > MostMemory) throw new InvalidDataException("This drawing takes too much memory.");
                }

                return await answer;
            }
            finally
            {
                End(process);
            }
        }
        catch (IOException problem)
        {
            throw new InvalidDataException("This drawing cannot be read.", problem);
        }
        catch (Win32Exception problem)
        {
            throw new InvalidDataException($"What draws it cannot be started: {problem.Message}", problem);
        }
    }

    /// <summary>All that the other process does. Its answer is the program's exit code.</summary>
    public static int Answer(string longestSide)
    {
        CrashQuietly();
        try
        {
            var input = new BinaryReader(Console.OpenStandardInput());
            byte[] file = input.ReadBytes(input.ReadInt32());
            HideInput();
            new Thread(() => EndWith(input.BaseStream)) { IsBackground = true }.Start();

            PixelImage picture = ForeignDrawing.Draw(file, int.Parse(longestSide, CultureInfo.InvariantCulture));
            using var output = new BinaryWriter(Console.OpenStandardOutput());
            output.Write(picture.Width);
            output.Write(picture.Height);
            output.Write(picture.Scale);
            output.Write(picture.Pixels);
            return 0;
        }
        catch (Exception)
        {
            return 1;
        }
    }

    /// <summary>Nothing more is written to it, but it closes when whoever wants the picture ends, however that happens.</summary>
    static void EndWith(Stream input)
    {
        input.ReadByte();
        Process.GetCurrentProcess().Kill();
    }

    Process Start(int longestSide)
    {
        var start = new ProcessStartInfo(program[0], [.. program.Skip(1), Word, longestSide.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            CreateNoWindow = true,
        };
        // Debuggers' files would stay behind when the process is killed.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        Process process = Process.Start(start)!;
        // Nobody wants it, but what is not read stops the process.
        process.BeginErrorReadLine();
        return process;
    }

    static PixelImage Ask(Process process, byte[] file, int longestSide)
    {
        // The process ends when this closes.
        using var input = new BinaryWriter(process.StandardInput.BaseStream);
        input.Write(file.Length);
        input.Write(file);
        input.Flush();

        using var output = new BinaryReader(process.StandardOutput.BaseStream);
        (int width, int height, float scale) = (output.ReadInt32(), output.ReadInt32(), output.ReadSingle());
        if (width < 1 || height < 1 || Math.Max(width, height) != longestSide) throw new InvalidDataException("This drawing has another size.");
        byte[] pixels = new byte[width * height * 4];
        output.BaseStream.ReadExactly(pixels);
        return new PixelImage(width, height, pixels) { Scale = scale };
    }

    static (TimeSpan Work, long Memory) NeedsOf(Process process)
    {
        process.Refresh();
        try { return (process.TotalProcessorTime, process.WorkingSet64); }
        catch (Exception problem) when (problem is InvalidOperationException or Win32Exception)
        {
            // It has just ended; what it wrote says how.
            return default;
        }
    }

    static void End(Process process)
    {
        try { process.Kill(); }
        catch (Win32Exception)
        {
            // It is ending already.
        }
    }

    /// <summary>Without a dialog on Windows, and on Linux without a copy of the memory on the disk.</summary>
    static void CrashQuietly()
    {
        const uint NoErrorBoxes = 0x8003;
        const int SetDumpable = 4;
        if (OperatingSystem.IsWindows()) SetErrorMode(NoErrorBoxes);
        else if (OperatingSystem.IsLinux()) ControlProcess(SetDumpable, 0);
    }

    /// <summary>Each library that is loaded asks what kind of file the input is, and Windows answers only when nobody waits for that file.</summary>
    static void HideInput()
    {
        const int StandardInput = -10;
        if (OperatingSystem.IsWindows()) SetStdHandle(StandardInput, 0);
    }

    [LibraryImport("kernel32")]
    private static partial uint SetErrorMode(uint mode);

    [LibraryImport("kernel32")]
    private static partial int SetStdHandle(int which, nint handle);

    [LibraryImport("libc", EntryPoint = "prctl")]
    private static partial int ControlProcess(int option, nint value);
}
