/*
 * Overrides two answers of the title settings: the parameters compared for equipment, and the
 * scripts that must not run. Both rest on static collections built once and shared by all callers.
 */
using Vorn.Defaine;

namespace Serial.Qelt.Management;

partial class SystemConfigData
{
    /// <summary>
    /// Callers get this very list, so they must not change it.
    /// </summary>
    static readonly List<ParameterType> equipmentParameterTypes =
    [
        ParameterType.Attack,
        ParameterType.Defense,
        ParameterType.AccuracyRate,
        ParameterType.EvasionRate,
    ];

    /// <summary>The opening and the ending.</summary>
    static readonly HashSet<string> blockedEvents =
    [
        "sc_e_0001",
        "sc_e_0001_1",
        "sc_e_0001_2",
        "sc_e_0001_3",
        "sc_e_0001_4",
        "sc_e_0001_5",
        "sc_e_0001_6",
        "sc_e_0001_7",
        "sc_e_0001_8",
        "sc_e_0162_1",
        "sc_e_0162_2",
        "sc_e_0162_l_36",
        "sc_e_0162_b_37",
        "sc_e_0162_c_37",
        "sc_e_0162_i_39",
        "sc_e_0162_d_37",
        "sc_e_0162_m_36",
        "sc_e_0162_e_34",
        "sc_e_0162_f_40",
        "sc_e_0162_j_36",
        "sc_e_0162_g_40",
        "sc_e_0162_o_39",
        "sc_e_0162_h_33",
        "sc_e_0162_n_33",
        "sc_e_0162_k_33",
        "sc_e_0162_42",
        "sc_e_0162_43",
        "sc_e_0162_44",
        "sc_e_0162_45",
        "sc_e_0162_46",
        "sc_e_0162_47",
        "sc_e_0162_48",
        "sc_e_0162_49",
        "sc_e_0162_50",
        "sc_b_0162_3",
        "sc_e_0162_51",
        "sc_b_0162_2",
        "sc_e_0162_52",
        "sc_b_0162_1",
        "sc_e_0162_53",
        "sc_b_0162_0",
    ];

    public override List<ParameterType> GetEquipmentParameterTypes() => equipmentParameterTypes;

    /// <summary>
    /// Matches whole names, with case counting, not prefixes: sc_b_0162_3 is blocked, but
    /// sc_e_0162_3 is not. A new script of a blocked scene must therefore be listed itself. Null is
    /// never blocked.
    /// </summary>
    public override bool IsBlockedEvent(string? eventScriptName) => eventScriptName != null && blockedEvents.Contains(eventScriptName);
}
