/** Pixels along the shorter side, which tall charts and panoramas need: as many as a large screen shows. */
const screenSide = 1440;

/**
 * A camera's photo at the size of a screen. A text holds its pictures within itself, as megabytes that are sent with
 * each save and to each reader: on a slow line, a page with a photo from a phone could never be saved.
 */
async function lighterPhoto(file: File): Promise<Blob> {
  // Others are mostly drawings, which can have clear parts.
  if (file.type !== "image/jpeg") return file;
  const address = URL.createObjectURL(file);
  try {
    const image = new Image();
    image.src = address;
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    const scale = screenSide / Math.min(width, height);
    if (scale >= 1) return file;
    const canvas = document.createElement("canvas");
    canvas.width = Math.round(width * scale);
    canvas.height = Math.round(height * scale);
    const pen = canvas.getContext("2d")!;
    pen.imageSmoothingQuality = "high";
    pen.drawImage(image, 0, 0, canvas.width, canvas.height);
    const drawn = await new Promise<Blob | null>((take) => canvas.toBlob(take, file.type, 0.8));
    return drawn && drawn.size < file.size ? drawn : file;
  } catch {
    // A picture that this browser can't read may still be one for others.
    return file;
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** An address that holds the whole photo. */
export async function photoAddress(file: File): Promise<string> {
  const reader = new FileReader();
  reader.readAsDataURL(await lighterPhoto(file));
  await new Promise((done) => reader.addEventListener("loadend", done));
  return reader.result as string;
}
