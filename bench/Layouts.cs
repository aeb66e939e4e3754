/*
 * Measures how long it takes to make a long list from a layout. The XML is put together and
 * prepared once beforehand, and the timed step makes the objects and destroys them again.
 */
using System.Text;
using Cairnwake.Engine;

namespace Cairnwake.Bench;

static class Layouts
{
    [Figure("a layout of 200 objects", "ms to make")]
    public static double Make()
    {
        World world = new();
        using World.Scope _ = world.Enter();
        // Twenty rows of ten objects, as a long list has them.
        StringBuilder xml = new("<Panel name='list'>");
        // Each row is one widget with nine objects in it, the bar and its fill among them, so
        // twenty rows make 200, besides the panel.
        for (int row = 0; row < 20; row++)
            xml.Append($"""
                <Widget name='row{row}' at='0,{row * 60}' width='600' height='56'>
                  <Picture name='back' image='row_back' width='600' height='56' depth='1'/>
                  <Picture name='icon' image='icon' at='-260,0' width='48' height='48' depth='2'/>
                  <Picture name='frame' image='frame' at='-260,0' width='52' height='52' depth='3'/>
                  <Label name='title' text='A name' at='-220,10' depth='4' pivot='left'/>
                  <Label name='hint' text='What it is' at='-220,-12' size='14' depth='4' pivot='left'/>
                  <Bar name='bar' is='Widget'><Picture name='fill' image='fill' at='100,0' width='200' height='12' depth='4'/></Bar>
                  <Picture name='button' image='button' at='240,0' width='90' height='40' depth='4' touch='true'/>
                  <Label name='caption' text='Take' at='240,0' depth='5'/>
                </Widget>
                """);
        Layout layout = new(xml.Append("</Panel>").ToString());
        // A layout with problems might make fewer objects and look fast, so it gives no figure.
        if (layout.Prepare() is null || layout.Problems.Count > 0)
            throw new InvalidOperationException(string.Join("; ", layout.Problems));
        // Destroying is part of the time; without it the objects of all rounds would pile up in
        // the world.
        double whole = Measure.Time(() => layout.Make().Destroy());
        return whole;
    }
}
