/*
 * Writes H.264 pictures and AAC sound to an MP4 file that stays readable if recording breaks off.
 * Samples gather in the two tracks; AddPicture decides when WritePiece moves them to the file, and
 * sound waits along until then. Boxes are built in memory in one shared Box, and Flush appends
 * them. The tracks also remember each sample and piece, from which Finish writes the complete
 * tables before it patches the start. Calls must come from one thread at a time, pictures in order
 * of time, with Finish last before Dispose.
 */
using System.Buffers.Binary;
using System.Text;

namespace Engine.Film;

/// <summary>
/// An MP4 file that plays whatever happens: while recording, each second is a piece complete in itself; at the end one table of all pictures and
/// sounds is put behind them, and 16 bytes at the start turn the pieces into the plain form that every player and messenger reads.
/// </summary>
sealed class FilmFile : IDisposable
{
    /// <summary>
    /// The first box takes 8 + 4 + 4 + 16 = 32 bytes, so the spare box starts at 32. A change to
    /// the first box must change this number too.
    /// </summary>
    const int Clock = 90000, PlaceToPatch = 32;
    readonly FileStream file;
    /// <summary>
    /// Shared by all writers and emptied by each Flush; WritePiece relies on finding it empty.
    /// </summary>
    readonly Box box = new();
    readonly Track[] tracks;
    readonly int width, height;
    int pieces;

