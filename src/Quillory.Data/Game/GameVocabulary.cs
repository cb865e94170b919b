/*
 * Wraps each enum in a static class, so that the short name Type can recur and still stay apart,
 * as in Game.Type and Board.Type.
 */
namespace Quillory.Data;

public static class AgeLevel
{
    public enum Age { UNKNOWN, JUNIOR, TEEN, ADULT }
}

public static class Game
{
    public enum Type { Unknown, Standard, Points }
}

public static class Players
{
    public enum Type { Unknown, Individual, Team }
}

public static class Board
{
    /// <summary>
    /// Physical is 0, the value of an unset field, so Player has to start its BoardType at None
    /// explicitly.
    /// </summary>
    public enum Type { Physical, Virtual, None }
}

public static class TurnTime
{
    public enum Type { Slow, Normal, Fast, NoTimer }
}

public static class CharacterData
{
    public enum CharacterName { Tamsk, Pasko, Lunor, Mirelda, Brastow, Quenby, Zelvina, Fennick, Ashlow, Renwy, Unselected }
}

public static class Boost
{
    /// <summary>What the check before a question may give.</summary>
    public enum Type { Safe, Spin, Skill, Point, PreQuestion, None }
}
