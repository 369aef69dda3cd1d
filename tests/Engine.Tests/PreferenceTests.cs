/*
 * Checks that preferences cope with unreadable content and with a store that refuses writing. Each
 * test hands a world a file store from outside, changes a preference and saves. Reading it back,
 * from a second world or the same one, shows what was kept.
 */
namespace Engine.Tests;

public class PreferenceTests
{
    /// <summary>What was burnt on a disc, or belongs to somebody else.</summary>
    sealed class ReadOnlyFiles(byte[] content) : IFileStore
    {
        public bool Exists(string name) => true;
        public byte[]? Read(string name) => content;
        public void Write(string name, ReadOnlySpan<byte> content) => throw new UnauthorizedAccessException("read-only");
        public void Delete(string name) => throw new UnauthorizedAccessException("read-only");
        public void DeleteFolder(string name) => throw new UnauthorizedAccessException("read-only");
        public IReadOnlyList<string> List(string folder) => [];
    }

    /// <summary>
    /// The first three rows are cut off, no object, or no number, and fall back to 5; in the last,
    /// an unknown entry must not spoil the 7.
    /// </summary>
    [Theory]
    [InlineData("""{ "speed": "7" """, 5)]
    [InlineData("[1, 2]", 5)]
    [InlineData("""{ "speed": "fast" }""", 5)]
    [InlineData("""{ "speed": 7, "later": { "kind": [true] } }""", 7)]
    public void AStrangeFileNeverKeepsTheProgramFromStarting(string content, int speed)
    {
        var files = new MemoryFiles();
        files.WriteText("preferences.json", content);
        using var world = new World(new Outside { Data = files });
        Assert.Equal(speed, world.Preferences.GetInt("speed", 5));
        world.Preferences.Set("speed", 8);
        world.Preferences.Save();
        // The first world is still open here, so the 8 can only have come through the explicit
        // Save.
        using var next = new World(new Outside { Data = files });
        Assert.Equal(8, next.Preferences.GetInt("speed", 5));
    }

    [Fact]
    public void WhatCannotBeSavedHoldsForThisRun()
    {
        using var world = new World(new Outside { Data = new ReadOnlyFiles("{}"u8.ToArray()) });
        world.Preferences.Set("speed", 8);
        // The store throws on writing, yet this call must return normally.
        world.Preferences.Save();
        Assert.Equal(8, world.Preferences.GetInt("speed"));
    }
}
