/*
 * Sets up a stage with the data and descriptions that battle figures need, makes members and
 * monsters on it from the game's prefabs and moves them. The constructor must finish loading
 * before a figure is made. Make enters each figure in a shared list, and Pass goes through that
 * list every frame before it steps the host, so all figures move together. Dispose resets static
 * state that would otherwise outlive the instance.
 */
using System.Numerics;
using Engine;
using Misc;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;

namespace Game.Tests.Battle;

/// <summary>Members of the party and monsters on a battle's ground, moved frame by frame.</summary>
sealed class Figures : IDisposable
{
    readonly Stage stage = new();
    readonly LiveList<BattleSpriteEntity> all = new();

    public Figures()
    {
        Game.Tests.Data.Title.Use();
        new Node("assets").Add<ResourceManager>();
        // The task is not awaited but runs on while the host steps, so the next line steps until
        // the description is there.
        MiscAssetDescAccessor.Instance.LoadTask().Forget();
        stage.Host.Until(() => MiscAssetDescAccessor.Desc != null);
        BattleExtraDesc.Current = Json.Read<BattleExtraDesc>(File.ReadAllText(Path.Combine(Assets.Folder, "battle_extra", "desc.json")))!;
    }

    public void Dispose()
    {
        (BattleExtraDesc.Current, Serial.ProviderManager.Instance) = (new(), new());
        stage.Dispose();
    }

    /// <summary>
    /// Copies the prefab, wakes it and enters it in the list; a figure missing from the list would
    /// not be updated by Pass.
    /// </summary>
    T Make<T>(string name)
        where T : BattleSpriteEntity
    {
        var node = Assets.Get<Template>(Assets.Table.Find("chara_battle", name)!)!.Copy();
        node.Active = true;
        all.Add(node.Get<T>());
        return node.Get<T>()!;
    }

    /// <param name="index">His place in the party, and who he is.</param>
    public BattlePlayerEntity Member(int index = 0, int weaponId = 0)
    {
        var figure = Make<BattlePlayerEntity>("BattlePlayer");
        // Places count from 0 and characters from 1, so index 0 is character 1.
        string group = CharacterAssetNameProvider.GetAssetName(index + 1, 1);
        // Several aliases may share a sprite name, and ToDictionary throws on a key that comes
        // twice, hence Distinct.
        figure.SetAnimSprite(
            MiscAssetDescAccessor
                .Desc!.battle_anim_alias_table.SelectMany(a => a.names)
                .Distinct()
                .ToDictionary(name => name, name => Assets.Get<Sprite>(Assets.Table.Find(group, name)!))
        );
        figure.Init(32, 32, default, default, true);
        figure.Node.Place = BattleUtility.GetPositionPlayer(CorpsId.Front, index);
        figure.GetAnimator()!.SetIndex(index);
        figure.battleWeaponRight!.Init(weaponId);
        // One frame, so that the figure has been updated before a test reads it. Figures made
        // earlier move on by that frame too.
        Pass(0);
        return figure;
    }

    public BattleEnemyEntity Monster(
        Vector3 place = default,
        MonsterInType comes = MonsterInType.SideConcurrent,
        MonsterDisappearType goes = MonsterDisappearType.Default
    )
    {
        var figure = Make<BattleEnemyEntity>("BattleEnemy");
        var (picture, shadow) = (
            Assets.Get<Sprite>(Assets.Table.Find("mn_ting", "MN_TING_A")!)!,
            Assets.Get<Sprite>(Assets.Table.Find("mn_ting", "MN_TING_Shadow_S")!)!
        );
        // Figure and shadow are initialised with the size of their own pictures, so another
        // picture needs no other numbers here.
        figure.Init((int)picture.Area.Width, (int)picture.Area.Height, default, default, false);
        figure.SetSprite(picture);
        figure.shadow!.Init((int)shadow.Area.Width, (int)shadow.Area.Height);
        figure.SetShadowSprite(shadow);
        figure.SettingShadow();
        figure.Node.Place = place;
        ((BattleEnemyAnimatorBase)figure.GetAnimator()!).SetMonsterData(new Monster { InTypeId = (int)comes, DisappearTypeId = (int)goes });
        return figure;
    }

    public void Save(string file) => stage.Host.Save(file);

    /// <summary>At least one frame.</summary>
    public void Pass(double seconds)
    {
        // The end is included, so Pass(0) makes one frame and Pass(.02) two, at 0 and about .017.
        for (double t = 0; t <= seconds; t += 1 / 60.0)
        {
            foreach (var figure in all)
                figure.UpdateEntity();
            stage.Host.Step();
        }
    }
}
