/** The bundler lists whose scripts a build holds, with the license files that it finds. */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";

/** Whose style sheets, fonts and icons the build holds; those of scripts name themselves. */
const styles = ["@fontsource/lato", "@fontsource/pt-sans", "@fortawesome/fontawesome-free", "bootstrap"];

function licenseOf(name: string): string {
  const folder = `node_modules/${name}`;
  const license = readdirSync(folder).find((entry) => /^licen[sc]e/i.test(entry));
  if (!license) throw new Error(`${name} has no license file`);
  return readFileSync(`${folder}/${license}`, "utf8");
}

/** Some packages only name their license. */
function mitLicense(name: string): string {
  const { author } = JSON.parse(readFileSync(`node_modules/${name}/package.json`, "utf8"));
  const terms = licenseOf("react").replace(/^.*?(?=Permission is)/s, "");
  return `MIT License\n\nCopyright (c) ${author?.name ?? author ?? `the authors of ${name}`}\n\n${terms}`;
}

export function completeLicenses(file: string): void {
  const scripts = readFileSync(file, "utf8");
  const all = scripts + styles.map((name) => `\n## ${name}\n\n${licenseOf(name)}`).join("");
  const withoutText = /(?<=\n## (\S+) - \S+ \(MIT\)\n)(?=\n## )/g;
  writeFileSync(
    file,
    all.replace(withoutText, (_, name) => `\n${mitLicense(name)}`),
  );
}
