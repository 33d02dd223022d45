/*
 * Builds the arguments that carry load data to the field map, under the single key
 * ArgumentsKeyMapLoadData.
 */
using Engine;
using Serial;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
using System.Input;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Indicator;
using Vorn.UI;

namespace Vorn.Scene;

partial class FieldMap
{
    public static Arguments CreateArguments(LoadData? data)
    {
        var arguments = new Arguments();
        arguments.SetObject(ArgumentsKeyMapLoadData, data);
        return arguments;
    }

    /// <summary>
    /// Sends a fixed load-data value down the same path, so it lands under the same key.
    /// </summary>
    public static Arguments CreateReturnMonsterLibraryArguemtns() => CreateArguments(ArgumentsMenuReturnMonsterLibrary);
}
