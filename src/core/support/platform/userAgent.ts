export interface UserAgentFacts {
  name?: string;
  version?: string;
  layout?: string;
  /** The device's model, where the browser tells it. */
  product?: string;
  description: string;
  os: { family?: string; version?: string; text: string };
}

/** The first that fits counts: most browsers also carry the names of those they descend from. */
const browsers: [name: string, pattern: RegExp][] = [
  ["Microsoft Edge", /Edg(?:e|A|iOS)?\/([\d.]+)/],
  ["Opera", /(?:OPR|OPiOS)\/([\d.]+)/],
  ["Samsung Internet", /SamsungBrowser\/([\d.]+)/],
  ["Firefox", /(?:Firefox|FxiOS)\/([\d.]+)/],
  ["Chrome", /(?:Chrome|CriOS)\/([\d.]+)/],
  ["Safari", /Version\/([\d.]+).*Safari/],
  // The web view of an iOS app names no browser, and that of an iPad a Mac.
  ["Safari", /(?:iPhone|iPad|iPod|Macintosh).*AppleWebKit()/],
];

const systems: [family: string, pattern: RegExp][] = [
  ["Android", /Android ?([\d.]*)/],
  ["iOS", /(?:iPhone|iPad|iPod).*? OS ([\d_]+)/],
  ["Windows", /Windows NT ([\d.]+)/],
  ["OS X", /Mac OS X ?([\d_.]*)/],
  ["Chrome OS", /CrOS \S+ ([\d.]+)/],
  ["Linux", /Linux()/],
];

function firstMatch(rows: [string, RegExp][], text: string): [name?: string, version?: string] {
  for (const [name, pattern] of rows) {
    const match = pattern.exec(text);
    if (match) return [name, match[1]?.replaceAll("_", ".") || undefined];
  }
  return [];
}

export function readUserAgent(text: string, touchPoints = 0): UserAgentFacts {
  const [name, version] = firstMatch(browsers, text);
  let [family, osVersion] = firstMatch(systems, text);
  let product =
    /iPhone|iPad|iPod/.exec(text)?.[0] ?? /Android[^;]*; ([^;)]+?)(?: Build|[;)])/.exec(text)?.[1];
  // An iPad asks for desktop pages under the name of a Mac, which has no touch screen.
  if (family === "OS X" && touchPoints > 1) {
    family = "iOS";
    osVersion = version;
    product = "iPad";
  }
  const layout = /Gecko\//.test(text)
    ? "Gecko"
    : /Chrome\//.test(text)
      ? "Blink"
      : /WebKit/.test(text)
        ? "WebKit"
        : undefined;
  const os = [family, osVersion].filter(Boolean).join(" ") || "unknown";
  const browser = [name, version].filter(Boolean).join(" ");
  return {
    name,
    version,
    layout,
    product,
    description: browser && `${browser} on ${product ? `${product} (${os})` : os}`,
    os: { family, version: osVersion, text: os },
  };
}
