using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A saved player in the setup's players step.</summary>
public sealed class UIPlayerCardCell : SideCardCell<PlayerData>
{
    private readonly PlayerFace PlayerImage;

    public UIPlayerCardCell() : base(new PlayerSides()) => Identity.With(
        PlayerImage = new PlayerFace(118),
        Age = new Label(Fonts.FormName) { Align = TextAlign.Left, MaxLines = 1, MinSize = 24, MaxSize = 42 }.Grows(),
        EditButton());

    /// <summary>As large as the row allows: all cards have one size.</summary>
    internal Label Age { get; }

    protected override string ChooseCharacterSound => Constants.SFX_GRAB_ITEM;

    protected override void ShowFaces()
    {
        Age.Term = SideCard.TermOf(Data.Age);
        PlayerImage.Load(Data.ProfilePicturePath);
    }

    public void UpdatePlayerData(PlayerData playerData) => Replace(playerData);
}
