/** A file of the browser's own kind. The shell puts another class in the place of `File`, but forms still make them. */
export function namedFile(content: Blob, name: string): File {
  const form = new FormData();
  form.set("file", content, name);
  return form.get("file") as File;
}
