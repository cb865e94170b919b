/*
 * Follows an account from the start of the app through registration to login, with the device's id
 * in each event. An attempted and a successful registration share the fields that Values picks
 * from the request, while a failed one carries only the error and the device.
 */
namespace Quillory.Backend;

public sealed class RegistrationMetrics : Metrics
{
    public void LogAppStarted() => Log("app_started", ("userId", UserId), ("device_uid", DeviceId));

    public void LogUserRegistrationAttempted(ApiModel.RegisterUserRequest request) =>
        Log("user_registration_attempted", [.. Values(request), ("device_uid", DeviceId)]);

    public void LogUserRegistrationSucceeded(ApiModel.RegisterUserRequest request, int userId) =>
        Log("user_registration_succeeded", [.. Values(request), ("userId", userId), ("device_uid", DeviceId)]);

    public void LogUserRegistrationFailed(string error) => LogUserEvent("user_registration_failed", "error", error);

    public void LogUserLoginSucceeded(int userId, string deviceType) =>
        Log("user_login_succeeded", ("userId", userId), ("deviceType", deviceType), ("device_uid", DeviceId));

    public void LogUserLoginFailed(int userId, string error) =>
        Log("user_login_failed", ("userId", userId), ("error", error), ("device_uid", DeviceId));

    /// <summary>
    /// A parameter needs a name, so a null or blank metaName becomes meta_empty and its value is
    /// still sent. A null value leaves as an empty text.
    /// </summary>
    public void LogUserEvent(string eventName, string? metaName, string? metaValue) =>
        Log(eventName, (string.IsNullOrWhiteSpace(metaName) ? "meta_empty" : metaName, metaValue), ("device_uid", DeviceId));

    /// <summary>
    /// A field added here reaches both registration events. First and last name, postcode,
    /// telephone and date of birth are not among them; the e-mail address is.
    /// </summary>
    private static (string, object?)[] Values(ApiModel.RegisterUserRequest request) =>
    [
        ("marketing", request.Marketing),
        ("marketing_sms", request.MarketingSms),
        ("email", request.Email),
        ("placeOfPurchase", request.PlaceOfPurchase),
        ("whereDidYouFindUs", request.WhereDidYouFindUs),
        ("countryCode", request.CountryCode),
        ("countryId", request.CountryId),
    ];
}
