namespace Engine;

/// <summary>Decoded from a file, and never changed by what is made from it.</summary>
interface ILasting;
