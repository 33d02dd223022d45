/*
 * Shows a shield, a helper or a sealing blade through one sprite view that all three groups share,
 * so whatever is shown last replaces the rest. Ids are loaded into a group first; a Play method
 * then empties the view and chooses one of them, and the group's motion method puts up the picture
 * and its placement. A motion does nothing while its group has no choice. OnUpdate moves the
 * loading on and, if the position is fixed, puts the node back in the world.
 */
using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What wards off a blow, before the unit: its own shield, somebody who helps, or the blade that swallows spells.</summary>
public sealed partial class BattleShield : Entity.Entities
{
    static readonly Prop color1 = "_Color1",
        color2 = "_Color2",
        colorWeight = "_ColorWeight",
        colorSpeed = "_ColorSpeed";

    readonly Guards shields = new(),
        helpers = new(),
        swords = new();
    Action? onDefendCharaAssetLoaded;
    bool isFixedPosition;
    Vector3 fixedPosition;
    float fixedScaleX = 1;

    partial SpriteView shieldSR { get; set; }

    public void Init(ReadOnlySpan<int> guardIds) => shields.Load(guardIds);

    public void InitDefendChara(int[] defendCharaIds) => helpers.Load(defendCharaIds);

    public void InitMagicSealSword(int[] magicSealSwordIds) => swords.Load(magicSealSwordIds);

    /// <summary>Chooses one of its shields for the next blow.</summary>
    public void Play() => Play(shields, shields.Count > 0 ? CommonUtility.GetRand(shields.Count) : -1);

    public void PlayDefendChara(int defendCharaId) => Play(helpers, helpers.Find(defendCharaId));

    public void PlayMagicSealSword(int magicSealSwordId) => Play(swords, swords.Find(magicSealSwordId));

    void Play(Guards guards, int index)
    {
        // Clears the last picture and its gleam, so nothing is seen between the choice and the
        // first motion.
        SetSprite(null, 0);
        guards.Choice = index;
        if (guards.Chosen?.BattleEquipmentAsset is { SeAssetId: > 0 and var sound })
            AudioManager.Bind(audio => audio.PlaySe(sound, 0, 0, 0));
    }

    public void ShiledMotion1(int abilityid) => Show(shields, 1, abilityid);

    public void ShiledMotion2(int abilityid) => Show(shields, 2, abilityid);

    public void DefendCharaMotion() => Show(helpers, 1, 0);

    public void MagicSealSwordMotion() => Show(swords, 1, 0);

    void Show(Guards guards, int step, int abilityId)
    {
        if (guards.Chosen is not { } pictures)
            return;
        // Steps count from 1 and pictures from 0: step 2 takes picture 1, and the first one if
        // there is no second.
        SetSprite(pictures.GetSprite(step - 1), abilityId);
        pictures.GetPositioningByType(step, isSteady: true).Apply(Node, shieldSR.Node, -1);
    }

    /// <summary>Some abilities make it gleam.</summary>
    public void SetSprite(Sprite? sprite, int ablityId)
    {
        shieldSR.Sprite = sprite;
        // Ability 0 never gleams; if several rows list the ability, the last one wins.
        var gleam =
            ablityId == 0 ? null : Array.FindLast(BattleExtraDesc.Current.shield_change_ability, s => s.ability_id.Contains(ablityId));
        var look = shieldSR.Material;
        look.Set(color1, gleam is null ? Color.White : Rgb(gleam.color_rgb1));
        look.Set(color2, gleam is null ? Color.Black : Rgb(gleam.color_rgb2));
        (look[colorWeight], look[colorSpeed]) = gleam is null ? (0, 0) : (1.5f, 2);
        // Channels go from 0–255 to 0–1, so 51 becomes 0.2; fewer than three numbers give white.
        static Color Rgb(int[] c) => c is [var r, var g, var b, ..] ? new(r / 255f, g / 255f, b / 255f) : Color.White;
    }

    /// <summary>Called once, when the pictures of whoever helps are there.</summary>
    public void SetLoadDefendCharaAssetCallback(Action action) => onDefendCharaAssetLoaded = action;

    /// <summary>It stays where it is while the unit moves or turns.</summary>
    public void SetIsFixedPosition(bool value)
    {
        isFixedPosition = value;
        if (value)
            (fixedPosition, fixedScaleX) = (Node.WorldPlace, Node.WorldScale.X);
        else
            Node.Scale = Node.Scale with { X = MathF.Abs(Node.Scale.X) };
    }

    protected override void OnUpdate()
    {
        shields.UpdateLoad();
        helpers.UpdateLoad();
        swords.UpdateLoad();
        if (onDefendCharaAssetLoaded is { } loaded && helpers.Chosen?.IsCompleted() == true)
        {
            // Cleared before the call, so that it runs once and may register a new callback from
            // inside.
            onDefendCharaAssetLoaded = null;
            loaded();
        }
        if (!isFixedPosition)
            return;
        Node.WorldPlace = fixedPosition;
        // A negative product means that the node now faces the other way: held at 1 and now at -1
        // gives -1, and the local X scale is flipped back.
        if (Node.WorldScale.X * fixedScaleX < 0)
            Node.Scale = Node.Scale with { X = -Node.Scale.X };
    }

    /// <summary>Things of one kind that can be held, of which one is chosen.</summary>
    sealed class Guards
    {
        int[] ids = [];
        EquipmentPictures[] pictures = [];

        public int Choice { get; set; } = -1;
        public int Count => ids.Length;
        /// <summary>
        /// As uint, -1 becomes 4294967295, so one comparison refuses both "no choice" and an index
        /// past the end.
        /// </summary>
        public EquipmentPictures? Chosen => (uint)Choice < (uint)pictures.Length ? pictures[Choice] : null;

        public int Find(int id) => Array.IndexOf(ids, id);

        public void Load(ReadOnlySpan<int> newIds)
        {
            // The same ids in the same order keep their loaded pictures and the choice; any other
            // list starts over with none chosen.
            if (newIds.SequenceEqual(ids))
                return;
            (ids, Choice) = (newIds.ToArray(), -1);
            pictures = Array.ConvertAll(ids, static id =>
            {
                EquipmentPictures one = new();
                one.LoadAsset(id);
                return one;
            });
        }

        public void UpdateLoad()
        {
            foreach (var one in pictures)
                if (!one.IsCompleted())
                    one.UpdateLoad();
        }
    }
}
