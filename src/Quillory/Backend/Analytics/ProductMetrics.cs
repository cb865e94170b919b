/*
 * Sends the product events: registration, videos, views, joining a room, and trouble with media,
 * input or the network. Most methods are a single call of Log, which sends the event and then
 * writes its name to the log. One piece of state links the calls: LogViewAppeared remembers the
 * last shop or category selection view, and the two detail events report it as their view_name. A
 * view therefore has to be logged before the details opened from it, and on the same instance.
 */
using System.Globalization;
using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

public sealed class ProductMetrics : Metrics, IMediaMetrics
{
    /// <summary>
    /// Counted in characters, with the three dots of a shortened path included.
    /// </summary>
    private const int LongestElementPath = 80;

    // From there the details of a category are opened.
    private string lastViewForCategoryEvent = "";

    /// <summary>The stored account's id, "-1" without one.</summary>
    public static string GetUserId() => StoredUserId.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The id comes from the caller, so the event does not depend on an account id being stored
    /// already.
    /// </summary>
    public void LogUserRegistered(int userId) => Log("user_registered", ("user_id", userId), ("device_uid", DeviceId));

    /// <summary>
    /// The action is judged on the exact time, but the time is sent without its fraction: Played at
    /// 1.5 becomes video_resumed with a videoTime of 1, Played at 0.8 stays video_played with 0.
    /// </summary>
    public void LogInstructionsVideoAction(VideoAction action, double videoTime, string? videoUrlPath) => LogVideoEvent(Started(action, videoTime),
        ("type", "instructions"),
        ("videoTime", (int)videoTime),
        ("videoUrlPath", string.IsNullOrEmpty(videoUrlPath) ? "none" : videoUrlPath));

    public void LogIntroVideoAction(VideoAction action, double videoTime) => LogVideoEvent(Started(action, videoTime),
        ("type", "intro"),
        ("videoTime", (int)videoTime));

    /// <summary>Playing from further in is going on after a pause.</summary>
    private static VideoAction Started(VideoAction action, double videoTime) =>
        action is VideoAction.Played && videoTime > 1 ? VideoAction.Resumed : action;

    /// <summary>
    /// The event name tells only the action; which video it was has to come with the parameters, as
    /// the type of the two methods above does.
    /// </summary>
    public void LogVideoEvent(VideoAction action, params IEnumerable<(string Name, object? Value)> parameters) => Log(GetParameterName(action), parameters);

    /// <summary>
    /// The enum member's name becomes part of the event name, so renaming a member renames its
    /// event: Resumed gives video_resumed.
    /// </summary>
    public static string GetParameterName(VideoAction action) => "video_" + action.ToString().ToLowerInvariant();

    public void LogViewAppeared(string viewName)
    {
        // Other views leave the remembered one as it is. After SelectCategoriesView and then some
        // other view, a category detail still reports SelectCategoriesView.
        if (viewName is "ShopView" or "SelectCategoriesView")
            lastViewForCategoryEvent = viewName;
        Log("view_appeared", ("user_id", UserId), ("view_name", viewName));
    }

    public void LogGeniusesViewGeniusSelected(CharacterData.CharacterName geniusId) =>
        Log("geniuses_view_genius_selected", ("user_id", UserId), ("selected_genius", geniusId));

    public void LogRulesViewInstructionsDocumentOpened() => Log("instructions_document_opened", ("user_id", UserId));

    public void LogRulesViewInstructionsDocumentPageChanged(int oldPage, int newPage) =>
        Log("instructions_document_page_changed", ("user_id", UserId), ("old_page", oldPage), ("new_page", newPage));

    /// <summary>
    /// The view_name is empty as long as neither of the two remembered views has been logged.
    /// </summary>
    public void LogCategoryDetailShown(CategoryData category) => Log("category_detail_shown",
        ("user_id", UserId),
        ("category_name", category.Category),
        ("category_id", category.Id),
        ("view_name", lastViewForCategoryEvent),
        ("meta", ""));

    public void LogMultiPackDetailShown(MultiPackData multiPack) => Log("multipack_detail_shown",
        ("user_id", UserId),
        ("multipack_name", multiPack.Package),
        ("multipack_id", multiPack.Id),
        ("view_name", lastViewForCategoryEvent),
        ("meta", ""));

