namespace Quillory.Home;

/// <summary>What a telephone number is made of: digits, with a plus sign before them.</summary>
public static class PhoneInputValidator
{
    /// <summary>The character to accept, or '\0' to refuse it.</summary>
    public static char Validate(string text, int position, char character) =>
        char.IsDigit(character) || character == '+' && position == 0 && !text.Contains('+') ? character : '\0';
}
