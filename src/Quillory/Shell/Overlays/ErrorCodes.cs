/*
 * Numbers that AlertData puts behind the text for an unknown error. Where the caller also passes
 * an error text, the number shows only if that text is blank or TERM_UNKNOWN_ERROR. The values are
 * all distinct, so a quoted number leads back to one constant; a new code needs an unused number,
 * and a changed one would mislead whoever looks it up.
 */
namespace Quillory.Shell;

/// <summary>What an alert shows when an operation failed without saying why; players quote these numbers to the support.</summary>
public static class ErrorCodes
{
    public const int ApproveAuthUser = 3000;
    public const int Register = 3001;
    public const int CheckLogin = 3003;

    public const int GetPlayersStats = 4000;
    public const int AddUser = 4001;
    public const int EditChildUser = 4002;
    public const int DeleteChildUser = 4003;
    public const int GetChildList = 4004;
    public const int AddTeam = 4005;
    public const int UpdateTeam = 4006;
    public const int DeleteTeam = 4007;
    public const int GetTeamInfo = 4008;

    public const int AddGame = 5001;
    public const int GetQuestions = 5002;
    public const int GetFinalRoundQuestions = 5003;
    public const int SaveGamesDetails = 5004;
    public const int SaveGamesDetailsRound = 5005;

    public const int SetSupportData = 6002;

    /// <summary>
    /// The thousands group the codes: 7000 to 7008 all concern reconnecting.
    /// </summary>
    public const int Reconnection = 7000;
    public const int ReconnectInvalidQuestionContent = 7001;
    public const int ReconnectNoContentForIntro = 7002;
    public const int ReconnectNoContentForQuestion = 7003;
    public const int ReconnectNoContentForFinalRound = 7004;
    public const int ReconnectNoContentForGoldenIntro = 7005;
    public const int ReconnectGameDataNull = 7006;
    public const int ReconnectTimeout = 7007;
    public const int ReconnectException = 7008;
}
