using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;

namespace Quillory.Shell;

/// <summary>The language and region of the device, and what depends on them.</summary>
/// <remarks>Languages go by their region's code; the first one is "UK".</remarks>
public sealed class SettingsModel(ApiModel ApiModel, SettingsStore settings, Localisation localisation, IDeviceFacts device) : SceneObject, IModel, IRegions, IRoundSaving
{
    private const string DefaultLanguage = "UK";
    private static readonly HashSet<string> EnglishLanguages = ["UK", "USA", "CAN", "NZ", "IND", "AUS"];

    // Region and language of the device. "IV_IV" stands for a device that has neither.
    private static readonly Dictionary<string, string> LanguageOfDevice = new()
    {
        ["GB_EN"] = "UK", ["US_EN"] = "USA", ["CA_EN"] = "CAN", ["CA_FR"] = "CAN", ["AU_EN"] = "AUS", ["NZ_EN"] = "NZ", ["IV_IV"] = "NZ",
        ["BE_FR"] = "BE", ["BE_NL"] = "BE", ["FR_FR"] = "FR", ["NL_NL"] = "NL", ["DE_DE"] = "DE", ["IT_IT"] = "IT", ["ES_ES"] = "ES",
    };

    private List<Region> generalRegions = [];
    private List<VersionGate> versionMessages = [];

    /// <summary>Those of the current configuration.</summary>
    public List<RegionConfig> Regions { get; private set; } = [];

    /// <summary>Empty until the start has chosen one.</summary>
    public string SelectedLanguage { get; private set; } = "";

    /// <summary>What the device itself is set to.</summary>
    public CultureInfo DeviceCulture { get; init; } = CultureInfo.CurrentCulture;

    public bool IsEnglishUser => EnglishLanguages.Contains(localisation.CurrentLanguage);

    /// <summary>Raised for the language that was there already, too.</summary>
    public event Action<string>? OnLanguageUpdated;

    /// <summary>The stored region before, and the new one.</summary>
    public event Action<string, string>? OnRegionUpdated;

    public event Action? OnShowSoundSettings;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => ApiModel.GetGeneralData(response =>
    {
        generalRegions = response.ResponseData.Regions;
        onCompleted(this);
    }, error => onFailed(this, error));

    public void CheckAppLanguage()
    {
        if (settings.Has(Constants.COUNTRY_CODE))
            SetAppLanguage(settings.GetText(Constants.COUNTRY_CODE));
        else
            DetectRegion();
    }

    public void SetAppLanguage(string countryCode)
    {
        Scene.Log.Information($"SetAppLanguage country code: {countryCode}");
        if (!localisation.HasEnabledLanguage(countryCode))
        {
            SetDefaultLanguage();
            return;
        }
        var previous = settings.GetText(Constants.COUNTRY_CODE);
        SelectedLanguage = countryCode;
        localisation.CurrentLanguage = countryCode;
        settings.Set(Constants.COUNTRY_CODE, countryCode);
        OnLanguageUpdated?.Invoke(countryCode);
        OnRegionUpdated?.Invoke(previous, countryCode);
    }

    public void SetDefaultLanguage() => SetAppLanguage(DefaultLanguage);

    public void DetectRegion() => SetAppLanguage(LanguageOfDevice.GetValueOrDefault(KeyOf(DeviceCulture), DefaultLanguage));

    private static string KeyOf(CultureInfo culture)
    {
        if (culture.Equals(CultureInfo.InvariantCulture))
            return "IV_IV";
        // A language without a country has no region to ask for.
        var region = culture.IsNeutralCulture ? "" : new RegionInfo(culture.Name).TwoLetterISORegionName;
        return $"{region}_{culture.TwoLetterISOLanguageName}".ToUpperInvariant();
    }

    /// <summary>0 for a region that the backend doesn't know.</summary>
    public int GetRegionId(string countryCode) => generalRegions.Find(region => region.Language == countryCode)?.Id ?? 0;

    public void SetGlobalConfigData()
    {
        if (GlobalConfigModel.GlobalConfig is { } config)
            (Regions, versionMessages) = (config.RegionsConfig, config.VersionGate);
    }

    public RegionConfig? GetCurrentRegionConfig() => Regions.Find(region => region.Language == SelectedLanguage);

