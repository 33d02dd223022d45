/*
 * Finds an effect's handle once, when made, by going from the bus number to the bus and from there
 * to the slot, and then sets and reads the effect's parameters through it.
 */
using KAUV;

/// <summary>One effect: a slot of a bus.</summary>
public sealed partial class KauvEffectController
{
    readonly ulong heffect_;

    public KauvEffectController(int busNumber, int effectSlotNumber)
    {
        API.kauvGetBusHandle(out ulong bus, busNumber);
        API.kauvGetBusEffectHandle(bus, out heffect_, effectSlotNumber);
    }

    public void SetEffectParam(KAUV_EFFECT_PARAMETER_TYPES type, float param, float fadeTime) =>
        API.kauvEffectSetParameter(heffect_, type, param, fadeTime);

    public float GetEffectParam(KAUV_EFFECT_PARAMETER_TYPES type)
    {
        API.kauvEffectGetParameter(heffect_, out float value, type);
        return value;
    }
}
