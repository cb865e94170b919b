/*
 * Draws a round inbox button whose picture and dot both follow one flag. The constructor builds
 * the nodes and starts in the read state. Whoever owns the button has to call SetState when the
 * unread state changes, since nothing here listens for it.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The way to the inbox. A sealed letter with a dot tells that something in there is new.</summary>
public sealed class UIButtonInbox : PushButton
{
    private const float Diameter = 120, Dot = 40;

    private readonly IDrawable? inboxUnreadIcon, inboxReadIcon;
    private readonly Image inboxIcon;
    private readonly Box dot;

    public UIButtonInbox(Action onClick) : base("", onClick, ButtonLook.Quiet)
    {
        Name = "Inbox";
        Radius = Diameter / 2;
        this.Size(Diameter, Diameter + Thickness);
        (inboxUnreadIcon, inboxReadIcon) = (Scene.Get<PictureLibrary>().Icon("inbox"), Scene.Get<PictureLibrary>().Icon("inbox-open"));
        inboxIcon = Content.Add(new Image { Tint = Palette.White }.Size(60, 60));
        dot = Add(new Box { Colour = Palette.Wrong, Radius = Dot / 2, Border = 5, BorderColour = Palette.White, TakesTaps = false }.Size(Dot, Dot).CentredAt(1, 1, -18, -16));
        // Comes last because it needs both nodes: it gives the Image its first picture and hides
        // the dot.
        SetState(hasUnreadMessages: false);
    }

    public void SetState(bool hasUnreadMessages)
    {
        inboxIcon.Picture = hasUnreadMessages ? inboxUnreadIcon : inboxReadIcon;
        dot.IsShown = hasUnreadMessages;
    }
}