    public static PlatformConfig? GetPlatformConfig() =>
        GlobalConfigModel.GlobalConfig?.PlatformConfig.Find(platform => platform.Id.Equals(PlatformName(), StringComparison.InvariantCultureIgnoreCase));

    /// <summary>The configuration's name for every platform that this app runs on.</summary>
    public static string PlatformName() => "Android";

    public bool IsRateAppUsingAmazonStore() =>
        IsAllowed("RateAppUseAmazonStore", "PlatformConfig", region => region.RateAppUseAmazonStore, platform => platform.RateAppUseAmazonStore);

    /// <summary>The game's record goes to the backend after every round, too.</summary>
    public bool IsEnableSaveRoundGameDetails() =>
        IsAllowed("EnableSaveRoundGameDetails", "EnableSaveRoundGameDetails PlatformConfig", region => region.EnableSaveRoundGameDetails, platform => platform.EnableSaveRoundGameDetails);

    /// <summary>The region and the platform must both allow it.</summary>
    private bool IsAllowed(string name, string platformName, Func<RegionConfig, bool> ofRegion, Func<PlatformConfig, bool> ofPlatform)
    {
        var (region, platform) = (GetCurrentRegionConfig(), GetPlatformConfig());
        if (region is null || platform is null)
        {
            Scene.Log.Warning($"[SettingsModel] Using default setting for {name} as {(region is null ? "region" : "platform")} config is null");
            return false;
        }
        Scene.Log.Information($"[SettingsModel] {name} for {SelectedLanguage} is {ofRegion(region)}");
        Scene.Log.Information($"[SettingsModel] {platformName} for {PlatformName()} is {ofPlatform(platform)}");
        return ofRegion(region) && ofPlatform(platform);
    }

    public string GetHelpUrl() => GetCurrentRegionConfig()?.UnregisteredHelpLink is { Length: > 0 } link ? link : Constants.SUPPORT_PAGE_URL;

    /// <summary>What to tell the user of an app that is too old; null for one that isn't.</summary>
    public VersionGate? NeedForcedUpdate()
    {
        var gate = versionMessages.Find(gate => gate.Device == PlatformName());
        // A text that is no version asks for nothing.
        return Version.TryParse(device.AppVersion, out var own) && Version.TryParse(gate?.GameVersionNew, out var needed) && own < needed ? gate : null;
    }

    public void ChangeRegion(UserData userData, RegionConfig region, Action<UserData>? OnComplete, Action? OnFailed)
    {
        var id = region.Id.ToString(CultureInfo.InvariantCulture);
        ApiModel.UpdateCountry(new() { CountryName = region.Name, CountryId = region.Id, UserId = userData.UserId }, response =>
        {
            (userData.CountryCode, userData.CountryId) = (region.Language ?? "", id);
            // First: whoever sets the language now still finds the region before in the store.
            OnComplete?.Invoke(userData);
            settings.Set(Constants.COUNTRY_CODE, region.Language ?? "");
            settings.Set(Constants.COUNTRY_ID, id);
            Scene.Log.Information($"Status: {response.Status}");
        }, error =>
        {
            Scene.Log.Error(error);
            OnFailed?.Invoke();
        });
    }

    /// <summary>The backend's message for the current region.</summary>
    public void ShowMessage(Action<ApiModel.GetMessageResponse>? onSuccess, Action<string>? onError) =>
        ApiModel.GetMessage(new() { RegionId = GetRegionId(SelectedLanguage) }, response =>
        {
            Scene.Log.Information(response.ResponseData?.Message ?? "");
            onSuccess?.Invoke(response);
        }, onError);

    public void SendSupportRequest(SupportUserData supportUserData, Action<string>? OnSuccess, Action<string>? OnFailed) =>
        ApiModel.SetSupport(new()
        {
            UserId = supportUserData.UserId,
            FirstName = supportUserData.FirstName,
            LastName = supportUserData.LastName,
            Email = supportUserData.Email,
            PhoneNumber = supportUserData.PhoneNumber,
            OrderNo = supportUserData.OrderNumber,
            PurchaseFrom = supportUserData.PlaceOfPurchase,
            Category = supportUserData.Category,
            Description = supportUserData.Description,
        }, response => OnSuccess?.Invoke(response.Message ?? ""), error =>
        {
            Scene.Log.Error(error);
            OnFailed?.Invoke(error);
        });

    public void ShowSoundSettings() => OnShowSoundSettings?.Invoke();
}
