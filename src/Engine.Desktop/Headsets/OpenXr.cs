/*
 * Loads the OpenXR functions, creates an instance and looks up the head-mounted system. The
 * constructor's order is fixed: the first function, those that can be had without an instance, the
 * instance itself, then the rest through it. Negative results from creating the instance or
 * finding the system become a NoHeadsetException with a sentence for the user. The object owns the
 * instance until Dispose destroys it, and Call lends out the function table without copying it.
 */
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Headsets;

/// <summary>No headset can be used; the message says why in one sentence for the user.</summary>
public sealed class NoHeadsetException(string message) : Exception(message);

/// <summary>The way to the headset that the system offers: its functions, and what it is called.</summary>
sealed unsafe class OpenXr : IDisposable
{
    const int HeadMounted = 1;
    /// <summary>
    /// OpenXR packs a version as 16 bits major, 16 bits minor and 32 bits patch, so this is 1.0.0.
    /// </summary>
    const ulong Version = 1UL << 48;

    /// <summary>
    /// Being readonly, it can be passed by ref only inside the constructor, which is where both
    /// Find calls fill it.
    /// </summary>
    readonly XrFunctions functions;

    /// <param name="find">The first function, from which all others come; without one the system's library is asked.</param>
    public OpenXr(string program, nint find = 0)
    {
        if (find == 0) find = OpenXrLibrary.Find();
        functions.GetInstanceProcAddr = (delegate* unmanaged<ulong, byte*, nint*, int>)find;
        // Instance is still 0 here, which the lookup accepts for these functions. Slot 0 already
        // holds the lookup itself, so this fills slots 1 and 2.
        Find(ref functions, 1, XrFunctions.Early);
        Instance = CreateInstance(program);
        Find(ref functions, XrFunctions.Early, XrFunctions.Names.Length);

        var wanted = new XrSystemGetInfo { Type = XrType.SystemGetInfo, FormFactor = HeadMounted };
        ulong system;
        if (functions.GetSystem(Instance, &wanted, &system) < 0)
        {
            // A constructor that throws leaves the caller nothing to dispose, so the instance is
            // destroyed here.
            Dispose();
            throw new NoHeadsetException("No headset is connected to this computer, or it is switched off.");
        }

        System = system;
        var properties = new XrSystemProperties { Type = XrType.SystemProperties };
        Check(functions.GetSystemProperties(Instance, system, &properties));
        Name = Marshal.PtrToStringUTF8((nint)properties.Name) ?? "";
    }

    public ref readonly XrFunctions Call => ref functions;
    public ulong Instance { get; }
    public ulong System { get; }
    public string Name { get; }

    /// <summary>Whether the graphics context comes from EGL, which needs a word of its own.</summary>
    public static bool IsEgl => SDL_EGL_GetCurrentDisplay() != 0;

    /// <summary>
    /// Only negative codes are failures; positive ones pass. The call's own source text supplies
    /// the name: "functions.GetSystemProperties(Instance, ...)" is cut at the bracket, then after
    /// the last dot, leaving "GetSystemProperties".
    /// </summary>
    public static void Check(int result, [global::System.Runtime.CompilerServices.CallerArgumentExpression(nameof(result))] string call = "")
    {
        if (result < 0) throw new NoHeadsetException($"The headset stopped working (error {result} in {call.Split('(')[0].Split('.')[^1]}).");
    }

    public ulong Path(string text)
    {
        ulong path;
        fixed (byte* bytes = Encoding.UTF8.GetBytes(text + '\0')) Check(functions.StringToPath(Instance, bytes, &path));
        return path;
    }

    /// <summary>Writes a short name into a structure.</summary>
    public static void Write(string text, byte* into, int size)
    {
        // One byte is kept back for the terminator, so a size of 128 takes 127 bytes of UTF-8.
        // Longer text makes GetBytes throw instead of being cut.
        int length = Encoding.UTF8.GetBytes(text, new Span<byte>(into, size - 1));
        into[length] = 0;
    }

    public void Dispose() => functions.DestroyInstance(Instance);

    void Find(ref XrFunctions functions, int from, int to)
    {
        Span<nint> addresses = XrFunctions.Addresses(ref functions);
        for (int i = from; i < to; i++)
        {
            // Starting from 0 leaves a null slot when the lookup writes nothing; CreateInstance
            // tests its own slot for that.
            nint address = 0;
            fixed (byte* name = Encoding.UTF8.GetBytes(XrFunctions.Names[i] + '\0')) functions.GetInstanceProcAddr(Instance, name, &address);
            addresses[i] = address;
        }
    }

    ulong CreateInstance(string program)
    {
        // A runtime refuses an instance if it lacks a requested extension, so the EGL one is asked
        // for only when needed.
        string[] extensions = IsEgl ? ["XR_KHR_opengl_enable", "XR_MNDX_egl_enable"] : ["XR_KHR_opengl_enable"];
        var names = new byte*[extensions.Length];
        for (int i = 0; i < names.Length; i++) names[i] = (byte*)Marshal.StringToCoTaskMemUTF8(extensions[i]);
        try
        {
            fixed (byte** all = names)
            {
                var info = new XrInstanceCreateInfo
                {
                    Type = XrType.InstanceCreateInfo,
                    ApiVersion = Version,
                    ExtensionCount = (uint)names.Length,
                    Extensions = all,
                };
                Write(program, info.ProgramName, 128);
                ulong instance;
                if (functions.CreateInstance == null || functions.CreateInstance(&info, &instance) < 0)
                    throw new NoHeadsetException("No program for a headset is set up on this computer, or it cannot show OpenGL pictures.");
                return instance;
            }
        }
        finally
        {
            // Runs on success and on failure alike; the names are needed only during the call.
            foreach (byte* name in names) Marshal.FreeCoTaskMem((nint)name);
        }
    }
}
