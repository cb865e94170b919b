/*
 * Shows the registered user's name, e-mail address and date of birth on a card, for reading only.
 * Layout builds the texts without values and keeps hold of them through the out parameter of
 * Entry. ViewWillAppear then copies the values from the user in GameRegistrationModel. Changing
 * them is left to EditMyProfileView, to which the edit button leads.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Who the account on this device belongs to.</summary>
public sealed class MyProfileView : HomeBaseView
{
    private const float CardWidth = 1500;

    private Text firstName = null!, lastName = null!, email = null!, dateOfBirth = null!;

    protected override TabMenu.Tab Tab => TabMenu.Tab.NONE;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        new FormHost(CardWidth),
        Title("Account.Profile"),
        new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Size(CardWidth, 720).At(0.5f, 1, 0, -HeaderDepth - 20).With(
            new Column(40,
                new Row(48, Entry("Account.FirstName", out firstName), Entry("Account.LastName", out lastName)),
                Entry("Account.Email", out email),
                Entry("Account.DateOfBirth", out dateOfBirth)) { Padding = new(80, 50) }.Fill()),
        new PushButton("Account.Edit", ButtonEditTapped, icon: Pictures.Icon("edit")).Size(620, 164).At(0.5f, 0, 0, MenuDepth + 60),
        new IconButton(Pictures.Icon("back"), "Back", GoBack).At(0, 1, 64, -44),
        Header(),
        Menu());

    /// <summary>
    /// Sets value while the tree is being built, so the four text fields are assigned by the time
    /// Layout returns.
    /// </summary>
    private static Node Entry(string term, out Text value) => new Column(0,
        new Label(Fonts.FormName, term) { Align = TextAlign.Left, MaxLines = 1 }.High(60),
        value = new Text(Fonts.Answer) { IsPlain = true, Align = TextAlign.Left, MaxLines = 1, MinSize = 30, MaxSize = Fonts.Answer.Size }.High(100)).Grows();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Read at each appearance and not in Layout, so a changed user shows the next time the
        // view appears. An empty date of birth becomes a dash; DOB must not be null, because its
        // length is read.
        var user = Scene.Get<GameRegistrationModel>().User;
        (firstName.Value, lastName.Value, email.Value, dateOfBirth.Value) = (user.FirstName, user.LastName, user.Email, user.DOB.Length > 0 ? user.DOB : "–");
    }

    public void ButtonEditTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MoveTo<EditMyProfileView>();
    }
}
