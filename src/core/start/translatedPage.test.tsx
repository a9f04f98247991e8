import { render, screen } from "@testing-library/react";
import { beforeAll, expect, test } from "vitest";
import { followTranslation } from "./translatedPage";

/** A browser is no part of the page, and doesn't go through what the page replaced. */
const { insertBefore, removeChild } = Node.prototype;

beforeAll(followTranslation);

const aMoment = () => new Promise((resolve) => setTimeout(resolve));

function textsIn(root: Element): Text[] {
  const walk = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walk.nextNode()) texts.push(walk.currentNode as Text);
  return texts;
}

const browsers: Record<string, (text: Text, translation: string) => void> = {
  Chrome(text, translation) {
    const font = document.createElement("font");
    font.append(translation);
    insertBefore.call(text.parentNode, font, text);
    removeChild.call(text.parentNode, text);
  },
  Safari: (text, translation) => text.replaceWith(translation),
};

/** Reads the page. What it gives back puts the translation in place. */
function translate(card: Element, browser: string): () => Promise<unknown> {
  const translations = textsIn(card).map((text) => [text, `<${text.data}>`] as const);
  return () => {
    for (const [text, translation] of translations)
      if (text.isConnected) browsers[browser]!(text, translation);
    return aMoment();
  };
}

type Props = { names: string[]; likes: number; isOpen?: boolean };
const Name = ({ name }: { name: string }) => `${name}, `;
const Card = ({ names, likes, isOpen }: Props) => (
  <p role="note">
    {isOpen ? "Close" : <i>Open</i>} with {likes} likes by{" "}
    {names.map((name) => (
      <Name key={name} name={name} />
    ))}
    <b>{`${names.length} of ${likes}`}</b>
  </p>
);

test.each(Object.keys(browsers))(
  "a page that %s translated shows what changes, moves, comes and goes",
  async (browser) => {
    const { rerender } = render(<Card names={["Ada", "Bo"]} likes={3} isOpen />);
    const card = screen.getByRole("note");
    await translate(card, browser)();
    expect(card.textContent).toBe("<Close>< with ><3>< likes by>< ><Ada, ><Bo, ><2 of 3>");

    rerender(<Card names={["Ada", "Bo"]} likes={4} isOpen />);
    await aMoment();
    expect(card.textContent).toBe("<Close>< with >4< likes by>< ><Ada, ><Bo, >2 of 4");

    await translate(card, browser)();
    rerender(<Card names={["Cy", "Bo", "Ada"]} likes={5} />);
    await aMoment();
    expect(card.textContent?.replace(/[<>]/g, "")).toBe("Open with 5 likes by Cy, Bo, Ada, 3 of 5");
  },
);

test.each(Object.keys(browsers))("a translation by %s that comes late hides no change", async (browser) => {
  const { rerender } = render(<Card names={["Ada"]} likes={1} />);
  const card = screen.getByRole("note");
  for (const likes of [2, 3]) {
    const putInPlace = translate(card, browser);
    rerender(<Card names={["Ada"]} likes={likes} />);
    await aMoment();
    await putInPlace();
    expect(card.textContent?.replace(/[<>]/g, "")).toBe(`Open with ${likes} likes by Ada, 1 of ${likes}`);
  }
});

const OneName = ({ name }: { name: string }) => <p role="note">{[name]}</p>;

test.each(Object.keys(browsers))("a name that %s leaves as it is can still change", async (browser) => {
  const { rerender } = render(<OneName name="Ada" />);
  const card = screen.getByRole("note");
  for (const text of textsIn(card)) browsers[browser]!(text, text.data);
  await aMoment();
  rerender(<OneName name="Bo" />);
  await aMoment();
  expect(card.textContent).toBe("Bo");
});

test.each(Object.keys(browsers))("what %s translated can change twice at once", async (browser) => {
  const { rerender } = render(<OneName name="Ada" />);
  const card = screen.getByRole("note");
  await translate(card, browser)();
  for (const name of ["Bo", "Cy"]) rerender(<OneName name={name} />);
  await aMoment();
  rerender(<OneName name="Di" />);
  await aMoment();
  expect(card.textContent).toBe("Di");
});

test("a page whose neighbouring texts the browser joined still changes", async () => {
  const { rerender } = render(<Card names={["Ada", "Bo"]} likes={1} isOpen />);
  const card = screen.getByRole("note");
  const [first, ...others] = textsIn(card).filter((text) => text.parentNode === card);
  first!.data = "Translated";
  for (const text of others) text.remove();
  await aMoment();
  rerender(<Card names={["Bo", "Cy"]} likes={2} />);
  expect(card.textContent).toContain("Open");
});

const Place = ({ text }: { text?: string }) => (
  <p role="note">
    {text}
    <i />
  </p>
);

test("where nobody translates, texts and elements that others than React bring stay", async () => {
  const { rerender } = render(<Place text="one" />);
  rerender(<Place text="two" />);
  await aMoment();
  const place = screen.getByRole("note");
  const [one, two] = [new Text("one"), new Text("two")];
  rerender(<Place />);
  place.append(one);
  await aMoment();
  expect(place.lastChild).toBe(one);

  for (const texts of [[two], [one, two], [two, one], [two]]) {
    place.replaceChildren(...texts);
    await aMoment();
    expect([...place.childNodes]).toEqual(texts);
  }
  expect(() => place.removeChild(one)).toThrow("child");
  expect(() => place.insertBefore(two, one)).toThrow("child");
});

test("a form whose field hides the form's parent comes and goes", () => {
  const place = document.createElement("div");
  const form = document.createElement("form");
  // Browsers do this for a field that is called so.
  Object.defineProperty(form, "parentNode", { value: document.createElement("input") });
  place.append(form);
  place.insertBefore(document.createElement("b"), form);
  expect(place.innerHTML).toBe("<b></b><form></form>");
  place.removeChild(form);
  expect(place.innerHTML).toBe("<b></b>");
});
