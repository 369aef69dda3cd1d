/*
 * Checks how Globals judges a stored sign-in token: it counts as valid only while the exp claim in
 * its middle part, a whole number of Unix seconds, is later than the clock. The fixture is given a
 * stopped clock, so the cases around Now can be one second apart and still come out the same on
 * each run.
 */
using System.Buffers.Text;
using System.Text;
using Engine;

namespace Orvane.Tests;

public sealed class TokenTests() : StoreFixture(new Outside { Calendar = new StoppedCalendar() })
{
    const long Now = 1_800_000_000;

    [Theory]
    [InlineData("""{"exp":1800000001}""", true)]
    [InlineData("""{"exp":1800000000}""", false)]
    [InlineData("""{"exp":1799999999}""", false)]
    [InlineData("""{"exp":9223372036854775807}""", true)]
    [InlineData("""{"name":"÷ÿ>>>???","exp":1800000001}""", true)] // holds both letters in which the alphabets differ
    [InlineData("""{"exp":"1800000001"}""", false)]
    [InlineData("""{"exp":1800000001.5}""", false)]
    [InlineData("{}", false)]
    [InlineData("[1]", false)]
    [InlineData("{", false)]
    public void A_token_is_valid_until_it_expires(string claims, bool isValid)
    {
        Globals.SetAuthToken($"{Encode("""{"alg":"HS256"}""")}.{Encode(claims)}.signature");
        Assert.Equal(isValid, Globals.HasValidAuthToken());
    }

    [Theory]
    [InlineData("")]
    [InlineData("token")]
    [InlineData("..")]
    [InlineData("a.b.c")]
    [InlineData("e30.!!!!.c")]
    public void A_damaged_token_asks_for_a_new_sign_in(string token)
    {
        Globals.SetAuthToken(token);
        Assert.False(Globals.HasValidAuthToken());
    }

    static string Encode(string text) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(text));

    sealed class StoppedCalendar : TimeProvider
    {
        /// <summary>
        /// Half a second past Now, exp 1800000000 is already over and 1800000001 has 500 ms left,
        /// so no case rests on an exact tie.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now).AddMilliseconds(500);
    }
}
