// Passes the command line to ServerProgram.Run and exits with the code it returns.
return await Mercavia.Server.ServerProgram.Run(args);
