/*
 * Holds the account in memory as User and moves it between the screens, the backend and the
 * settings store. Setters change User; RegisterUser sends it, stores it under the number the
 * backend returns and raises OnUserRegistered. LoginUser then reads the stored account back, asks
 * the backend for an access token and only on success sets UserId again. Failures are raised as
 * events with the in-memory account emptied only for a login, while the store keeps its data.
 * ClearDataForUpgrade and PersistentDataVersion are what wipe the store.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The user's account on this device: registers it, logs it in and keeps it in the settings store.</summary>
public sealed class GameRegistrationModel(ApiModel ApiModel, SettingsStore settings, IDeviceFacts device, RegistrationMetrics metrics) : SceneObject, IModel, ILogin, IAccount
{
    /// <summary>
    /// Written as the store's mark after a wipe. It is never compared with the mark found there.
    /// </summary>
    private const string DataVersion = "2.0";

    public event Action<UserData>? OnUserDataUpdated;
    public event Action<ApiModel.RegisterUserResponse>? OnUserRegistered;
    public event Action<AlertData>? OnRegistrationFailed;
    public event Action? OnSuccessLogin;
    public event Action<LoginFailure, string>? OnLoginFailed;
    public event Action? OnShowMyProfile;

    public string AccessToken { get; private set; } = "";

    /// <summary>0 until a login has read the stored account.</summary>
    public int UserId { get; private set; }

    /// <summary>
    /// ResetUserData and Init replace this object instead of clearing it, so a call that waits for
    /// the backend holds on to the one it was sent with.
    /// </summary>
    public UserData User { get; set; } = new();

    /// <summary>
    /// True after a successful login, but also once GetStoredUserData alone has found a number, as
    /// in ShowMyProfile.
    /// </summary>
    public bool IsRegistered => UserId != 0;

    // Of the last check of the date of birth.
    public bool IsDateOfBirthValid { get; private set; }
    /// <summary>
    /// The three parts start as true, so that no field counts as wrong before the first check.
    /// </summary>
    public bool IsValidDay { get; private set; } = true;
    public bool IsValidMonth { get; private set; } = true;
    public bool IsValidYear { get; private set; } = true;

    /// <summary>
    /// Asks the store and not User, so a choice made in the form counts only once its registration
    /// has been stored.
    /// </summary>
    public bool HavePurchasedOnAmazon => settings.GetText(Constants.PLACE_OF_PURCHASE) == Constants.AMAZON;

    /// <summary>
    /// Completes at once and never calls onFailed. The stored account isn't read here but by
    /// GetStoredUserData.
    /// </summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        User = new UserData();
        onCompleted(this);
    }

    public void SetUserFirstName(string text) => Change(user => user.FirstName = text);
    public void SetUserLastName(string text) => Change(user => user.LastName = text);
    public void SetUserEmail(string text) => Change(user => user.Email = text);
    public void SetPlaceOfPurchase(string text) => Change(user => user.PlaceOfPurchase = text);
    public void SetWhereDidYouFindUs(string text) => Change(user => user.WhereDidYouFindUs = text);
    public void SetPostcode(string text) => Change(user => user.Postcode = text);
    public void SetPhoneNumber(string text) => Change(user => user.PhoneNumber = text);
    public void SetFirebaseToken(string text) => Change(user => user.FirebaseToken = text);
    public void SetDateOfBirthDay(string text) => Change(user => user.DobDay = text);
    public void SetDateOfBirthMonth(string text) => Change(user => user.DobMonth = text);
    public void SetDateOfBirthYear(string text) => Change(user => user.DobYear = text);
    public void SetAllowMarketing(bool isAllowed) => Change(user => user.Marketing = isAllowed ? 1 : 0);
    public void SetAllowMarketingSms(bool isAllowed) => Change(user => user.MarketingSms = isAllowed ? 1 : 0);

    /// <summary>
    /// Sets both values in one change, so listeners are told once and never see the code of one
    /// region with the number of another.
    /// </summary>
    public void SetRegion(RegionConfig region) => Change(user =>
        (user.CountryCode, user.CountryId) = (region.Language ?? "", region.Id.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Every setter goes through here, so listeners hear of each change after it is made, even when
    /// the new value equals the old one.
    /// </summary>
    private void Change(Action<UserData> change)
    {
        change(User);
        OnUserDataUpdated?.Invoke(User);
    }

    /// <summary>A date that can't be keeps the one before.</summary>
    public void SetAndValidateDateOfBirth()
    {
        // With "31", "2" and "2000" each part is in range, but that February has 29 days: Read
        // returns false, true, true and no date. IsValidDay and IsDateOfBirthValid become false
        // and DOB stays as it was.
        var birth = BirthDate.Read(User.DobDay, User.DobMonth, User.DobYear, device.Now);
        (IsValidDay, IsValidMonth, IsValidYear) = (birth.IsValidDay, birth.IsValidMonth, birth.IsValidYear);
        IsDateOfBirthValid = birth.Date is not null;
        User.DOB = birth.Date?.ToString(UserData.DateFormat, CultureInfo.InvariantCulture) ?? User.DOB;
    }

    public void GetDeviceDetails() => (User.DeviceToken, User.Version, User.DeviceType) = (device.UniqueId, device.AppVersion, SettingsModel.PlatformName());

    /// <summary>The account is registered, but logged in only by the next <see cref="LoginUser"/>.</summary>
    public void RegisterUser()
    {
        // Comes before the request is built, because the token, version and device type are read
        // from User below.
        GetDeviceDetails();
        // Held for the callback: User may have been replaced by ResetUserData before the answer
        // comes, and what gets stored must be the account that was sent.
        var user = User;
        var request = new ApiModel.RegisterUserRequest
        {
            FirstName = user.FirstName, LastName = user.LastName, Email = user.Email,
            CountryCode = user.CountryCode, CountryId = user.CountryId,
            DeviceToken = user.DeviceToken, DeviceType = user.DeviceType, Version = user.Version,
            Postcode = user.Postcode, Telephone = user.PhoneNumber, DOB = user.DOB,
            Marketing = user.Marketing, MarketingSms = user.MarketingSms,
            PlaceOfPurchase = user.PlaceOfPurchase, WhereDidYouFindUs = user.WhereDidYouFindUs, FirebaseToken = user.FirebaseToken,
        };
        metrics.LogUserRegistrationAttempted(request);
        ApiModel.RegisterUser(request, response =>
        {
            // An answer without data, or with a number of 0 or less, counts as a failure: 0 stands
            // for no account throughout this class.
            if (response.ResponseData is not { UserId: > 0 } account)
            {
                Fail(CallFailure.Unusable, "");
                return;
            }
            if (account.EmailAuth != "")
                Approve(account.UserId);
            // Has to come before OnUserRegistered. A listener may call LoginUser straight away,
            // and that finds the account only through the USER_ID stored here.
            Store(user, account.UserId);
            metrics.LogUserRegistrationSucceeded(request, account.UserId);
            OnUserRegistered?.Invoke(response);
        }, Fail);

        // Players get the text that ForPlayers makes of the failure, while the metrics get the
        // bare error.
        void Fail(CallFailure failure, string error)
        {
            OnRegistrationFailed?.Invoke(new AlertData(failure.ForPlayers(error), ErrorCodes.Register));
            metrics.LogUserRegistrationFailed(error);
        }
    }

    /// <summary>
    /// Nothing waits for the approval: the account is stored and announced either way. A refusal
    /// still raises OnRegistrationFailed, with an error code of its own.
    /// </summary>
    private void Approve(int userId) => ApiModel.ApprovePlayer(new() { PlayerId = userId },
        response => Scene.Log.Information($"Approve player: {response.Status}"),
        error =>
        {
            OnRegistrationFailed?.Invoke(new AlertData(error, ErrorCodes.ApproveAuthUser));
            Scene.Log.Error(error);
        });

    private void Store(UserData user, int userId)
    {
        settings.Set(Constants.USER_ID, userId);
        settings.Set(Constants.DEVICE_TOKEN, user.DeviceToken);
        settings.Set(Constants.VERSION, user.Version);
        settings.Set(Constants.COUNTRY_CODE, user.CountryCode);
        settings.Set(Constants.COUNTRY_ID, user.CountryId);
        settings.Set(Constants.POST_CODE, user.Postcode);
        settings.Set(Constants.PHONE_NUMBER, user.PhoneNumber);
        settings.Set(Constants.MARKETING, user.Marketing);
        settings.Set(Constants.MARKETING_SMS, user.MarketingSms);
        settings.Set(Constants.PLACE_OF_PURCHASE, user.PlaceOfPurchase);
        settings.Set(Constants.FORCE_REGISTER, "false");
        StoreProfile(user);
        // At once: without its number the account would be lost.
        settings.Save();
    }

    /// <summary>
    /// Shared by Store and EditProfile: these four are the stored values that a profile edit may
    /// change.
    /// </summary>
    private void StoreProfile(UserData user)
    {
        settings.Set(Constants.FIRST_NAME, user.FirstName);
        settings.Set(Constants.LAST_NAME, user.LastName);
        settings.Set(Constants.EMAIL, user.Email);
        settings.Set(Constants.DOB, user.DOB);
    }

    /// <summary>
    /// Writes into the present User and overwrites unsaved edits of these fields. Fields not named
    /// here, such as PlaceOfPurchase, keep what they had. The device details come from the device
    /// and not from the store, so a login after an update sends the present version.
    /// </summary>
    public void GetStoredUserData()
    {
        User.UserId = settings.GetInt(Constants.USER_ID);
        User.Email = settings.GetText(Constants.EMAIL);
        User.FirstName = settings.GetText(Constants.FIRST_NAME);
        User.LastName = settings.GetText(Constants.LAST_NAME);
        User.CountryCode = settings.GetText(Constants.COUNTRY_CODE);
        User.CountryId = settings.GetText(Constants.COUNTRY_ID);
        User.Postcode = settings.GetText(Constants.POST_CODE);
        User.PhoneNumber = settings.GetText(Constants.PHONE_NUMBER);
        User.Marketing = settings.GetInt(Constants.MARKETING);
        User.MarketingSms = settings.GetInt(Constants.MARKETING_SMS);
        User.DOB = settings.GetText(Constants.DOB);
        GetDeviceDetails();
        UserId = User.UserId;
    }

    public void LoginUser()
    {
        GetStoredUserData();
        // Nobody is registered before the backend has said so.
        UserId = 0;
        // Copied because LoginFailed replaces User, and the metrics in the callbacks still need
        // the number that was tried.
        var (userId, deviceType) = (User.UserId, User.DeviceType);
        if (userId == 0)
        {
            LoginFailed(LoginFailure.NoAccount, "There is no account on this device yet.");
            return;
        }
        ApiModel.Login(new() { UserId = userId, DeviceToken = User.DeviceToken, Version = User.Version }, response =>
        {
            Scene.Log.Information($"Login successful for user {userId} {response.ResponseData?.Country}");
            (UserId, AccessToken) = (userId, response.ResponseData!.AccessToken!);
            OnSuccessLogin?.Invoke();
            metrics.LogUserLoginSucceeded(userId, deviceType);
        }, (failure, error) =>
        {
            // Unreachable and Unusable become one case, since neither says anything about whether
            // the stored account is good.
            LoginFailed(failure switch
            {
                CallFailure.Refused => LoginFailure.UnknownAccount,
                CallFailure.TooMany => LoginFailure.MustWait,
                CallFailure.Unreachable or CallFailure.Unusable => LoginFailure.NoAnswer,
            }, error);
            metrics.LogUserLoginFailed(userId, error);
        });
    }

    public void LoginFailed(LoginFailure failure, string error)
    {
        Scene.Log.Information($"[GameRegistrationModel] Login failed: {error}");
        // Only memory is emptied. The stored account stays, so a later LoginUser can try it again.
        // The new User gets its device details back before listeners are told.
        ResetUserData();
        GetDeviceDetails();
        OnLoginFailed?.Invoke(failure, error);
    }

    public void ResetUserData() => (User, UserId) = (new UserData(), 0);

    public void ShowMyProfile()
    {
        GetStoredUserData();
        OnShowMyProfile?.Invoke();
    }

    /// <summary>
    /// Stores the profile only once the backend has accepted it, so a refused edit leaves the store
    /// as it was. DeviceToken is taken from User, so GetDeviceDetails must have filled it, as it
    /// has after a login or ShowMyProfile.
    /// </summary>
    public void EditProfile(Action? onSuccess, Action<string>? onFailed)
    {
        var user = User;
        ApiModel.EditProfile(new() { FirstName = user.FirstName, LastName = user.LastName, Email = user.Email, DOB = user.DOB, DeviceToken = user.DeviceToken }, _ =>
        {
            StoreProfile(user);
            onSuccess?.Invoke();
        }, error =>
        {
            Scene.Log.Error(error);
            onFailed?.Invoke(error);
        });
    }

    /// <summary>Empties the store, but for what a new registration builds on.</summary>
    public void ClearDataForUpgrade()
    {
        Scene.Log.Information("[GameRegistrationModel] Clearing data for upgrade.");
        // ToList makes the reads happen now. A lazy query would run in the loop below, after
        // DeleteAll, and find nothing left to keep. Empty values are dropped, so those keys stay
        // absent. USER_ID isn't on the list, so the stored account is forgotten.
        var kept = new[] { Constants.PERSISTENT_DATA_VERSION, Constants.COUNTRY_CODE, Constants.FORCE_REGISTER }
            .Select(key => (Key: key, Value: settings.GetText(key))).Where(entry => entry.Value.Length > 0).ToList();
        var version = settings.GetText(Constants.VERSION);
        var forceRegion = settings.GetInt(Constants.FORCE_REGION_SELECTION);
        settings.DeleteAll();
        settings.Set(Constants.VERSION, version);
        settings.Set(Constants.FORCE_REGION_SELECTION, forceRegion);
        foreach (var (key, value) in kept)
            settings.Set(key, value);
    }

    /// <summary>Empties a store of an older layout.</summary>
    public void PersistentDataVersion()
    {
        // Any mark will do: a store holding "1.0" is left alone, and only one without a mark is
        // wiped. Raising DataVersion therefore wipes nothing by itself.
        if (settings.GetText(Constants.PERSISTENT_DATA_VERSION).Length > 0)
            return;
        settings.DeleteAll();
        Scene.Log.Information("Wiped persistent data");
        // Set after DeleteAll, which would take the mark away again and cause another wipe at the
        // next call.
        settings.Set(Constants.PERSISTENT_DATA_VERSION, DataVersion);
        Scene.Log.Information($"New persistent data version: {DataVersion}");
    }
}
