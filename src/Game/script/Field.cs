using Vorn.Map;

namespace Vorn.Interpreter.Instructions;

/// <summary>The field, for instructions that mean nothing without it.</summary>
static class Field
{
    public static IMapAccessor Map => Integrator.Instance!.mapAccessor ?? throw None();
    public static IEntityAccessor Entities => Integrator.Instance!.entityAccessor ?? throw None();
    public static IEventAccessor Events => Integrator.Instance!.eventAccessor ?? throw None();

    static ErrorFactorBase None() => new("There is no field");
}
