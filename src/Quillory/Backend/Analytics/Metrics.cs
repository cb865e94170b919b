using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>Base of the classes that build the analytics events of one area.</summary>
public abstract class Metrics
{
    protected static string UserId => ProductMetrics.GetUserId();
    protected static string DeviceId => Scene.Current.Get<IDeviceFacts>().UniqueId;
    protected static string Today => Scene.Current.Get<IDeviceFacts>().Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    protected static int StoredUserId => Scene.Current.Get<SettingsStore>().GetInt(Constants.USER_ID, -1);

    /// <summary>Sends an event with its parameters in this order.</summary>
    /// <remarks>A <see cref="long"/> and a <see cref="double"/> stay numbers; everything else becomes a text, an <see cref="int"/> as well.</remarks>
    protected static void Send(string eventName, params IEnumerable<(string Name, object? Value)> parameters) =>
        FirebaseController.Instance.LogEvent(eventName,
            [.. parameters.Select(parameter => new EventParameter(parameter.Name, parameter.Value is long or double ? parameter.Value : Text(parameter.Value)))]);

    /// <summary><see cref="Send"/> with a line in the log.</summary>
    protected void Log(string eventName, params IEnumerable<(string Name, object? Value)> parameters)
    {
        Send(eventName, parameters);
        LogLine(eventName);
    }

    protected void LogLine(string text) => Scene.Current.Log.Information($"[Analytics.{GetType().Name}] {text}");

    protected static string Json(object? value) => Serialization.SerializeObject(value);

    private static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
