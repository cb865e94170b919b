/*
 * Checks the registration of a player: the date of birth, the approval of a new account, what an
 * upgrade clears, and what may be typed as a telephone number. The model runs against a
 * TestBackend, whose replies are set before the call and arrive as its scene advances.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Home;

public sealed class AccountTests : IDisposable
{
    private readonly TestBackend backend = new();
    private readonly GameRegistrationModel model;

    public AccountTests() => model = new GameRegistrationModel(backend.Api, backend.Settings, backend.Device, backend.Scene.Get<AnalyticsModel>().RegistrationMetrics);

    public void Dispose() => backend.Dispose();

    // Today is 7 March 2026.
    [Theory]
    [InlineData("7", "3", "1990", "07/03/1990")]
    [InlineData("29", "2", "2000", "29/02/2000")]
    [InlineData("7", "3", "2026", "07/03/2026")]
    [InlineData("31", "4", "2000", "day")]
    [InlineData("8", "3", "2026", "day")]
    [InlineData("32", "1", "2000", "day")]
    [InlineData("0", "", "1899", "day month year")]
    [InlineData("1", "1", "2027", "year")]
    public void A_date_of_birth_is_a_day_that_has_been(string day, string month, string year, string expected)
    {
        // A refused date must leave this value as it was. The expected text is either the stored
        // date or the names of the refused parts. 31 April has a valid month but no such day,
        // tomorrow is refused by its day, and 1 January 2027 by its year.
        model.User.DOB = "before";
        model.SetDateOfBirthDay(day);
        model.SetDateOfBirthMonth(month);
        model.SetDateOfBirthYear(year);
        model.SetAndValidateDateOfBirth();
        var wrong = string.Join(" ", new[] { (model.IsValidDay, "day"), (model.IsValidMonth, "month"), (model.IsValidYear, "year") }.Where(part => !part.Item1).Select(part => part.Item2));
        Assert.Equal(model.IsDateOfBirthValid ? (expected, "") : ("before", expected), (model.User.DOB, wrong));
    }

    /// <summary>
    /// An emailAuth that is there but empty means that no approval is asked for. If it is filled or
    /// missing, the approval request follows.
    /// </summary>
    [Theory]
    [InlineData("""{"userId":7,"emailAuth":""}""", false)]
    [InlineData("""{"userId":7,"emailAuth":"mail"}""", true)]
    [InlineData("""{"userId":7}""", true)]
    public void A_new_account_is_approved_where_the_backend_wants_it(string reply, bool isApproved)
    {
        backend.Reply("""{"data":{"status":"success","data":""" + reply + "}}");
        model.RegisterUser();
        // The reply, and the approval request that may follow it, need the scene to move on.
        backend.Scene.AdvanceBy(0.1);
        Assert.Equal(isApproved, backend.Requests.Exists(request => request.Path.StartsWith("/api/users/approveAuthUser")));
        // It counts only once it has been logged in.
        Assert.Equal((7, false), (backend.Settings.GetInt(Constants.USER_ID), model.IsRegistered));
    }

    [Fact]
    public void An_upgrade_keeps_what_a_new_registration_builds_on()
    {
        var settings = backend.Settings;
        settings.Set(Constants.USER_ID, 7);
        settings.Set(Constants.MUSIC_VOLUME, 0.5f);
        settings.Set(Constants.FORCE_REGISTER, "true");
        settings.Set(Constants.FORCE_REGION_SELECTION, 1);
        model.ClearDataForUpgrade();
        // The user ID reads as 0 and the volume is gone, while the two FORCE settings stay. The
        // country code was never set, and the upgrade mustn't add one.
        Assert.Equal((0, false, "true", 1, false),
            (settings.GetInt(Constants.USER_ID), settings.Has(Constants.MUSIC_VOLUME), settings.GetText(Constants.FORCE_REGISTER), settings.GetInt(Constants.FORCE_REGION_SELECTION), settings.Has(Constants.COUNTRY_CODE)));
    }

    [Fact]
    public void A_telephone_number_has_digits_and_one_plus_before_them()
    {
        var editor = new TextEditor { Filter = PhoneInputValidator.Validate };
        // The spaces, brackets, dash and second plus are dropped, which leaves "+491701234".
        editor.Insert("+49 (170) 12-3+4");
        editor.MoveTo(0);
        // The text already has a plus, so this one is refused, and so is the x. The 1 goes in at
        // the start and moves the caret to 1.
        editor.Insert("+1x");
        Assert.Equal(("1+491701234", 1), (editor.Text, editor.Caret));
        // With everything selected the old plus is about to be replaced, so a new one is allowed.
        editor.SelectAll();
        editor.Insert("+1");
        Assert.Equal("+1", editor.Text);
    }
}
