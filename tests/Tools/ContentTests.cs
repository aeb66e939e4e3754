/*
 * Tests the builder that turns layouts, styles, texts, tables and figures into bundles. Write puts
 * a source into the temporary folder, Build runs the stages over it, and Text or an opened bundle
 * shows what arrived in Target. Since sources and output stay in place between calls, a test can
 * build, change one file and build again to see what is written or complained about.
 * ResultsAreKeptUntilTheirCodeChanges stands apart: it compiles small programs in memory and
 * compares their CodeKey.
 */
using System.Reflection;
using System.Security.Cryptography;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;

namespace Cairnwake.Tests;

/// <summary>Builds small sources in a folder of their own.</summary>
public sealed class ContentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    string Target => Path.Combine(folder, "built");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Write(string file, string text)
    {
        string path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    BuildResult Build() => new Builder(Path.Combine(folder, "content"), Target, [typeof(Layouts), typeof(StyleLists), typeof(Texts), typeof(Tables), typeof(FigureStage)]).Build();

    string Text(string bundle, string name)
    {
        World world = new();
        using World.Scope _ = world.Enter();
        Bundle opened = world.Assets.OpenBundle(bundle, Path.Combine(Target, bundle))!;
        string text = opened.Load<TextAsset>(name)!.Text;
        opened.Close();
        return text;
    }

    [Fact]
    public void BuildsOnlyWhatChanged()
    {
        Write("layouts/Town/Gate.xml", "<Object/>");
        Write("styles/Town/styles.xml", "<Styles/>");
        Write("layouts/Internal/Title.xml", "<Object/>");
        Write("texts/XmlData/BadChat.txt", "bother");
        Assert.Equal(["internal", "town", "xmldata"], Build().Written);
        foreach (string line in File.ReadAllLines(Path.Combine(Target, "patchinfo")))
        {
            // A line of patchinfo reads name;checksum;length, the checksum being the first four
            // bytes of the SHA-256 as a signed number.
            byte[] bytes = File.ReadAllBytes(Path.Combine(Target, line.Split(';')[0]));
            Assert.Equal($"{BitConverter.ToInt32(SHA256.HashData(bytes))};{bytes.Length}", line[(line.IndexOf(';') + 1)..]);
        }
        Assert.Equal(["town", "xmldata"], File.ReadAllLines(Path.Combine(Target, "patchinfo")).Select(line => line.Split(';')[0]));
        Assert.Empty(Build().Written);

        Write("texts/XmlData/BadChat.txt", "dash");
        Assert.Equal(["xmldata"], Build().Written);
        Assert.Equal("dash", Text("xmldata", "BadChat"));
        // The sources are as they were; that the output is missing must be reason enough to build
        // it again.
        File.Delete(Path.Combine(Target, "xmldata"));
        Assert.Equal(["xmldata"], Build().Written);

        // Town still has its styles, so its bundle is written anew without the layout. Nothing is
        // left for xmldata, so its file and its line in patchinfo have to go, and Written doesn't
        // name it.
        Directory.Delete(Path.Combine(folder, "content", "layouts", "Town"), recursive: true);
        Directory.Delete(Path.Combine(folder, "content", "texts"), recursive: true);
        Assert.Equal(["town"], Build().Written);
        Assert.False(File.Exists(Path.Combine(Target, "xmldata")));
        Assert.Single(File.ReadAllLines(Path.Combine(Target, "patchinfo")));
    }

    [Fact]
    public void JoinsTablesAndTexts()
    {
        // After a table's name come the path from root element to row and the key, if there is
        // one. Spawn has none, so its equal rows may all stand.
        Write("tables/XmlData/tables.txt", "# name, rows, key\nItem Items/ItemInfo ID\nSpawn A/B/Row\nEmpty Empty/Row ID\n");
        Write("tables/XmlData/b.xml", "<Tables><Item><ItemInfo ID='2'/></Item><Spawn><Row/><Row/></Spawn></Tables>");
        Write("tables/XmlData/c.xml", "<A><B><Row X='1'/></B></A>"); // as the game reads it
        Write("tables/XmlData/a/knight.xml", "<Tables><Item><ItemInfo ID='1'><Part/></ItemInfo></Item></Tables>");
        Write("texts/XmlData/Words/one.txt", "CODE_1 = Hello, you | 안녕\n\n# more\nCODE_2 = a\\nb | c | d | e\n");
        Write("texts/XmlData/Words/two.txt", "CODE_3 = x = y\nA_{09-10,3}_B = z\n");
        Assert.Empty(Build().Mistakes);
        // Files are joined in the order of their paths, a/knight.xml before b.xml.
        Assert.Equal("""<Items><ItemInfo ID="1"><Part /></ItemInfo><ItemInfo ID="2" /></Items>""", Text("xmldata", "Item"));
        Assert.Equal("""<A><B><Row /><Row /><Row X="1" /></B></A>""", Text("xmldata", "Spawn"));
        Assert.Equal("<Empty />", Text("xmldata", "Empty"));
        // The columns are the key, the second text, the first, the third, an empty one and the
        // fourth; a text that isn't given is replaced by the first. The first = parts key from
        // text and later ones stay, a comma brings quotes, and {09-10,3} makes three keys, with
        // the leading zero kept. The heading line is skipped.
        Assert.Equal("""
            CODE_1,안녕,"Hello, you","Hello, you",,"Hello, you"
            CODE_2,c,a\nb,d,,e
            CODE_3,x = y,x = y,x = y,,x = y
            A_09_B,z,z,z,,z
            A_10_B,z,z,z,,z
            A_3_B,z,z,z,,z

            """, Text("xmldata", "Words")[(Text("xmldata", "Words").IndexOf('\n') + 1)..]);
    }

    /// <summary>A row says only what is its own; the game gets it whole.</summary>
    [Fact]
    public void CompletesTheRowsOfTables()
    {
        // Indented lines give a table's columns: a missing value becomes what stands after =, or 0
        // where there is no =. Level: names parts with columns of their own, and as Hero borrows
        // Hero's columns.
        Write("tables/XmlData/tables.txt", "Hero Heroes/Hero ID\n    ID JOB NAME=\n    Level: LVL HP SIZE=1;1\nFoe Foes/Foe ID\n    as Hero\n");
        Write("tables/XmlData/a.xml", "<Tables><Hero><Hero ID='2' LIKE='1'><Level HP='9'/></Hero></Hero></Tables>");
        Write("tables/XmlData/b.xml", "<Tables><Hero><Hero ID='1' NAME='x'><Level LVL='1' HP='5'/><Level LVL='2'/></Hero></Hero><Foe><Foe/></Foe></Tables>");
        Assert.Empty(Build().Mistakes);
        // Hero 2 is like hero 1, which stands in a later file. It keeps its HP of 9, takes NAME
        // and LVL from there and gets the second Level whole. Hero 1's second Level gave no HP and
        // takes the 5 of the Level before it. LIKE itself isn't passed on.
        Assert.Equal("""
            <Heroes><Hero ID="2" NAME="x" JOB="0"><Level HP="9" LVL="1" SIZE="1;1" /><Level LVL="2" HP="5" SIZE="1;1" /></Hero><Hero ID="1" NAME="x" JOB="0"><Level LVL="1" HP="5" SIZE="1;1" /><Level LVL="2" HP="5" SIZE="1;1" /></Hero></Heroes>
            """, Text("xmldata", "Hero"));
        Assert.Equal("""<Foes><Foe ID="0" JOB="0" NAME="" /></Foes>""", Text("xmldata", "Foe"));
    }

    [Theory]
    [InlineData("layouts/XmlData/Bad.xml", "<Object>\n<a>\n</Object>", "3: The 'a' start tag")]
    [InlineData("styles/XmlData/styles.xml", "<Styles>\n<Style name='a'/><Style name='a'/></Styles>", "2: there is a style a already")]
    [InlineData("texts/XmlData/Words/x.txt", "A = a\nA = b", "2: A stands in x.txt:1 already")]
    [InlineData("texts/XmlData/Words/x.txt", "A = a | b | c | d | e", "1: A has 5 texts")]
    [InlineData("texts/XmlData/Words/x.txt", "no sign", "1: a line reads KEY =")]
    [InlineData("tables/XmlData/z.xml", "<Tables>\n<Item>\n<ItemInfo ID='1'/></Item></Tables>", "3: Item: ID 1 stands in good.xml:1 already")]
    [InlineData("tables/XmlData/z.xml", "<Tables>\n<Itm/></Tables>", "2: tables.txt has no table Itm")]
    [InlineData("tables/XmlData/z.xml", "<Tables><Item>\n<Info/></Item></Tables>", "2: the rows of Item are called ItemInfo, not Info")]
    [InlineData("tables/XmlData/z.xml", "<Tables><Hero>\n<Hero JOBB='1'/></Hero></Tables>", "2: Hero: there is no column JOBB")]
    [InlineData("tables/XmlData/z.xml", "<Tables><Hero><Hero>\n<Lvl/></Hero></Hero></Tables>", "2: Hero: there are no parts called Lvl")]
    [InlineData("tables/XmlData/z.xml", "<Tables><Hero>\n<Hero LIKE='7'/></Hero></Tables>", "2: Hero: there is no other row 7 to be like")]
    public void NamesTheLineOfEachMistakeAndGoesOn(string file, string text, string expected)
    {
        Write("tables/XmlData/tables.txt", "Item Items/ItemInfo ID\nHero Heroes/Hero ID\n    ID");
        Write("tables/XmlData/good.xml", "<Tables><Item><ItemInfo ID='1'/></Item></Tables>");
        Write("layouts/Town/Gate.xml", "<Object/>");
        Write(file, text);
        // The first result is thrown away: the second build, with nothing changed, must not take
        // the broken source for finished.
        Build();
        string mistake = Assert.Single(Build().Mistakes); // told again as long as it stands
        Assert.StartsWith($"content/{file}:{expected}", mistake);
        Assert.Equal("""<Items><ItemInfo ID="1" /></Items>""", Text("xmldata", "Item"));
        Assert.True(File.Exists(Path.Combine(Target, "town")));
    }

    /// <summary>
    /// The third value says whether the key stays the same. It does when the change is out of
    /// Root's reach, as in a method that is never called or a class that nobody uses; it doesn't
    /// for code, constants or data that Run leads to.
    /// </summary>
    [Theory]
    [InlineData("'a'", "'b'")] // in a lambda
    [InlineData("'c'", "'b'")] // in an iterator
    [InlineData("'d'", "'b'")] // behind an interface
    [InlineData("'e'", "'b'")] // in a field's first value
    [InlineData("{ 1, 2, 3, 4 }", "{ 1, 2, 3, 5 }")]
    [InlineData("\"text\"", "\"word\"")]
    [InlineData("'x'", "'b'", true)] // never called
    [InlineData("class Other", "class More { int Much() => 5; } class Other", true)]
    public void ResultsAreKeptUntilTheirCodeChanges(string before, string after, bool same = false)
    {
        const string Source = """
            using System; using System.Collections.Generic; using System.Linq;
            class Other { public char Way() => 'x'; }
            interface IGiver { char Give(); }
            class Giver : IGiver { static readonly char first = 'e'; public char Give() => (char)('d' + first); }
            public class Root
            {
                static readonly int[] table = { 1, 2, 3, 4 };
                public virtual int Run() { IGiver giver = new Giver(); return Steps().Select(step => step + 'a').Sum() + giver.Give() + table[1] + "text".Length; }
                IEnumerable<int> Steps() { yield return 'c'; }
            }
            """;
        // Without this, a text not found in Source would leave it unreplaced, and the two keys
        // would be equal for no reason.
        Assert.Contains(before, Source);
        Assert.Equal(same, KeyOf(Source) == KeyOf(Source.Replace(before, after)));
    }

    /// <summary>
    /// The assembly has the same name each time, so the name can't make two keys differ; loaded
    /// from bytes, each is still an assembly of its own.
    /// </summary>
    static string KeyOf(string source)
    {
        using MemoryStream code = new();
        Assert.True(AnalyserTests.Compile("Cairnwake.Trial", source).Emit(code).Success);
        return CodeKey.Of(Assembly.Load(code.ToArray()).GetType("Root")!);
    }

    [Fact]
    public void AFigureBringsItsRigAndEachMistakeIsToldOnce()
    {
        Write("figures/human.figure", "bone root - 0 0\nclip walk 1\n    0.5 root 10");
        Write("figures/idle.figure", "bone root - 0 0");
        // The hero builds on human and plays its walk under the name run, with a length of 0.5
        // instead of 1. Nothing uses idle and it lies outside Character, so it must not get into
        // the bundle.
        Write("figures/Character/hero.figure", "like human\nclip run 0.5 like walk");
        Assert.Empty(Build().Mistakes);
        World world = new();
        using (world.Enter())
        {
            Bundle bundle = world.Assets.OpenBundle("character", Path.Combine(Target, "character"))!;
            Assert.Equal(0.5f, bundle.Load<FigureData>("hero")!.FindClip("run")!.Length);
            Assert.False(bundle.Has<FigureData>("idle"));
            bundle.Close();
        }
        Write("figures/human.figure", "bone root - 0 0\nclip walk 1\n    0.5 rot 10");
        Assert.Equal(["content/figures/human.figure:2: in the clip walk there is no bone rot"], Build().Mistakes);
    }
}
