using System.Input;
using Vorn.Data.Master;

namespace Vorn.Management;

/// <summary>What screens tell at their lower edge about the keys.</summary>
public static partial class KeyHelpIconManager
{
    /// <summary>Some keys, and what they do here; a second text where that has two sides.</summary>
    public sealed record KeyHelpIconData(string MessageId, string? MessageId2, Key[] Keys, bool IsAnyTenkey)
    {
        /// <summary>The first two have to be pressed together; otherwise each of them does it.</summary>
        public bool AreTogether { get; init; }
    }

    /// <param name="isAnyTenKey">A pad shows its cross in place of the single directions.</param>
    public static KeyHelpIconData CreateIconData([KeyOf("message_conclusion")] string messageId, bool isAnyTenKey, params Key[] keys) =>
        new(messageId, null, keys, isAnyTenKey);

    public static KeyHelpIconData CreateIconData(
        [KeyOf("message_conclusion")] string messageId,
        [KeyOf("message_conclusion")] string messageId2,
        bool isAnyTenKey,
        params Key[] keys
    ) => new(messageId, messageId2, keys, isAnyTenKey);
}
