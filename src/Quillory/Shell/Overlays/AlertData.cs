using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>What an alert says. The texts are terms, or ready texts where the caller says so.</summary>
public sealed class AlertData
{
    public const string KeepPlaying = "Button Keep Playing", Stay = "Button Stay";

    public string? TitleTerm;
    public string? MessageTerm;

    /// <summary>In the order shown, the first one bright and on Enter: where something would be lost, that is the way back. Without any the alert has a close button.</summary>
    public List<string>? ButtonTerms;

    public AlertData()
    {
    }

    /// <summary>Why an operation failed, as a term or in the backend's own words; or its code where nobody knows. The texts are ready.</summary>
    public AlertData(string? error, int errorCode) : this(errorCode, [Constants.TERM_OK])
    {
        if (string.IsNullOrWhiteSpace(error) || error == Constants.TERM_UNKNOWN_ERROR)
            return;
        var texts = Scene.Current.Get<Localisation>();
        (TitleTerm, MessageTerm) = (texts.Text(Constants.TERM_ERROR), texts.Text(error));
    }

    public AlertData(int errorCode, List<string> buttonTerms)
    {
        var texts = Scene.Current.Get<Localisation>();
        TitleTerm = texts.Text(Constants.TERM_UNKNOWN_ERROR);
        MessageTerm = $"{texts.Text(Constants.TERM_UNKNOWN_ERROR_DESCRIPTION)} {errorCode.ToString(CultureInfo.InvariantCulture)}";
        ButtonTerms = buttonTerms;
    }
}
