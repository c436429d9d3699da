namespace Game.Save;

/// <summary>
/// What is left of rod coins when an event that pays them is over. They are taken back once, and given back when the clock has
/// only shown a later day for a while. An event keeps their number and state in the save.
/// </summary>
static class RodCoins
{
    /// <summary>States that the save knows; 0: neither has happened.</summary>
    const int Taken = 1, GivenBack = 2;

    /// <summary>Takes all that the player has. False: that was done before.</summary>
    /// <param name="othersPay">Another event pays coins now. After they were given back, only the same number is taken; the rest is from that event.</param>
    public static bool Take(ref int number, ref int state, bool othersPay)
    {
        if (state == Taken) return false;
        var bag = UserData.Instance.itemData;
        int owned = bag.GetItemCount(ItemData.ROD_COIN);
        number = state == GivenBack && othersPay ? Math.Min(owned, number) : owned;
        state = Taken;
        bag.RemoveItem(ItemData.ROD_COIN, number);
        return true;
    }

    /// <summary>Undoes <see cref="Take"/>. False: nothing was taken.</summary>
    public static bool GiveBack(int number, ref int state)
    {
        if (state != Taken) return false;
        UserData.Instance.itemData.AddItem(ItemData.ROD_COIN, number);
        state = GivenBack;
        return true;
    }
}
