/*
 * Holds the account calls of the API, for registration, login, profile, support, configuration and
 * messages, along with the types they send and receive. Each call names its endpoint and passes
 * request and callbacks on to Call. Where the reply needs its own reading or a check, a lambda
 * does it and throws InvalidDataException rather than return an incomplete response. Login alone
 * stores the session here, in UserId and AccessToken. The JsonProperty names are the contract with
 * the server; the C# names beside them can differ.
 */
using Newtonsoft.Json;
using Quillory.Data;

namespace Quillory.Backend;

public sealed partial class ApiModel
{
    /// <summary>
    /// The envelope is itself the reply's "data", and the response has another "data" inside it, so
    /// the new user id sits at data.data.userId. The token in this reply is not stored; the session
    /// starts with Login.
    /// </summary>
    public void RegisterUser(RegisterUserRequest request, Action<RegisterUserResponse>? Response, Action<CallFailure, string>? OnError) =>
        Call("users/register", request, (_, envelope) => ReplyReader.Read<RegisterUserResponse>(envelope), Response, OnError);

    /// <summary>From its success on, every call carries the session's token.</summary>
    public void Login(LoginRequest request, Action<LoginResponse>? Response, Action<CallFailure, string>? OnError) =>
        Call<LoginResponse>("users/checkLogin", request, (_, envelope) =>
        {
            var response = ReplyReader.Read<LoginResponse>(envelope);
            // Checked while reading, before the success callback below runs, which is why that
            // callback can use ResponseData and AccessToken without a null check.
            return response.ResponseData?.AccessToken is { Length: > 0 } ? response : throw new InvalidDataException("The login brought no token.");
        }, response =>
        {
            (UserId, AccessToken) = (request.UserId, response.ResponseData!.AccessToken!);
            // Comes after the session is stored, so a request started from this callback already
            // finds the new user and token. The session is stored even if no callback was given.
            Response?.Invoke(response);
        }, OnError);

    /// <summary>
    /// Reports an error as text alone. RegisterUser and Login also pass the CallFailure, for
    /// callers that must tell an unreachable server from a refusal.
    /// </summary>
    public void EditProfile(EditProfileRequest request, Action<EditProfileResponse>? Response, Action<string>? OnError) =>
        Call("users/profileUpdate", request, Response, OnError);

    public void ApprovePlayer(ApprovePlayerRequest request, Action<ApprovePlayerResponse>? Response, Action<string>? OnError) =>
        Call("users/approveAuthUser", request, Response, OnError);

    public void UpdateCountry(UpdateCountryRequest request, Action<UpdateCountryResponse>? Response, Action<string>? OnError) =>
        Call("users/updateCountry", request, Response, OnError);

    public void SetSupport(SetSupportRequest request, Action<SetSupportResponse>? Response, Action<string>? OnError) =>
        Call("users/setSupportData", request, Response, OnError);

    public void GetGeneralUserData(Action<GeneralUserDataResponse>? Response, Action<string>? OnError) =>
        Call("users/generalUserDataV3", null, Response, OnError);

    /// <summary>
    /// A second name for GetGeneralUserData, with the same request and callbacks.
    /// </summary>
    public void GetGeneralData(Action<GeneralUserDataResponse>? OnComplete, Action<string>? OnError) => GetGeneralUserData(OnComplete, OnError);

    public void GetGlobalConfig(GetConfigRequest request, Action<GetConfigResponse>? Response, Action<string>? OnError) =>
        Call("users/GetConfig", request, (_, envelope) =>
        {
            var response = ReplyReader.Read<GetConfigResponse>(envelope);
            // A reply without a configuration counts as a failure, so Response is not called with
            // a null GlobalConfig.
            return response.GlobalConfig is not null ? response : throw new InvalidDataException("The reply holds no configuration.");
        }, Response, OnError);

    /// <summary>The token for signing in to the hosted services.</summary>
    public void GetFirebaseToken(Action<string?>? onSuccess, Action<string>? onError) =>
        Call<GetFirebaseTokenResponse>("users/getFirebaseToken", null, (text, _) =>
            text.Length > 0 && ReplyReader.Parse(text).ToObject<GetFirebaseTokenResponse>() is { } response
                ? response
                : throw new InvalidDataException("Unable to get firebase token"),
            response => onSuccess?.Invoke(response.Token), onError);

    public void GetMessage(GetMessageRequest request, Action<GetMessageResponse>? Response, Action<string>? OnError) =>
        Call("messages_new/getmessage", request, Response, OnError);

    /// <summary>
    /// The wire names follow no single pattern, as firstName, country_id and Telephone show, so
    /// each must be kept letter for letter.
    /// </summary>
    public sealed class RegisterUserRequest : RequestData
    {
        [JsonProperty("firstName")] public string? FirstName;
        [JsonProperty("lastName")] public string? LastName;
        [JsonProperty("email")] public string? Email;
        /// <summary>The region's code, such as "UK".</summary>
        [JsonProperty("countryCode")] public string? CountryCode;
        /// <summary>The region's number.</summary>
        [JsonProperty("country_id")] public string? CountryId;
        /// <summary>The device's unique id.</summary>
        [JsonProperty("deviceToken")] public string? DeviceToken;
        [JsonProperty("deviceType")] public string? DeviceType;
        [JsonProperty("version")] public string? Version;
        [JsonProperty("postcode")] public string? Postcode;
        [JsonProperty("Telephone")] public string? Telephone;
        /// <summary>Where the board game was bought.</summary>
        [JsonProperty("placeOfPurchase")] public string? PlaceOfPurchase;
        /// <summary>
        /// Sent to the server as hearFrom, but to analytics as whereDidYouFindUs.
        /// </summary>
        [JsonProperty("hearFrom")] public string? WhereDidYouFindUs;
        /// <summary>1 with the consent to e-mails.</summary>
        [JsonProperty("marketing")] public int Marketing;
        /// <summary>1 with the consent to text messages.</summary>
        [JsonProperty("marketing_sms")] public int MarketingSms;
        /// <summary>Where push messages for this device go.</summary>
        [JsonProperty("firebaseToken")] public string? FirebaseToken;
        [JsonProperty("dob")] public string? DOB;
    }

