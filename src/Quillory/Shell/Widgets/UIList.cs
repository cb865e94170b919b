using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A node that shows one record of a list.</summary>
public interface IListCell
{
    void Init(object data);
    Type GetDataType();
}

/// <summary>A cell for records of one type.</summary>
public abstract class ListCell<T> : Node, IListCell where T : notnull
{
    public abstract void Init(T data);
    void IListCell.Init(object data) => Init((T)data);
    public virtual Type GetDataType() => typeof(T);
}

/// <summary>Fills a column, row or grid with cells, for each record one of the prototype that shows its type.</summary>
public class UIList : Node
{
    private readonly Node group;

    public UIList(Node group, params ReadOnlySpan<Func<Node>> prototypes)
    {
        this.group = Add(group);
        foreach (var prototype in prototypes)
            AddPrototype(prototype);
    }

    public List<(Type Type, Func<Node> Make)> Prototypes { get; } = [];
    public List<Node> Cells { get; private set; } = [];

    /// <param name="make">Makes a new cell; one is made here to learn what it shows.</param>
    public void AddPrototype(Func<Node> make)
    {
        var sample = make();
        Prototypes.Add((((IListCell)sample).GetDataType(), make));
        sample.Destroy();
    }

    public void Clear()
    {
        foreach (var cell in Cells)
            cell.Destroy();
        Cells = [];
    }

    public virtual void Populate(IEnumerable<object> info, bool extendList = false)
    {
        if (!extendList)
            Clear();
        foreach (var data in info)
        {
            if (GetPrototype(data) is not { } make)
                continue;
            var cell = group.Add(make());
            Cells.Add(cell);
            ((IListCell)cell).Init(data);
        }
        SizeChanged();
    }

    /// <summary>The first prototype for exactly the record's type.</summary>
    public virtual Func<Node>? GetPrototype(object data)
    {
        foreach (var (type, make) in Prototypes)
            if (type == data.GetType())
                return make;
        Scene.Log.Error($"Unable to find cell prototype for type: {data.GetType().Name}");
        return null;
    }

    protected override System.Numerics.Vector2 MeasureContent(float maxWidth) => group.Preferred(maxWidth);
}
