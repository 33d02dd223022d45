using Vorn.Entity.Field;
using Vorn.Interpreter.Instructions;

namespace Vorn.Interpreter;

/// <summary>Acts one figure's part of a scene.</summary>
public sealed partial class PuppetCore(int coreID) : Core(coreID)
{
    public int trackID { get; private set; }

    /// <summary>The figure's number on the field.</summary>
    public int entityID { get; set; }
    public partial FieldEntity? entity { get; private set; }

    protected override char Letter => 'P';

    protected override Result? Execute(string mnemonic) => Internal.Table.Run(mnemonic, this) ?? Puppet.Table.Run(mnemonic, this);

    public void Entry(Instructions.Format.Mnemonic[] program, int address, int last, int track, int figure)
    {
        Entry(program, address, address, last);
        (trackID, entityID) = (track, figure);
    }

    /// <summary>Who acts is seen. Without a figure there is nothing to do.</summary>
    public override void Ready()
    {
        base.Ready();
        entity = Integrator.Instance!.entityAccessor?.GetFieldEntity(entityID);
        if (entity is null)
            StatusRegister = Status.kSleep;
        else
            entity.Show(0);
        (entity as FieldNonPlayer)?.IsActing = true;
    }

    public override void Reset()
    {
        base.Reset();
        (trackID, entityID) = (0, 0);
    }
}
