/*
 * Shows one message as a row of a list. The constructor builds the nodes once and gives the texts
 * to a UIMessage, which Init then fills. The message held there is the state of the cell: ShowRead
 * derives the unread dot and the title colour from its Read flag. A tap plays a sound and hands
 * the message to MessagesController.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Home;

/// <summary>A letter in the list: who reads on taps it.</summary>
public sealed class UIMessageCell : UIButton, IListCell
{
    private const float CellHeight = 236;

    private static readonly SKColor unreadTitle = Palette.Ink, readTitle = Palette.InkSoft;

    private readonly Text title;
    private readonly Box unreadIcon;
    private readonly UIMessage letter;

    public UIMessageCell()
    {
        onClickEvent = OnTapped;
        PreferredHeight = CellHeight;
        Text message, date;
        this.With(new Box { Colour = Palette.Paper, Radius = 44, Shadow = new(Palette.Shadow, 24, 10) }.Fill().With(
            unreadIcon = new Box { Colour = Palette.Accent, Radius = 16 }.Size(32, 32).CentredAt(0, 1, 54, -66),
            title = new Text(Fonts.Input with { Weight = 800 }) { IsPlain = true, Align = TextAlign.Left, MaxLines = 1, Ellipsis = true }.High(64).Across(1, 96, 260, -34),
            date = new Text(Fonts.FormName) { IsPlain = true, Align = TextAlign.Right, MaxLines = 1 }.Size(200, 64).At(1, 1, -44, -34),
            message = new Text(Fonts.FormName) { Align = TextAlign.Left, VerticalAlign = VerticalAlign.Top, MaxLines = 2, Ellipsis = true }.High(112).Across(1, 96, 44, -102)));
        letter = new UIMessage(date, title, message);
    }

    private MessageData messageData => letter.MessageData;

    public Type GetDataType() => typeof(MessageData);

    public void Init(object data)
    {
        // Must come first, since Name and ShowRead read the message through letter. Data of
        // another type makes the cast throw.
        letter.SetData((MessageData)data);
        Name = messageData.Id;
        ShowRead();
    }

    public void MarkAsRead()
    {
        // Sets the flag on the very object that Init was given, so others who hold it see the
        // change too. The look doesn't follow by itself, hence ShowRead.
        messageData.Read = true;
        ShowRead();
    }

    private void ShowRead()
    {
        unreadIcon.IsShown = !messageData.Read;
        title.Colour = messageData.Read ? readTitle : unreadTitle;
    }

    private void OnTapped()
    {
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<MessagesController>().SelectMessage(messageData);
    }
}
