namespace Quillory.Home;

/// <summary>The claim form as it stands.</summary>
public sealed class ClaimPrizeData
{
    public string? FirstName { get; set; }
    public string? LastName { get; set; }
    public string? DobDay { get; set; }
    public string? DobMonth { get; set; }
    public string? DobYear { get; set; }
    public string? Email { get; set; }
    public string? ConfirmEmail { get; set; }
    public string? Address { get; set; }
    public string? AdditionalAddress { get; set; }
    public string? City { get; set; }
    public string? Postcode { get; set; }
    public bool AgreedPublicity { get; set; }

    /// <summary>The last date that could be, as yyyy-MM-dd.</summary>
    public string? DateOfBirth { get; set; }

    /// <summary>Of the last check of the date.</summary>
    public bool ValidDay { get; set; }

    /// <inheritdoc cref="ValidDay"/>
    public bool ValidMonth { get; set; }

    /// <inheritdoc cref="ValidDay"/>
    public bool ValidYear { get; set; }
}
