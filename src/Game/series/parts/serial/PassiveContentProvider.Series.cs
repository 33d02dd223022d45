/*
 * Leaves experience at its base value unless a subclass changes it.
 */
using Vorn.Data.User;

namespace Vorn.Management;

partial class PassiveContentProvider
{
    public virtual int GetExp(OwnedCharacterData targetData, int baseValue) => baseValue;
}
