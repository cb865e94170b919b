/*
 * Builds its controls by reflection, so a new member of DebugOptions appears here as soon as it
 * carries a category. Methods become buttons, text properties become input fields, and other
 * properties become buttons that step through their values. While the controls are built, the
 * values list collects a text and a reader for each stepping button; these are read when the panel
 * appears and again whenever the options report a change.
 */
using System.ComponentModel;
using System.Reflection;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>The <see cref="DebugOptions"/> over whatever the game shows. F12 opens and closes it.</summary>
public sealed class DebugPanel : UIView
{
    private readonly DebugOptions options;
    /// <summary>
    /// Links a property's name to the text that displays it and to a function that reads it anew.
    /// Text properties have no entry, since their field takes input only.
    /// </summary>
    private readonly List<(string Name, Text Value, Func<object?> Read)> values = [];

    public DebugPanel(DebugOptions options)
    {
        (this.options, Depth) = (options, 200);
        // Hooked up in the constructor, so the key also works while the panel is hidden. Ignoring
        // repeats keeps a held key from flipping the panel back and forth.
        Scene.Keyboard.OnKeyDown += press =>
        {
            if (press is { Key: Key.F12, IsRepeat: false })
                Toggle();
        };
    }

    public void Toggle()
    {
        if (IsVisible)
            HideItself();
        else
            ShowItself();
    }

    protected override Node Layout() => new Box { Colour = Palette.Midnight.WithAlpha(240), CatchesTaps = true }.With(
        new ScrollView(new Column(12, [.. Groups()]) { Padding = new(96, 48, 190, 48), Align = Align.Start }).Fill(),
        new CloseButton(Toggle, size: 104).At(1, 1, -40, -32));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear<System.ComponentModel.PropertyChangedEventHandler>(OnPropertyChanged, heard => options.PropertyChanged += heard, heard => options.PropertyChanged -= heard);
        foreach (var (_, value, read) in values)
            value.Value = $"{read()}";
    }

    private void OnPropertyChanged(object? sender, PropertyChangedEventArgs change)
    {
        foreach (var (_, value, read) in values.Where(value => value.Name == change.PropertyName))
            value.Value = $"{read()}";
    }

    /// <summary>
    /// Accessors and inherited members without a category drop out in the where clause. Groups come
    /// in the order in which their first member is found.
    /// </summary>
    private IEnumerable<Node> Groups() =>
        from member in typeof(DebugOptions).GetMembers()
        let category = member.GetCustomAttribute<CategoryAttribute>()
        where category is not null
        group member by category.Category into members
        from node in new Node[]
        {
            new Text(Fonts.Label, members.Key) { Align = TextAlign.Left, IsPlain = true }.High(76),
            new Grid(2, [.. members.Select(Entry)]) { Gap = new(24, 16), Cell = null },
        }
        select node;

    private Node Entry(MemberInfo member)
    {
        // Whatever is not a property must be a method without parameters or result, or the cast or
        // the delegate fails while the panel is being built.
        if (member is not PropertyInfo property)
            return Button(member.Name, (Action)Delegate.CreateDelegate(typeof(Action), options, (MethodInfo)member));
        if (property.PropertyType == typeof(string))
        {
            // The property is written on submit, not while typing.
            var field = new TextField(Fonts.Input) { Name = member.Name, Placeholder = member.Name, Colour = Palette.White, Radius = 28, Padding = new(28, 0) }.High(96);
            field.OnSubmit += text => property.SetValue(options, text);
            return field;
        }
        var value = new Text(Fonts.Label with { Colour = Palette.AccentLight }) { Align = TextAlign.Right, IsPlain = true };
        values.Add((member.Name, value, () => property.GetValue(options)));
        return Button(member.Name, () => property.SetValue(options, Next(property.GetValue(options)!))).With(value.Fill(28, 0, 28));
    }

    /// <summary>Taps go through the values.</summary>
    private static object Next(object value)
    {
        // A bool flips, an enum moves on and wraps: of three values, index 2 leads to (2 + 1) % 3
        // = 0. A value without a name has index -1 and so leads to the first.
        if (value is bool isOn)
            return !isOn;
        var all = Enum.GetValues(value.GetType());
        return all.GetValue((Array.IndexOf(all, value) + 1) % all.Length)!;
    }

    private static UIButton Button(string name, Action act) => new UIButton(act) { Name = name }.High(96).With(
        new Box { Colour = Palette.Card, Radius = 28 }.Fill(),
        new Text(Fonts.Label, name) { Align = TextAlign.Left, IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 40 }.Fill(28, 0, 200));
}
