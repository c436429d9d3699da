using System.Security.Cryptography;
using System.Text;

namespace Game.Server;

/// <summary>Seals short texts; keys, vectors and what is sealed are Base64.</summary>
static class AesCrypto
{
    public static string Encrypt(string plainText, string iv, string key)
    {
        using var aes = Aes.Create();
        aes.Key = Convert.FromBase64String(key);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), Convert.FromBase64String(iv)));
    }
}
