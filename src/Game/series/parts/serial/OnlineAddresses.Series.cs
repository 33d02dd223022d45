/*
 * Gathers the addresses into one new sequence on each read. An address added elsewhere must be
 * listed here too.
 */
namespace Misc;

partial class OnlineAddresses
{
    public IEnumerable<string> All =>
        [
            notice_folder,
            notice_pages,
            crash_report_settings,
            service,
            companion.ja,
            companion.other,
            privacy_policy.ja,
            privacy_policy.other,
        ];
}
