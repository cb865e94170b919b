/*
 * Keeps the users in the accounts table and issues the tokens they go on with. Register stores a
 * hash of the device's id and answers with the new number; Login finds the account by that number
 * and the same hash, under the watch of LoginLimit. EditProfile, ChangeCountry and HostedToken
 * work on the account number their caller passes in. Each method that needs the database opens a
 * connection of its own and closes it on return.
 */
using System.Globalization;
using Dapper;
using Quillory.Data;
using Quillory.Services.Database;
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

/// <summary>The users. Account and device together are the whole login, so the device's id is kept as a hash like any password.</summary>
internal sealed class Accounts(GameDatabase database, TokenStore tokens, LoginLimit limit, GameSettings settings, TimeProvider clock)
{
    public Reply Register(RegisterRequest request)
    {
        // The same hash goes into the row and into the token, so Login, which hashes the id the
        // same way, can find the row again.
        var device = Secrets.Hash(Texts.Needed(request.DeviceToken, "The device's id"));
        using var connection = database.Open();
        // Dapper fills the @ parameters from the properties of the same name below, so a renamed
        // property needs its parameter renamed too. RETURNING hands back the new id within the
        // same statement. A country id that is no whole number is stored as 0: "44" gives 44,
        // "abc" gives 0.
        var id = connection.ExecuteScalar<int>("""
            INSERT INTO accounts (device_hash, created, first_name, last_name, email, dob, postcode, telephone,
                country_code, country_id, place_of_purchase, hear_from, marketing, marketing_sms)
            VALUES (@device, @now, @first, @last, @email, @dob, @postcode, @telephone, @country, @countryId, @place, @hearFrom, @Marketing, @MarketingSms)
            RETURNING id
            """, new
        {
            device,
            now = clock.GetUtcNow().ToUnixTimeSeconds(),
            first = Texts.Bounded(request.FirstName),
            last = Texts.Bounded(request.LastName),
            email = Texts.Bounded(request.Email),
            dob = Texts.Bounded(request.DateOfBirth),
            postcode = Texts.Bounded(request.Postcode),
            telephone = Texts.Bounded(request.Telephone),
            country = Texts.Bounded(request.CountryCode),
            countryId = int.TryParse(request.CountryId, CultureInfo.InvariantCulture, out var countryId) ? countryId : 0,
            place = Texts.Bounded(request.PlaceOfPurchase),
            hearFrom = Texts.Bounded(request.HearFrom),
            request.Marketing,
            request.MarketingSms,
        });
        return new Reply("Welcome!")
        {
            // There is no mail to confirm: an empty emailAuth says that the account is ready.
            ["data"] = new { message = "Welcome!", userId = id, token = tokens.Issue(TokenUse.Account, new TokenHolder(id, device)), emailAuth = "" },
        };
    }

    public Reply Login(LoginRequest request)
    {
        var device = Secrets.Hash(request.DeviceToken ?? "");
        // Asked before the database is opened, so a login stopped by the limit costs no query.
        limit.Check(request.Id, device);
        using var connection = database.Open();
        // An account without a country gives '' instead of NULL, so a null result can only mean
        // that no row matched.
        var country = connection.QuerySingleOrDefault<string>(
            "SELECT coalesce(country_code, '') FROM accounts WHERE id = @Id AND device_hash = @device", new { request.Id, device });
        if (country is null)
        {
            // Only failures are counted, and before the throw, which ends the method. An unknown
            // number and a wrong device get the same answer.
            limit.Count(request.Id, device);
            throw new Refusal("This account isn't known here. Please register again.");
        }
        return new Reply { ["data"] = new { message = "", country, token = tokens.Issue(TokenUse.Account, new TokenHolder(request.Id, device)) } };
    }

    /// <summary>
    /// Writes all four columns each time: a field left out of the request doesn't keep its old
    /// value, so callers must send the whole profile.
    /// </summary>
    public Reply EditProfile(int account, ProfileRequest request)
    {
        using var connection = database.Open();
        connection.Execute("UPDATE accounts SET first_name = @first, last_name = @last, email = @email, dob = @dob WHERE id = @account", new
        {
            account,
            first = Texts.Bounded(request.FirstName),
            last = Texts.Bounded(request.LastName),
            email = Texts.Bounded(request.Email),
            dob = Texts.Bounded(request.DateOfBirth),
        });
        return new Reply("Saved");
    }

    public Reply ChangeCountry(int account, CountryRequest request)
    {
        // The region is looked up in the settings first, so an unknown one is refused before
        // anything is written.
        var region = settings.Regions.FirstOrDefault(region => region.Id == request.CountryId) ?? throw new Refusal("We don't know this region.");
        using var connection = database.Open();
        connection.Execute("UPDATE accounts SET country_code = @Language, country_id = @Id WHERE id = @account", new { region.Language, region.Id, account });
        return new Reply("Saved");
    }

    /// <summary>Registered accounts are ready at once, so there is nothing to approve.</summary>
    public Reply Approve(NoRequest _) => new() { ["data"] = "Approved" };

    /// <summary>
    /// This token names the account alone, without the device's hash that the tokens from Register
    /// and Login carry, and has a use of its own.
    /// </summary>
    public Reply HostedToken(int account, NoRequest _) => Reply.Bare("token", tokens.Issue(TokenUse.HostedSignIn, new TokenHolder(account)));

    public Reply AskForSupport(SupportRequest request)
    {
        using var connection = database.Open();
        Texts.Bounded(request.Description, 10_000);
        // The request is kept whole as one serialised text, so a new field in it needs no new
        // column. The time is in Unix seconds, as in accounts.
        connection.Execute("INSERT INTO support_requests (received, request) VALUES (@now, @text)",
            new { now = clock.GetUtcNow().ToUnixTimeSeconds(), text = Serialization.SerializeObject(request) });
        return new Reply("Thank you! Your message has been saved.");
    }
}
