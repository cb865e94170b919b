namespace Quillory.Data;

/// <summary>The account of this device's user.</summary>
public sealed class UserData
{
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
    /// <summary>Day of birth as "dd/MM/yyyy", or empty.</summary>
    public string DOB = "";
    public string PlaceOfPurchase = "";
    public string WhereDidYouFindUs = "";
    public string FirebaseToken = "";
}
