using Engine;

namespace Game.Server;

/// <summary>The picture that goes to the server: the house on the left, the display tank on the right.</summary>
static class HouseImage
{
    const int Size = 200;

    public static byte[] Make()
    {
        var image = new Picture(Size, Size);
        if (SysUtil.LoadImageFile("HouseThumb") is { } house) image.Put(house, 0, 0);
        if (SysUtil.LoadImageFile("TankThumb") is { } tank) image.Put(tank, Size / 2, 0);
        return image.ToPng();
    }
}
