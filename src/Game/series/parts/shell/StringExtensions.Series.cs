/*
 * Reads Base64 as UTF-8 text; malformed Base64 throws a FormatException.
 */
using System.Text;

namespace System;

partial class StringExtensions
{
    public static string DecodeBase64IntoUTF8(string src) => Encoding.UTF8.GetString(Convert.FromBase64String(src));
}
