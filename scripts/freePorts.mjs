/** Says that a port is taken before anybody waits for a build. */
import { createServer } from "node:net";

for (const port of [process.env.PORT ?? "8080", process.env.ASYNC_PORT ?? "8090"]) {
  const server = createServer();
  await new Promise((resolve) => server.once("error", fail).listen(Number(port), resolve));
  await new Promise((resolve) => server.close(resolve));

  function fail({ code, message }) {
    console.error(code === "EADDRINUSE" ? `\nPort ${port} is in use.` : `\nPort ${port}: ${message}`);
    console.error("PORT and ASYNC_PORT choose others, for example:\n  PORT=8180 ASYNC_PORT=8190 npm start\n");
    process.exit(1);
  }
}
