using Game.Server;

namespace Game.Save;

/// <summary>What the game server learns of the player, and shows to others.</summary>
sealed class ServerPlayer(UserData user) : IServerPlayer
{
    public bool IsRecommendable => user.CheckRecommend();

    public void RaiseTotalDia(int total) => user.achieveData.UpdateAchieveMaxCount(AchieveType.TOTAL_DIA, total, true);

    public UserProfile CreateProfile()
    {
        var (system, tank) = (user.systemData, user.tankData);
        return new()
        {
            ProfileVer = UserProfile.CurrentVersion,
            AppVer = MainEngine.AppVersion,
            FriendHash = ServerAccessManager.Instance.FriendHash,
            StartDate = new(system.GetStartDate()),
            UpdatedDate = DateTime.SpecifyKind(ServerClock.Now, DateTimeKind.Local),
            PlayerName = system.GetPlayerName(),
            Comment = system.GetIntroText(),
            Lv = user.mainData.GetLv(),
            ZukanCount = user.fishData.GetZukanNum(),
            BodySkin = system.GetBodySkinID(),
            RodSkin = system.GetRodSkinID(),
            BoatSkin = system.GetBoatSkinID(),
            HammerSkin = system.GetHammerSkinID(),
            FavoriteFish = tank.GetFavoriteFishID(),
            CardDesign = system.GetCardDesign(),
            CardStickers = system.m_stickerList,
            HouseExterior = system.GetHouseExteriorID(),
            HousingItems = system.GetHousingList(),
            Tank = tank.ToProfile(),
            PigSkin = system.GetPigSkinID(),
        };
    }

    public void Deliver(OpenPurchase purchase) => user.Deliver(purchase);
}
