/** The client looks for the local platform on the ports that it is started on. */
const { PORT = "8080", ASYNC_PORT = "8090" } = process.env;

process.env.LOCAL_REST_HOST ??= `localhost:${PORT}`;
process.env.LOCAL_ASYNC_HOST ??= `localhost:${ASYNC_PORT}`;
