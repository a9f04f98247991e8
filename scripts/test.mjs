/**
 * `npm test`: everything that must hold before a change lands. It runs to the end, so that one run shows all faults.
 * `npm test types lint` runs single steps, by the first words of their names.
 */
import "./ensure.mjs";
import { spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { existsSync, readFileSync, rmSync } from "node:fs";
import { availableParallelism, totalmem } from "node:os";

const find = (...programs) =>
  spawnSync(programs.map((program) => `command -v ${program}`).join(" || "), {
    shell: true,
    encoding: "utf8",
  }).stdout.trim();

const isRoot = process.getuid?.() === 0;
const sudo = isRoot ? "" : "sudo ";
const update = `${sudo}apt-get update -qq`;
const install = `${sudo}apt-get install -y -qq`;

/** Nobody is asked for a password. */
const canInstall = (isRoot || process.env.CI) && find("apt-get");

/**
 * Each with its program and its packages. Without WebKit and Firefox, two tests are left out. A Chromium of one's own
 * can be named with CHROMIUM; its edition without windows takes a quarter less time.
 */
const browsers = [
  ...(process.env.CHROMIUM ? [] : [["Chromium", "chromium-headless-shell", "chromium-headless-shell"]]),
  ["WebKit", "WebKitWebDriver", "--no-install-recommends webkit2gtk-driver xvfb xauth"],
  ["Firefox", "firefox-esr", "--no-install-recommends firefox-esr"],
];
const missingBrowsers = () => browsers.filter(([, program]) => !find(program));

/** On Debian and Ubuntu the system's packages serve. They are installed while the first steps run. */
function startInstalling() {
  const missing = missingBrowsers();
  if (!canInstall || missing.length === 0) return undefined;
  console.log(`Installing ${missing.map(([name]) => name).join(", ")} …`);
  const commands = [update, ...missing.map(([, , packages]) => `${install} ${packages}`)];
  return once(spawn(commands.join("; "), { shell: true, stdio: ["ignore", "ignore", "inherit"] }), "exit");
}

function chooseBrowsers() {
  for (const [name, program] of missingBrowsers()) {
    if (name !== "Chromium") console.log(`There is no ${name} here (${program}): its test is left out.`);
  }
  const findChromium = () => find("chromium-headless-shell", "chromium", "google-chrome");
  process.env.CHROMIUM ||= findChromium();
  if (process.env.CHROMIUM) return;
  console.log("Installing Chromium …");
  if (spawnSync(`${update} && ${install} chromium`, { shell: true, stdio: "inherit" }).status !== 0)
    console.error("There is no Chromium for the browser tests. CHROMIUM=/path/to/it names yours.");
  process.env.CHROMIUM = findChromium() || "/usr/bin/chromium";
}

/** Each process takes up to a gigabyte, and a container may have less. */
const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY);
const processes = (perCore) => Math.ceil(Math.min(availableParallelism() * perCore, memory / 2 ** 30));
/** Late answers leave much time for others. */
const whereAnswersAreLate = processes(1.5);

const unitReport = ".cache/unit-tests.json";
const browserReport = ".cache/browser-tests.json";

const runBrowsers = "npx playwright test --reporter=list,json";
/** Browser tests in which people write, and the shorter ones of the console. Any others run there by hand. */
const writing = `posts chat unsent console console-content console-dashboard console-orgs console-people
  console-resources console-tabs console-testers console-wiki console-workflow`
  .split(/\s+/)
  .map((name) => `e2e/${name}.spec.ts`)
  .join(" ");

const faultsOf = ({ suites = [], specs = [] }) => [
  ...specs.filter(({ ok }) => !ok).map(({ file, line, title }) => `${file}:${line} ${title}`),
  ...suites.flatMap(faultsOf),
];

const readBrowsers = ({ stats, suites, errors }) => ({
  passed: stats.expected + stats.flaky,
  faults: [...suites.flatMap(faultsOf), ...errors.map(({ message }) => message)],
});

const steps = [
  { name: "types", command: "npx tsc -p ." },
  { name: "lint", command: "npx biome ci --diagnostic-level=error ." },
  { name: "imports", command: "npx tsx scripts/imports.ts" },
  { name: "translations", command: "npx tsx scripts/translations.ts" },
  {
    // What other platforms answer, sandbox/traits.ts tells. In the browser all of it comes together.
    name: "unit tests",
    command: `npx vitest run --config vitest.all.ts --maxWorkers=${whereAnswersAreLate} \
      --silent=passed-only --reporter=default --reporter=./scripts/unitReport.ts`,
    report: unitReport,
    read: (report) => report,
  },
  { name: "builds", command: "npx tsx scripts/build.ts" },
  {
    name: "browser tests",
    command: `${runBrowsers} --workers=${processes(1)}`,
    report: browserReport,
    read: readBrowsers,
  },
  {
    name: "browser tests on another platform",
    command: `${runBrowsers} --workers=${whereAnswersAreLate} ${writing}`,
    // Each message takes its time there.
    env: { TRAITS: "all", MESSAGES: "30" },
    report: browserReport,
    read: readBrowsers,
  },
];

/** How many tests of a step passed, and what did not; a step that fails beside its tests counts as one fault. */
function run({ name, command, env: more, report, read }) {
  if (report) rmSync(report, { force: true });
  const env = { ...process.env, ...more, PLAYWRIGHT_JSON_OUTPUT_NAME: browserReport };
  const { status } = spawnSync(command, { shell: true, stdio: "inherit", env });
  const { passed, faults } =
    report && existsSync(report) ? read(JSON.parse(readFileSync(report, "utf8"))) : { passed: 0, faults: [] };
  return { passed, faults: status !== 0 && faults.length === 0 ? [name] : faults };
}

const wanted = process.argv.slice(2);
const chosen = steps.filter(({ name }) => wanted.length === 0 || wanted.includes(name.split(" ")[0]));
const unknown = wanted.filter((word) => !steps.some(({ name }) => name.split(" ")[0] === word));
if (unknown.length > 0) {
  console.error(`No step begins with ${unknown.join(", ")}: ${steps.map(({ name }) => name).join(", ")}`);
  process.exit(1);
}

const isBrowserStep = ({ name }) => name.startsWith("browser tests");
const installed = chosen.some(isBrowserStep) ? startInstalling() : undefined;
// Whoever is asked for a password is still there now.
if (chosen.some(isBrowserStep) && !installed) chooseBrowsers();
const results = [];
for (const [index, step] of chosen.entries()) {
  console.log(`\n— ${step.name} (${index + 1} of ${chosen.length})`);
  const start = performance.now();
  if (installed && step === chosen.find(isBrowserStep)) {
    await installed;
    chooseBrowsers();
  }
  const outcome = run(step);
  results.push({ name: step.name, ...outcome, seconds: Math.round((performance.now() - start) / 1000) });
}

const faults = results.flatMap((result) => result.faults);
const passed = results.reduce((total, result) => total + result.passed, 0);
console.log(`\nSeconds: ${results.map(({ name, seconds }) => `${name} ${seconds}`).join(", ")}`);
if (faults.length > 0) console.log(`\nNot in order:\n${faults.map((fault) => `  ${fault}`).join("\n")}`);
console.log(`\n${passed} passed, ${faults.length} failed`);
process.exitCode = faults.length > 0 ? 1 : 0;
