using Vorn.Data.Master;
using Vorn.Data.Parameters;

namespace Vorn.Data;

partial class LangProvider
{
    /// <summary>Whether the language is on offer.</summary>
    public static bool IsPresentLang(Language language) => MasterManager.GetList<Lang>().Any(l => l.LangId == (int)language);
}
