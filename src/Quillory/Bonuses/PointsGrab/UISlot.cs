using System.Numerics;
using Quillory.Data.Bonuses;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>A place on the rings, with its coin or waiting for the next one.</summary>
public sealed class UISlot : Node, IPointerDownHandler
{
    private readonly Particles explosion;
    private CoinSlot slot = new(0);
    private UICoin? coin;

    public UISlot()
    {
        this.Size(UICoin.Diameter, UICoin.Diameter);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        explosion = Add(new Particles(new ParticleEffect
        {
            Shapes = [ParticleShape.Star, ParticleShape.Glow], Colours = [CoinLook.Gold.Face, CoinLook.Gold.Rim, SKColors.White], Size = (16, 44),
            Speed = (260, 620), Life = (0.3f, 0.6f), Spread = 180, Gravity = 500, Drag = 0.1f,
        }, 24));
    }

    /// <summary>Only while there is a coin.</summary>
    public event Action<CoinSlot>? OnCoinTapped;

    public bool HasCoin => coin is not null;
    public int GetSlotId() => slot.Id;

    public void SpawnCoin(PointsGrabData data, CoinSlot newSlot)
    {
        slot = newSlot;
        coin?.Destroy();
        var type = newSlot.Coin?.CoinType ?? CoinType.Normal;
        coin = Add(new UICoin(type));
        coin.SetPointsValue(type is CoinType.Rare ? data.RareCoinReward : data.CoinReward);
    }

    public void DestroyCoin()
    {
        coin?.Destroy();
        coin = null;
        explosion.Burst(16);
    }

    // At the first touch: until the finger is lifted the coin has moved on.
    public void OnPointerDown(PointerEvent pointer)
    {
        if (coin is null)
            return;
        coin.Press();
        OnCoinTapped?.Invoke(slot);
    }

    /// <summary>Small coins are as easy to hit as large ones.</summary>
    public override bool Contains(Vector2 point) => Vector2.Distance(point, Size / 2) <= UICoin.Diameter / 2 + 26 / Scale.X;
}
