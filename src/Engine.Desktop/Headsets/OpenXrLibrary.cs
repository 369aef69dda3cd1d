using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text.Json;
using Microsoft.Win32;

namespace Engine.Desktop.Headsets;

/// <summary>
/// Finds the library of the headset that the user has set up. The system's own loader does that where there is one;
/// Windows has none, and there the manifest that every headset's program leaves behind says enough.
/// </summary>
static unsafe class OpenXrLibrary
{
    /// <summary>The function from which all others come.</summary>
    public static nint Find()
    {
        string loader = OperatingSystem.IsWindows() ? "openxr_loader.dll" : "libopenxr_loader.so.1";
        if (NativeLibrary.TryLoad(loader, typeof(OpenXr).Assembly, null, out nint library)) return NativeLibrary.GetExport(library, "xrGetInstanceProcAddr");
        foreach (string? manifest in Manifests())
            if (manifest != null && File.Exists(manifest) && Open(manifest) is { } found) return found;
        throw new NoHeadsetException("No program for a headset is set up on this computer.");
    }

    static IEnumerable<string?> Manifests()
    {
        yield return Environment.GetEnvironmentVariable("XR_RUNTIME_JSON");
        if (OperatingSystem.IsWindows()) yield return FromRegistry();
        const string Place = "openxr/1/active_runtime.json";
        yield return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), Place);
        yield return "/etc/xdg/" + Place;
    }

    [SupportedOSPlatform("windows")]
    static string? FromRegistry() => Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Khronos\OpenXR\1", "ActiveRuntime", null) as string;

    /// <summary>None when the manifest or its library is broken.</summary>
    static nint? Open(string manifest)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(File.ReadAllBytes(manifest));
            string path = document.RootElement.GetProperty("runtime").GetProperty("library_path").GetString() ?? "";
            // A bare name is the system's to find, anything else lies beside the manifest.
            if (path.Contains('/') || path.Contains('\\')) path = Path.Combine(Path.GetDirectoryName(manifest) ?? "", path);
            if (!NativeLibrary.TryLoad(path, out nint library)
                || !NativeLibrary.TryGetExport(library, "xrNegotiateLoaderRuntimeInterface", out nint negotiate)) return null;
            XrLoaderInfo loader = XrLoaderInfo.Ours;
            XrRuntimeRequest request = XrRuntimeRequest.Empty;
            return ((delegate* unmanaged<XrLoaderInfo*, XrRuntimeRequest*, int>)negotiate)(&loader, &request) >= 0 ? request.Find : null;
        }
        catch (Exception exception) when (
            exception is IOException or UnauthorizedAccessException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }
}
