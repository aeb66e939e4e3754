/*
 * Fills the merchant's boxes from the server's answer and plays his greeting. Init loads the
 * offers; StartAni hides the figure and the speech bubble at once, and StartAni_C then brings them
 * back in turn and restarts the text. Hear keeps the boxes in step with what has been bought.
 */
namespace Cairnwake.Game;

/// <summary>The wandering merchant, who has come by after a stage.</summary>
public sealed class UI_Reward_Shop : AccountView
{
    const float ANI_TIME = 0.3f, Small = 0.6f;
    const int Margin = 60;

    /// <summary>One for each offer.</summary>
    [FromLayout] public UISpecialBox[] uiSpecialBox;

    [FromLayout] Greeter SkeletonObj;
    [FromLayout] Picture bgSpeech;
    [FromLayout] Label labelSpeech;
    [FromLayout] Typewriter writer;
    public Curve ease = Curve.BackOut;

    /// <summary>Before the veil of the result, and below every window.</summary>
    protected override void Created() => SkeletonObj.SetSortOrder(2);

    protected override void Hear(News news)
    {
        // A box without stageShopInfo has no offer to ask and is passed over.
        foreach (UISpecialBox box in uiSpecialBox)
            if (box.stageShopInfo is { } offer)
                box.SetSoldOut(offer.isBuy);
    }

    public void Init(Json json)
    {
        // Boxes beyond the offers are switched off, and offers beyond the boxes are not shown: of
        // four boxes, three offers leave the last one hidden.
        for (int i = 0; i < uiSpecialBox.Length; i++)
        {
            uiSpecialBox[i].Object.Active = i < json.Count;
            if (i < json.Count)
                uiSpecialBox[i].Load(i, json[i]);
        }
    }

    public void StartAni()
    {
        SkeletonObj.Object.Active = false;
        bgSpeech.Alpha = 0;
        bgSpeech.Pose.Scale = new Vector3(Small, Small, 1);
        // Measured from the text, so labelSpeech must hold it already: a text 300 wide gives a
        // bubble of 360.
        bgSpeech.Width = labelSpeech.TextWidth + Margin;
        Run(StartAni_C());
    }

    Steps StartAni_C()
    {
        yield return Wait.Frame;
        SkeletonObj.Appear();
        yield return Wait.Game(0.1f);
        bgSpeech.FadeTo(1, ANI_TIME);
        bgSpeech.Pose.ScaleTo(1, ANI_TIME, ease);
        writer.Restart();
    }

    [Sample]
    void Sample()
    {
        Init(Json.Parse("""
            [{ "itemId": 141003, "cnt": 1, "price": 320, "payType": 12 }, { "itemId": 504003, "cnt": 5, "price": 60, "payType": 12 },
            { "itemId": 101004, "cnt": 3, "price": 9000, "payType": 1 }, { "itemId": 503004, "cnt": 10, "price": 45, "payType": 2 }]
            """));
        StartAni();
    }
}
