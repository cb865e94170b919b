/*
 * Pairs the title of a tooltip with its text, both as terms that ShowTooltip and
 * ShowTooltipWithoutGenius look up in Localisation. The values are keys and not words for the
 * screen, so changing one also means changing the entry it finds. ShowPointsGameTooltip translates
 * nothing and needs texts that are looked up already.
 */
namespace Quillory.Shell;

/// <summary>Title and text terms of the tooltips.</summary>
public static class TooltipConstants
{
    public const string PLAYERS = "PLAYERS", PLAYERS_TIP = "Players_Tip";
    public const string GAME_TYPE = "GAME TYPE", GAME_TYPE_TIP = "Game_Type_Tip";
    public const string RINGS = "RINGS", RINGS_TIP = "Rings_Tip";
    public const string POINTS = "POINTS", POINTS_TIP = "Points_Tip";
    public const string TURN_TIME = "TURN TIMER", TURN_TIME_TIP = "Turn_Time_Tip";
    public const string ASSISTS = "ASSISTS", ASSIST_TIP = "Assist_Tip_v3";
    public const string CATEGORIES = "CATEGORIES", CATEGORIES_TIP = "Categories_tip";
    /// <summary>
    /// One title serves two texts, one for points games and one for standard games.
    /// </summary>
    public const string GAME_DURATION = "GAME DURATION", GAME_DURATION_POINTS_TIP = "Game_Duration_Points_Tip", GAME_DURATION_STANDARD_TIP = "Game_Duration_Standard_Tip";
    public const string BONUSES = "BONUSES", BONUSES_TIP = "Bonuses_Tip";
    public const string CHOOSE_AGE = "CHOOSING PLAYER S AGE GROUP", AGE_TIP = "Age_Tip";
    public const string JOIN_GAME = "SHARING JOIN GAME CODE", JOIN_GAME_TIP = "Join_Game_Tip";
    /// <summary>
    /// The name of the text says JOIN_GAME, its value Join_Code; search for the value when looking
    /// for the entry.
    /// </summary>
    public const string CANT_FIND_JOIN_GAME = "CAN T FIND JOIN CODE?", CANT_FIND_JOIN_GAME_TIP = "Cant_Find_Join_Code_Tip";
    public const string STANDARD_GAME = "STANDARD GAME", STANDARD_GAME_TIP = "Standard_Game_Tip";
    public const string POINTS_GAME = "POINTS GAME", POINTS_GAME_TIP = "Points_Game_Tip";
    public const string LOAD_STORED_SETUP = "LOAD STORED SETUP", LOAD_STORED_SETUP_TIP = "Load_Stored_setup_Tip";
    public const string EXTRA_QUESTION_TIME = "EXTRA QUESTION TIME", EXTRA_QUESTION_TIME_TIP = "Extra_Question_Time_Tip";
    public const string CORE_CATEGORIES = "CORE CATEGORIES", CORE_CATEGORIES_TIP = "Core_Categories_Tip";
    /// <summary>
    /// Here the title is written like a text term, with underscores instead of capitals and spaces.
    /// </summary>
    public const string NEW_GENIUSES = "New_Geniuses", NEW_GENIUSES_TIP = "New_Geniuses_Tip";
}
