using Engine.Film;
using Engine.Rendering;
using SDL;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Recording;

/// <summary>
/// Records the window. A film lies in the program's own folder until it is saved, and is still there at the next start, also when the
/// program ended in the middle of it.
/// </summary>
/// <param name="videos">Where the user keeps films.</param>
public sealed class WindowRecorder(string folder, string title, string videos) : IScreenRecorder
{
    const int MostWidth = 1920, MostHeight = 1080;

    string path = "";
    bool hasPlace;
    FileStream? place;
    World world = null!;
    FilmRecorder? film;
    FilmPicture? picture;
    string? saved;
    string name = "";
    bool isWanted;
    Task<string>? copy; // under way

    public event Action<bool>? Initialized;
    public event Action<RecorderEvent, string>? Happened;

    public bool IsRecording { get; private set; }
    public bool IsPreviewAvailable { get; private set; }

    /// <summary>Where the user keeps it, unless it was deleted there.</summary>
    public string PreviewFilePath => File.Exists(saved) ? saved : path;
    public bool HasMicrophone { get; private set; }

    public void Initialize()
    {
        world = World.Current;
        world.Quitting += Finish;
        Initialized?.Invoke(true);
        if (IsRecording)
        {
            Happened?.Invoke(RecorderEvent.Started, "");
            return;
        }

        if (!hasPlace && Directory.Exists(folder))
        {
            hasPlace = new DirectoryInfo(folder).GetFiles("film*.mp4").Where(left => left.Length > 0)
                .OrderByDescending(left => left.LastWriteTimeUtc).Any(left => Take(left.FullName));
        }

        if (hasPlace && IsFilm(path)) Offer();
    }

    public void StartRecording(string name)
    {
        if (IsRecording) return;
        DiscardPreview();
        Directory.CreateDirectory(folder);
        for (int number = 1; !hasPlace; number++)
        {
            string free = Path.Combine(folder, number == 1 ? "film.mp4" : $"film-{number}.mp4");
            hasPlace = !IsFilm(free) && Take(free);
        }

        // The film begins with the next picture, which knows its size.
        (IsRecording, isWanted, saved, this.name) = (true, true, null, name);
        world.Get<ScreenLayers>().AreFilmed = true;
        Happened?.Invoke(RecorderEvent.Started, "");
    }

    public void StopRecording()
    {
        bool isEnding = film == null && !isWanted;
        if (IsRecording && !isEnding) world.Jobs.Forget(Stop(), "the end of a film");
    }

