namespace App.Data.Models;

/// <summary>An activity chosen on the phone's page.</summary>
public class SelectItem
{
    public string activityId;
}

public class ActivitySelectItem
{
    public class ActiviySelectItemData
    {
        public string Title, Content, Describe, Icon;
    }

    public class LocationInfo
    {
        public string lon, lat, country_code;
    }
}
