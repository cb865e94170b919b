namespace Quillory.Services.House;

// How two computers begin. It stays as it is in later versions, so that an old game can tell people that the other one is newer.

/// <summary>Asks for a room by its code, without telling it.</summary>
/// <param name="Public">See <see cref="CodeProof"/>.</param>
internal sealed record Knock(byte[] Public);

/// <param name="Version">See <see cref="Quillory.Data.Rooms.RoomProtocol.Version"/>.</param>
internal sealed record KnockAnswer(int Version, IReadOnlyList<RoomProof> Rooms);

/// <summary>Shows somebody who knows the room's code that it is here, and tells others nothing.</summary>
internal sealed record RoomProof(byte[] Public, byte[] Proof);

/// <summary>The device that comes in, as rooms know it.</summary>
/// <param name="Proof">That it knows the code, too.</param>
/// <param name="Key">Its secret in this room.</param>
internal sealed record Entry(byte[] Proof, string UserId, string Key);
