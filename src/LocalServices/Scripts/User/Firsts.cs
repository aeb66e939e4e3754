namespace Cairnwake.LocalServices;

/// <summary>What is rewarded the first time only. Each has a bit among the player's flags, the first for 1.</summary>
sealed class FirstsScripts : Scripts
{
    const int FirstHelp = 2, LastHelp = 15, SkinOfMarathoners = 101;

    [Script("/user/view_help.php")]
    void ReadHelp()
    {
        if (!Mark(ref Player.helpFlag, Int("helpType"), FirstHelp, LastHelp))
            throw new Refusal("ERR_TAKEN");
        Give(ePAY_TYPE.eCASH_STONE, 5);
    }

    /// <summary>A step that was done before brings nothing more, but the introduction goes on.</summary>
    [Script("/tutorial/clear_tutorial.php")]
    void ClearStep()
    {
        const int Gold = 1000, Stones = 10;
        int step = Int("step");
        if (Mark(ref Player.tutorialFlag, step, 1, Enum.GetValues<UserInfo.eTUTORIAL_FLAG>().Length))
        {
            Give([(int)ePAY_TYPE.eGOLD, (int)ePAY_TYPE.eCASH_STONE], [Gold, Stones]);
            if (step == (int)UserInfo.eTUTORIAL_FLAG.eFIRST_TUTORIAL) // a battle's result names what it brought
            {
                Tell("rewardGold", Gold);
                Tell("rewardCash", Stones);
                MeetNeighbours(); // from here on the player can hear them
            }
        }
        TellOfPlayer("tutorialFlag", Player.tutorialFlag);
    }

    [Script("/user/clear_easter_egg.php")]
    void FindEgg()
    {
        UserInfo.eEASTER_EGG_FLAG egg = (UserInfo.eEASTER_EGG_FLAG)Int("easterEggType");
        if (!Mark(ref Player.easterEggFlag, (int)egg, 1, Enum.GetValues<UserInfo.eEASTER_EGG_FLAG>().Length))
            throw new Refusal("ERR_TAKEN");
        if (egg != UserInfo.eEASTER_EGG_FLAG.eMARATHONER)
            Give(ePAY_TYPE.eCASH_STONE, 30);
        else if (!Player.addAdvSkin.Contains(SkinOfMarathoners))
            Player.addAdvSkin.Add(SkinOfMarathoners);
    }

    /// <summary>Sets the bit. False when there is none such, or it was set already.</summary>
    static bool Mark(ref int flags, int number, int first, int last)
    {
        if (number < first || number > last || (flags & 1 << number - 1) != 0)
            return false;
        flags |= 1 << number - 1;
        return true;
    }
}
