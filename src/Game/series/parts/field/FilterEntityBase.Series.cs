using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Systems;

namespace Vorn.Map.Filter;

partial class FilterEntityBase
{
    public bool IsFadeAnimation => fadeState.Current != FadeState.None;
}
