using System.Text.RegularExpressions;

namespace Quillory.Backend;

/// <summary>Takes tokens, prize codes and people's data out of what is logged.</summary>
public static partial class Redactor
{
    private const string Keys =
        "token|sessionToken|goldenQuestionToken|deviceToken|firebaseToken|access_token|accessToken|authorization|session|discountCode|prizeCode|"
        + "email|emailId|emailNo|dob|dateOfBirth|phone|phoneNo|phoneNumber|telephone|address|city|postcode|"
        + "firstName|lastName|userName|displayName|profilePic|profilePictures|ProfilePicture";

    public static string Redact(string text) =>
        InAddress().Replace(InEscapedJson().Replace(InJson().Replace(text, "$1***"), "$1***"), "$1***");

    // A text that was cut off within the value counts as one, too.
    [GeneratedRegex($$"""("(?:{{Keys}})"\s*:\s*)(?:"(?:[^"\\]|\\.)*(?:"|\\?$)|\[[^\]]*(?:\]|$)|[^\s,}\]"\[]+)""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.Singleline)]
    private static partial Regex InJson();

    /// <summary>JSON that stands as a text in other JSON.</summary>
    [GeneratedRegex($$"""(\\"(?:{{Keys}})\\"\s*:\s*)(?:\\"(?:[^"\\]|\\\\(?:\\?.))*(?:\\"|\\*$)|[^\s,}\]"\\]+)""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.Singleline)]
    private static partial Regex InEscapedJson();

    [GeneratedRegex(@"\b((?:access_)?token=)[^&\s""]+", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex InAddress();
}
