/*
 * Plays on a real field to check that a rider is drawn on the mount if a title asks for it.
 * SeenRiders is such a title: it says which transport shows its rider and how the seat is
 * animated. One test mounts, changes the leader and gets off by pressing keys; the other lets a
 * figure ride as a scene would. Both compare texture names, those of the figure itself and of
 * whoever sits on it.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Tests;
using static Vorn.Tests.PlayedField;
using Seat = Vorn.Entity.Field.FieldRideOnEntity.RideOnEntityAnimationKeyInfo;

namespace Game.Tests.Series;

/// <summary>Other titles let one see who sits on a mount.</summary>
[Trait("Speed", "Slow")]
public sealed class MountTests : IDisposable
{
    /// <summary>
    /// The first two are ids of transports, where going on foot counts as one; the third is the
    /// asset drawn for the mount.
    /// </summary>
    const int onFoot = 1,
        parcel = 3,
        pelican = 101;

    sealed class SeenRiders : Serial.Template.Map.TransportationEvent
    {
        static readonly Dictionary<string, Seat> seats = new()
        {
            ["Default"] = new("Default", false),
            ["WalkB"] = new("WalkB", false),
            ["WalkL"] = new("RideL", true),
            ["WalkR"] = new("RideR", true),
        };

        public override IReadOnlyDictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure> RideOnCharaAnimationStructure { get; } =
            new Dictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure> { [parcel] = new(seats, 8, 12) };

        /// <summary>
        /// The out values are filled in for any id, so a caller has to go by the returned answer.
        /// </summary>
        public override bool IsRideOnTransportation(int transportationId, out int frontAssetId, out int overlayAssetId)
        {
            (frontAssetId, overlayAssetId) = (pelican, 0);
            return transportationId == parcel;
        }
    }

    /// <summary>
    /// The provider is set up in the callback given to the field, and encounters are turned off so
    /// that no battle breaks into the walk.
    /// </summary>
    readonly PlayedField field = On("shore", 1, () =>
    {
        SaveMapManager.Instance.SetEncountEnable(false);
        ProviderManager.Instance.SetupProvider(new SeenRiders());
    });

    public void Dispose() => field.Dispose();

    static IEntityAccessor Entities => Integrator.Instance!.entityAccessor!;

    static string? Look(SpriteView? view) => view?.Sprite?.Texture?.Name;

    /// <summary>The look of the figure itself, and of who sits on it.</summary>
    static (string?, string?) LooksOf(FieldCharaEntity figure) =>
        (Look(figure.SpriteRenderer), figure.IsRiging ? Look(figure.RideOnEntity!.RideOnCharaHeadSpriteRenderer) : null);

    [Fact]
    public void Whoever_leads_sits_on_the_mount_until_the_party_gets_off()
    {
        // The mount is placed one cell to the right and the player looks to the right, so the key
        // reaches it.
        var meadow = new Vector2(127, 176);
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(meadow, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        var first = LooksOf(Player).Item1;
        PlayedField.Map.TransportationEnabled(
            parcel,
            true,
            UserDataManager.Instance.CurrentMapId,
            meadow + Vector2.UnitX,
            Layer.GroundLayer,
            MapConstants.DirectionBitLeft,
            true
        );
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        // Boarding takes a while: the transport must have changed and the player come to rest
        // before the looks are compared.
        field.Host.Until(() => Entities.GetCurrentTransportation()!.id == parcel && !Player.IsMoving, 3);
        field.Host.Step(30);
        var mount = Look(Player.SpriteRenderer);
        Assert.NotEqual(first, mount);
        // The figure now shows the mount, and the leader's former look has moved to the rider.
        Assert.Equal((mount, first), LooksOf(Player));

        // A new leader changes the rider and not the mount. His look must differ from null, from
        // the first leader and from the mount, or the comparison would prove nothing.
        SaveMapManager.Instance.ShiftUpCharacterCorpId();
        PlayedField.Map.ChangeAssetPartyCharacter(true);
        var second = LooksOf(Player).Item2;
        Assert.Equal(mount, LooksOf(Player).Item1);
        Assert.DoesNotContain(second, new[] { null, first, mount });

        field.Host.Tap(Key.Z);
        field.Host.Until(() => Entities.GetCurrentTransportation()!.id == onFoot, 3);
        // On foot the figure takes the look of the present leader, not of the one who mounted, and
        // there is no rider.
        Assert.Equal((second, null), LooksOf(Player));
    }

    [Fact]
    public void Somebody_rides_in_a_scene()
    {
        // Figures of a scene go by an id too, here a negative one. They mount by a direct call,
        // without a key or a mount on the map, and get their own look back afterwards.
        const int bram = -2;
        var rider = (FieldCharaEntity)Entities.GetFieldEntity(bram)!;
        var own = Look(rider.SpriteRenderer);
        Entities.RideOnTransportation(bram, parcel);
        Assert.Equal((true, own), (rider.IsRiging, LooksOf(rider).Item2));
        Assert.NotEqual(own, LooksOf(rider).Item1);
        Entities.RideOutTransportation(bram);
        Assert.Equal((own, null), LooksOf(rider));
    }
}
