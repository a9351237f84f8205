// Hands the arguments to Commands.Run, whose result becomes the exit code.
return Content.Commands.Run(args);
