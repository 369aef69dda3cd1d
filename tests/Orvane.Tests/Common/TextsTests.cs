namespace Orvane.Tests;

public sealed class TextsTests
{
    [Theory]
    [InlineData("12", "<mono=0.65em>12<mono=0.25em>.<mono=0.65em>0")]
    [InlineData("12.34", "<mono=0.65em>12<mono=0.25em>.<mono=0.65em>3")]
    [InlineData("-", "<mono=0.65em>-")]
    [InlineData("2/3", "<mono=0.65em>2/3")]
    public void Numbers_of_a_table_line_up_at_their_point(string stat, string text) => Assert.Equal(text, Texts.ParseStat(stat));
}
