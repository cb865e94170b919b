namespace Quillory.Data;

/// <summary>The terms of the registration form's two lists.</summary>
public sealed class RegistrationFormsData
{
    public List<string> PlaceOfPurchase = [];
    public List<string> WhereDidYouFindUs = [];
}

/// <summary>The terms of the support form's two lists.</summary>
public sealed class SupportFormsData
{
    public List<string> PlaceOfPurchase = [];
    public List<string> Category = [];
}
