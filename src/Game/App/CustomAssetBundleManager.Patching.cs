/*
 * Brings the bundles on disk in line with the content endpoint's list. ReadCDNPatchInfo fills
 * m_PatchFileCheckDic from that list. CheckAndDownload_C then reads what TQPatchManager knows of
 * installed packs and earlier downloads, fetches each bundle that neither has, and goes on to open
 * the bundles and parse the tables. Init has to run before that, since it creates the
 * TQPatchManager. Dialog buttons answer only by setting IsPatchWait or ReDownloadFlag, which the
 * waiting steps poll once a frame.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Cairnwake.Game;

/// <summary>The patching half: compares what is there with the content endpoint's list and downloads the difference.</summary>
public sealed partial class CustomAssetBundleManager
{
    public const string PATCH_INFO_NAME = "patchinfo";
    public const int MB = 1048576;
    public const double BYTE_TO_MB_VALUE = 1048576.0;

    static readonly PerWorld<string> url = new(() => "");

    /// <summary>
    /// Bundle name to the hash and size that the endpoint lists. Init leaves it alone, so a later
    /// visit of the title finds it filled and ReadCDNPatchInfo asks no more.
    /// </summary>
    readonly Dictionary<string, TQPatchInfo> m_PatchFileCheckDic = [];
    TQPatchManager m_PatchInfo = null!;

    // What the download that runs shows its progress with.
    UI_Title? titleUI;
    /// <summary>
    /// Both in bytes: what the bundles before the running one add up to, and the sum of all that
    /// are missing.
    /// </summary>
    double currentDownloadSize, allContentSize;

    /// <summary>The content endpoint's base address, a setting.</summary>
    public static string URL { get => url.Value; set => url.Value = value; }

    /// <summary>The player agreed to the download.</summary>
    public bool IsPatchWait;

    /// <summary>The player pressed the retry button.</summary>
    public bool ReDownloadFlag { get; set; }

    /// <summary>
    /// Ends in exactly one slash whether or not the setting has one, so a file's name can be
    /// appended directly.
    /// </summary>
    string ContentAddress => $"{URL.TrimEnd('/')}/{UtilFunc.GetPlatformName()}/{World.Device.Version}/";

    /// <summary>The bundles that were installed with the program lie beside it, the others where they were downloaded to.</summary>
    string PackFolder => Path.Combine(World.Device.ProgramFolder, "AssetBundles");

    /// <summary>
    /// The pack counts only while its hash and size equal the listed ones; an outdated pack, or a
    /// name that is not listed, leads to the download folder. Before ReadAssetInfo has run no pack
    /// is known, so the answer is the download folder too.
    /// </summary>
    string FileOf(string bundleName) =>
        m_PatchFileCheckDic.TryGetValue(bundleName, out TQPatchInfo? info) && m_PatchInfo.ContainsInternal(bundleName, info)
            ? Path.Combine(PackFolder, bundleName)
            : UtilFunc.PathForDocumentsFile(bundleName);

    /// <summary>For each visit of the title.</summary>
    public override void Init()
    {
        // The new manager starts with empty lists, and consent from an earlier visit must not
        // start a download in this one.
        m_PatchInfo = new TQPatchManager(UtilFunc.PathForDocumentsFile(""), PackFolder);
        IsPatchWait = false;
    }

    /// <summary>The mark of the tables, as the patch list has it.</summary>
    public string MarkOfTables => m_PatchFileCheckDic.TryGetValue(XML_BUNDLE_NAME, out TQPatchInfo? info) ? $"{info.Hash}" : "";

    /// <summary>Reads the patch list once a run; it also names the game servers.</summary>
    public Steps ReadCDNPatchInfo()
    {
        yield return Wait.Frame;
        bool isRead = m_PatchFileCheckDic.Count > 0;
        while (!isRead)
        {
            ReDownloadFlag = false;
            WebCall call = World.Web.Get(ContentAddress + PATCH_INFO_NAME);
            while (!call.IsOver)
                yield return Wait.Game(0.1f);
            // An answer that arrives but has a line cut short is treated like a failed request:
            // both lead to the retry dialog.
            isRead = call.IsSuccess && ReadList(call.Text);
            call.Release();
            if (!isRead)
                yield return Run(AskForRetry());
        }
    }

    /// <summary>Takes every good line; false when a line of a server or of a new bundle is cut short.</summary>
    bool ReadList(string text)
    {
        foreach (string line in text.ReplaceLineEndings("\n").Split('\n'))
        {
            // Spaces are dropped everywhere, so "town; 12; 300" gives town, 12 and 300. An empty
            // line gives one empty field and is skipped.
            string[] fields = line.Replace(" ", "").Split(';');
            if (fields[0].Length == 0 && fields.Length == 1)
                continue;
            bool isServer = fields[0].StartsWith("koreaServerURL", StringComparison.Ordinal) || fields[0].StartsWith("globalServerURL", StringComparison.Ordinal);
            // After a failed reading the lines already taken stay, and the retry starts from the
            // top. Skipping known names keeps Add from throwing on them; it also means that the
            // first line of a bundle wins.
            if (!isServer && m_PatchFileCheckDic.ContainsKey(fields[0]))
                continue;
            // A server's line needs a name and an address, a bundle's a name, hash and size.
            // Further fields are ignored.
            if (fields.Length < (isServer ? 2 : 3))
            {
                World.Log.Warning($"The patch list has a line that is cut short: {line}");
                return false;
            }
            if (fields[0].StartsWith("koreaServerURL", StringComparison.Ordinal))
                PacketManager.KoreaServerURL = fields[1];
            else if (isServer)
                PacketManager.GlobalServerURL = fields[1];
            else if (!IsPlainName(fields[0]))
                World.Log.Warning($"The patch list names a bundle that cannot be one: {fields[0]}");
            else if (TryInfo(fields[1], fields[2]) is { } info)
                m_PatchFileCheckDic.Add(fields[0], info);
        }
        return true;
    }

    /// <summary>A bundle's name becomes a file's name, so it must not lead anywhere else or onto the record.</summary>
    static bool IsPlainName(string name) => Regex.IsMatch(name, "^[a-z0-9_-]+$") && name != PATCH_INFO_NAME;

    /// <summary>
    /// Accepts plain digits with an optional sign, whatever the device's language: "-12" and "300"
    /// pass, while "3,000", "1.5" or a hash beyond the range of int give null. Callers drop such a
    /// line without failing.
    /// </summary>
    static TQPatchInfo? TryInfo(string hash, string size) =>
        int.TryParse(hash, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int ownHash)
        && long.TryParse(size, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long ownSize)
            ? new TQPatchInfo(ownHash, ownSize)
            : null;

    /// <summary>Ends with the title's screen, so that two never write the same files.</summary>
    public Routine CheckAndDownload(UI_Title titleUI) => World.Routines.Run(CheckAndDownload_C(titleUI), titleUI.Object);

    /// <summary>Finds what is missing, asks, downloads it, opens all bundles and reads all tables.</summary>
    public Steps CheckAndDownload_C(UI_Title titleUI)
    {
        // Both lists must be read before the loop, as ContainsInternal and IsCached compare with
        // what they loaded.
        m_PatchInfo.ReadAssetInfo();
        m_PatchInfo.ReadPatchInfo();
        ReDownloadFlag = false;
        List<string> missing = [];
        int checkedCount = 0;
        foreach ((string name, TQPatchInfo info) in m_PatchFileCheckDic)
        {
            // Counts bundles, not bytes: of three, the steps are 33, 67 and 100.
            titleUI.SetPercent((int)Math.Round(++checkedCount * 100.0 / m_PatchFileCheckDic.Count));
            // IsCached may have to sign a whole file, so a frame passes after each bundle that is
            // found and the screen can keep up.
            if (m_PatchInfo.ContainsInternal(name, info) || m_PatchInfo.IsCached(name, info))
                yield return Wait.Frame;
            else
                missing.Add(name);
        }
        yield return Wait.Game(0.1f);
        if (missing.Count > 0)
        {
            long total = missing.Sum(name => m_PatchFileCheckDic[name].Size);
            // Comes back only once the download may begin; with too little space it never does.
            yield return Run(AskForDownload(total));
            double downloaded = 0;
            SettingDownloadText(titleUI, 0, total / BYTE_TO_MB_VALUE);
            foreach (string name in missing)
            {
                // One bundle at a time, because the progress fields hold a single download. With 2
                // MB and 6 MB missing, the second one starts at 2 of 8 MB, or 25 percent.
                yield return World.Routines.Run(DownLoadAssetBundle(titleUI, name, downloaded, total), titleUI.Object);
                downloaded += m_PatchFileCheckDic[name].Size;
            }
        }
        yield return Wait.Game(0.1f);
        titleUI.SetStatus(TextManager.Instance.GetClientInternalText("CODE_21"));
        yield return Run(LoadAssetBundle());
        yield return Wait.Frame;
        if (!AllScriptParse())
            yield return Run(StopHere("CODE_17"));
        yield return Wait.Game(1.5f);
    }

    Steps AskForDownload(long total)
    {
        // Whole megabytes plus one, so a part of a megabyte is covered: 5.5 MB gives 6, and so
        // does exactly 5 MB. Free space is compared in the same unit with 10 to spare, so 6 needs
        // at least 16.
        long needed = total / MB + 1, free = UtilFunc.GetFreeDiskSpace();
        World.Log.Info($"allContentsLengthMB - {needed} ,availableDiskSpace - {free}");
        if (free < needed + 10)
            yield return Run(StopHere("CODE_18", 2 * needed));
        // Local services skip the question, but not the check for space above.
        if (Services.Current.IsLocal)
            yield break;
        UIDialog dialog = Notice("CODE_19", UIDialog.eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.ePATCH_DOWNLOAD, "CODE_3", needed);
        // The no button has to leave the program: if it merely closed the dialog, the loop below
        // would wait with nothing left to press. The back key cannot close it either, as
        // DialogManager.IsReturnAble refuses for this question.
        dialog.btnNo.btnType = UIDialogBtn.eBTN_TYPE.eEXIT;
        dialog.SetNoText(TextManager.Instance.GetClientInternalText("CODE_8"));
        while (!IsPatchWait)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Repeats until the bundle is stored, each time with a new request for the whole file. The
    /// parameters are copied into the fields of the same names because OnDownloadProgress is given
    /// only the call.
    /// </summary>
    public Steps DownLoadAssetBundle(UI_Title titleUI, string value, double currentDownloadSize, double allContentSize)
    {
        while (true)
        {
            (this.titleUI, this.currentDownloadSize, this.allContentSize) = (titleUI, currentDownloadSize, allContentSize);
            ReDownloadFlag = false;
            WebCall call = World.Web.Get(ContentAddress + value);
            call.Progress += OnDownloadProgress;
            try
            {
                while (!call.IsOver)
                    yield return Wait.Frame;
                if (call.IsSuccess)
                {
                    // A failed write is not retried like a failed request: StopHere never returns,
                    // so the routine stays there.
                    if (!Store(value, call))
                        yield return Run(StopHere("CODE_17"));
                    yield break;
                }
            }
            finally
            {
                call.Release(); // also when the title is left meanwhile
                this.titleUI = null;
            }
            // Reached only after a failed request, when the finally block has already released the
            // call; the next round sets titleUI again.
            yield return Wait.Game(0.1f);
            yield return Run(AskForRetry());
        }
    }

    /// <summary>
    /// The file is saved before its record, so a stop in between leaves a file that IsCached does
    /// not accept, and it is fetched again. The record takes the listed hash but the length found
    /// on disk; if that differs from the listed size, the bundle counts as missing at the next
    /// check.
    /// </summary>
    bool Store(string name, WebCall call)
    {
        try
        {
            string file = UtilFunc.PathForDocumentsFile(name);
            call.Save(file);
            return m_PatchInfo.WritePatchInfo(name, m_PatchFileCheckDic[name].Hash, new FileInfo(file).Length);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error("Failed file writing - " + e.Message);
            return false;
        }
    }

    /// <summary>
    /// Relies on titleUI, which is set before the handler is attached and cleared only after the
    /// call is released.
    /// </summary>
    public void OnDownloadProgress(WebCall request) =>
        SettingDownloadText(titleUI!, (currentDownloadSize + request.Received) / BYTE_TO_MB_VALUE, allContentSize / BYTE_TO_MB_VALUE);

    public static void SettingDownloadText(UI_Title titleUI, double currentSize, double maxSize)
    {
        // Nothing to load counts as finished, which also avoids dividing by zero. The cap is for
        // bundles that turn out larger than listed. With 5 of 8 MB the value is 62.5, which rounds
        // to the even 62.
        titleUI.SetPercent(maxSize <= 0 ? 100 : Math.Min(100, (int)Math.Round(currentSize / maxSize * 100)));
        titleUI.SetStatus(UtilFunc.Fill(TextManager.Instance.GetClientInternalText("CODE_22"), Math.Round(currentSize, 1), Math.Round(maxSize, 1)));
    }

    /// <summary>
    /// Waits for DownloadAgain to set the flag, then clears it so that one press allows one retry.
    /// The back key cannot close this dialog.
    /// </summary>
    Steps AskForRetry()
    {
        Notice("CODE_4", UIDialog.eDIALOG_TYPE.eNOTICE, UIDialogBtn.eBTN_TYPE.eRE_DOWNLOAD, "CODE_6");
        while (!ReDownloadFlag)
            yield return Wait.Frame;
        ReDownloadFlag = false;
    }

    /// <summary>Tells why it cannot go on; the one button ends the program.</summary>
    Steps StopHere(string text, params object[] values)
    {
        Notice(text, UIDialog.eDIALOG_TYPE.eNOTICE, UIDialogBtn.eBTN_TYPE.eEXIT, "CODE_3", values);
        // Never ends, and callers depend on that: whatever follows their wait for this is not
        // reached.
        while (true)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Creating a dialog destroys the one that is open, so this replaces an earlier notice. The
    /// dialog is returned for callers that still have to set its no button.
    /// </summary>
    static UIDialog Notice(string text, UIDialog.eDIALOG_TYPE kind, UIDialogBtn.eBTN_TYPE button, string buttonText, params object[] values)
    {
        TextManager texts = TextManager.Instance;
        UIDialog dialog = DialogManager.Instance.CreateDialog(texts.GetClientInternalText("CODE_1"), UtilFunc.Fill(texts.GetClientInternalText(text), values), kind, button, true);
        dialog.SetYesText(texts.GetClientInternalText(buttonText));
        return dialog;
    }

    /// <summary>What a bundle's file has to be.</summary>
    public sealed record TQPatchInfo(int Hash, long Size);

    /// <summary>
    /// Only sets the flag; AskForDownload notices it on a later frame and lets the download begin.
    /// </summary>
    [DialogChoice(UIDialogBtn.eBTN_TYPE.ePATCH_DOWNLOAD)]
    static void Download(UIDialogBtn asked) => Instance.IsPatchWait = true;

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRE_DOWNLOAD)]
    static void DownloadAgain(UIDialogBtn asked) => Instance.ReDownloadFlag = true;

    /// <summary>Knows which bundles were installed with the program and which were downloaded. Both lists have a line a bundle: name;hash;size.</summary>
    public sealed class TQPatchManager(string folder, string packFolder)
    {
        /// <summary>
        /// Differs from PATCH_INFO_NAME in case alone. IsPlainName bars the lower-case form, so no
        /// bundle can overwrite the record even where file names ignore case.
        /// </summary>
        public const string PATCH_INFO_FILE_NAME = "patchInfo";
        public const char SEPARATOR_CHAR = ';';

        readonly Dictionary<string, TQPatchInfo> m_InternalAssetInfoDic = [];
        readonly Dictionary<string, TQPatchInfo> m_PatchInfoDic = [];

        string Record => Path.Combine(folder, PATCH_INFO_FILE_NAME);

        /// <summary>Takes the packs that are really there; no list means none.</summary>
        public void ReadAssetInfo()
        {
            string list = Path.Combine(packFolder, PATCH_INFO_FILE_NAME + UtilFunc.GetPlatformName());
            Read(m_InternalAssetInfoDic, File.Exists(list) ? File.ReadAllLines(list) : []);
            // Loops over a copy, since entries are removed on the way. Because each pack is
            // verified here, ContainsInternal needs no look at the disk.
            foreach ((string name, TQPatchInfo info) in m_InternalAssetInfoDic.ToArray())
                if (!IsWhole(Path.Combine(packFolder, name), info))
                    m_InternalAssetInfoDic.Remove(name);
        }

        /// <summary>
        /// Without a record the list is emptied, so every bundle that is not an installed pack
        /// counts as missing. The result only tells whether a record was there.
        /// </summary>
        public bool ReadPatchInfo()
        {
            bool there = File.Exists(Record);
            Read(m_PatchInfoDic, there ? File.ReadAllLines(Record) : []);
            return there;
        }

        /// <summary>
        /// The record is compared first, so a file is signed only when its entry has the listed
        /// hash and size. An unknown name gives null, which equals no listed info.
        /// </summary>
        public bool IsCached(string bundleName, TQPatchInfo info) =>
            m_PatchInfoDic.GetValueOrDefault(bundleName) == info && IsWhole(Path.Combine(folder, bundleName), info);

        /// <summary>A record outlives the file that it is about: what was damaged, swapped or taken away is fetched again.</summary>
        static bool IsWhole(string file, TQPatchInfo info)
        {
            try
            {
                // Existence and length are cheap and come first; the signature is computed only
                // when both fit. A file that cannot be read counts as not whole.
                return new FileInfo(file) is { Exists: true } there && there.Length == info.Size && SafeFile.Sign(file) == info.Hash;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return false;
            }
        }

        public bool ContainsInternal(string bundleName, TQPatchInfo info) => m_InternalAssetInfoDic.GetValueOrDefault(bundleName) == info;

        /// <summary>Records a bundle that was downloaded, at the end; the record is replaced in one step.</summary>
        public bool WritePatchInfo(string bundleName, int hash, long fileLength)
        {
            if (!File.Exists(Path.Combine(folder, bundleName)))
                return false;
            using IDisposable? _ = SafeFile.Lock(Record);
            // The bundle's old line is left out and the new one appended, so it has one line: with
            // "a;1;10" and "b;2;20", writing a as 3 and 30 leaves "b;2;20" and "a;3;30". Only the
            // file changes; m_PatchInfoDic keeps its old entries until ReadPatchInfo runs again.
            IEnumerable<string> others = File.Exists(Record) ? File.ReadAllLines(Record).Where(line => line.Split(SEPARATOR_CHAR)[0] != bundleName) : [];
            SafeFile.Replace(Record, Encoding.UTF8.GetBytes(string.Concat(others.Append(CreateInfoString(bundleName, hash, fileLength)).Select(line => line + "\n"))));
            return true;
        }

        /// <summary>
        /// Culture-independent, because TryInfo reads it back that way: town, -12 and 300 give
        /// "town;-12;300".
        /// </summary>
        public static string CreateInfoString(string bundleName, int hashcode, long fileLength) =>
            string.Create(CultureInfo.InvariantCulture, $"{bundleName}{SEPARATOR_CHAR}{hashcode}{SEPARATOR_CHAR}{fileLength}");

        /// <summary>
        /// Clears first, so reading again does not mix old entries with new. Lines without exactly
        /// three fields or with bad numbers are dropped, and of two lines for one bundle the first
        /// counts.
        /// </summary>
        static void Read(Dictionary<string, TQPatchInfo> into, IEnumerable<string> lines)
        {
            into.Clear();
            foreach (string line in lines)
            {
                string[] fields = line.Split(SEPARATOR_CHAR);
                if (fields.Length == 3 && fields[0].Length > 0 && TryInfo(fields[1], fields[2]) is { } info)
                    into.TryAdd(fields[0], info);
            }
        }
    }
}
