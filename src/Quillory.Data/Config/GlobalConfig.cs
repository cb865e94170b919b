/*
 * Maps the JSON tree of one region's settings onto typed records, one property for each section.
 * Json.NET fills it by the names in the attributes, which do not always match the member names, so
 * a member can be renamed freely but its attribute text cannot. The initialisers cover keys that
 * are left out; under Json.NET's default settings an explicit null in the reply still overwrites
 * them.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>What the backend lets be tuned for one region.</summary>
/// <remarks>What a reply leaves out stays an empty record or list. The current tree is replaced whole, never edited.</remarks>
public sealed class GlobalConfig
{
    /// <summary>
    /// Stays null when the reply names no version, as it has no initialiser.
    /// </summary>
    [JsonProperty("version")] public string? Version;
    [JsonProperty("versionGate")] public List<VersionGate> VersionGate = [];
    [JsonProperty("regionsConfig")] public List<RegionConfig> RegionsConfig = [];
    /// <summary>
    /// Without this section its three tables are empty, so indexing one by "2" throws.
    /// </summary>
    [JsonProperty("turnTimesConfig")] public TurnTimesConfig TurnTimesConfig = new();
    [JsonProperty("standardGameConfig")] public StandardGameConfig StandardGameConfig = new();
    [JsonProperty("pointsGameConfig")] public PointsGameConfig PointsGameConfig = new();
    [JsonProperty("finalRoundConfigs")] public FinalRoundConfigs FinalRoundConfigs = new();
    [JsonProperty("bonusesConfig")] public BonusConfig BonusesConfig = new();
    [JsonProperty("ringsConfig")] public RingConfig RingsConfig = new();
    [JsonProperty("bonusSpinWheelConfig")] public SpinWheelConfig SpinWheelConfig = new();
    [JsonProperty("bonusQuizBombConfig")] public QuizBombConfig QuizBombConfig = new();
    [JsonProperty("bonusPitfallConfig")] public PitfallConfig PitfallConfig = new();
    [JsonProperty("bonusPointsGrabConfig")] public PointsGrabConfig PointsGrabConfig = new();
    /// <summary>
    /// The key says "bonusJackpotConfig". Without it Symbols is null, and both JackpotSymbol and
    /// GetRandomSymbol() give null.
    /// </summary>
    [JsonProperty("bonusJackpotConfig")] public BonusJackpotConfig JackpotConfig = new();
    [JsonProperty("gameFeedbackConfig")] public GameFeedbackConfig GameFeedbackConfig = new();
    [JsonProperty("homeViewConfig")] public HomeViewConfig HomeViewConfig = new();
    [JsonProperty("introConfig")] public IntroConfig IntroConfig = new();
    [JsonProperty("reservedQuestionsConfig")] public ReservedQuestionsConfig ReservedQuestionsConfig = new();
    [JsonProperty("howToPlayConfig")] public List<HowToPlayConfig> HowToPlayConfig = [];
    /// <summary>
    /// Despite its key, "reviewUrl" is read as a whole ReviewConfig.
    /// </summary>
    [JsonProperty("reviewUrl")] public ReviewConfig ReviewConfig = new();
    [JsonProperty("gameConfig")] public GameConfig GameConfig = new();
    [JsonProperty("gameSetupConfig")] public GameSetupConfig GameSetupConfig = new();
    [JsonProperty("platformConfig")] public List<PlatformConfig> PlatformConfig = [];
    /// <summary>
    /// Zero when left out.
    /// </summary>
    [JsonProperty("AddExtraTime")] public float AddExtraTime;
    [JsonProperty("registrationConfig")] public RegistrationConfig RegistrationConfig = new();
    [JsonProperty("whatsNewConfig")] public WhatsNewConfig WhatsNewConfig = new();
    [JsonProperty("instructionConfig")] public InstructionConfig InstructionConfig = new();
    /// <summary>
    /// Left out, GoldenQuestionEnabled is false.
    /// </summary>
    [JsonProperty("goldenQuestionConfig")] public GoldenQuestionConfig GoldenQuestionConfig = new();
}
