/*
 * Mirrors the host's configuration as a tree with a global and a regional branch, next to records
 * for the device and the environment. UnityInitModel reads the three from one JSON text and passes
 * them to GlobalModel, which matches quality_settings against the names in DeviceData. The
 * properties have no initialisers, so a branch that isn't supplied is null and a reader has to
 * check each step down.
 */
using System.Collections.Generic;

// The host's configuration. The program itself reads its quality settings only.
namespace App.Data.Models;

public class GlobalAllData
{
    public GlobalData global { get; set; }
    public Region region { get; set; }
}

public class GlobalData
{
    public Svc_domains svc_domains { get; set; }
    public List<string> global_path_list { get; set; }
    public Logreceiver_domains logreceiver_domains { get; set; }
    public int space_once_user_count { get; set; }
    public string safe_mode { get; set; }
    /// <summary>
    /// Order counts: GlobalModel walks from the front and stops at the first entry for the device,
    /// so presets belong before device entries.
    /// </summary>
    public List<DynamicQualitySettings> quality_settings { get; set; }
    public long systime { get; set; }
}

public class Svc_domains
{
    public string global { get; set; }
    public string kr { get; set; }
}

public class Logreceiver_domains
{
    public string global { get; set; }
    public string kr { get; set; }
}

public class Region
{
    public Kr kr { get; set; }
}

public class Kr
{
    public Switches switches { get; set; }
    public string ry_nav_url { get; set; }
    public int ry_ispublic { get; set; }
    public string password_identifier { get; set; }
    public string invite_code_identify { get; set; }
    public Im_push_text im_push_text { get; set; }
    public Destroy destroy { get; set; }
    public Report report { get; set; }
    public Feedback feedback { get; set; }
    public User_report user_report { get; set; }
}

public class Switches
{
    public string data_alert { get; set; }
    public string can_update_location { get; set; }
    public string im_switch_on { get; set; }
}

public class Im_push_text
{
    public En1 en { get; set; }
    public Ko1 ko { get; set; }
}

public class En1
{
    public string hqvoice { get; set; }
    public string image { get; set; }
    public string whats_up { get; set; }
    public string tap_to_view { get; set; }
    public string typing { get; set; }
    public string talking { get; set; }
    public string shooting { get; set; }
    public string selecting_photos { get; set; }
    public string shared_wonderful_moment { get; set; }
}

/// <summary>
/// Has the same texts as En1, by inheritance, so a text added there appears for both languages.
/// </summary>
public class Ko1 : En1;

public class Destroy
{
    public List<Ko2> ko { get; set; }
    public List<En2> en { get; set; }
}

public class Report
{
    public List<Ko2> ko { get; set; }
    public List<En2> en { get; set; }
}

public class Feedback
{
    public List<Ko3> ko { get; set; }
    public List<En3> en { get; set; }
}

public class User_report
{
    public List<Ko3> ko { get; set; }
    public List<En3> en { get; set; }
}

public class En2
{
    public string id { get; set; }
    public string reason { get; set; }
}

/// <summary>
/// Inherits id and reason; a member added to En2 also reaches Ko2, En3 and Ko3.
/// </summary>
public class Ko2 : En2;

public class En3 : En2
{
    public string content { get; set; }
}

public class Ko3 : En3;

/// <summary>
/// The numeric initialisers give a usable screen before real values arrive, so a reader doesn't
/// meet a zero size or density.
/// </summary>
public class DeviceData
{
    /// <summary>
    /// Compared exactly, case included, with the deviceModel of a quality entry; deviceModelAlias
    /// is compared with the entry's alias. One match is enough, and an empty name matches nothing.
    /// </summary>
    public string deviceModel;
    public string deviceModelAlias;
    public float scaleFactor = 3;
    public bool IsIphoneXSeries;
    public float density = 3;
    public float density_value_52 = 3;
    public float screenWidth = 1080;
    public float screenHeight = 1920;
    public float realScreenHeight = 1920;
}

public class EnvData
{
    /// <summary>
    /// GlobalModel.GetServerEnv answers from the stored preference of this name, not from this
    /// field.
    /// </summary>
    public string serverEnv;
}
