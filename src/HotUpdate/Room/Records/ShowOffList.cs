using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>What people left at a place of the map.</summary>
public class ShowOffList
{
    public string URL;
    public List<ShowOffInfo> showoff_info;
}
