namespace Quillory.Shell.Overlays;

/// <summary>Where a model shows an alert; the scene holds it under this type.</summary>
public interface IAlerts
{
    /// <param name="localise">Title and message are terms. The buttons always are.</param>
    /// <param name="onButton">Gets the tapped button's term.</param>
    void ShowAlert(AlertData alert, bool localise, Action<string>? onButton);
}
