using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace App.Data.Models;

/// <summary>An outfit: clothes by status, face parts, stickers, colours.</summary>
public class Equipments
{
    public Dictionary<string, JObject> dress = [];
    public List<string> facial = [];
    public List<string> sticker = [];
    public List<JObject> color_info = [];
    public List<JObject> clolor_shade_info = [];
    public int qv_model;
}
