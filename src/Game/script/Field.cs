using Vorn.Map;

namespace Vorn.Interpreter.Instructions;

/// <summary>The field, for instructions that mean nothing without it: in the fights of the bestiary they are left out.</summary>
static class Field
{
    public static IMapAccessor Map => Integrator.Instance!.mapAccessor ?? throw None();
    public static IEntityAccessor Entities => Integrator.Instance!.entityAccessor ?? throw None();
    public static IEventAccessor Events => Integrator.Instance!.eventAccessor ?? throw None();

    public static WarningFactorBase None() => new("There is no field");
}
