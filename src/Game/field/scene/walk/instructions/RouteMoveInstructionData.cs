using Engine;

namespace Vorn.Map;

public enum RouteMoveInstructionType
{
    None,
    MoveTo,
    Delay,
    PlayAnimation,
    CueAnimation,
    Show,
    Hide,
    MoveLerp,
}

/// <summary>A list that somebody on the map can be told to follow, as its file says.</summary>
[JsonRecord]
public sealed partial class RouteMoveInstructionDataList
{
    public RouteMoveInstructionData[] instruction_list = [];
}

/// <summary>One thing to do. Each kind reads only what concerns it.</summary>
[JsonRecord]
public sealed partial class RouteMoveInstructionData
{
    public int instruction_type,
        speed_id,
        cellx,
        celly;
    public string animation_key = "";

    /// <summary>The floor, from 0.</summary>
    public int layer = 2;
    public float speed_scale = 1;

    /// <summary>How often an animation is shown; less than 1 is for ever.</summary>
    public int loop_cnt;
    public float delay_sec,
        frame,
        duration,
        jump_height;
}

/// <summary>A list of a map whose instructions are all known.</summary>
public sealed record RouteMoveInstructionStructure(IReadOnlyList<RouteMoveInstructionData> InstructionList);

public static class FactoryRouteMoveInstruction
{
    public static RouteMoveInstructionStructure CreateRouteMoveInstructionStructure(RouteMoveInstructionDataList dataList)
    {
        foreach (var data in dataList.instruction_list)
            if (data.instruction_type is < (int)RouteMoveInstructionType.MoveTo or > (int)RouteMoveInstructionType.MoveLerp)
                throw new ArgumentException($"not found instruction type : {data.instruction_type}");
        return new(dataList.instruction_list);
    }

    /// <summary>Everybody who follows a list has his own clocks.</summary>
    public static List<RouteMoveInstructionBase> CreateInstruction(
        RouteMoveInstructionStructure structure,
        IMapAccessor map,
        IEntityAccessor entities
    ) => [.. structure.InstructionList.Select(data => CreateInstruction(data, map, entities))];

    static RouteMoveInstructionBase CreateInstruction(RouteMoveInstructionData data, IMapAccessor map, IEntityAccessor entities) =>
        (RouteMoveInstructionType)data.instruction_type switch
        {
            RouteMoveInstructionType.MoveTo => new MoveToInstruction(data, map),
            RouteMoveInstructionType.Delay => new DelayInstruction(data),
            RouteMoveInstructionType.PlayAnimation => new PlayAnimationInstruction(data),
            RouteMoveInstructionType.CueAnimation => new CueAnimationInstruction(data),
            RouteMoveInstructionType.Show => new ShowInstruction(data),
            RouteMoveInstructionType.Hide => new HideInstruction(data),
            RouteMoveInstructionType.MoveLerp => new MoveLerpInstruction(data, map, entities),
            _ => throw new ArgumentException($"not found instruction type : {data.instruction_type}"),
        };
}