    public void LogJoinRoomAttempted(string roomName) => Log("join_game_attempted", ("user_id", UserId), ("code", roomName));

    public void LogJoinRoomSucceeded(string roomName, GameData? game)
    {
        // A join without game data is reported with -1. The cast to long in the event keeps the id
        // a number, since Send would turn an int into a text; the crash metadata takes it as text.
        var gameId = game?.GameId ?? -1;
        Log("join_game_succeeded", ("user_id", UserId), ("code", roomName), ("game_id", (long)gameId));
        Scene.Current.Get<CrashReporter>().SetUserMetadata("game_joined_game_id", gameId.ToString(CultureInfo.InvariantCulture));
    }

    public void LogJoinRoomFailed(string roomName, int errorCode, string errorMessage) => Log("join_game_failed",
        ("user_id", UserId),
        ("roomCode", roomName),
        ("errorCode", errorCode),
        ("errorMessage", errorMessage));

    public void LogHomeViewPlayNewGame() => Log("home_new_game_button_interacted", ("user_id", UserId));

    public void LogHomeViewPlayNewGameError(string error) => Log("home_view_play_new_game_error", ("user_id", UserId), ("error", error));

    public void LogLanguageChanged(string countryCode) => Log("language_changed", ("countryCode", countryCode));

    /// <summary>
    /// The element path keeps its beginning: of 100 characters the first 77 stay, followed by three
    /// dots. The coordinates are floats and so leave as texts, with a point as the decimal sign
    /// whatever the device's culture.
    /// </summary>
    public void LogUnresponsiveInteractionDetected(string possibleElementName, int tapCount, Vector2 position, Vector2 positionPercentage) =>
        Log("unresponsive_interaction_detected",
            ("user_id", UserId),
            ("possible_element", TruncateString(possibleElementName, LongestElementPath)),
            ("tap_count", tapCount),
            ("position_x", position.X),
            ("position_y", position.Y),
            ("position_percentage_x", positionPercentage.X),
            ("position_percentage_y", positionPercentage.Y));

    public void LogServerOutageDetected(string? response) =>
        Log("server_outage_detected", ("user_id", UserId), ("message", string.IsNullOrEmpty(response) ? "empty" : response));

    public void LogAudioQuestionNotLoaded(QuestionData question) => LogMediaNotLoaded("audio", question, question.SoundURL);
    public void LogVideoQuestionNotLoaded(QuestionData question) => LogMediaNotLoaded("video", question, question.VideoURL);

    /// <summary>
    /// A question without an image address of its own is reported with category_fallback in its
    /// place.
    /// </summary>
    public void LogImageQuestionNotLoaded(QuestionData question) =>
        LogMediaNotLoaded("image", question, string.IsNullOrEmpty(question.ImageURL) ? "category_fallback" : question.ImageURL);

    /// <summary>
    /// The kind goes into both the event name and the name of the address parameter, so audio gives
    /// audio_question_not_loaded with audio_url. A null address is sent as an empty text.
    /// </summary>
    private void LogMediaNotLoaded(string kind, QuestionData question, string? address) => Log($"{kind}_question_not_loaded",
        ("user_id", UserId),
        ("question_id", question.QuestionMasterID),
        ($"{kind}_url", address));

    public void LogNetworkRestricted() => Log("network_restricted", ("user_id", UserId));

    public void LogBurstPrevented() => Log("burst_prevented", ("user_id", UserId));

    public void LogUsedRandomCategorySelection(int gameId, bool usedRandomSelection) => Log("used_random_category_selection",
        ("user_id", UserId),
        ("game_id", gameId),
        ("used_random_selection", usedRandomSelection));

    public void LogToggleForRandomSelectionInteracted(bool useRandomCategories) =>
        Log("random_selection_toggled", ("user_id", UserId), ("use_random_selection", useRandomCategories));

    /// <summary>
    /// Null, empty and short enough texts come back unchanged. A longer one keeps its first
    /// maxLength - 3 characters and gets three dots: with a limit of 10, a text of 12 characters
    /// keeps 7. The limit holds from a maxLength of 3 upwards; below that the dots alone are
    /// returned.
    /// </summary>
    public static string TruncateString(string text, int maxLength) =>
        string.IsNullOrEmpty(text) || text.Length <= maxLength ? text : text[..Math.Max(0, maxLength - 3)] + "...";
}