    public FilmFile(string path, int width, int height, (byte[] Sequence, byte[] Picture) video, byte[] audio)
    {
        (this.width, this.height) = (width, height);
        tracks = [new Track(1, Clock, WriteVideoKind), new Track(2, AudioEncoder.Rate, WriteAudioKind)];
        // What a buffer still held when the disk was full would be written after all, and half of it can stay.
        file = new FileStream(path, FileMode.Create, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
        using (box.Open("ftyp")) box.Text("isom").Number(512).Text("isomiso5avc1mp41");
        // Header and contents make 16 bytes, exactly what Finish lays over them.
        using (box.Open("free")) box.Number(0).Number(0);
        WriteTables(isWhole: false);
        try { Flush(); }
        catch
        {
            // Nobody else could: there is no film yet.
            file.Dispose();
            throw;
        }

        // Runs again in Finish, so the arrays given to the constructor must still hold the same
        // bytes then.
        void WriteVideoKind()
        {
            using (box.Open("avc1"))
            {
                box.Number(0).Number(1).Zeros(16).Short(width).Short(height);
                box.Number(0x480000).Number(0x480000).Number(0).Short(1).Zeros(32).Short(24).Short(-1);
                using (box.Open("avcC"))
                {
                    // 0xFF announces lengths of 4 bytes before the picture data, as Track.Add
                    // writes them, and 0xE1 one sequence header. Its bytes 1 to 3 name profile and
                    // level, so it must come without a start code.
                    box.Bytes([1, .. video.Sequence.AsSpan(1, 3), 0xFF, 0xE1]).Short(video.Sequence.Length).Bytes(video.Sequence);
                    box.Byte(1).Short(video.Picture.Length).Bytes(video.Picture);
                }
            }
        }

        void WriteAudioKind()
        {
            using (box.Open("mp4a"))
            {
                // The shifted rate is too large for a positive int, but Number writes the same 32
                // bits either way.
                box.Number(0).Number(1).Zeros(8).Short(1).Short(16).Number(0).Number(AudioEncoder.Rate << 16);
                using (box.Open("esds"))
                {
                    // The lengths 25 and 17 include two bytes of audio header; a longer header
                    // would need other lengths.
                    box.Number(0).Bytes([3, 25, 0, 2, 0, 4, 17, 0x40, 0x15, 0, 0x18, 0]);
                    box.Number(160000).Number(96000).Bytes([5, 2, .. audio, 6, 1, 2]);
                }
            }
        }
    }

    /// <summary>
    /// Blocks of sound follow each other without gaps, so their count alone gives the time.
    /// </summary>
    long SoundEnd => tracks[1].Samples.Count * (long)AudioEncoder.Length;

    /// <summary>A picture stays until the next one comes.</summary>
    public void AddPicture(ReadOnlySpan<byte> packed, TimeSpan at, bool isAlone)
    {
        Track track = tracks[0];
        // The first picture stands from the very start: the final tables know lengths alone.
        long start = track.Samples.Count == 0 ? 0 : (long)(at.TotalSeconds * Clock);
        // Only now is the length of the picture before known, and it must be set before WritePiece
        // stores it.
        track.End(start);
        // Cutting before a picture that stands alone lets the next piece start with it. Without
        // such pictures, 30 are the most that wait, which limits what a crash can lose.
        if (isAlone && track.Waiting.Length > 0 || track.Samples.Count - track.Written >= 30) WritePiece();
        track.Add(packed, start, isAlone, hasLength: true);
    }

    /// <summary>
    /// The start is taken before the block is added, so the first one gets 0.
    /// </summary>
    public void AddSound(ReadOnlySpan<byte> packed) => tracks[1].Add(packed, SoundEnd, isAlone: true, hasLength: false);

    public void Finish(TimeSpan at)
    {
        tracks[0].End((long)(at.TotalSeconds * Clock));
        tracks[1].End(SoundEnd);
        WritePiece();
        // Measured after the last piece and before the tables: the large box must cover the pieces
        // and nothing behind them.
        long end = file.Length;
        WriteTables(isWhole: true);
        Flush();
        // The tables must be on the disk before the start is changed. If that fails or the power
        // goes, the file is still the film in pieces.
        file.Flush(flushToDisk: true);
        Span<byte> cover = stackalloc byte[16];
        // A length of 1 means that the true one follows in 64 bits. The box reaches from the spare
        // one to the end of the pieces and hides the first tables and the piece headers from
        // players.
        BinaryPrimitives.WriteInt32BigEndian(cover, 1);
        "mdat"u8.CopyTo(cover[4..]);
        BinaryPrimitives.WriteInt64BigEndian(cover[8..], end - PlaceToPatch);
        file.Position = PlaceToPatch;
        file.Write(cover);
    }

    public void Dispose() => file.Dispose();

    void WritePiece()
    {
        tracks[1].End(SoundEnd);
        // A track with nothing new is left out, and without any no piece is written.
        Track[] filled = [.. tracks.Where(track => track.Waiting.Length > 0)];
        if (filled.Length == 0) return;
        // Where the data offsets stand in the header; they depend on its full length and are
        // filled in once it is closed.
        var places = new List<int>();
        using (box.Open("moof"))
        {
            using (box.Open("mfhd")) box.Number(0).Number(++pieces);
            foreach (Track track in filled)
                using (box.Open("traf"))
                {
                    // The flag makes offsets count from the start of this piece, so they do not
                    // depend on where it lies in the file.
                    using (box.Open("tfhd")) box.Number(0x020000).Number(track.Id);
                    // Version 1, with 64 bits for the time.
                    using (box.Open("tfdt")) box.Number(0x01000000).Long(track.Samples[track.Written].Start);
                    using (box.Open("trun"))
                    {
                        // The flags promise a data offset, then length, size and kind for each
                        // sample; the lines below must write just these, in this order.
                        box.Number(0x000701).Number(track.Samples.Count - track.Written);
                        places.Add(box.Length);
                        box.Number(0);
                        foreach (Sample sample in track.Samples.Skip(track.Written))
                            box.Number(sample.Length).Number(sample.Size).Number(sample.IsAlone ? 0x02000000 : 0x01010000);
                    }
                }
        }

        // The box holds only the header now, and 8 bytes are the head of the data box. With a
        // header of 200 bytes in a file of 1000, the first data has the offset 208 and lands at
        // 1208.
        int offset = box.Length + 8;
        for (int i = 0; i < filled.Length; i++)
        {
            box.Patch(places[i], offset);
            // The place in the whole file, for the final tables; it is right because Flush appends
            // at the end.
            filled[i].Pieces.Add((file.Length + offset, filled[i].Samples.Count - filled[i].Written));
            offset += (int)filled[i].Waiting.Length;
        }

        // The same order of tracks as in the offsets above.
        using (box.Open("mdat"))
            foreach (Track track in filled)
            {
                box.Bytes(track.Waiting.GetBuffer().AsSpan(0, (int)track.Waiting.Length));
                track.Waiting.SetLength(0);
                track.Written = track.Samples.Count;
            }

        Flush();
    }

    /// <summary>Writes all of it or nothing: half a piece would trouble players.</summary>
    void Flush()
    {
        // Goes to the end each time, whatever the position was. After a failure the file is cut
        // back to this length and the caller gets the exception.
        long end = file.Length;
        try
        {
            file.Position = end;
            file.Write(box.Take());
            file.Flush();
        }
        catch (IOException)
        {
            file.SetLength(end);
            throw;
        }
    }

    void WriteTables(bool isWhole)
    {
        const int Thousand = 1000;
        // In thousandths of a second, the longer track decides.
        long length = isWhole ? tracks.Max(track => track.Length * Thousand / track.Clock) : 0;
        using (box.Open("moov"))
        {
            using (box.Open("mvhd"))
                box.Zeros(12).Number(Thousand).Number((int)length).Number(0x10000).Short(0x100).Zeros(10).Straight().Zeros(24).Number(3);
            foreach (Track track in tracks)
            {
                // Players hear the first block of sound as silence; the list tells them to leave it out.
                bool isVideo = track.Id == 1;
                // Sound is one block longer than what is heard: 376 blocks give 375 * 1024 * 1000
                // / 48000 = 8000.
                int early = isVideo ? 0 : AudioEncoder.Length, shown = isWhole ? (int)((track.Length - early) * Thousand / track.Clock) : 0;
                using (box.Open("trak"))
                {
                    using (box.Open("tkhd"))
                    {
                        // Only sound has a volume, and only pictures have a size, which is stored
                        // with 16 bits after the point.
                        box.Number(3).Zeros(8).Number(track.Id).Number(0).Number(shown).Zeros(12).Short(isVideo ? 0 : 0x100).Short(0);
                        box.Straight().Number(isVideo ? width << 16 : 0).Number(isVideo ? height << 16 : 0);
                    }

                    if (!isVideo)
                        using (box.Open("edts")) using (box.Open("elst")) box.Number(0).Number(1).Number(shown).Number(early).Number(0x10000);

                    using (box.Open("mdia"))
                    {
                        using (box.Open("mdhd")) box.Zeros(12).Number(track.Clock).Number(isWhole ? (int)track.Length : 0).Short(0x55C4).Short(0);
                        using (box.Open("hdlr")) box.Zeros(8).Text(isVideo ? "vide" : "soun").Zeros(13);
                        using (box.Open("minf"))
                        {
                            if (isVideo) using (box.Open("vmhd")) box.Number(1).Zeros(8);
                            else using (box.Open("smhd")) box.Zeros(8);
                            using (box.Open("dinf")) using (box.Open("dref")) { box.Number(0).Number(1); using (box.Open("url ")) box.Number(1); }
                            WriteSamples(track, isWhole);
                        }
                    }
                }
            }

            // Announces that pieces follow. The final tables leave it out, since the pieces are
            // then plain data.
            if (!isWhole)
                using (box.Open("mvex"))
                    foreach (Track track in tracks) using (box.Open("trex")) box.Number(0).Number(track.Id).Number(1).Zeros(12);
        }
    }

    void WriteSamples(Track track, bool isWhole)
    {
        using (box.Open("stbl"))
        {
            using (box.Open("stsd")) { box.Number(0).Number(1); track.WriteKind(); }
            // While recording, the tables are present but empty, as the format demands; the pieces
            // bring their own.
            List<Sample> samples = isWhole ? track.Samples : [];
            var lengths = new List<(int Count, int Length)>();
            // Equal lengths in a row share one entry: 1500, 1500, 3000 becomes 2 times 1500 and 1
            // time 3000.
            foreach (Sample sample in samples)
                if (lengths.Count > 0 && lengths[^1].Length == sample.Length) lengths[^1] = (lengths[^1].Count + 1, sample.Length);
                else lengths.Add((1, sample.Length));
            using (box.Open("stts"))
            {
                box.Number(0).Number(lengths.Count);
                foreach ((int count, int length) in lengths) box.Number(count).Number(length);
            }

            // Lists pictures at which playing can start, counted from 1. Without this table each
            // sample counts as such, which is right for sound.
            if (track.Id == 1 && isWhole)
                using (box.Open("stss"))
                {
                    int[] alone = [.. Enumerable.Range(0, samples.Count).Where(i => samples[i].IsAlone)];
                    box.Number(0).Number(alone.Length);
                    foreach (int i in alone) box.Number(i + 1);
                }

            int pieceCount = isWhole ? track.Pieces.Count : 0;
            using (box.Open("stsc"))
            {
                box.Number(0).Number(pieceCount);
                // Each piece of a track becomes one chunk.
                for (int i = 0; i < pieceCount; i++) box.Number(i + 1).Number(track.Pieces[i].Count).Number(1);
            }

            // The second zero says that sizes differ and a list follows.
            using (box.Open("stsz")) { box.Number(0).Number(0).Number(samples.Count); foreach (Sample sample in samples) box.Number(sample.Size); }
            // The places stay valid because Finish overwrites bytes but moves none.
            using (box.Open("co64")) { box.Number(0).Number(pieceCount); for (int i = 0; i < pieceCount; i++) box.Long(track.Pieces[i].Place); }
        }
    }

    /// <summary>
    /// Start and Length are in units of the track's clock; Size includes the 4 bytes of length
    /// before a picture.
    /// </summary>
    record struct Sample(long Start, int Length, int Size, bool IsAlone);

    sealed class Track(int id, int clock, Action writeKind)
    {
        public int Id => id;
        public int Clock => clock;
        public Action WriteKind => writeKind;
        public List<Sample> Samples { get; } = [];
        public List<(long Place, int Count)> Pieces { get; } = [];
        /// <summary>
        /// The bytes of the samples from Written on; WritePiece empties it and moves Written up
        /// together.
        /// </summary>
        public MemoryStream Waiting { get; } = new();
        public int Written { get; set; }
        public long Length => Samples.Count == 0 ? 0 : Samples[^1].Start + Samples[^1].Length;

        public void Add(ReadOnlySpan<byte> bytes, long start, bool isAlone, bool hasLength)
        {
            Span<byte> length = stackalloc byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, bytes.Length);
            if (hasLength) Waiting.Write(length);
            Waiting.Write(bytes);
            // The length is final for sound; for a picture it only stands until End sets it.
            Samples.Add(new Sample(start, AudioEncoder.Length, bytes.Length + (hasLength ? 4 : 0), isAlone));
        }

        public void End(long time)
        {
            // At least 1, so that two pictures with the same time do not give a length of zero or
            // less.
            if (Samples.Count > 0) Samples[^1] = Samples[^1] with { Length = (int)Math.Max(time - Samples[^1].Start, 1) };
        }
    }

