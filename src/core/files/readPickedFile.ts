/**
 * The bytes of a file that somebody picked. They stay where they are and are read part by part, so that a long video
 * doesn't fill the memory. Rejects for what can't be read, as a folder.
 */
export async function readPickedFile(file: File): Promise<Blob> {
  await file.slice(0, 1).arrayBuffer();
  return file.slice(0, file.size, file.type);
}
