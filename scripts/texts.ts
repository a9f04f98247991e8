/**
 * `npx tsx scripts/texts.ts > texts.json` writes down the texts that have no id, and for each language those that it
 * lacks. `npx tsx scripts/texts.ts texts.json` takes them back translated, and files them in `locales/own/`.
 */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { type ESTree, parseSync, Visitor } from "vite";

type Texts = Record<string, string>;
type Place = { start: number };
type Member = [name: string, value: ESTree.Node | null];

const idNames = ["id", "resource", "messageId", "label"];
const textNames = [
  "defaultMessage",
  "text",
  "title",
  "label",
  "caption",
  "placeholder",
  "aria-label",
  "message",
];

const isId = (text: string): boolean => /\w[.-]\w/.test(text) && !/\s/.test(text);

/** Words, as opposed to signs and names in code. Keys are called as they are labelled. */
const isProse = (text: string): boolean =>
  /\b[A-Z][a-z]+\b|[a-z]{2} [a-z]/.test(text) && !/^(Enter|Shift|Lorem)$/.test(text);

const mayBeEnglish = (file: string): boolean =>
  // Samples on the page /test, and stand-ins.
  /Gallery|Trial|Kinds\.|Simulated/.test(file) ||
  // Shown by ids that are made of the other fields.
  /RouteTables|DefaultMenus|searchFilters/.test(file) ||
  // Names of products and files, and what only the log shows.
  /(BrandConfig|FileDownloader|Platform|SyntaxError)\.ts/.test(file) ||
  // The language may be what failed.
  file.endsWith("AppErrorBoundary.tsx");

/** Functions return queries and names as well: a text for people begins as a sentence does. */
const isReturnedProse = (text: string): boolean => /^[A-Z][a-z]+\b/.test(text);

/** The console's pages and forms are data, and English in every language. */
const isConsole = (file: string): boolean => /^(admin|authoring)\//.test(file);

/** What is written out in an expression, in both branches of a condition. */
function textsIn(node?: ESTree.Node | null): string[] {
  switch (node?.type) {
    case "Literal":
    case "JSXText":
      return typeof node.value === "string" ? [node.value.trim()] : [];
    case "TemplateLiteral":
      return [node.quasis.map(({ value }) => value.cooked).join("…")];
    case "JSXExpressionContainer":
      return textsIn(node.expression);
    case "ConditionalExpression":
      return [node.consequent, node.alternate].flatMap(textsIn);
    case "LogicalExpression":
      return [node.left, node.right].flatMap(textsIn);
    default:
      return [];
  }
}

/** The English texts in the code: those beside an id, and the places of those without. */
export function readTexts() {
  const named = new Map<string, string>();
  const plain: string[] = [];

  for (const file of readdirSync("src", { recursive: true, encoding: "utf8" })) {
    if (!/(?<!\.test|\.d)\.tsx?$/.test(file)) continue;
    const source = readFileSync(join("src", file), "utf8");

    const complain = (texts: string[], { start }: Place) => {
      if (mayBeEnglish(file)) return;
      const line = source.slice(0, start).split("\n").length;
      plain.push(...texts.filter(isProse).map((text) => `src/${file}:${line} ${text}`));
    };

    /** Reads what stands together: the attributes of an element, or the properties of an object. */
    const read = (members: Member[], place: Place, isData = false) => {
      const fields = new Map(members.map(([name, value]) => [name, textsIn(value)]));
      const isMessage = fields.has("defaultMessage");
      const idName = idNames.find((name) => fields.get(name)?.length);
      const textName = textNames.find((name) => name !== idName && fields.get(name)?.length);
      const ids = fields.get(idName ?? "") ?? [];
      const texts = fields.get(textName ?? "") ?? [];
      if (texts.length > 0 && ids.length === texts.length && (isMessage || ids.every(isId)))
        for (const [at, id] of ids.entries()) named.set(id, texts[at]!);
      else if (!(isMessage && fields.has("id")) && !(isData && isConsole(file)))
        complain(
          textNames.flatMap((name) => fields.get(name) ?? []),
          place,
        );
    };

    const readReturned = (node: ESTree.Node | null, place: Place) =>
      isConsole(file) || complain(textsIn(node).filter(isReturnedProse), place);

    const readChildren = (node: ESTree.JSXElement | ESTree.JSXFragment) =>
      complain(node.children.flatMap(textsIn), node);

    new Visitor({
      JSXElement: readChildren,
      JSXFragment: readChildren,
      JSXOpeningElement: (node) => {
        const attributes = node.attributes.filter((each) => each.type === "JSXAttribute");
        read(
          attributes.map(({ name, value }) => [String(name.name), value]),
          node,
        );
      },
      ObjectExpression: (node) => {
        const properties = node.properties.filter((each) => each.type === "Property");
        read(
          properties.map(({ key, value }) => [source.slice(key.start, key.end), value]),
          node,
          true,
        );
      },
      ReturnStatement: (node) => readReturned(node.argument, node),
      ArrowFunctionExpression: (node) => readReturned(node.body, node),
      CallExpression: ({ callee, arguments: [first, second], start }) => {
        const called = source.slice(callee.start, callee.end);
        if (called === "say")
          read(
            [
              ["id", first!],
              ["defaultMessage", second!],
            ],
            { start },
          );
        if (/\b(alert|confirm)$/.test(called)) complain(textsIn(first), { start });
      },
    }).visit(parseSync(file, source).program);
  }
  return { named: Object.fromEntries(named), plain };
}

const catalogue = (path: string): Texts => JSON.parse(readFileSync(`src/locales/${path}.json`, "utf8"));

/** The languages that lack a text, with the English of what they lack. */
export function missingTexts(named: Record<string, string>) {
  const texts = Object.entries({ ...named, ...catalogue("en") });
  const languages = readdirSync("src/locales/own").map((file) => file.replace(".json", ""));
  const missing = languages.map((code) => {
    const known = { ...catalogue(code), ...catalogue(`own/${code}`) };
    return [code, Object.fromEntries(texts.filter(([id]) => !(id in known)))] as const;
  });
  return Object.fromEntries(missing.filter(([, lacks]) => Object.keys(lacks).length > 0));
}

function fileTranslated(translated: Record<string, Texts>): void {
  const languages = readdirSync("src/locales/own").map((name) => name.replace(".json", ""));
  for (const [code, texts] of Object.entries(translated)) {
    if (!languages.includes(code)) throw new Error(`There is no language "${code}"`);
    const all = Object.entries({ ...catalogue(`own/${code}`), ...texts }).sort(([a], [b]) =>
      a < b ? -1 : 1,
    );
    writeFileSync(`src/locales/own/${code}.json`, `${JSON.stringify(Object.fromEntries(all), null, 2)}\n`);
    console.log(`${code}: ${Object.keys(texts).length} texts`);
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? "").href) {
  const [, , translated] = process.argv;
  const key = "without an id";
  if (translated) {
    const { [key]: _, ...texts } = JSON.parse(readFileSync(translated, "utf8"));
    fileTranslated(texts);
  } else {
    const { named, plain } = readTexts();
    console.log(JSON.stringify({ [key]: plain, ...missingTexts(named) }, null, 2));
  }
}
