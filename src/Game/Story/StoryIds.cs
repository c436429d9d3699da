namespace Game.Story;

/// <summary>Islanders whom more than one script knows by id. The main cast stands in <see cref="World.NpcManager"/>.</summary>
static class StoryCast
{
    /// <summary>The town, the harbour and the beach.</summary>
    public const int Komugiko = 1005, Mizuyari = 1006, Penky = 1008, Yubi = 1011, Teikoku = 1012, Koshikake = 1041, Kyou = 1052, Kamome = 1059, Ikada = 1187;

    /// <summary>The miners and their master.</summary>
    public const int Tsuru = 1029, Hashi = 1030, Yofuka = 1031;

    /// <summary>The farm, with its dog and its cow.</summary>
    public const int Mugi = 21, Hoshiku = 22, Mori = 1073, Hinata = 130, Dog = 1072, Cow = 1082;

    /// <summary>The school, the game centre and the old mansion.</summary>
    public const int Chime = 1117, Kyoro = 1100, Nande = 1101, Haihai = 1102, Wasure = 1103, Coin = 1145, Haisuko = 25, Matsu = 23, Rusu = 33;

    /// <summary>The south: Pod's mother, the three who jump queues, and their neighbours.</summary>
    public const int Dora = 114, Gorio = 118, Wari = 119, Komi = 120, Taiki = 1220, Wei = 1221, Paa = 1292, Choki = 1293;

    /// <summary>The park's clown and popcorn seller, the castle's first angler, and the manor's dressmaker.</summary>
    public const int Ochi = 1297, Uriko = 1325, Ichiban = 155, Kal = 182;

    /// <summary>The company HL.</summary>
    public const int Chairman = 271, Hiruma = 134, Tokita = 135, Junbi = 272, Zero = 137, Sokutou = 197, Jippun = 201,
        Gofun = 202, Konyachu = 247, Imasugu = 261, Kinoumade = 262;

    /// <summary>The man who drew the picture book, the chairman's mother, and Sio as a child.</summary>
    public const int Raku = 106, Machi = 273, LittleSio = 235;

    /// <summary>Extras without a name.</summary>
    public const int ManInHat = 1581, ManInGlasses = 1582, Wife = 1583;
}

/// <summary>Rooms that more than one script knows by id.</summary>
static class StoryRoom
{
    /// <summary>Homes.</summary>
    public const int Home = 1001, Ken = 1101, Tetra = 1102, Sio = 1104, SioUpstairs = 1107, Pod = 1256, Mansion = 1601;

    /// <summary>Places that everybody visits.</summary>
    public const int School = 1403, Cafe = 1404, GameCentre = 1405, Circus = 1407, Gondola = 1409;

    /// <summary>The company HL.</summary>
    public const int HlHall = 1410, HlOffice = 1415, HlTopFloor = 1416, TowerTop = 1477;

    /// <summary>Sets of scenes: the deck of Noa's ship in the rain, and what is left of the drowned island.</summary>
    public const int Deck = 1702, LastWorld = 1704;
}

/// <summary>Items that more than one script knows by id.</summary>
static class StoryItem
{
    /// <summary>Things that are handed round.</summary>
    public const int Sumapo = 10, Paint = 14, Scrap = 15, Charm = 20, TankBrush = 22, SioCookie = 29, Pipo = 42, SharkPlush = 72, Trash = 1053;

    /// <summary>Rods. HL's anglers all carry the same one.</summary>
    public const int FriendRod = 3023, HlRod = 3034, RibbonRod = 3037, HooklessRod = 3229;

    /// <summary>Tetra's boats: the first, the one for the fog, and the one that comes back.</summary>
    public const int FirstBoat = 4007, FogBoat = 4067, ReturnBoat = 4066;
}

/// <summary>Spots of the story that more than one script shows or hides.</summary>
static class StorySpot
{
    public const int Ferry = 17, EmptyDock = 33, MansionTanks = 133, NoasShip = 5009, NewClock = 14234, PlazaTree = 19998;
}
