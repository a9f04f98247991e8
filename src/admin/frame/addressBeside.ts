/** The address of another page of the console. It keeps its org, also where that isn't the session's. */
export const addressBeside = (pathname: string, target: string): string =>
  pathname.replace(/[^/]*\/?$/, target);
