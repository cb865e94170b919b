using System.Globalization;

namespace Quillory.Data;

/// <summary>The account of this device's user.</summary>
public sealed class UserData
{
    public const string DateFormat = "dd/MM/yyyy";

    /// <summary>The backend's id; 0 without an account.</summary>
    public int UserId;
    public string FirstName = "";
    public string LastName = "";
    public string Email = "";
    /// <summary>The region's code, such as "UK".</summary>
    public string CountryCode = "";
    /// <summary>The region's number as text.</summary>
    public string CountryId = "";
    public string DeviceToken = "";
    public string DeviceType = "Android";
    public string Version = "";
    public string Postcode = "";
    public string PhoneNumber = "";
    /// <summary>1 with consent to e-mails.</summary>
    public int Marketing;
    /// <summary>1 with consent to text messages.</summary>
    public int MarketingSms;
    /// <summary>Day of birth as <see cref="DateFormat"/>, or empty.</summary>
    public string DOB = "";
    public string PlaceOfPurchase = "";
    public string WhereDidYouFindUs = "";
    public string FirebaseToken = "";

    // As typed, before they are checked.
    public string DobDay = "";
    public string DobMonth = "";
    public string DobYear = "";

    /// <summary>The present moment for an account without a readable date.</summary>
    public DateTime DateOfBirth =>
        DateTime.TryParseExact(DOB, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : DateTime.Now;
}
