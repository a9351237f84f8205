namespace App.Data.Models;

/// <summary>What is known about the parts an avatar wears.</summary>
public class DressupInfo : DataCloneable;
