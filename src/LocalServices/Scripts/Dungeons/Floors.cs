/*
 * Pays the reward for a step of stars gathered over a whole floor, and keeps the steps taken as
 * bits in the player's entry for that floor.
 */
namespace Cairnwake.LocalServices;

sealed class FloorScripts : Scripts
{
    const string Taken = "ACHIEVE_STEP";

    [Script("/game/stage_achieve_clear.php")]
    void RewardStars()
    {
        if (AchieveManager.Instance.GetStageAchieveInfoById(Int("stageAchieveId")) is not { } rewards || WorldMapManager.Instance.GetFloor(rewards.floorId) is not { } floor)
            throw new Refusal("ERR_2");
        int step = Int("step");
        if (Player.clearStageInfo.Find(entry => entry["FLOOR_ID"] == floor.Id) is not { } record
            || !StageAchieveInfo.IsPossibleComplete(step, floor.GetStageInfoList().Sum(Player.Stars), record.GetValueOrDefault(Taken)))
            throw new Refusal("ERR_TAKEN");
        // Step n sets bit n - 1, for the subtraction binds before the shift: after step 1, step 3
        // makes 1 | 4 = 5.
        record[Taken] = record.GetValueOrDefault(Taken) | 1 << step - 1;
        Give(rewards.rewardType[step - 1], rewards.rewardVal[step - 1]);
        Tell("updateStageAchieve", new { floorId = floor.Id, achieveStep = record[Taken] });
    }
}