    public bool DiscardPreview()
    {
        if (!IsPreviewAvailable) return true;
        if (copy != null) return false;
        try { File.Delete(path); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { return false; }
        IsPreviewAvailable = false;
        return true;
    }

    public void SavePreview(Action<string> done) => world.Jobs.Forget(Save(done), "saving a film");

    public void PlayPreview()
    {
        if (Open(PreviewFilePath)) return;
        // The next film takes the place of one that is not saved.
        string file = PreviewFilePath == path ? "Save it, and open the file on another computer." : $"It is saved as {saved}";
        Say($"The film could not be opened: this computer has no program for films. {file}");
    }

    /// <summary>Desktops have no common way to send a file on, but all have a folder from which it can be dragged into a message.</summary>
    public void SharePreview() => SavePreview(error =>
    {
        if (error.Length == 0) Open(Path.GetDirectoryName(PreviewFilePath)!);
        Say(error.Length > 0 ? $"Not saved: {error}" : $"To send the film on, attach this file to a message: {PreviewFilePath}");
    });

    public void SetMicrophoneStatus(bool isOn) => HasMicrophone = isOn;

    /// <summary>Called for every picture before it is seen.</summary>
    internal bool Capture(GL gl, uint buffer, int width, int height, Action<Rect>? addScreens)
    {
        if (isWanted) Begin(gl, width, height);
        if (film is not { IsDue: true } running)
        {
            if (film?.Failure != null && IsRecording) world.Jobs.Context.Post(_ => StopRecording(), null);
            return false;
        }

        // After a driver's reset the window has another context.
        if (picture!.GL != gl) picture = new FilmPicture(gl, running.Width, running.Height);
        byte[] pixels = running.Rent();
        picture.Capture(buffer, width, height, addScreens, pixels);
        running.Add(pixels);
        return true;
    }

    void Begin(GL gl, int width, int height)
    {
        isWanted = false;
        float scale = Math.Min(1, Math.Min(MostWidth / (float)width, MostHeight / (float)height));
        Microphone? microphone = HasMicrophone ? Microphone.Open() : null;
        film = new FilmRecorder(path, (int)(width * scale), (int)(height * scale), microphone);
        // What went with a driver's reset has left its numbers to other things of the window.
        if (picture?.GL == gl) picture.Dispose();
        picture = new FilmPicture(gl, film.Width, film.Height);
        if (!HasMicrophone || microphone != null) return;
        HasMicrophone = false;
        world.Jobs.Context.Post(_ => Happened?.Invoke(RecorderEvent.Started, "No microphone found: the film has no sound"), null);
    }

    async Task Stop()
    {
        (FilmRecorder? ended, film, isWanted) = (film, null, false);
        world.Get<ScreenLayers>().AreFilmed = false;
        if (ended != null) await world.Jobs.Run(ended.Dispose);
        // Until all of it is written nobody may save it, or record the next one in its place.
        IsRecording = false;
        if (ended == null)
        {
            Happened?.Invoke(RecorderEvent.Stopped, "");
            return;
        }

        if (ended.Failure is { } failure)
        {
            world.Log.Error($"A film could not be written to its end: {failure.Message}");
            Happened?.Invoke(RecorderEvent.Failed, failure.Message);
        }

        if (IsFilm(path)) Offer();
    }

    static bool IsFilm(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };

    /// <summary>
    /// Each copy of the program has a film of its own. It holds the file beside it, which the system lets go of when the copy ends, however
    /// that comes. False: another copy has it.
    /// </summary>
    bool Take(string film)
    {
        string sign = film + ".lock";
        try { place = new FileStream(sign, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) when (File.Exists(sign)) { return false; }
        // On a full disk, or one that must not be written, a film can still be watched.
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { }
        path = film;
        return true;
    }

    void Offer()
    {
        IsPreviewAvailable = true;
        Happened?.Invoke(RecorderEvent.PreviewAvailable, "");
    }

    /// <summary>Comes after what the panel itself says of a press, which would cover it.</summary>
    void Say(string text) => world.Jobs.Context.Post(_ => Happened?.Invoke(RecorderEvent.PreviewAvailable, text), null);

    async Task Save(Action<string> done)
    {
        string error = "";
        // Whoever saves a film and shares it at once gets one copy: two would take each other's file away.
        try { if (PreviewFilePath == path) saved = await (copy ??= world.Jobs.Run(Copy)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { error = exception.Message; }
        finally { copy = null; }

        done(error);
    }

    string Copy()
    {
        Directory.CreateDirectory(videos);
        string target = Path.Combine(videos, FileName(name.Length > 0 ? name : title, File.GetLastWriteTime(path))), beside = target + ".new";
        try
        {
            File.Copy(path, beside, overwrite: true);
            File.Move(beside, target, overwrite: true);
        }
        finally
        {
            File.Delete(beside);
        }

        return target;
    }

    /// <summary>Films are sent on: the name has to do for other systems too.</summary>
    internal static string FileName(string name, DateTime end)
    {
        const int MostLetters = 60;
        IEnumerable<char> letters = name.Select(letter => char.IsControl(letter) || "<>:\"/\\|?*".Contains(letter) ? ' ' : letter);
        string plain = string.Join(' ', string.Concat(letters).Split(' ', StringSplitOptions.RemoveEmptyEntries)).TrimStart('.');
        return $"{(plain.Length > MostLetters ? plain[..MostLetters] : plain)} {end:yyyy-MM-dd HH.mm.ss}.mp4".TrimStart();
    }

    /// <summary>The program ends: what was recorded until now is there at the next start.</summary>
    void Finish()
    {
        film?.Dispose();
        film = null;
        place?.Dispose();
    }

    /// <summary>Whether the system has a program for it.</summary>
    static bool Open(string file) => SDL3.SDL_OpenURL(new Uri(file).AbsoluteUri);
}
