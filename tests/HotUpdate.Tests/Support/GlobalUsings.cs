global using App.Data.Models;
global using Engine;
global using framework.common;
global using framework.resourcemgr;
global using KivoroFramework;
global using KivoroFramework.TaskControl;
global using Xunit;
