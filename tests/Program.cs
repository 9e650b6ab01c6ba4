/*
 * Hands the arguments after a leading "fly" to FlyCommand, and any other command line whole to
 * xUnit's console runner.
 */
using Tests.Flights;
using Xunit.Runner.InProc.SystemConsole;

return args is ["fly", .. var rest] ? FlyCommand.Run(rest) : ConsoleRunner.Run(args).GetAwaiter().GetResult();
