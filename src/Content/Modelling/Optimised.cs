using System.Diagnostics;

// Modelling takes three times as long without this in debug builds.
[assembly: Debuggable(DebuggableAttribute.DebuggingModes.IgnoreSymbolStoreSequencePoints)]