    /// <summary>Boxes within boxes; each begins with its length and four letters.</summary>
    sealed class Box
    {
        readonly MemoryStream bytes = new();
        /// <summary>
        /// Starts of the boxes not yet closed, the innermost on top.
        /// </summary>
        readonly Stack<int> open = new();

        public int Length => (int)bytes.Length;

        public Closer Open(string name)
        {
            // The length is unknown yet: 0 holds its place until the Closer is disposed. The name
            // must have four letters.
            open.Push(Length);
            Number(0).Text(name);
            return new Closer(this);
        }

        public Box Bytes(ReadOnlySpan<byte> value) { bytes.Write(value); return this; }
        public Box Byte(byte value) => Bytes([value]);
        /// <summary>
        /// Only the low 16 bits are kept, so -1 becomes 0xFFFF. Highest byte first, as in all
        /// numbers of the format.
        /// </summary>
        public Box Short(int value) => Bytes([(byte)(value >> 8), (byte)value]);
        public Box Number(int value) => Short(value >> 16).Short(value);
        public Box Long(long value) => Number((int)(value >> 32)).Number((int)value);
        public Box Text(string value) => Bytes(Encoding.ASCII.GetBytes(value));
        public Box Zeros(int count) => Bytes(new byte[count]);
        /// <summary>
        /// The matrix that neither turns nor scales a picture; its last number has 30 bits after
        /// the point, the others 16.
        /// </summary>
        public Box Straight() => Number(0x10000).Zeros(12).Number(0x10000).Zeros(12).Number(0x40000000);
        public void Patch(int place, int value) => BinaryPrimitives.WriteInt32BigEndian(bytes.GetBuffer().AsSpan(place), value);

        public ReadOnlySpan<byte> Take()
        {
            // Points into the buffer itself, so it must be used up before anything more is written
            // to the box.
            ReadOnlySpan<byte> all = bytes.GetBuffer().AsSpan(0, Length);
            bytes.SetLength(0);
            return all;
        }

        public readonly struct Closer(Box box) : IDisposable
        {
            public void Dispose()
            {
                // Nested using blocks close from the inside out, so the top of the stack is this
                // box. The length includes its own 8 bytes of head.
                int start = box.open.Pop();
                box.Patch(start, box.Length - start);
            }
        }
    }
}
