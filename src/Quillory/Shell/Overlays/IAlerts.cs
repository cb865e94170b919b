using Quillory.Data;

namespace Quillory.Shell;

/// <summary>Where everybody shows an alert: <c>Scene.Get&lt;IAlerts&gt;().Tell(title, message)</c>.</summary>
public interface IAlerts
{
    /// <param name="localise">Title and message are terms. The buttons always are.</param>
    /// <param name="onButton">Gets the tapped button's term.</param>
    void ShowAlert(AlertData alert, bool localise, Action<string>? onButton);
}

/// <summary>The ordinary alerts. Their texts are terms.</summary>
public static class Alerts
{
    /// <summary>Something to read, with "Ok" below it.</summary>
    /// <param name="localise">False where title and message are ready texts.</param>
    public static void Tell(this IAlerts alerts, string? title, string? message, Action? onOk = null, bool localise = true) => alerts.ShowAlert(
        new AlertData { TitleTerm = title, MessageTerm = message, ButtonTerms = [Constants.TERM_OK] }, localise, onOk is null ? null : _ => onOk());

    /// <summary>A question, with an answer on each button.</summary>
    /// <param name="buttons">In the order shown: <see cref="AlertData.ButtonTerms"/>.</param>
    /// <param name="onButton">Gets the tapped button's term.</param>
    public static void Ask(this IAlerts alerts, string title, string message, List<string> buttons, Action<string> onButton) => alerts.ShowAlert(
        new AlertData { TitleTerm = title, MessageTerm = message, ButtonTerms = buttons }, localise: true, onButton);

    /// <summary>Asks before something is done that can't be taken back.</summary>
    public static void Confirm(this IAlerts alerts, string title, string message, Action onOk, Action? onCancel = null) =>
        alerts.Ask(title, message, [Constants.TERM_OK, Constants.TERM_CANCEL], button => (button == Constants.TERM_OK ? onOk : onCancel)?.Invoke());
}
