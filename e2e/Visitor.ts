import { readFileSync, writeFileSync } from "node:fs";
import { test } from "@playwright/test";
import { type Driver, eventually } from "./engines";

/** How a driver names an element of the page. */
const elementKey = "element-6066-11e4-a52e-4f735466cecf";
type Found = { [elementKey]: string };

type Library = { TestingLibraryDom: typeof import("@testing-library/dom") };
const library = readFileSync(
  "node_modules/@testing-library/dom/dist/@testing-library/dom.umd.min.js",
  "utf8",
);

async function standsStill(element: Element): Promise<void> {
  const place = () => JSON.stringify(element.getBoundingClientRect());
  for (let before = ""; before !== place(); await new Promise((resolve) => setTimeout(resolve, 50)))
    before = place();
}

/** Somebody who uses a browser that Playwright can't lead. They find things by role and name, and wait for them. */
export class Visitor {
  constructor(private readonly driver: Driver) {}

  async open(address: string, size: { width: number; height: number }): Promise<void> {
    await this.driver.send("SetTimeouts", { script: 30_000 });
    await this.driver.send("SetWindowRect", size);
    await this.goTo(address);
  }

  goTo = (address: string) => this.driver.send("Navigate", { url: address });

  /** Runs a function in the page, which may answer later. */
  async run(act: (...values: never[]) => unknown, ...args: unknown[]): Promise<unknown> {
    const script = `const [library, ...values] = arguments;
      const done = values.pop();
      if (!globalThis.TestingLibraryDom) (0, eval)(library);
      Promise.resolve((${act})(...values)).then((value) => done({ value }), ({ message }) =>
        done({ message: message.split("\\n")[0] + " on a page with: " + document.body.innerText }));`;
    const reply = await this.driver.send("ExecuteAsyncScript", { script, args: [library, ...args] });
    const { message, value } = reply.value as { message?: string; value?: unknown };
    if (message) throw new Error(message);
    return value;
  }

  async find(role: string, name: string | RegExp): Promise<Found> {
    const find = async (role: string, text: string, isPattern: boolean) => {
      const { findAllByRole } = (globalThis as never as Library).TestingLibraryDom;
      const name = isPattern ? new RegExp(text) : text;
      return (await findAllByRole(document.body, role, { name }, { timeout: 20_000 }))[0];
    };
    const isPattern = name instanceof RegExp;
    return (await this.run(find, role, isPattern ? name.source : name, isPattern)) as Found;
  }

  /** Waits until the page says so. */
  async read(words: string): Promise<void> {
    const read = async (words: string) => {
      const { findAllByText } = (globalThis as never as Library).TestingLibraryDom;
      await findAllByText(document.body, words, { exact: false }, { timeout: 20_000 });
    };
    await this.run(read, words);
  }

  /** What lies over it takes the click at first, and what still rolls in would be missed. */
  click = (role: string, name: string | RegExp) =>
    eventually(async () => {
      const found = await this.find(role, name);
      await this.run(standsStill, found);
      return this.driver.send("ElementClick", { id: found[elementKey] });
    });

  /** Taps a field and types, as people do: `fill` writes behind the text that is there. */
  async type(role: string, name: string, text: string): Promise<void> {
    await this.click(role, name);
    await this.press(text);
  }

  /** Presses these keys wherever the cursor is. */
  async press(keys: string): Promise<void> {
    const actions = [...keys].flatMap((value) => ["keyDown", "keyUp"].map((type) => ({ type, value })));
    await this.driver.send("PerformActions", { actions: [{ type: "key", id: "keyboard", actions }] });
  }

  async fill(role: string, name: string, text: string): Promise<void> {
    await this.driver.send("ElementSendKeys", { id: (await this.find(role, name))[elementKey], text });
  }

  async followMenu(name: string): Promise<void> {
    await this.click("button", "Menu");
    // The menu takes no clicks while it rolls.
    await this.fill("link", name, "\uE007");
  }

  /** Chooses a file behind that button, if a thumb can reach it. */
  async attach(name: string, file: { name: string; buffer: Buffer }): Promise<void> {
    const inputOf = (button: Element) => {
      const { left, right } = button.getBoundingClientRect();
      if (left < 0 || right > innerWidth) throw new Error(`It ends at ${right} of ${innerWidth} pixels`);
      return button.parentElement!.querySelector("input");
    };
    const input = (await this.run(inputOf, await this.find("button", name))) as Found;
    const path = test.info().outputPath(file.name);
    writeFileSync(path, file.buffer);
    await this.driver.send("ElementSendKeys", { id: input[elementKey], text: path });
  }
}
