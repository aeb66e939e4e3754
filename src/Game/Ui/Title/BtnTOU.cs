/*
 * Carries out a touch on a button of the terms by its type. The buttons share state through
 * UI_Title: LockOk reads the two needed boxes there, and the terms box also rules the night box
 * btnTOU3. The choice about the night is saved at once, the agreement only in Agree, whose
 * IsTOUAgree ends the wait in UI_Title.OpenTOU.
 */
namespace Cairnwake.Game;

/// <summary>A button of the terms: a box to check, a link to a policy page, or one of the two ways to agree.</summary>
public sealed class BtnTOU : Component
{
    /// <summary>What the button does; the first two boxes are needed, the last is about notices at night.</summary>
    public enum eTYPE { eTERMS, ePRIVACY, eOK, eLINK, eNIGHT_PUSH, eALL_OK }

    /// <summary>
    /// Optional, as not every button has these parts; SetCheck needs iconCheck, and SetGrayScale
    /// needs bg.
    /// </summary>
    [FromLayout(Optional = true)] internal Picture bg, iconCheck;
    [FromLayout(Optional = true)] internal Label labelText;
    [FromLayout(Optional = true)] internal UI_Title titleUI;

    public eTYPE type;
    public string PolicyUrlMenu = "";

    public bool IsCheck { get; private set; }

    protected override void Created() => titleUI = Object.GetAbove<UI_Title>()!;

    /// <summary>
    /// Only remembers and shows the check; saving it and locking the OK button are left to the
    /// caller, so OpenTOU can clear the boxes without touching saved options.
    /// </summary>
    public void SetCheck(bool check)
    {
        IsCheck = check;
        iconCheck.Object.Active = check;
    }

    /// <summary>
    /// Also stops touches, but leaves the check as it is; a caller that wants it gone clears it
    /// separately.
    /// </summary>
    public void SetGrayScale(bool grey)
    {
        Get<TouchBox>()!.On = !grey;
        bg.Grey = grey;
        bg.Colour = grey ? ColorPalette.UITabOffColor : Colour.White;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        switch (type)
        {
            case eTYPE.eTERMS:
                SetCheck(!IsCheck);
                // Has to follow SetCheck, since it reads the new IsCheck.
                LockOk();
                // Taking back the terms takes back the night notices too, or the saved permission
                // would outlast the box that is now grey.
                if (!IsCheck && titleUI.btnTOU3.IsCheck)
                {
                    SaveNightPush(false);
                    titleUI.btnTOU3.SetCheck(false);
                }
                titleUI.btnTOU3.SetGrayScale(!IsCheck);
                ShowPushNoti(IsCheck, false);
                break;
            case eTYPE.ePRIVACY:
                SetCheck(!IsCheck);
                LockOk();
                break;
            case eTYPE.eOK:
                Agree();
                break;
            case eTYPE.eLINK:
                World.Device.OpenPage(UtilFunc.GetPolicyURL(PolicyUrlMenu));
                break;
            case eTYPE.eNIGHT_PUSH:
                SetCheck(!IsCheck);
                SaveNightPush(IsCheck);
                ShowPushNoti(IsCheck, true);
                break;
            case eTYPE.eALL_OK:
                // Allows the night notices without looking at any box, and the strip then shows
                // the general text, not the one for the night.
                SaveNightPush(true);
                Agree();
                ShowPushNoti(true, false);
                break;
        }
    }

    /// <summary>Tells with today's date what the player has just allowed or refused.</summary>
    public void ShowPushNoti(bool isCheck, bool isPM)
    {
        TextManager texts = TextManager.Instance;
        // The number at the end of the key is 1 or 2 for general notices allowed or refused, 3 or
        // 4 for those at night; unchecking the night box gives 3 + 1 = 4.
        titleUI.StartNotiText($"[{texts.GetClientInternalText("GAME_NAME")}] {UtilFunc.Time(TimeManager.Instance.GetServerTime())}",
            texts.GetClientInternalText("KOR_PUSH_POLICY_" + ((isPM ? 3 : 1) + (isCheck ? 0 : 1))));
    }

    void LockOk() => titleUI.btnTOUOK.SetLock(!(titleUI.btnTOU1.IsCheck && titleUI.btnTOU2.IsCheck));

    /// <summary>
    /// Looks at no box itself, which eALL_OK relies on. The saved value is read by UI_Title.Init,
    /// so a later start doesn't ask again.
    /// </summary>
    void Agree()
    {
        OptionManager.Instance.Save("isTOUAgree", true, false);
        titleUI.IsTOUAgree = true;
        titleUI.layoutTOU.Active = false;
    }

    static void SaveNightPush(bool allowed) => OptionManager.Instance.Save("push_pm_able", allowed, false);
}
