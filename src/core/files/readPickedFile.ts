/**
 * The bytes of a file that somebody picked. The browser's own files stay where they are and are read part by part,
 * so that a long video doesn't fill the memory. Rejects for what can't be read, as a folder.
 */
export async function readPickedFile(file: File): Promise<Blob> {
  if (file instanceof Blob) {
    await file.slice(0, 1).arrayBuffer();
    return file.slice(0, file.size, file.type);
  }
  // The files of the native shell are no blobs. Only the reader that the shell puts in the page's place knows them.
  const picked: File = file;
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(new Blob([reader.result as ArrayBuffer], { type: picked.type }));
    reader.onerror = () => reject(reader.error);
    reader.readAsArrayBuffer(picked);
  });
}
