/*
 * Takes the name id from Content, or an empty string without content.
 */
namespace Vorn.Data.User;

partial class OwnedAbility
{
    public string MesIdName => Content?.MesIdName ?? "";
}
