/**
 * Opens the browser's own way to files, which on phones leads to the library and, with `capture`, to the camera.
 * Answers with none when the person changes their mind.
 */
export function chooseFiles(accept: string, capture?: "environment" | "user"): Promise<File[]> {
  const input = Object.assign(document.createElement("input"), { type: "file", accept, multiple: true });
  if (capture) input.capture = capture;
  input.hidden = true;
  // Some browsers forget an input that is nowhere in the page.
  document.body.append(input);
  return new Promise<File[]>((resolve) => {
    input.addEventListener("change", () => resolve([...(input.files ?? [])]));
    input.addEventListener("cancel", () => resolve([]));
    input.click();
  }).finally(() => input.remove());
}
