/*
 * Plays a list of instructions on one figure, a step with each Act. An instruction is offered
 * Execute until that returns true, then Update until that returns true, and then the index moves
 * on. While the controller lives, the figure's MoveType is RoutePuppet; OnDestroy puts the former
 * one back.
 */
using System.Numerics;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>Does one thing after the other from a list of the map, for a script that does not wait for it.</summary>
public sealed partial class FieldNonPlayerRouteMoveInstructionController : FieldNonPlayerController
{
    readonly List<RouteMoveInstructionBase> instructionList;
    readonly bool loop;
    readonly MoveType orginMoveType;
    int instructionIndex;

    /// <summary>The present instruction has begun, and its end is awaited.</summary>
    bool isExecuting;

    public override bool IsMovingType => true;
    /// <summary>
    /// Null for an empty list and, without loop, after the last instruction; Act then does nothing
    /// more.
    /// </summary>
    RouteMoveInstructionBase? CurrentInstruction => instructionIndex < instructionList.Count ? instructionList[instructionIndex] : null;

    public FieldNonPlayerRouteMoveInstructionController(
        FieldNonPlayer person,
        IMapAccessor map,
        IEntityAccessor entities,
        RouteMoveInstructionStructure instructions,
        bool loop
    )
        : base(person, map, entities)
    {
        (instructionList, this.loop) = (FactoryRouteMoveInstruction.CreateInstruction(instructions, map, entities), loop);
        // The right side is read first, so the old MoveType is kept before it is overwritten.
        if (Property is { } property)
            (orginMoveType, property.MoveType) = (property.MoveType, MoveType.RoutePuppet);
        person.Show(0);
    }

    protected override void Act(FieldNonPlayer person, FieldPlayer player)
    {
        if (CurrentInstruction is not { } instruction)
            return;
        if (!isExecuting)
            isExecuting = instruction.Execute(person);
        else if (instruction.Update(person))
        {
            isExecuting = false;
            // With three instructions the index goes from 2 to 3: a loop sets it to 0, otherwise
            // it stays 3 and CurrentInstruction is null.
            if (++instructionIndex == instructionList.Count && loop)
                instructionIndex = 0;
            CurrentInstruction?.PreExecuteSetup();
        }
    }

    /// <summary>Only who walks, or has nothing to do, lets himself be pushed.</summary>
    public override void HitPlayer(FieldPlayer player, Vector3 frontPos)
    {
        // Between two steps of a MoveToInstruction he can be pushed; during any other running
        // instruction a push is ignored, so that it does not disturb it.
        if (
            nonPlayerEntity is not { IsMovingDestPosition: false } person
            || isExecuting && CurrentInstruction is not (null or MoveToInstruction)
        )
            return;
        var front = person.Node.WorldPlace + new Vector3(person.GetNormalizedDirectionVector() * MapConstants.DotPerCell, 0);
        // They change places only head-on: the player stands in the cell before him and faces his
        // cell. Otherwise the push goes to the base class.
        if (
            isExecuting
            && IsInRange
            && player.Node.WorldPlace.X == front.X
            && player.Node.WorldPlace.Y == front.Y
            && frontPos.X == person.Node.WorldPlace.X
            && frontPos.Y == person.Node.WorldPlace.Y
        )
        {
            if (IsPushedLongEnough())
                CrossOverEntity(player);
        }
        else
            base.HitPlayer(player, frontPos);
    }

    public override void OnShiftDominionController()
    {
        base.OnShiftDominionController();
        // An instruction under way is left to run to its end.
        if (!isExecuting)
            Setup();
    }

    public override void OnDestroy()
    {
        instructionList.Clear();
        Property?.MoveType = orginMoveType;
        base.OnDestroy();
    }
}
