namespace Quillory.Data;

/// <summary>What the support form asks for.</summary>
public sealed class SupportUserData
{
    public int UserId;
    public string FirstName = "";
    public string LastName = "";
    public string Email = "";
    public long PhoneNumber;
    /// <summary>Of the board game.</summary>
    public string OrderNumber = "";
    public string PlaceOfPurchase = "";
    public string Category = "";
    public string Description = "";
}
