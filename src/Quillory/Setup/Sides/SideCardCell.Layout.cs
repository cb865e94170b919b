/*
 * Builds a side's card once, in the constructor, and wires its keys to the card's tap handlers.
 * Identity is still empty when this constructor ends; the subclass constructor fills it, and no
 * record is shown before Init.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public abstract partial class SideCardCell<T>
{
    private readonly Box card;
    private readonly Text SideName;
    private readonly GeniusSlot geniusSlot;
    private readonly AssistsPanel assistsPanel;
    private readonly SelectButton selectButton;

    /// <summary>Faces and what belongs to them; the key to the editor follows.</summary>
    protected Row Identity { get; }

    protected SideCardCell(SideKind<T> kind)
    {
        this.kind = kind;
        Add(card = new Box { Colour = Palette.Paper, Radius = 56, Border = 12, Shadow = new(Palette.Shadow, 36, 18), CatchesTaps = true }.With(
            new Column(18,
                new Column(6,
                    Identity = new Row(10).High(124),
                    SideName = new Text(Fonts.PaperHead) { IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 58 }.High(66)),
                (geniusSlot = new GeniusSlot(ButtonSelectCharacterTapped)).Grows(),
                assistsPanel = new AssistsPanel(ButtonDecrementAssistsTapped, ButtonIncrementAssistsTapped, TooltipTapped),
                selectButton = new SelectButton("Setup.Join", "Setup.Joined", ButtonSelectTapped)) { Padding = new(30, 30, 30, 30) }));
        PreferredWidth = SideCard.Width;
    }

    /// <summary>
    /// Makes a new key at each call, so a subclass calls it once and puts the key last in Identity.
    /// A tap passes the shown record to the kind's Edit.
    /// </summary>
    protected IconButton EditButton() => SideCard.Key("edit", "Edit", ButtonEditTapped, 88);
}
