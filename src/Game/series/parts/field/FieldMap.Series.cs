/*
 * Packs map load data into scene arguments. A null is stored under the key too, and reads back as
 * null.
 */
using Vorn.Map;

namespace Vorn.Scene;

partial class FieldMap
{
    public static Arguments CreateArguments(LoadData? data)
    {
        var arguments = new Arguments();
        arguments.SetObject(ArgumentsKeyMapLoadData, data);
        return arguments;
    }

    public static Arguments CreateReturnMonsterLibraryArguemtns() => CreateArguments(ArgumentsMenuReturnMonsterLibrary);
}
