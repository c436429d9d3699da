using System.Security.Cryptography;

namespace GameServer;

/// <summary>Passwords arrive as a fast hash; they are kept as a slow one, each with a salt of its own.</summary>
static class Password
{
    const int Rounds = 100_000, SaltLength = 16, Length = 32;

    public static string Store(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Hash(password, salt, Rounds))}";
    }

    public static bool Fits(string password, string stored) =>
        stored.Split('.') is [var rounds, var salt, var hash]
        && CryptographicOperations.FixedTimeEquals(
            Hash(password, Convert.FromBase64String(salt), int.Parse(rounds)), Convert.FromBase64String(hash));

    static byte[] Hash(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, Length);
}
