/*
 * Makes the hash and the encrypted text that PictureTag appends behind a picture file.
 */
using System;
using System.Security.Cryptography;
using System.Text;

public static class FileUtility
{
    public static string GetMD5Hash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>Base64 text that <paramref name="key"/> of 16, 24 or 32 characters opens again.</summary>
    public static string Encrypt(string content, string key)
    {
        using var aes = Aes.Create();
        // Lengths count in UTF-8 bytes: a key of any other length throws here.
        aes.Key = Encoding.UTF8.GetBytes(key);
        return Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(content), PaddingMode.PKCS7));
    }
}
