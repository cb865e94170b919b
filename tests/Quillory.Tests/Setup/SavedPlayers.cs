/*
 * Registers an account and saves players through the app's own models, for tables that talk to
 * real services. SignUp has to come before Add, which saves under the registered User. Both
 * advance the device until the answer is in or their time is up.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Home;
using Quillory.Setup;

namespace Quillory.Tests.Setup;

/// <summary>An account at the real services, and its players.</summary>
internal static class SavedPlayers
{
    public static void SignUp(SetupTable table)
    {
        var account = table.Device.Scene.Get<GameRegistrationModel>();
        // Registering is followed by a login, and the wait below needs the access token too.
        account.OnUserRegistered += _ => account.LoginUser();
        account.RegisterUser();
        table.Device.AdvanceUntil(() => account.IsRegistered && table.Device.Scene.Get<ApiModel>().AccessToken.Length > 0, atMost: 5);
    }

    public static void Add(SetupTable table, string name)
    {
        var isSaved = false;
        var players = PlayersController.Instance;
        players.CreateNewPlayer();
        players.SetPlayerFirstName(name);
        players.SetPlayerAge(AgeLevel.Age.ADULT);
        players.AddPlayer(table.Device.Scene.Get<GameRegistrationModel>().User, () => isSaved = true, alert => Assert.Fail(alert.MessageTerm!));
        table.Device.AdvanceUntil(() => isSaved, atMost: 2);
    }
}