    public sealed class RegisterUserResponse : ResponseData
    {
        /// <summary>
        /// Null when the envelope has no inner "data". The message inside it is separate from the
        /// one beside it.
        /// </summary>
        [JsonProperty("data")] public Data? ResponseData;
        [JsonProperty("message")] public string? Message;

        public sealed class Data
        {
            [JsonProperty("message")] public string? Message;
            /// <summary>
            /// Stays 0 when the reply leaves it out.
            /// </summary>
            [JsonProperty("userId")] public int UserId;
            [JsonProperty("token")] public string? AccessToken;
            /// <summary>Not empty while the account still needs <see cref="ApprovePlayer"/>.</summary>
            [JsonProperty("emailAuth")] public string? EmailAuth;
        }
    }

    public sealed class LoginRequest : RequestData
    {
        /// <summary>
        /// Also what Login keeps as the session's user, since the reply brings no user id.
        /// </summary>
        [JsonProperty("id")] public int UserId;
        [JsonProperty("deviceToken")] public string? DeviceToken;
        [JsonProperty("version")] public string? Version;
    }

    public sealed class LoginResponse : ResponseData
    {
        [JsonProperty("data")] public Data? ResponseData;
        [JsonProperty("message")] public string? Message;

        public sealed class Data
        {
            [JsonProperty("message")] public string? Message;
            [JsonProperty("country")] public string? Country;
            /// <summary>
            /// Login turns down a null or empty token, so its callback finds this filled.
            /// </summary>
            [JsonProperty("token")] public string? AccessToken;
        }
    }

    public sealed class EditProfileRequest : RequestData
    {
        [JsonProperty("firstName")] public string? FirstName;
        [JsonProperty("lastName")] public string? LastName;
        [JsonProperty("email")] public string? Email;
        [JsonProperty("dob")] public string? DOB;
        [JsonProperty("deviceToken")] public string? DeviceToken;
    }

    public sealed class EditProfileResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
    }

    public sealed class ApprovePlayerRequest : RequestData
    {
        /// <summary>
        /// Written userID on the wire, unlike userId in UpdateCountryRequest and user_id in
        /// SetSupportRequest.
        /// </summary>
        [JsonProperty("userID")] public int PlayerId;
    }

    public sealed class ApprovePlayerResponse : ResponseData
    {
        /// <summary>
        /// Here "data" is the text itself and not an object as in the register and login replies.
        /// </summary>
        [JsonProperty("data")] public string? Message;
    }

    public sealed class UpdateCountryRequest : RequestData
    {
        [JsonProperty("countryName")] public string? CountryName;
        [JsonProperty("countryId")] public int CountryId;
        [JsonProperty("userId")] public int UserId;
    }

    /// <summary>
    /// Adds nothing to its base: that the call succeeded is the whole answer.
    /// </summary>
    public sealed class UpdateCountryResponse : ResponseData;

    public sealed class SetSupportRequest : RequestData
    {
        [JsonProperty("user_id")] public int UserId;
        [JsonProperty("firstName")] public string? FirstName;
        [JsonProperty("lastName")] public string? LastName;
        /// <summary>
        /// Being a number, it cannot hold a leading zero or a plus sign: 07700 would be sent as
        /// 7700.
        /// </summary>
        [JsonProperty("phoneNo")] public long PhoneNumber;
        [JsonProperty("emailNo")] public string? Email;
        [JsonProperty("category")] public string? Category;
        /// <summary>Of the board game.</summary>
        [JsonProperty("orderNo")] public string? OrderNo;
        [JsonProperty("purchaseFrom")] public string? PurchaseFrom;
        [JsonProperty("description")] public string? Description;
    }

    public sealed class SetSupportResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
    }

    public sealed class GetConfigRequest : RequestData
    {
        [JsonProperty("regionId")] public int RegionId;
    }

    public sealed class GetConfigResponse : ResponseData
    {
        /// <summary>
        /// Null only before the check in GetGlobalConfig, which throws in that case.
        /// </summary>
        [JsonProperty("data")] public GlobalConfig? GlobalConfig;
    }

    /// <summary>
    /// Read from the root of the reply instead of the envelope, because the token lies at the top
    /// level. GetFirebaseToken therefore parses the reply text itself.
    /// </summary>
    public sealed class GetFirebaseTokenResponse : ResponseData
    {
        /// <summary>
        /// Not checked when read: a JSON object without a token reaches onSuccess as null.
        /// </summary>
        [JsonProperty("token")] public string? Token;
    }

    public sealed class GetMessageRequest : RequestData
    {
        /// <summary>
        /// Sent as region, where GetConfigRequest sends its RegionId as regionId.
        /// </summary>
        [JsonProperty("region")] public int RegionId;
    }

    public sealed class GetMessageResponse : ResponseData
    {
        /// <summary>
        /// GetMessage does not check this, so its callback has to expect null.
        /// </summary>
        [JsonProperty("data")] public Data? ResponseData;

        public sealed class Data
        {
            [JsonProperty("heading")] public string? Heading;
            [JsonProperty("message")] public string? Message;
            /// <summary>A storage path.</summary>
            [JsonProperty("file")] public string? File;
            [JsonProperty("messageType")] public int MessageType;
            [JsonProperty("id")] public int Id;
        }
    }
}
