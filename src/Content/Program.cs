using System;
using Content;
using Content.Build;

// content [build [--out DIR]]      makes everything that the program loads
return args is [] or ["build", ..] ? ContentBuild.Run(args) : Commands.Run(args);
