type LogLine = { level?: string; text: string };

/** A script's log by lines, each of which begins with its level. */
export const logLines = (log: string): LogLine[] =>
  log.split("\r\n").map((line) => {
    const [prefix, level] = /^(info|debug|error):/.exec(line) ?? [""];
    return { level, text: line.slice(prefix.length) };
  });
