using Quillory.Data;

namespace Quillory.Services.Backend;

/// <summary>What the services hold for the apps beside the questions: content/config/services.json.</summary>
internal sealed record ServiceContent(
    ServiceContent.DayMessage Message, ServiceContent.GoldenRules GoldenQuestion,
    IReadOnlyDictionary<string, string> RemoteConfiguration, IReadOnlyList<HostedDocument> Inbox)
{
    public sealed record DayMessage(string Heading, string Message, string File, int MessageType, int Id);

    /// <param name="WinProbability">Percent of the golden spins that win the right to the question.</param>
    /// <param name="Prizes">A prize's number is the prizeTypeId of a symbol in game.json.</param>
    public sealed record GoldenRules(int WinProbability, IReadOnlyList<Prize> Prizes);

    /// <param name="Weight">How often it comes up, compared with the others.</param>
    /// <param name="Code">The first letters of the prize's code.</param>
    /// <param name="NeedsApproval">The winner fills in a form instead of getting a code.</param>
    public sealed record Prize(int Id, int Weight, string Code, bool NeedsApproval);
}
