using Mercavia.Generator;

namespace Mercavia.Services.Tests;

public sealed class MatchVersionTests
{
    const string Code = """
        /// <summary>What a pawn costs.</summary>
        public sealed record Pawn(string Id, int Price = 3) { public int Half => Price / 2; }

        static class Pawns
        {
            [CloudFunction("sellPawn")]
            static Pawn Sell(BackendCall call, string id) => new(id, 4);
        }
        """;

    /// <param name="isOther">Whether who has the one can't play with who has the other; then whether the form alone says so.</param>
    [Theory]
    [InlineData("costs", "is worth", false, false)]
    [InlineData("\n", "\r\n    ", false, false)]
    [InlineData("4", "5", true, false)]
    [InlineData("/ 2", "/ 3", true, false)]
    [InlineData("string id", "int id", true, true)]
    [InlineData("int Price", "long Price", true, true)]
    public void Only_what_both_sides_must_have_in_common_makes_another_version(string before, string after, bool isOther, bool isOtherForm)
    {
        bool Differs(bool isForm) =>
            MatchVersionGenerator.Describe(Code, isForm) != MatchVersionGenerator.Describe(Code.Replace(before, after), isForm);
        Assert.Equal((isOther, isOtherForm), (Differs(isForm: false), Differs(isForm: true)));
    }
}
